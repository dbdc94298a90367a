// The whole game, with a player who has come as far as level 104 and is steered by lines of a play script:
//
//   RunStage stage;
//   stage.Play("level 104\nplace 1 4 1");
//   EXPECT_EQ(stage.Level().Coins(), 230);
#pragma once

#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/WaveTables.h"
#include "core/EventIds.h"
#include "core/GlobalInfos.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/script/PlayScript.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "tests/data/GameTables.h"
#include "tests/startup/GameStage.h"
#include "traps/TrapManager.h"

namespace game {

struct RunStage : GameStage, TableChanges {
  RunStage() {
    Play("seed 7\ngive passed 203\nchoose 1 3 9");
    // Nothing comes by luck.
    Change<GlobalSettingTable>([](GlobalSetting& row) { row.InStartCardBox = row.MysticChests = {0, 1}; });
    // Tests count with these coins, grades and slots, however the levels are balanced.
    Change<LevelInfoTable>([](LevelInfo& level) {
      const std::map<int, int> coins{{104, 280}, {105, 300}, {106, 300}, {302, 320}};
      if (coins.contains(level.ID)) level.InitialCoin.at(0) = coins.at(level.ID);
      std::tie(level.A, level.B, level.C) = std::tuple(1200, 800, 400);
      if (level.ChapterAndLevel.x == 1) level.TrapNum = 5;
    });
    // Time to prepare things in the running level, before anybody comes.
    Change<EnemyGeneratorInfoTable>([](EnemyGeneratorInfo& wave) {
      if (wave.Round == 1) wave.Interval = 12;
    });
  }

  // Throws what a script would end with.
  void Play(std::string lines) {
    const auto outcome = std::make_shared<std::optional<std::string>>();
    Follow(std::move(lines), outcome);
    while (!*outcome) Step();
    if (!(*outcome)->empty()) throw ScriptError(**outcome);
  }

  // Waves of a few plain thieves, some seconds apart.
  void ShortenWaves(int thieves = 2, float pause = 0.2f) {
    Change<EnemyGeneratorInfoTable>([=](EnemyGeneratorInfo& wave) {
      wave.Interval = 5;
      wave.BornSpeed = pause;
      for (auto& queue : wave.EnemyNum) queue = {{1, thieves}};
    });
  }

  static LevelLogic& Level() { return *LevelManager::Instance().Logic; }
  static size_t TrapCount() { return TrapManager::Instance().GetInGameTraps().size(); }
  static void LoseCandy(int count) { EventManager::Instance().DispatchEvent(EnemyEvent::EnterTarget, count); }
  // Every thief falls as soon as it is there.
  bool DefendUntil(const std::function<bool()>& condition, double longest = 120) {
    return RunUntil(
        [&] {
          for (const auto& thief : std::vector(EnemyGenerator::Instance().EnemyList()))
            if (thief && thief->IsEnabled()) thief->GetDamage(1e6f, nullptr);
          return condition();
        },
        longest);
  }
  void Press(const std::string& widget) {
    Play("wait-for widget \"" + widget + "\" 20\nclick \"" + widget + "\"");
  }

 private:
  static Task<> Follow(std::string lines, std::shared_ptr<std::optional<std::string>> outcome) {
    try {
      co_await PlayScript::Play(lines, "test");
      *outcome = "";
    } catch (const std::exception& error) {
      *outcome = error.what();
    }
  }
};

}  // namespace game
