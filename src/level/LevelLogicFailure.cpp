// What breaks off the rounds: the level is lost, and perhaps revived, or its boss falls.
#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/Completion.h"
#include "core/EventIds.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/Camera.h"
#include "engine/timeline/CameraTrack.h"
#include "engine/timeline/Director.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "savedata/DeviceRecords.h"
#include "story/cameras/CameraController.h"
#include "story/timelines/TimelineManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"

namespace game {

namespace {
// The boss itself has gone with the others: a double plays its last scene.
Routine PlayBossDeath(Vec3 position, Quat rotation, const BossCommonConfig* config) {
  const EnemyInfo* row = CfgManager::GetTable<EnemyInfoTable>().GetRecord(config->BossID);
  const auto model = row ? AssetsManager::Instance().GetAsset<ObjectTemplate>(row->Res) : nullptr;
  // Ending here doesn't hold up the win: bossDeadLogic, which awaits this routine, goes on to
  // LevelEnd(true) even if the row or the model is missing.
  if (!model) co_return Log::Error("Boss {0} has no figure for its last scene.", config->BossID);
  SceneObject* root = EnemyGenerator::Instance().enemyRoot();
  SceneObject& boss = model->Copy(position, rotation, root ? &root->GetTransform() : nullptr);
  boss.GetTransform().SetLocalScale(boss.GetTransform().LocalScale() * row->Scale);
  const auto* figure = boss.GetInChildren<EnemyAnimator>();
  const Camera* camera = CameraController::Instance().MainCamera();
  const Completion stopped;
  // The callback holds a copy of the Completion, and finishing it ends the wait below. Figure and
  // camera may be null and are handed on as such.
  TimelineManager::Instance().Play(
      config->DeadTimeline, nullptr, [stopped](Director*) { stopped.Finish(); },
      {&GetOrAddComponent<Animator>(boss), figure ? figure->animator.Get() : nullptr,
       camera ? camera->GetComponent<CameraDriver>() : nullptr});
  co_await stopped.Wait();
}
}  // namespace

void LevelLogic::OnGameFailed() {
  // The first failure counts and later ones return here, until RoundClear lowers IsOver for a
  // second chance.
  if (std::exchange(IsOver, true)) return;
  IsGaming = false;
  const std::string name = Format("LevelFail_{0}", CurrentLevelID());
  if (!TimelineManager::Instance().IsRegisterTimeline(name)) return OnGameOver(false);
  LevelManager::Instance().Pause("LevelFinish");
  const Callback lose = InThisRun([this] {
    m_failTimeline = nullptr;
    OnGameOver(false);
  });
  TimelineManager::Instance().Play(
      name, [this](Director* director) { m_failTimeline = director; }, [lose](Director*) { lose(); });
}

void LevelLogic::StopFailTimeline() {
  // The member is emptied before the director is stopped, so a second call finds nothing left to
  // stop.
  const Ref<Director> timeline = std::exchange(m_failTimeline, nullptr);
  if (!timeline) return;
  ShowTimelineAt(*timeline, timeline->Duration());
  timeline->Stop();
}

void LevelLogic::Revive() {
  const int coins = GlobalSetting::Get().ReviveCoinsRewards;
  // The candy given back stays between 0 and full health: a ReviveCandy of 5 with a CandyFactor of
  // 2 makes 10, but with a full health of 8 it is 8.
  const int health =
      std::max(0, std::min(ROIGlobalConfig::Get().ReviveCandy * currLevelInfo->CandyFactor, FullHealth()));
  Score = IsInChildLevel() ? m_lastStageDataBackup.Score : 0;
  // It has been paid for: the level can be taken up from here at once.
  LevelManager::Instance().ClearLevelBreakTempMsg();
  // Saves what will hold after the revival. The coins are really added once the mask is lifted and
  // m_reviveTimes rises in RoundInit, so both are counted in here beforehand.
  SaveLevelProgress({RoundBefore(), health, m_coin + coins, m_reviveTimes + 1});
  ReviveBehindMask(coins, [this, health] {
    // The order matters: RoundClear stops the old routine, and the health must stand before
    // RoundInit starts Tick, whose rounds save the progress.
    RoundClear();
    CurrentHealth = health;
    RoundInit();
  });
}

void LevelLogic::ReviveBehindMask(int coins, Callback goBack) {
  const Callback giveCoins = InThisRun([this, coins] {
    IncreaseCoin(coins);
    EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnShowCoinGet>();
  });
  // The level is rebuilt while the mask covers it, and the coins follow as the callback of
  // Uncover, so that the player sees them come.
  MaskView::Cover(InThisRun([goBack, giveCoins] {
    goBack();
    MaskView::Uncover(giveCoins);
  }));
}

void LevelLogic::CancelRevive() { UIManager::OpenView(UIViewName::FailedPanel); }

void LevelLogic::onBossDead(EnemyController& boss, const BossCommonConfig& config) {
  const int id = boss.InstanceId();
  m_isBossFalling = true;
  UIManager::CloseTrapOperatView();  // it would lie over his fall
  // This stops the routine of the rounds, so its own LevelEnd(false) is no longer reached.
  // Position and rotation go in by value, because bossDeadLogic clears the field before it uses
  // them.
  RunRoutine(bossDeadLogic(boss.GetTransform().Position(), boss.GetTransform().Rotation(), &config));
  EventManager::Instance().DispatchEvent(DataEvent::killBoss, id);
}

Routine LevelLogic::bossDeadLogic(Vec3 position, Quat rotation, const BossCommonConfig* config) {
  EnemyGenerator::Instance().ClearEnemyByCamp(true);  // soldiers are sold like other traps
  if (!config->DeadTimeline.empty()) co_await PlayBossDeath(position, rotation, config);
  m_isBossFalling = false;
  LevelEnd(true);
}

}  // namespace game
