// The challenge that the server has sent. It is kept until the game ends, and never saved.
#pragma once

#include <map>
#include <optional>
#include <set>
#include "core/GameTypes.h"
#include "core/TMonoSingleton.h"
#include "engine/scene/Task.h"
#include "online/messages/RankMessages.h"

namespace game {

// The numbers that a run begins with.
struct LevelBaseConfig {
  std::string LevelNameKey = "Challenge_Title";
  int TotalRound = 2;
  int MaxHealth = 15;
  int StartCoins = 400;
  int ScorePerRound = 1000;
  int ReviveHealth = 5;
  // Names of AudioType.
  std::string BGMKey = "ele_normal_bgm";
  std::string BGMVariationKey = "ele_normal_bgm_variation";
  std::string TrapSelectBGM = "ele_choosetrap";
};

class DareManager : public TMonoSingleton<DareManager> {
 public:
  static constexpr int kLevel = 30001;  // its row of LevelInfo

  struct DareInfo {
    std::string mapInfo;
    std::string enemy;
    std::vector<int> cardAbilities;
    std::vector<int> banTraps;
    std::vector<TrapPlaceInfo> presetPropTraps;
    std::map<int, int> specialRoundScoreDic;  // extra score, by round
    LevelBasicConfigResp levelBasicConfig;
  };
  std::optional<DareInfo> Info;

  // False when no sound challenge came; the last one stays then.
  Task<bool> DownloadDareInfoAsync() { return RequestData(); }
  void DownloadDareInfo() { RequestData(); }
  // For developers: one that the terrain editor has written.
  void SetLocalDareInfo(int id) { LoadDareInfo(id); }
  bool IsDareDataReady() const { return Info.has_value(); }

  // All of these are empty while there is no challenge.
  const std::string& GetTerrain() const { return Current().mapInfo; }
  const std::string& GetEnemyGenerator() const { return Current().enemy; }
  std::vector<int> GetCards() const { return Current().cardAbilities; }
  std::vector<int> GetBannedTraps() const { return Current().banTraps; }
  // What the prop with traps places.
  std::vector<TrapPlaceInfo> GetPropPresetTraps() const { return Current().presetPropTraps; }
  int GetScoreOffset(int round) const;
  // Ids of all enemies that will come.
  std::set<int> GetEnemyList() const;
  LevelBaseConfig& SetBaseConfig(LevelBaseConfig& baseConfig) const;

 private:
  const DareInfo& Current() const;
  static Task<bool> RequestData();
  void LoadDareInfo(int id);
};

}  // namespace game
