/*
 * Plays a small comic built from text and checks how taps, a held finger and Escape change its
 * course. ComicStage sets up the view with two pictures and notes at each end whether it was
 * skipped. The tests run part of a picture's time, act and look at which parts are active.
 */
#include "core/EventManager_.h"
#include "core/TimeManager.h"
#include "core/events/TutorialEvent.h"
#include "fx/sound/AudioManager.h"
#include "startup/menu/OpeningComicsPanel.h"
#include "tests/ui/ViewStage.h"

using namespace game;

namespace {

// A comic of two pictures that take half a second each.
struct ComicStage : ViewStage {
  ComicStage() {
    // The first picture stops the comic until a tap, with Wait showing meanwhile. The page belongs
    // to index 1, so it goes when the second picture comes.
    AddView("OpeningComicsPanel", R"(
OpeningComicsPanel:
  isUnique: true
  viewType: CtrlPanel
  isReactWithCancel: true
  m_switchPageInfo: [{Index: 1, Page: Page}]
  m_comicsElements: [{Elements: [{Player: One, SFX: Comics_1, StopUntilIndex: 1}]}, {Elements: [{Player: Two}]}]
children:
  Page: {UIRect: }
  One: {ScaleTweenPlayer: {duration: 0.5, startScale: 0, targetScale: 1}}
  Two: {ScaleTweenPlayer: {duration: 0.5, startScale: 0, targetScale: 1}}
  InteractiveBtn: {size: 400, Image: {color: "#00000000"}}
  Wait: {UIRect: }
  Skip: {at: UpperRight, size: 50, WidgetGroup: , children: {Button: {size: 50, Image: , Button: }}}
)");
    AudioManager::Instance();
    EventManager_::Instance().AddEventListener<TutorialEvent::OnTimelineStep>(
        [this](const TutorialEvent::OnTimelineStep& step) { ends.push_back(step.isSkip); });
  }
  void Open() {
    UIManager::OpenView("OpeningComicsPanel");
    Step();
  }
  bool IsSeen(const char* part) { return FindObject(part) != nullptr; }

  std::vector<bool> ends;  // of each comic, whether it was skipped
};

}  // namespace

TEST(OpeningComics, TapsHurryAndCallPictures) {
  ComicStage stage;
  stage.Open();
  EXPECT_FALSE(stage.IsSeen("One"));
  // Within the half second that the first picture takes, so the tap below finds it still growing.
  stage.Run(0.3);
  EXPECT_TRUE(stage.IsSeen("One") && stage.IsSeen("Wait"));
  stage.Click({});
  stage.Step();
  EXPECT_FALSE(stage.IsSeen("Wait"));
  // The tap finishes the picture at once instead of calling the next one, which takes a second
  // tap.
  EXPECT_EQ(FindObject("One")->GetTransform().LocalScale(), Vec3::One());
  EXPECT_TRUE(stage.IsSeen("Skip"));
  stage.Click({});
  EXPECT_TRUE(stage.IsSeen("Two"));
  EXPECT_FALSE(stage.IsSeen("Page"));
  stage.Run(1);
  EXPECT_EQ(stage.ends, (std::vector<bool>{false}));
}

TEST(OpeningComics, AHeldFingerMakesItFasterUntilItCloses) {
  ComicStage stage;
  stage.Open();
  stage.Press({});
  stage.Run(0.4);
  EXPECT_EQ(TimeManager::Instance().ScaleFactor(), 4);
  // Closes the view with the finger still down. The time scale is shared by the whole game, so the
  // view has to put it back itself.
  stage.PressKey(Key::Escape);
  EXPECT_EQ(TimeManager::Instance().ScaleFactor(), 1);
  stage.Release();

  // The next one runs to its end, and isn't taken for a skipped one.
  stage.Open();
  ASSERT_TRUE(stage.RunUntil([&] { return stage.ends.size() == 2; }));
  // The first comic ended with Escape and the second by itself; a mark left from the skip would
  // make both true.
  EXPECT_EQ(stage.ends, (std::vector<bool>{true, false}));
}
