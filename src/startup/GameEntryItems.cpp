/*
 * Does the start-up work that is shown as items of the loading screen: tables first, then the
 * leaderboard, the managers and, for the editor, the maps. Each LoadImpl() is a routine that gives
 * frames back between its heavier calls, so the screen can be drawn and progress can move. The
 * managers are singletons, so what is set up here stays for later code.
 */
#include "startup/GameEntryItems.h"

#include "analytics/ProfilerManager.h"
#include "challenge/LeaderboardDataCache.h"
#include "challenge/TarnwickLeaderboard.h"
#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "core/TimeManager.h"
#include "core/assets/AssetsManager.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/EasyTween.h"
#include "level/LevelManager.h"
#include "online/AccountManager.h"
#include "online/mail/EmailManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/ShopManager.h"
#include "shop/wheel/TurnTableManager.h"
#include "story/cameras/CameraController.h"
#include "traplab/TrapLabManager.h"
#include "ui/graphics/QualityManager.h"

namespace game {

Routine LoadCfg::LoadImpl() {
  auto& assets = AssetsManager::Instance();
  const AssetsManager::Keys singletons{"Singleton"}, tables{"CfgData"};
  co_await assets.LoadAssetsToCacheCoroutine<DataAsset>(singletons);
  SetProgress(0.3f);
  co_await assets.LoadAssetsToCacheCoroutine<TextAsset>(tables);
  SetProgress(0.7f);
  // Init() gives a Task, which is polled once a frame so that the screen keeps moving. The two
  // asset loads have used progress up to 0.7, and Init() reports its own within the span from
  // there to 1.
  const Task<> load = CfgManager::Instance().Init([this](float progress) { SetProgress(0.7f, 1, progress); });
  while (!load.IsDone()) co_await NextFrame();
  load.Result();
}

// Loads nothing: it only takes up one frame under its own tip.
Routine InitDataCollector::LoadImpl() { co_await NextFrame(); }

Routine InitLeaderboard::LoadImpl() {
  PlayerInfo::Init();
  // The implementation has to be chosen before Init(), which runs on the one that
  // UseImplementation() returns. The season comes from GlobalSetting, a table that the game's
  // start-up preloads before the loading screen.
  TarnwickLeaderboard::UseImplementation<TarnwickLeaderboard_ServerImpl>().Init(
      GlobalSetting::Get().CurrentSeason);
  SetProgress(0.5f);
  co_await NextFrame();
  LeaderboardDataCache::Instance().Init();
  co_await NextFrame();
}

// One a frame, so that the screen goes on moving.
Routine LoadOthers::LoadImpl() {
  AccountManager::Instance().Init();
  co_await NextFrame();
  GameDataTool::InitOSS();
  co_await NextFrame();
  TimeManager::Instance().Init();
  CameraController::Instance().Init();
  co_await NextFrame();
  AudioManager::Instance().Init();
  co_await NextFrame();
  QualityManager::Instance().Init();
  EasyTween::Instance().Init();
  co_await NextFrame();
  LevelManager::Instance().Init();
  co_await NextFrame();
  EmailManager::Instance().Init();
  co_await NextFrame();
  ShopManager::Instance().Init();
  co_await NextFrame();
  TrapLabManager::Instance().Init();
  co_await NextFrame();
  TurnTableManager::Instance().Init();
  co_await NextFrame();
  ADManager::Instance().Init();
  co_await NextFrame();
  ProfilerManager::Instance().InitROIData();
}

Routine LoadEditorResource::LoadImpl() {
  // Text assets too, as the tables are, but cached only by the start-up of the level editor.
  const AssetsManager::Keys maps{"TerrainData", "MapData"};
  co_await AssetsManager::Instance().LoadAssetsToCacheCoroutine<TextAsset>(maps);
}

}  // namespace game
