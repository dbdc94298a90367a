/*
 * Counts the speech bubbles that a standing unit opens under one line of the message table. Each
 * case changes that line in a single respect, then runs a fresh stage for five seconds and watches
 * the views that UIManager has open.
 */
#include <gtest/gtest.h>

#include "config/CfgManager.h"
#include "tests/enemies/EnemyStage.h"
#include "tests/ui/ViewStage.h"

namespace game {
namespace {

TEST(SpeechBubbles, ComeByHealthSkillAndCoolDown) {
  struct Case {
    const char* name;
    std::function<void(MessageInfo&)> change;
    int bubbles;  // in five seconds
  };
  const Case cases[] = {
      {"once", [](auto& line) { line.IsRepeat = false; }, 1},
      {"one after the other", [](auto&) {}, 3},
      {"after its cool-down", [](auto& line) { line.CD = 3; }, 1},
      {"at the bound of its health",
       [](auto& line) {
         // The unit has 30 of 60 health, which is 50 percent, and both ends of the range belong to
         // it.
         line.HealthRange = {50, 50};
       },
       3},
      {"healthier",
       [](auto& line) {
         line.HealthRange = {51, 99};
       },
       0},
      {"for a skill", [](auto& line) { line.SkillID = 3; }, 0},
      {"never", [](auto& line) { line.Probability = 0; }, 0},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.name);
    EnemyStage stage({"S....C"});
    ViewStage::StartViews();
    // The line that the cases start from: it fits nearly any health, needs no skill, repeats and
    // is certain to come.
    MessageInfo line{1, 1, {0, 99}, -1, 0, true, "Say_1", 2, "", 1};
    test.change(line);
    // Stored before the unit is placed, so that it meets this line alone.
    CfgManager::Instance().Store<MessageInfoTable>({line});
    stage.Stand({0, 2}).SetCurrHP(30);
    std::vector<OpenedView> bubbles;
    for (int step = 0; step < 250; ++step) {
      stage.Step();
      for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i) {
        IUIView* view = UIManager::GetOpeningUI(i);
        // A view that has closed and opened again counts as a new bubble, even if it is the same
        // object.
        const auto isKnown = [&](const OpenedView& known) { return known.IsOpen() && known.Get() == view; };
        if (!view->IsClosed() && std::ranges::none_of(bubbles, isKnown)) bubbles.push_back(view);
      }
    }
    EXPECT_EQ(std::ssize(bubbles), test.bubbles);
  }
}

}  // namespace
}  // namespace game
