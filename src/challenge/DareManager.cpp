/*
 * Holds the challenge's data and answers questions about it. RequestData gets it from the server,
 * LoadDareInfo from built-in editor assets; both assign Info only once everything needed is there,
 * so a failure leaves the earlier data in place. The getters read through Current, which gives an
 * empty record while nothing is loaded.
 */
#include "challenge/DareManager.h"

#include "challenge/EnemyGeneratorInfoDare.h"
#include "engine/assets/Assets.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"

namespace game {

namespace {

// Entries are fields joined by '*': "5*200" gives round 5 an extra 200, and "12*3*4*90" puts trap
// 12 at x 3, z 4, turned by 90. Entries that are too short or not numeric are skipped, and a
// repeated round keeps its last score.
void ParseListDatas(DareManager::DareInfo& info) {
  for (const std::string& entry : info.levelBasicConfig.specialRoundScore) {
    const auto parts = Split(entry, '*');
    if (int round, score; parts.size() >= 2 && ParseInt(parts[0], round) && ParseInt(parts[1], score))
      info.specialRoundScoreDic[round] = score;
  }
  for (const std::string& entry : info.levelBasicConfig.propPresetTraps) {
    const auto parts = Split(entry, '*');
    TrapPlaceInfo trap;
    if (parts.size() >= 4 && ParseInt(parts[0], trap.ID) && ParseInt(parts[1], trap.PositionX) &&
        ParseInt(parts[2], trap.PositionZ) && ParseFloat(parts[3], trap.RotateY))
      info.presetPropTraps.push_back(trap);
  }
}

std::optional<DareManager::DareInfo> ReadChallenge(const ChallengeConfigDataResponse& answer) {
  constexpr int kFirstCard = 101;
  if (answer.code != ServerError::SUCCESS || answer.data.map_info.empty()) return std::nullopt;
  DareManager::DareInfo info{.mapInfo = answer.data.map_info, .enemy = answer.data.enemy};
  for (const int card : answer.data.card_list)
    info.cardAbilities.push_back(std::min(card, INT_MAX - kFirstCard) + kFirstCard);
  try {
    // An empty config keeps the defaults, but one that can't be parsed rejects the whole answer.
    if (!answer.data.level_config.empty()) FromJson(answer.data.level_config, info.levelBasicConfig);
  } catch (const JsonError&) {
    return std::nullopt;
  }
  info.banTraps = info.levelBasicConfig.banTraps;
  ParseListDatas(info);
  return info;
}

// The editor's table without its head.
std::string TransToOneLineData(std::string table) {
  std::ranges::replace(table, '\r', '\n');
  std::string rounds;
  // Only lines with text count towards the six dropped, so the blank ones that "\r\n" leaves
  // behind do no harm. The rest are joined as "a#b#".
  int headLines = 6;
  for (const std::string_view line : Split(table, '\n'))
    if (!line.empty() && headLines-- <= 0) rounds.append(line) += '#';
  return rounds;
}

}  // namespace

Task<bool> DareManager::RequestData() {
  const ChallengeConfigDataRequest request;
  const auto answer =
      co_await ServerManager::Instance().SendJsonAsync<ChallengeConfigDataResponse>(request).OrNone();
  std::optional<DareInfo> info = answer.success ? ReadChallenge(answer.respond) : std::nullopt;
  if (!info) {
    Log::Error("Fail to load ChallengeConfig.");
    co_return false;
  }
  Instance().Info = std::move(info);
  co_return true;
}

void DareManager::LoadDareInfo(int id) {
  const auto waves = Assets::LoadBuiltIn<TextAsset>("Editor/TerrainEditDare/EnemyGeneInfoWrite");
  if (!waves) return Log::Info("数据缺失!---生成信息:Resources/Editor/TerrainEditDare/EnemyGeneInfoWrite");
  const auto map = Assets::LoadBuiltIn<TextAsset>(Format("Editor/TerrainEditDare/DareLevel{0}", id));
  if (!map)
    return Log::Info("数据缺失!--[{0}]地图信息:Resources/Editor/TerrainEditDare/DareLevel{1}", id, id);
  Info = DareInfo{.mapInfo = map->text, .enemy = TransToOneLineData(waves->text)};
}

const DareManager::DareInfo& DareManager::Current() const {
  // Static, so the reference stays valid after the call. One into Info lasts only until Info is
  // assigned again.
  static const DareInfo none;
  return Info ? *Info : none;
}

int DareManager::GetScoreOffset(int round) const {
  const auto& extras = Current().specialRoundScoreDic;
  return extras.contains(round) ? extras.at(round) : 0;
}

std::set<int> DareManager::GetEnemyList() const {
  EnemyGeneratorInfoDare rounds;
  rounds.Init();
  std::set<int> enemies;
  for (const EnemyGeneratorInfoOneRound* round : rounds.PlayableRounds())
    for (const auto& group : round->EnemyNum)
      for (const Int2 entry : group) enemies.insert(entry.x);
  // The x of an entry is the enemy's ID, and the set lists an enemy once however many groups have
  // it.
  return enemies;
}

LevelBaseConfig& DareManager::SetBaseConfig(LevelBaseConfig& baseConfig) const {
  const LevelBasicConfigResp& served = Current().levelBasicConfig;
  // A maximum health of 0 stands for no served settings, and baseConfig then stays as it came.
  // TotalRound isn't set here in either case.
  if (served.maxHealth == 0) return baseConfig;
  baseConfig.ScorePerRound = served.scorePerRound;
  baseConfig.MaxHealth = served.maxHealth;
  baseConfig.ReviveHealth = served.reviveHealth;
  baseConfig.StartCoins = served.startCoins;
  return baseConfig;
}

}  // namespace game
