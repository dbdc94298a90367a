/*
 * Plays small dialogues from assets written by the tests, and checks what is typed, answered,
 * remembered and reported. A request opens the view for a dialogue's id, keys and clicks lead from
 * node to node, and the end is told both by the caller's callback and by an event, which are
 * counted apart. The start node's camera pose holds until the dialogue ends.
 */
#include "core/GlobalInfos.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/ui/Dialogue.h"
#include "savedata/GameDataTool.h"
#include "story/dialogue/AVGDialogView.h"
#include "story/dialogue/VornDialogManager.h"
#include "story/dialogue/VornDialogNodeCanvas.h"
#include "story/shows/NewEnemyView.h"
#include "tests/story/StoryStage.h"

namespace game {

namespace {

struct TalkStage : StoryStage {
  // Each pair of lines has the Chinese text first and the Japanese second, so the language set
  // here shows "Well?" and not "问". Of the two options only Yes has a node to go to.
  TalkStage() {
    Assets::Write("AVG/Talk.asset.yaml", R"(
class: VornDialogNodeCanvas
nodes:
  - {class: VornDialogStartNode, DialogID: 7, DialogLines: ["", "яб<color=red>c</color>de"], toNextOUT: ask,
     UseCamera: true, CameraPos: [1, 2, 3], CameraRot: [0, 0, 1]}
  - class: VornDialogMultiOptionsNode
    SGUID: ask
    DialogLines: [问, "Well?"]
    _options: [{OptionDisplay: [No]}, {OptionDisplay: [Yes], toNextOUT: yes}]
  - {class: VornDialogSingleNode, SGUID: yes, DialogLines: [Good], toNextOUT: end}
  - {class: VornEndHandleNode, SGUID: end}
)");
    GlobalInfos::Set(GameDataAttribute::Setting_Language, static_cast<int>(Language::Japanese));
    EventManager_::Instance().AddEventListener<UIEvent::EndAVG>([this](const UIEvent::EndAVG&) { ++ends; });
  }

  void Ask(int id, bool isForced) {
    VornDialogManager::Instance().LoadAVGView("AVG/Talk.asset", id, UIViewName::AVGDialog, isForced,
                                              [this] { ++completions; });
    // The result is not checked, because some requests are expected to open nothing.
    RunUntil([] { return FindOpen(UIViewName::AVGDialog); }, 0.2);
  }
  static std::string Line() {
    const IUIView* view = FindOpen(UIViewName::AVGDialog);
    return view ? view->GetComponent<AVGDialogVM>()->Content.Value() : "(closed)";
  }

  int completions = 0, ends = 0;
};

}  // namespace

TEST(Dialogue, IsTypedAnsweredAndShownOnce) {
  TalkStage stage;
  stage.Ask(7, false);
  std::set<std::string> seen;
  // Five letters are visible in full, and the set holds the states with 1, 4 and 5 of them: a
  // colour tag comes in whole, and a letter of two bytes is never cut.
  for (int i = 0; i < 10; ++i, stage.Step()) seen.insert(stage.Line());
  EXPECT_EQ(seen, (std::set<std::string>{"я", "яб<color=red>c</color>d", "яб<color=red>c</color>de"}));

  stage.PressKey(Key::Space);
  stage.Run(1.5);
  EXPECT_EQ(stage.eye->Position(), Vec3(1, 2, 3));
  stage.PressKey(Key::Space);  // only an answer leads on
  EXPECT_EQ(stage.Line(), "Well?");
  // The question is open already, so its text has to follow the setting without a change of node.
  GlobalInfos::Set(GameDataAttribute::Setting_Language, static_cast<int>(Language::Chinese));
  stage.Step();
  EXPECT_EQ(stage.Line(), "问");
  stage.Click({0, 0});  // the lower one
  stage.Run(0.2);
  EXPECT_EQ(stage.Line(), "Good");
  stage.PressKey(Key::KeypadEnter);
  stage.Run(1);
  EXPECT_TRUE(stage.IsAtOrigin());
  EXPECT_EQ(std::pair(stage.completions, stage.ends), std::pair(1, 1));

  // Dialogue 7 was read to its end, so an unforced request completes at once without a view:
  // completions go from 1 to 2, while the event stays at 1.
  stage.Ask(7, false);
  EXPECT_FALSE(stage.FindOpen(UIViewName::AVGDialog));
  EXPECT_EQ(std::pair(stage.completions, stage.ends), std::pair(2, 1));
}

TEST(Dialogue, OneThatWasLeftGoesOnWhereItWas) {
  TalkStage stage;
  stage.Ask(7, false);
  stage.Run(0.2);
  stage.PressKey(Key::Space);
  UIManager::ClearAllView();
  stage.BeginLevel();
  stage.Run(1);
  EXPECT_TRUE(stage.IsAtOrigin());
  stage.Ask(7, false);
  stage.Run(1.5);
  // It resumes at the question, yet the camera takes the pose that belongs to the start node
  // before it.
  EXPECT_EQ(stage.Line(), "Well?");
  EXPECT_EQ(stage.eye->Position(), Vec3(1, 2, 3));
}

TEST(Dialogue, AnotherWaitsForTheEndOfTheOneThatIsOpenAndGoesWithOneThatIsLeft) {
  for (const bool isRead : {true, false}) {
    TalkStage stage;
    Assets::Write("AVG/More.asset.yaml", R"(
class: VornDialogNodeCanvas
nodes: [{class: VornDialogStartNode, DialogID: 9, DialogLines: [More]}]
)");
    stage.Ask(7, true);
    VornDialogManager::Instance().LoadAVGView("AVG/More.asset", 9, UIViewName::AVGDialogTipStyle, true,
                                              [&] { ++stage.completions; });
    stage.Run(0.2);
    stage.PressKey(Key::Space);
    stage.Run(0.2);
    EXPECT_EQ(stage.Line(), "Well?");
    EXPECT_EQ(stage.completions, 0);
    if (isRead) {
      stage.Click({0, 0});
      stage.Run(0.2);
      stage.PressKey(Key::Space);
    } else {
      UIManager::ClearAllView();
    }
    stage.Run(0.2);
    // Read to its end, the first completes alone and the second opens, its own completion still to
    // come. Cleared away, the first takes the waiting one along: both complete and neither is
    // open.
    EXPECT_EQ(stage.FindOpen(UIViewName::AVGDialogTipStyle) != nullptr, isRead);
    EXPECT_EQ(stage.completions, isRead ? 1 : 2);
  }
}

TEST(Dialogue, AForcedOneThatIsMissingEndsAtOnce) {
  TalkStage stage;
  stage.Ask(8, true);
  EXPECT_TRUE(stage.Logged("has no dialogue 8"));
  // Callback and event both come, so that nobody waits for a dialogue that can't open, but it
  // doesn't count as viewed.
  EXPECT_EQ(std::pair(stage.completions, stage.ends), std::pair(1, 1));
  EXPECT_FALSE(GameDataTool::IsViewedAVG(8));
}

TEST(NewEnemyView, ClosesAfterItsWaitAndSaysSoOnce) {
  StoryStage stage;
  int ends = 0;
  EventManager_::Instance().AddEventListener<LevelLogicEvent::EndNewEnemyShow>([&] { ++ends; });
  UIManager::OpenView(UIViewName::NewEnemyView, NewEnemyParams{2});
  stage.Run(1);
  stage.PressKey(Key::A);
  EXPECT_EQ(ends, 0);
  // After one second a key is still ignored. Past 1.6 seconds the first key ends the show, and the
  // second must not report it again.
  stage.Run(0.6);
  stage.PressKey(Key::A);
  stage.PressKey(Key::B);
  EXPECT_EQ(ends, 1);
}

}  // namespace game
