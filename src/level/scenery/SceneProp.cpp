/*
 * Ties a prop to the start and end of each level and holds the rewards that props share. OnCreate
 * subscribes to the EnvironmentManager, which then drives OnLevelInit and OnLevelClear, so an
 * override of OnCreate has to call this one.
 */
#include "level/scenery/SceneProp.h"

#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "level/EnvironmentManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "savedata/AchievementManager.h"

namespace game {

void SceneProp::OnCreate() {
  EnvironmentManager::Instance().OnInit.Add({this, &SceneProp::OnLevelInit});
  EnvironmentManager::Instance().OnClear.Add({this, &SceneProp::EndLevel});
}

void SceneProp::OnDestroy() {
  // The manager may have gone first when everything is torn down.
  if (!EnvironmentManager::Exists()) return;
  EnvironmentManager::Instance().OnInit.Remove({this, &SceneProp::OnLevelInit});
  EnvironmentManager::Instance().OnClear.Remove({this, &SceneProp::EndLevel});
}

void SceneProp::EndLevel() {
  // Stopped first, so that coins of the old level don't jingle on into the next.
  m_jingling.Stop();
  OnLevelClear();
}

void SceneProp::UnlockCuriosity() { AchievementManager::Instance().UnlockAchivement(AchievementType::WAWOO); }

void SceneProp::PayCoins(int coins, int jingles, Vec3 place) {
  if (const auto& level = LevelManager::Instance().Logic) level->IncreaseCoin(coins);
  // The coins are already paid in full; this is only show. Three jingles come 0.25, 0.5 and 0.75 s
  // after the call.
  if (jingles > 0) m_jingling = StartRoutine(JingleOften(place, jingles));
}

void SceneProp::Jingle(Vec3 place) {
  constexpr int kPropCoins = 1046;
  EffectManager::Instance().Play(kPropCoins, {.pos = place});
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_thief);
}

Routine SceneProp::JingleOften(Vec3 place, int times) {
  for (int i = 0; i < times; ++i) {
    co_await Seconds(0.25);
    Jingle(place);
  }
}

}  // namespace game
