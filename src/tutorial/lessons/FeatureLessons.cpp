/*
 * Arms two lessons on single features: the page on the fan once traps are chosen, and a tip on a
 * flying enemy once one of the given ID has appeared.
 */
#include "config/CfgManager.h"
#include "enemies/EnemyController.h"
#include "tutorial/lessons/Phrases.h"
#include "tutorial/views/LessonViews.h"

namespace game::TarnwickTutorial {

void Tutorial_Feature::CreateFanTip() {
  constexpr int kFanPage = 6;
  // If the table has no such row, the view gets an empty Tutorial instead.
  const Tutorial* page = CfgManager::GetTable<TutorialTable>().GetRecord(kFanPage);
  Arm({
      OnFinishSelectTrap(),
      CheckHoldTrap(kDeskFan),  // or else the next level with this lesson may show the page
      PauseGame(),
      OpenUI(UIViewName::TutorialI, TutorialView::Params{page ? *page : Tutorial()}, true),
      ResumeGame(),
      IsViewedTutorial(Record::FEATURE_Fan),
  });
}

void Tutorial_Feature::AttackFly(int enemyID) {
  const Hollow flyer = Thing<EnemyController>(
      "", [enemyID](Component& unit) { return unit.As<EnemyController>()->Info().ID == enemyID; });
  // The side chain blocks input for 1.5 seconds while the tip is already up, so a tap meant for
  // the fight doesn't close it.
  Arm({
      OnShowEnemyEnd(enemyID),
      UntilHandIsFree(),
      BlockedPlay(1),
      PauseGame(),
      StopAudio(),
      ActiveChain(Script({JustPass(), BlockedWait(1.5f)})),
      ShowDialogTip("Tutorial_Tip_AttackFly", kDark,
                    {flyer, Part(UIViewName::TrapCard, "", CardOf(kBoltDoor)),
                     Part(UIViewName::TrapCard, "", CardOf(kBlockTower))}),
      ResumeGame(),
      PlayAudio(),
      IsViewedTutorial(Record::FEATURE_AttackFly),
  });
  Arm({OnFinishSelectTrap(), Blocked(WaitFrame(5))});
}

}  // namespace game::TarnwickTutorial
