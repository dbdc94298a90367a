// The steps of the tutorials.
#pragma once

#include <string>

#include "core/Signal.h"

namespace game {

// Messages that let the tutorials follow a level and steer what the player sees and may do. The
// enums are only declared here with their default underlying type, int, and their definitions must
// keep it. Events that hold one start it at zero with {}, whether or not an enumerator has that
// value.
class EnemyController;
struct TrapInfo;
enum class OperatorMaskEnum;
enum class TutorialProfilerPoint;

namespace TutorialEvent {

struct SetTrapOperationActive {
  bool active = false;
  OperatorMaskEnum op{};
};
struct NewEnemy {
  int round = 0;
  int index = 0;
  EnemyController* enemyController = nullptr;
};
struct KillEnemy {
  int count = 0;
};
struct RemoveGuineapig : Signal {};
struct RoundClear {
  int round = 0;
};
struct NextWaveStart {
  int round = 0;
};
struct ShowTutorialPropTip {
  int propID = 0;
};
// Has no Signal base, so it can't be passed where a Signal is expected.
struct HideTutorialPropTip {};
struct ShowPropUnlockEffect {
  int propID = 0;
  bool isReady = false;
};
struct GenerateFirstBuffEnemy : Signal {};
struct ShowTarget : Signal {};
struct OnCancelCreateTrap {
  const TrapInfo* trapInfo = nullptr;
};
struct OnOperateTrap : Signal {};
struct OnStep {
  TutorialProfilerPoint tutorialStepPoint{};
};
struct OnTipReappear {
  int tipType = 0;
  int tipReappearCount = 0;
};
struct OnSkipOpening : Signal {};
struct OnTimelineStep {
  std::string sceneName;
  bool isSkip = false;
};
struct SetNextWaveBtnProgressFill : Signal {};
struct SetNextWaveBtnProgressRecorvery : Signal {};
// Carries the enemy's ID, unlike LevelLogicEvent::EndNewEnemyShow, which is a separate type and a
// bare Signal.
struct EndNewEnemyShow {
  int enemyID = 0;
};
struct GenerateOver {};
struct LetGo : Signal {};  // what a lesson asks for can't be done
struct EnemyEnter {};

}  // namespace TutorialEvent

}  // namespace game
