/*
 * Draws powers for a trap by weight. LotsFor collects the powers that fit the trap, weigh more
 * than zero and belong to no group it holds; DrawLot then takes them out one by one. DrawPowers
 * may return two of one group, while DrawPowersSpecial removes the whole group after each draw and
 * can swap one power for an epic.
 */
#include "savedata/AdditionalConfigManager.h"

#include <set>

#include "config/CfgManager.h"
#include "config/LoadConfig.h"
#include "core/Chance.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {

using DrawMethod = AdditionalConfigManager::AdditionalPowerDrawMethod;
constexpr size_t kSlotsForPowers = 3;
constexpr int kEpicQuality = 2;

// Points at a table row, which has to stay in place until the draw is over.
struct Lot {
  const AdditionalPowerInfo* power;
  int weight;
};

// An empty slot counts as the group 0.
std::set<int> HeldGroups(int trapID) {
  std::set<int> groups;
  const std::vector<int> held = GameDataTool::GetTrapAdditionalPower(trapID);
  // A trap with two of its three slots filled holds the group 0 too, which keeps powers with an
  // OnlyID of 0 out of its lots.
  if (held.size() < kSlotsForPowers) groups.insert(0);
  for (const int id : held)
    if (const auto* power = CfgManager::GetTable<AdditionalPowerInfoTable>().GetRecord(id))
      groups.insert(power->OnlyID);
  return groups;
}

int WeightOf(const AdditionalPowerInfo& power, DrawMethod method) {
  if (method == DrawMethod::Normal) return power.Weight;
  const auto& setting = TrapEnhanceGlobalSetting::Get();
  const std::vector<int>& additions =
      method == DrawMethod::LowReset ? setting.LowResetWeightAddition : setting.HighResetWeightAddition;
  // Quality counts from 1, so quality 2 takes additions[1]. A quality of 0 wraps to a huge index,
  // fails the size check and adds nothing.
  const auto index = static_cast<size_t>(power.Quality - 1);
  return power.Weight + (index < additions.size() ? additions[index] : 0);
}

bool Fits(const AdditionalPowerInfo& power, int trapID) {
  // Without InverseMask the mask lists the traps that are left out, with it the only ones allowed.
  // For the mask {3}, trap 4 fits in the first case and trap 3 in the second.
  return power.TrapMask.empty() || (std::ranges::count(power.TrapMask, trapID) > 0) == power.InverseMask;
}

// What the trap can get, in the order of the ids.
std::vector<Lot> LotsFor(int trapID, DrawMethod method) {
  const std::set<int> held = HeldGroups(trapID);
  std::vector<Lot> lots;
  for (const AdditionalPowerInfo& power : CfgManager::GetTable<AdditionalPowerInfoTable>()) {
    const int weight = WeightOf(power, method);
    if (weight > 0 && Fits(power, trapID) && !held.contains(power.OnlyID)) lots.push_back({&power, weight});
  }
  std::ranges::sort(lots, {}, [](const Lot& lot) { return lot.power->ID; });
  return lots;
}

// Takes one out; there has to be one.
const AdditionalPowerInfo& DrawLot(std::vector<Lot>& lots) {
  const auto drawn = DrawByWeight(lots, [](const Lot& lot) { return lot.weight; });
  // Refers to the table row and not to the lot, so it outlasts the erase.
  const AdditionalPowerInfo& power = *drawn->power;
  lots.erase(drawn);
  return power;
}

void RemoveGroup(std::vector<Lot>& lots, int group) {
  std::erase_if(lots, [&](const Lot& lot) { return lot.power->OnlyID == group; });
}

// Swaps one drawn power for an epic when none of them is epic yet. If no epic fits, the draw stays
// as it was.
void EnsureEpic(int trapID, std::vector<const AdditionalPowerInfo*>& drawn) {
  const auto isEpic = [](const AdditionalPowerInfo* power) { return power->Quality >= kEpicQuality; };
  if (drawn.empty() || std::ranges::any_of(drawn, isEpic)) return;
  auto& replaced = AnyOf(drawn);
  std::vector<Lot> lots = LotsFor(trapID, DrawMethod::HightReset);
  std::erase_if(lots, [](const Lot& lot) { return lot.power->Quality != kEpicQuality; });
  // Groups of the powers that stay are barred, while the group of the replaced one is free again.
  for (const AdditionalPowerInfo* kept : drawn)
    if (kept != replaced) RemoveGroup(lots, kept->OnlyID);
  if (!lots.empty()) replaced = &DrawLot(lots);
}

}  // namespace

std::shared_ptr<const AdditionalPowerConfigBase> AdditionalConfigManager::GetConfig(int id) {
  const AdditionalPowerInfo* row = CfgManager::GetTable<AdditionalPowerInfoTable>().GetRecord(id);
  return row ? LoadConfig(m_configCache, "AdditionalConfig/AdditionalConfig_{0}.asset", *row) : nullptr;
}

std::vector<int> AdditionalConfigManager::DrawPowers(int trapID, int cardNum, DrawMethod drawMethod) {
  std::vector<Lot> lots = LotsFor(trapID, drawMethod);
  // Each draw removes one lot, so this check makes sure that DrawLot never meets an empty list
  // below.
  if (std::ssize(lots) < cardNum) return {};
  std::vector<int> ids;
  while (std::ssize(ids) < cardNum) ids.push_back(DrawLot(lots).ID);
  return ids;
}

std::vector<int> AdditionalConfigManager::DrawPowersSpecial(int trapID, int cardNum, DrawMethod drawMethod) {
  std::vector<Lot> lots = LotsFor(trapID, drawMethod);
  if (std::ssize(lots) < cardNum) return {};
  std::vector<const AdditionalPowerInfo*> drawn;
  // RemoveGroup can use up the lots before cardNum is reached, and DrawLot needs at least one.
  while (std::ssize(drawn) < cardNum && !lots.empty()) {
    drawn.push_back(&DrawLot(lots));
    RemoveGroup(lots, drawn.back()->OnlyID);
  }
  if (drawMethod == DrawMethod::HightReset && TrapEnhanceGlobalSetting::Get().HighResetEpicQualityEnsure == 1)
    EnsureEpic(trapID, drawn);

  std::vector<int> ids;
  for (const AdditionalPowerInfo* power : drawn) ids.push_back(power->ID);
  return ids;
}

}  // namespace game
