/*
 * Checks the loading view's bar and model and the splash pictures, letting time pass on a test
 * stage. Progress reaches the loading view by events, and it answers with one of its own once the
 * bar is full. The view is closed and opened again in the tests, since nothing of an earlier
 * opening may show in the next.
 */
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/ui/Loading.h"
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "startup/screens/LoadingView.h"
#include "startup/screens/SplashView.h"
#include "tests/ui/ViewStage.h"

using namespace game;

namespace {

struct Loading : ViewStage {
  Loading() {
    // Gives the view a model to load under its ModelRoot.
    Assets::Write("Enemies/PocketThief.prefab", "class: ObjectTemplate\nchildren: {Pelvis: }");
    EventManager_::Instance().AddEventListener<UIEvent::ProgressBarFinished>([this] { ++finishes; });
  }
  static OpenedView Open() {
    return UIManager::OpenView(UIViewName::Loading, LoadingView::Params{.sceneIndex = 3});
  }
  static size_t Models() {
    const IUIView* view = UIManager::GetUniqueOpeningView(UIViewName::Loading);
    return view->Get<Transform>("ModelRoot")->Children().size();
  }
  int finishes = 0;
};

}  // namespace

TEST(LoadingView, TellsWhenItsBarIsFull) {
  Loading game;
  const OpenedView view = game.Open();
  EventManager_::Instance().DispatchEvent(UIEvent::LoadingProgress{.progress = 0.5f});
  game.Run(1);
  // The bar goes from 0 to 100, so a progress of 0.5 ends near 50 once it has caught up.
  EXPECT_NEAR(view->Get<Slider>("Processer")->Value(), 50, 0.1f);
  EXPECT_EQ(game.finishes, 0);
  EventManager_::Instance().DispatchEvent(UIEvent::LoadingProgress{.progress = 1});
  game.Run(1);
  EXPECT_GT(game.finishes, 0);
  view->CloseSelf();
  EXPECT_EQ(game.Open()->Get<Slider>("Processer")->Value(), 0);
}

TEST(LoadingView, KeepsNoModelThatComesLate) {
  Loading game;
  // Closed at once, while its model is still on the way. If that one were kept on arrival, the
  // second opening would show two.
  game.Open()->CloseSelf();
  game.Open();
  game.Run(0.5);
  EXPECT_EQ(game.Models(), 1u);
  UIManager::CloseView(UIViewName::Loading);
  game.Run(0.1);
  EXPECT_EQ(game.Models(), 0u);
}

TEST(SplashView, ShowsItsPicturesAndCallsBack) {
  TestHost game;
  auto& splash = SceneObject::Create<UIRect>("Splash").Add<SplashView>();
  SceneObject::Create<UIRect>("Content", &splash.GetTransform()).Add<Image>();
  // Two pictures of half a second make one second: at 0.9 the splash still runs, at 1.2 it is
  // over.
  splash.m_splashInfo = {{nullptr, 0.5f}, {nullptr, 0.5f}};
  bool isOver = false;
  splash.SetCallback([&] { isOver = true; });
  splash.Play();
  game.Run(0.9);
  EXPECT_FALSE(isOver);
  game.Run(0.3);
  EXPECT_TRUE(isOver);
  EXPECT_FALSE(splash.Owner().IsActive());
}
