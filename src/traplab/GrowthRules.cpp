/*
 * Carries out the steps by which a trap grows: buying levels, moving points between properties,
 * and gaining or redrawing skills. The functions keep no state of their own; they read and write
 * through GameDataTool and announce changes by events. LevelUp and Recast don't check whether the
 * player can pay, so a caller has to ask StateAfter, StonesFor and LockPrice first. A new skill
 * takes three calls in turn: BreakUp spends the tools and returns an offer, RecordOffer stores it,
 * and ChooseSkill grants one skill and removes the record.
 */
#include "traplab/GrowthRules.h"

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "core/EventManager_.h"
#include "core/events/TrapEnhanceEvent.h"
#include "core/events/ui/TrapLab.h"
#include "fx/VibrationManager.h"
#include "fx/sound/AudioManager.h"
#include "savedata/AdditionalConfigManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "savedata/TutorialRecord.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game::GrowthRules {

namespace {

using DrawMethod = AdditionalConfigManager::AdditionalPowerDrawMethod;

void PayForGrowth(int itemID, int count) {
  // A price of 0 books nothing, and a negative one can't turn into a gift of items.
  if (count > 0)
    GameDataTool::ModifyROIItemCount(itemID, -count, PropComeFromType::Null, PropCostForType::EnhanceTrap);
}

void SetProperty(int trapID, const std::string& property, int level) {
  GameDataTool::SetTrapPropertyLevel(trapID, property, level);
  // Sent after the level is stored, so a listener that reads it gets the new one.
  EventManager_::Instance().DispatchEvent<UIEvent::OnTrapPropertyChange>();
}

}  // namespace

// Levels

LevelUpState StateAfter(int trapID, int pendingLevel, int pendingCost) {
  // Judges one more level on top of those picked but not yet paid for. With 100 held and 80
  // pending, a next level at 20 is affordable and one at 30 gives NoEnhanceMat. Material is
  // checked before the stage limit, so NeedBreakUp implies that there is enough of it.
  if (pendingLevel >= MAX_LEVEL) return LevelUpState::MaxLevel;
  if (TrapGrowth::HeldMaterial() < pendingCost + TrapGrowth::CostOfLevel(pendingLevel + 1))
    return LevelUpState::NoEnhanceMat;
  return TrapGrowth::IsAtStageLimit(trapID, pendingLevel) ? LevelUpState::NeedBreakUp
                                                          : LevelUpState::CanLevelUp;
}

void LevelUp(int trapID, int newLevel, int matID, int cost) {
  // Has to be read before SetTrapLevel below, or the difference would be 0. Going from level 3 to
  // 5 gives two enhance points.
  const int gained = newLevel - GameDataTool::GetTrapLevel(trapID);
  VibrationManager::Vibrate(VibrateType::Medium);
  auto& events = EventManager_::Instance();
  events.DispatchEvent(UIEvent::OnTrapEnhanceLevelUp{.isBreakUp = false});
  events.DispatchEvent(TrapEnhanceEvent::TrapGrowth{trapID, newLevel, matID, cost});
  PayForGrowth(matID, cost);
  GameDataTool::SetTrapLevel(trapID, newLevel);
  for (int i = 0; i < gained; ++i) GameDataTool::AddTrapEnhancePoint(trapID);
  GameDataTool::ViewTutorial(TutorialRecord::INTERFACE_LeaveSettlementToLab);
  GameDataTool::ViewTutorial(TutorialRecord::INTERFACE_InLab);
  GameDataTool::SetHasUpgradedTrap(false);
}

// Points

bool Enhance(int trapID, const std::string& property) {
  if (GameDataTool::GetTrapEnhancePoint(trapID) == 0) return false;
  const int level = GameDataTool::GetTrapPropertyLevel(trapID, property);
  GameDataTool::CostTrapEnhancePoint(trapID);
  // Undoes Extract: raising a property from -1 to 0 returns the extract point that lowering it
  // from 0 to -1 had cost.
  if (level < 0) GameDataTool::AddTrapExtractPoint(trapID, 1);
  SetProperty(trapID, property, level + 1);
  return true;
}

bool Extract(int trapID, const std::string& property) {
  if (GameDataTool::GetTrapExtractPoint(trapID) == 0) return false;
  const int level = GameDataTool::GetTrapPropertyLevel(trapID, property);
  // Lowering from 2 to 1 just takes back an enhance point spent earlier. From 0 downwards it costs
  // an extract point, and the enhance point gained can go to another property.
  if (level < 1) GameDataTool::CostTrapExtractPoint(trapID);
  GameDataTool::AddTrapEnhancePoint(trapID);
  SetProperty(trapID, property, level - 1);
  return true;
}

// Skills

int ToolsForSlot(int slot) {
  const std::vector<int>& tools = TrapEnhanceGlobalSetting::Get().BreakToolNumRequire;
  // Slots count from 0. With three entries in the table, slot 2 takes the last one and slot 3 gets
  // 99999.
  return slot < std::ssize(tools) ? tools[static_cast<size_t>(slot)] : 99999;
}

int ToolsForNextSkill(int trapID) {
  // The break-up level serves as the index of the next slot. Once it has passed the last slot, the
  // price of that last one goes on being shown.
  return ToolsForSlot(std::min(GameDataTool::GetTrapBreakUpLevel(trapID), SKILL_SLOT_NUM - 1));
}

float ShareOfTools(int trapID, int tools) {
  // The lower bound of 1 avoids a division by zero. Holding 3 of 4 tools gives 0.75, and 6 of 4 is
  // cut to 1, though TextOfTools still says 6/4.
  return Clamp01(static_cast<float>(tools) / static_cast<float>(std::max(1, ToolsForNextSkill(trapID))));
}

std::string TextOfTools(int trapID, int tools) { return Format("{0}/{1}", tools, ToolsForNextSkill(trapID)); }

std::vector<int> BreakUp(int trapID) {
  if (!GameDataTool::IsTrapCanBreak(trapID)) return {};
  // Drawn before anything is spent, so an empty result tells the caller that the trap and its
  // tools are unchanged.
  const std::vector<int> offer =
      AdditionalConfigManager::Instance().DrawPowers(trapID, 3, DrawMethod::Normal);
  if (offer.empty()) {
    Log::Warning("[TrapLab] There aren't three skills to offer to trap {0}.", trapID);
    return {};
  }
  VibrationManager::Vibrate(VibrateType::Medium);
  GameDataTool::AddTrapExtractPoint(trapID, TrapEnhanceGlobalSetting::Get().BreakUpExtractPoint);
  GameDataTool::CostTrapBreakUpTool(GameDataTool::GetTrapBreakUpToolID(trapID),
                                    ToolsForSlot(GameDataTool::GetTrapBreakUpLevel(trapID)),
                                    PropCostForType::Null);
  return offer;
}

void RecordOffer(int trapID, const std::vector<int>& offer) {
  // The tools are already spent at this point, so the offer is kept in the save until ChooseSkill
  // removes it.
  GameDataTool::SetTrapAdditionalRestoreInfo(trapID, offer);
  UIUtilities::SaveAndTip();
}

void ChooseSkill(int trapID, const std::vector<int>& offer, int skillID) {
  VibrationManager::Vibrate(VibrateType::Medium);
  AudioManager::Instance().PlayAudio(AudioType::sys_confirmSkill);
  GameDataTool::RemoveTrapAdditionalRestoreInfo(trapID);
  GameDataTool::SetTrapAdditionalPower(trapID, skillID);
  EventManager_::Instance().DispatchEvent(
      TrapEnhanceEvent::TrapSkillChoice{trapID, GameDataTool::GetTrapLevel(trapID), offer, skillID});
  UIUtilities::SaveAndTip();
}

Stones StonesFor(ResetState stone) {
  const TrapEnhanceGlobalSetting& setting = TrapEnhanceGlobalSetting::Get();
  // Whatever isn't HighReset gets the low stone, ResetState::None included.
  const bool isHigh = stone == ResetState::HighReset;
  const int item = isHigh ? ROIGlobalConfig::Get().ResetStoneHigh : ROIGlobalConfig::Get().ResetStoneLow;
  return {item, isHigh ? setting.ResetStoneHighRequire : setting.ResetStoneLowRequire,
          GameDataTool::GetROIItemCount(item)};
}

int LockPrice(const std::vector<int>& kept) {
  const std::vector<int>& prices = TrapEnhanceGlobalSetting::Get().FrozenNumRequire;
  int price = 0;
  for (const int id : kept) {
    const AdditionalPowerInfo* skill = CfgManager::GetTable<AdditionalPowerInfoTable>().GetRecord(id);
    // Qualities count from 1 and prices from 0. With prices 5, 10 and 20, keeping skills of
    // quality 1 and 3 costs 25. An unknown skill or a quality outside the table adds nothing.
    if (skill && skill->Quality >= 1 && skill->Quality <= std::ssize(prices))
      price += prices[static_cast<size_t>(skill->Quality - 1)];
  }
  return price;
}

// The old ones go first, so that they and their groups can be drawn again.
void Recast(int trapID, ResetState stone, const std::vector<int>& replaced, const std::vector<int>& kept) {
  const Stones stones = StonesFor(stone);
  const int coins = LockPrice(kept);
  PayForGrowth(stones.itemID, stones.required);
  PayForGrowth(ROIGlobalConfig::Get().CoinItemID, coins);
  if (stone == ResetState::None) Log::Error("Refresh Skill ~ StateNone");
  AudioManager::Instance().PlayAudio(AudioType::sys_reset);
  for (const int skill : replaced) GameDataTool::RemoveTrapAdditionalOnePower(trapID, skill);
  const DrawMethod method = stone == ResetState::LowReset    ? DrawMethod::LowReset
                            : stone == ResetState::HighReset ? DrawMethod::HightReset
                                                             : DrawMethod::Normal;
  // Asks for as many skills as were removed; the kept ones aren't touched and matter just for the
  // price and the event.
  const std::vector<int> drawn = AdditionalConfigManager::Instance().DrawPowersSpecial(
      trapID, static_cast<int>(replaced.size()), method);
  for (const int skill : drawn) GameDataTool::SetTrapAdditionalPower(trapID, skill);
  EventManager_::Instance().DispatchEvent(TrapEnhanceEvent::TrapSkillRefresh{
      trapID, GameDataTool::GetTrapLevel(trapID), kept, drawn, stones.itemID, stones.required, coins});
  UIUtilities::SaveAndTip();
}

}  // namespace game::GrowthRules
