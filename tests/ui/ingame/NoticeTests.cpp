// The small views that come and go over a level.
#include "core/events/LevelLogicEvent.h"
#include "engine/interface/WidgetGroup.h"
#include "tests/ui/ingame/HudStage.h"
#include "ui/UISpriteResources.h"
#include "ui/ingame/ScreenMargins.h"
#include "ui/ingame/buffs/BuffIcon.h"
#include "ui/ingame/hud/ComboView.h"
#include "ui/ingame/hud/EnemyIcon.h"
#include "ui/ingame/notices/CountdownTip.h"
#include "ui/ingame/notices/EnemyTip.h"
#include "ui/ingame/notices/NextRoundTips.h"
#include "ui/ingame/notices/OperationTips.h"

using namespace game;

namespace {

// Opens the panel first and hangs the view below it, so closing the panel takes the view along.
OpenedView OpenOverHud(HudStage& stage, std::string_view view, std::any parameters = {}) {
  return UIManager::OpenView(view, std::move(parameters), {.parent = &stage.OpenHud().GetTransform()});
}

template <class TView>
std::vector<std::string> TextsOfAll(std::string_view path) {
  std::vector<std::string> texts;
  // A closed view can still be found in the scene for a while, so closed ones are skipped.
  for (TView* view : FindComponents<TView>())
    if (!view->IsClosed()) texts.push_back(view->template Get<Text>(path)->GetText());
  return texts;
}

}  // namespace

TEST(BuffBar, BeginsAnewWhenAValueChangesAndInTheNextLevel) {
  HudStage stage;
  std::map<std::string, float> buffs{{"Health", 25}};
  // The const matters: the pointer is kept in a std::any, which gives it back only as exactly the
  // type that was put in.
  stage.objects[LevelLogicAttribute::EnemyBuffs] = &std::as_const(buffs);
  const auto shown = [] { return TextsOfAll<BuffIcon>("Root/Text (TMP)"); };
  using testing::EndsWith, testing::ElementsAre;
  stage.OpenHud();
  EXPECT_THAT(shown(), ElementsAre(EndsWith(" +25%")));

  stage.Run(1);
  // A new value starts the time again for the whole bar. The first icon has been up for about 3.2
  // seconds at the next check and is still there, yet 2.8 seconds after the change both are gone.
  buffs["MoveSpeed"] = -12.5f;
  stage.Run(1.8);
  // Gains get a plus sign, and a fraction is kept: -12.5 isn't rounded.
  EXPECT_THAT(shown(), testing::UnorderedElementsAre(EndsWith(" +25%"), EndsWith(" -12.5%")));
  stage.Run(1);
  EXPECT_THAT(shown(), testing::IsEmpty());

  UIManager::CloseView(UIViewName::GamingPanel);
  stage.OpenHud();
  // The panel opened anew shows the buffs again, although the values are the same as before.
  EXPECT_EQ(shown().size(), 2);
}

TEST(Countdown, TintsTheScreenForAsLongAsItRuns) {
  HudStage stage;
  stage.numbers[LevelLogicAttribute::EnemyCountLimitCountdown] = 10;
  stage.OpenHud();
  // The countdown starts with the panel already open, which has to notice the flag by itself.
  stage.flags.insert(LevelLogicAttribute::IsCountdown);
  const auto tintAfter = [&](float seconds) {
    // Sets the time that has run and gives the tint half a second to follow.
    stage.fractions[LevelLogicAttribute::EnemyCountLimitTimer] = seconds;
    stage.Run(0.5);
    return stage.Part(UIViewName::CountdownTip, "Mask").Get<Image>()->Alpha();
  };
  const float first = tintAfter(0);
  // The tint doesn't grow within the first second: 0.9 looks like 0. At 8 of the 10 seconds it is
  // stronger.
  EXPECT_EQ(tintAfter(0.9f), first);
  EXPECT_GT(tintAfter(8), first);

  stage.flags.erase(LevelLogicAttribute::IsCountdown);
  stage.Run(0.1);
  EXPECT_FALSE(stage.Open(UIViewName::CountdownTip));
}

TEST(Banners, GoByThemselvesAlsoInAPause) {
  HudStage stage;
  // The level stands still, so the banners have to count their time without it. The first is gone
  // after 2.5 seconds; the one for the round is still there then and gone a second later.
  LevelManager::Instance().Pause("Gaming");
  UIManager::OpenView(UIViewName::ReplaceTrapTips);
  UIManager::OpenView<NextRoundTips>({.isSuperRound = true});
  stage.Run(2.5);
  EXPECT_FALSE(stage.Open(UIViewName::ReplaceTrapTips));
  EXPECT_TRUE(stage.Part(UIViewName::NextRoundTips, "Image-Super").IsActive());
  stage.Run(1);
  EXPECT_FALSE(stage.Open(UIViewName::NextRoundTips));
}

TEST(EnemyTip, HidesNoCounterWhereverItsEntranceIs) {
  HudStage stage;
  stage.OpenHud();
  Transform& eye = Camera::Main()->GetTransform();
  const Vec3 home = eye.Position();
  UIManager::OpenView(UIViewName::EnemyTip, EnemyTipParams{{2, 0}});
  for (const Vec3 away : {Vec3{2, 0, -9}, Vec3{2, 0, 9}}) {  // below the waves, above the coins
    // Moves from the starting place each time, so the two shifts don't add up.
    eye.SetPosition(home + away);
    stage.Run(0.3);
    const UIRect& sign = *stage.Part(UIViewName::EnemyTip, "Sign").Get<UIRect>();
    const Rect room = sign.LocalRect();
    // The sign's lower and upper edges must stay between the two bars; one pixel is allowed for
    // rounding.
    EXPECT_GE(Canvas::LocalToScreen(sign, {room.x, room.y}).y, kLowerBar - 1);
    EXPECT_LE(Canvas::LocalToScreen(sign, {room.x, room.y + room.height}).y, 1080 - kUpperBar + 1);
  }
}

TEST(EnemyIcons, CountEachKindThatIsOnTheMap) {
  constexpr int kThief = 1, kBoss = 40;
  HudStage stage;
  std::map<int, int> alive{{kThief, 2}, {kBoss, 1}};
  stage.objects[LevelLogicAttribute::EnemyCount] = &std::as_const(alive);
  OpenOverHud(stage, UIViewName::EnemyIconBar);
  stage.Run(0.1);
  EXPECT_THAT(TextsOfAll<EnemyIcon>("Image-Num/Text (TMP)"), testing::ElementsAre("2", "1"));

  // The stage holds just a pointer to this map, so changing it in place is enough for the bar to
  // see the new count.
  alive[kThief] = 0;
  stage.Run(0.1);
  EXPECT_TRUE(stage.Part(UIViewName::EnemyIcon, "Image-Brand").IsActive());
  EXPECT_FALSE(stage.Part(UIViewName::EnemyIcon, "Image-Num").IsActive());
  UIManager::CloseView(UIViewName::GamingPanel);
  // The icons are views of their own, yet they must go when the panel closes.
  EXPECT_FALSE(stage.Open(UIViewName::EnemyIcon));
}

TEST(ComboView, SpellsItsNumberBehindAnX) {
  HudStage stage;
  ComboView& view = *OpenOverHud(stage, UIViewName::ComboView).As<ComboView>();
  // The order counts: 7 follows 105, so digits left over from the longer number have to be
  // switched off. A negative number has no digits to show and leaves the x alone.
  const std::pair<int, std::string> cases[] = {{105, "x105"}, {7, "x7"}, {-3, "x"}};
  for (const auto& [number, signs] : cases) {
    view.UpdateComboNum(number);
    std::vector<std::shared_ptr<Sprite>> shown, expected;
    for (const Transform* digit : view.GetTransform().Find("Combo/Count")->Children())
      if (digit->Owner().IsActiveSelf()) shown.push_back(digit->GetComponent<Image>()->GetSprite());
    // Sprites are compared by pointer, so this relies on loading the same sign twice giving the
    // same sprite.
    for (const char sign : signs)
      expected.push_back(UISpriteResources::LoadSprite("ComboNumbers", {&sign, 1}));
    EXPECT_EQ(shown, expected) << number;
  }
}

TEST(OperationTips, ListTheKeysThatWork) {
  HudStage stage;
  // The flag at the end tells whether the key works now: W is left out, Q and Esc are listed.
  const OpenedView tips = OpenOverHud(
      stage, "OperationTips",
      OperationTips::Params{{{"Q", "Confirm", true}, {"W", "Confirm", false}, {"Esc", "Cancel", true}}});
  EXPECT_THAT(TextsOfAll<KeyboardMapView>("Icon/Text (TMP)"), testing::ElementsAre("Q", "Esc"));
  UIManager::CloseView(tips);
  // The entries close together with the tips they belong to.
  EXPECT_FALSE(stage.Open(UIViewName::KeyboardMap));
  // With no key to list, the view doesn't stay open.
  EXPECT_FALSE(OpenOverHud(stage, "OperationTips", OperationTips::Params{}).IsOpen());
}

TEST(AdButton, ShowsInTheFirstRoundAndInSuperRounds) {
  HudStage stage;
  const OpenedView button = OpenOverHud(stage, UIViewName::GamingAdWatch);
  // Round, super round and the alpha expected. The button stays open all the time and is only made
  // transparent, so it can return in round 5 after being hidden in round 2.
  const std::tuple<int, bool, float> rounds[] = {{1, false, 1}, {2, false, 0}, {5, true, 1}};
  for (const auto& [round, isSuper, alpha] : rounds) {
    EventManager_::Instance().DispatchEvent(
        LevelLogicEvent::NextRound{.round = round, .isSuperWave = isSuper});
    EXPECT_EQ(button->GetComponent<WidgetGroup>()->Alpha(), alpha) << round;
  }
}
