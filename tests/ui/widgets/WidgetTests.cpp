// Parts that many screens share.
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "engine/device/Device.h"
#include "engine/interface/Image.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"
#include "engine/sound/AudioSource.h"
#include "fx/VibrationManager.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "tests/ui/ViewStage.h"
#include "ui/widgets/FillView.h"
#include "ui/widgets/FlexibleScrollView.h"
#include "ui/widgets/GroupListView.h"
#include "ui/widgets/LerpImage.h"
#include "ui/widgets/MyScrollView.h"
#include "ui/widgets/Track3DObjectView.h"

using namespace game;

namespace {

struct CellParams {
  int value = 0;
  friend bool operator==(const CellParams&, const CellParams&) = default;
};
class TestCell : public UIView<CellParams> {};
REGISTER_CLASS(TestCell)

class TestSign : public Track3DObjectView<> {
 public:
  void Init() override {
    // Looked up once, when the view is set up, so the tree must exist before the sign is opened.
    target = FindObject("Tree") ? &FindObject("Tree")->GetTransform() : nullptr;
    offset = {0, 1, 0};
  }
};
REGISTER_CLASS(TestSign)

struct Parts : ViewStage {
  // On the canvas of the popups, with a rectangle "Content" in it.
  template <class T>
  T& AddScrollView(Vec2 size) {
    UIRect& rect = AddRect("Scroll", &FindObject("PopupWndRoot")->GetTransform(), size);
    // Created before the scroll component is added, so that the component finds its content in
    // place.
    AddRect("Content", &rect, size);
    return rect.Owner().Add<T>();
  }
  static UIRect& AddRect(const char* name, Transform* parent, Vec2 size) {
    UIRect& rect = *SceneObject::Create<UIRect>(name, parent).GetTransform().As<UIRect>();
    rect.SetSizeDelta(size);
    return rect;
  }
};

}  // namespace

TEST(FlexibleScrollView, ShowsTheListWithFewCells) {
  Parts game;
  game.AddView("TestCell", "TestCell:");
  auto& list = game.AddScrollView<FlexibleScrollView>({400, 1000});
  ArrayBindableObject<CellParams> data;
  // Bound while the data are still empty; the rows set afterwards reach the list through the
  // binding.
  list.BindDataFrom(data).SetItemViewName("TestCell");
  std::vector<CellParams> rows(100);
  for (int i = 0; i < 100; ++i) rows[static_cast<size_t>(i)].value = i;
  data.SetArray(rows);
  game.Step();
  list.ScrollTo(50);
  // Checked without another frame: scrolling has to create the cell for row 50 at once and drop
  // the one for row 0.
  ASSERT_TRUE(list.CellOf(50));
  EXPECT_EQ(list.CellOf(50)->Get<TestCell>()->UIParameters().value, 50);
  EXPECT_FALSE(list.CellOf(0));
  // A hundred rows, but fewer than ten open views: cells exist just for the part that can be seen.
  EXPECT_LT(UIManager::GetOpeningUIViewCount(), 10);

  // Other cells: the old ones close, and the old data are forgotten.
  const Ref<TestCell> old = list.CellOf(50)->Get<TestCell>();
  game.AddView("OtherCell", "TestCell:");
  list.SetItemViewName("OtherCell");
  game.Step();
  // The reference must still be valid as well as closed, so the old cell is not destroyed at once.
  EXPECT_TRUE(old && old->IsClosed());
  EXPECT_FALSE(list.CellOf(0) || list.CellOf(50));
}

TEST(MyScrollView, TurnsPagesByLongDragsAndByTheWheel) {
  Parts game;
  auto& pages = game.AddScrollView<MyScrollView>({1440, 600});
  std::string told;
  pages.ChangePageCallBack = [&](int page) { told += ToText(page); };
  pages.Init(3);
  // Moves in four equal steps, then waits for the page to settle. A negative way pulls the content
  // left, towards the next page.
  const auto drag = [&](float way) {
    game.Press({0, 0});
    for (int step = 1; step <= 4; ++step) game.MoveTo({way * static_cast<float>(step) / 4, 0});
    game.Release();
    game.Run(0.5);
    return pages.HorizontalPosition();
  };
  // Three pages rest at 0, 0.5 and 1. A drag of 400 falls back, one of 440 turns the page, and a
  // further drag on the last page stays there.
  EXPECT_NEAR(drag(-400), 0, 1e-3);
  EXPECT_NEAR(drag(-440), 0.5, 1e-3);
  EXPECT_NEAR(drag(-500), 1, 1e-3);
  EXPECT_NEAR(drag(-500), 1, 1e-3);
  EXPECT_NEAR(drag(500), 0.5, 1e-3);
  // Pages are told from 1 on and only when they change: to the second, the third and back to the
  // second. The two drags without effect tell nothing.
  EXPECT_EQ(told, "232");
  // From the middle page, -3 notches lead to the last one and a single positive notch leads back.
  for (const auto& [notches, position] : {std::pair{-3.0f, 1.0f}, {1.0f, 0.5f}}) {
    Input::Scroll({0, notches});
    game.Run(0.5);
    EXPECT_NEAR(pages.HorizontalPosition(), position, 1e-3);
  }
}

TEST(FillView, KeepsItsNumbersApart) {
  Parts game;
  // The filling isn't proportional: 1 already fills 100 of 900 and 999 just 200, which keeps the
  // current number clear of those at 0 and 1000. 2000, halfway from 1000 to 3000, fills 600. In
  // these cases a fourth point appears for values between 0 and 1000.
  struct {
    int current;
    float filled;
    size_t points;
  } const cases[] = {
      {0, 0, 3}, {1, 100 / 900.0f, 4}, {999, 200 / 900.0f, 4}, {2000, 600 / 900.0f, 3}, {3000, 1, 2}};
  for (const auto& expected : cases) {
    const FillView::Params params{.CurrentValue = expected.current, .KeyPointValue = 1000, .MaxValue = 3000};
    const OpenedView bar = UIManager::OpenView(UIViewName::FillView, params,
                                               {.parent = &FindObject("PopupWndRoot")->GetTransform()});
    EXPECT_NEAR(bar->Get<Image>("FillBg/Fill")->FillAmount(), expected.filled, 1e-4) << expected.current;
    EXPECT_EQ(bar->Get<Transform>("FillBg/FillPointsRoot")->Children().size(), expected.points);
    bar->CloseSelf();
  }
  EXPECT_EQ(UIManager::GetOpeningUIViewCount(), 0);
}

TEST(LerpImage, FadesOverWhileTheGameIsPaused) {
  TestHost game;
  auto& image = SceneObject::Create<UIRect>("Chest").Add<LerpImage>();
  // With the scale at 0 the game's time stands still, so the fade has to run on unscaled time.
  Time::SetScale(0);
  game.Step();
  image.StartLerp(0.3f, true);
  game.Run(0.2);
  // After 0.2 of 0.3 s the fade stands at about 0.67, within the tolerance; at 0.4 s it must have
  // stopped at exactly 1.
  EXPECT_NEAR(image.Switch(), 0.6f, 0.1f);
  game.Run(0.2);
  EXPECT_EQ(image.Switch(), 1);
  // Switching the component off and on starts it over from the first picture.
  image.SetEnabled(false);
  image.SetEnabled(true);
  EXPECT_EQ(image.Switch(), 0);
}

TEST(TrackingView, GoesWithItsTarget) {
  Parts game;
  game.AddView("TestSign", "TestSign: {viewType: CtrlViews}");
  SceneObject& camera = SceneObject::Create("Camera");
  camera.Add<Camera>();
  camera.SetTag("MainCamera");
  SceneObject& tree = SceneObject::Create("Tree");
  // One unit below the line of sight. The sign's offset of one unit up brings it back to the line,
  // and so to the middle of a 1920 by 1080 canvas.
  tree.GetTransform().SetPosition({0, -1, 10});
  const OpenedView sign = UIManager::OpenView("TestSign");
  game.Step();
  EXPECT_EQ(sign->Get<UIRect>("")->AnchoredPosition(), (Vec2{960, 540}));
  // The sign isn't closed by the test; it must notice by itself that its target has gone.
  Destroy(&tree);
  game.Run(0.1);
  EXPECT_FALSE(sign.IsOpen());
}

TEST(GroupListView, RollsByToItsOwnMusic) {
  Parts game;
  auto& audio = AudioManager::Instance();
  const PlayingAudio music = audio.LoadLevelBGM(AudioType::normal_bgm_1);
  game.Run(0.1);
  const OpenedView credits = UIManager::OpenView<GroupListView>({.canClose = false});
  // With canClose false a click leaves the credits open, while Escape still closes them.
  game.Click({0, -500});
  EXPECT_TRUE(credits.IsOpen());
  EXPECT_FALSE(music->audioSource->IsPlaying());
  game.PressKey(Key::Escape);
  EXPECT_FALSE(credits.IsOpen());
  // The level's music is silent while the credits are open and must play again once they close.
  EXPECT_TRUE(music->audioSource->IsPlaying());
}

TEST(VibrationManager, AsksTheSettings) {
  Parts game;
  GameDataTool::Init();
  game.TakeLog();
  VibrationManager::Vibrate(VibrateType::Heavy);
  GlobalInfos::Set(GameDataAttribute::Setting_Vibration, false);
  VibrationManager::Vibrate(VibrateType::Light);
  // The one entry is from the heavy call; the light one came after the setting was turned off and
  // never reached the device.
  EXPECT_THAT(Device::Requests().vibrations, testing::ElementsAre(40));
}
