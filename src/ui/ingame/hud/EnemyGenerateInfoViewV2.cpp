/*
 * Collects the enemy ids of the current round, turns them into warnings and shows an icon for each
 * kind of warning until a timer runs out. Init starts the chain: UpdateRoundEnemy raises the
 * event, and onGenerateInfoChanged looks up the warnings, plays one sound and opens the icons.
 * InitOnce must have added the handler before that.
 */
#include "ui/ingame/hud/EnemyGenerateInfoViewV2.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/WaveTables.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/LevelLogicEvent.h"
#include "fx/sound/AudioManager.h"
#include "ui/ingame/hud/NextWaveTipIcon.h"

namespace game {

REGISTER_CLASS(EnemyGenerateInfoV2VM)
REGISTER_CLASS(EnemyGenerateInfoViewV2)

namespace {

// The first that names the enemy.
const NextWaveTip* WarningOf(int enemyID) {
  for (const NextWaveTip& tip : CfgManager::GetTable<NextWaveTipTable>())
    if (std::ranges::count(tip.IDArray, enemyID) > 0) return &tip;
  return nullptr;
}

}  // namespace

void EnemyGenerateInfoV2VM::UpdateRoundEnemy() {
  const auto round =
      EventManager_::Instance().DispatchUniqueEvent(LevelLogicEvent::GetCurrentRoundGenerateEnemy{});
  // Without an answer no event is raised, and the view is left to its timer.
  if (!round) return;
  std::vector<int> ids;
  for (const Int2 enemy : round->enemyList) ids.push_back(enemy.x);
  const auto* boss = GlobalInfos::Get(LevelLogicAttribute::BossConfig);
  // The boss is added by its own configuration, and only in the round set for its display.
  if (boss && boss->DisplayRound == GlobalInfos::Get(LevelLogicAttribute::CurrentRound))
    ids.push_back(boss->BossID);
  OnGenerateInfoChanged(ids);
}

void EnemyGenerateInfoViewV2::InitOnce() {
  m_vm->OnGenerateInfoChanged.Add({this, &EnemyGenerateInfoViewV2::onGenerateInfoChanged});
}

void EnemyGenerateInfoViewV2::Init() {
  timer = 0;
  m_vm->UpdateRoundEnemy();
}

void EnemyGenerateInfoViewV2::Refresh() {
  timer += Time::Delta();
  if (timer > destroyTime) CloseSelf();
}

void EnemyGenerateInfoViewV2::onGenerateInfoChanged(const std::vector<int>& enemyIDs) {
  m_viewList.Close();
  // Keyed by type, so enemies that share a warning give one icon: types 3, 1, 3 open icons 1 and
  // 3, in that order.
  std::map<int, AudioType> warnings;
  for (const int id : enemyIDs)
    if (const NextWaveTip* tip = WarningOf(id)) warnings[tip->Type] = tip->BGM;
  if (warnings.empty()) return CloseSelf();
  // Only the lowest type is heard, so that several warnings don't sound at once.
  AudioManager::Instance().PlayAudio(warnings.begin()->second, {.isHighlight = true});
  for (const auto& [type, sound] : warnings)
    m_viewList.Open(UIViewName::NextWaveTipIcon, m_containerRoot, NextWaveTipIcon::Params{.type = type});
}

}  // namespace game
