/*
 * Shows a trap's level in the lab and what the next one takes. UpdateInfo picks the trap and sets
 * its level, limits and material. UpdateProperties then reads the points and the amount held,
 * which depend on the trap and MatID chosen there, and UpdateInfo doesn't call it itself.
 */
#include "ui/ingame/trapinfo/TrapEnhanceInfoVM.h"

#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(TrapEnhanceInfoVM)

std::shared_ptr<Sprite> TrapEnhanceInfoVM::LevelPlateOf(int trapID) {
  return UISpriteResources::LoadSprite(
      "TrapEnhanceIcon", Format("enhance_lvBg_{0}", static_cast<int>(GameDataTool::GetTrapQuality(trapID))));
}

void TrapEnhanceInfoVM::UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo) {
  if (!trapInfo) return;
  const auto& growth = TrapEnhanceGlobalSetting::Get();
  m_trapID = trapInfo->BaseInfo.ID;
  const int level = GameDataTool::GetTrapLevel(m_trapID);
  const bool isAtLimit = TrapGrowth::IsAtStageLimit(m_trapID, level);
  Level = level;
  IsMaxLevel = level >= growth.TrapMaxLevel;
  // At the maximum there is no next level, and 0 stands for that. The requirement text and the
  // cost below are then asked for with 0.
  NextLevel = IsMaxLevel.Value() ? 0 : level + 1;
  IsInStageLimit = isAtLimit;
  LvBg = LevelPlateOf(m_trapID);
  UpRequire = I18NVM::TextOf(isAtLimit ? "EnhanceTipA_Break" : "EnhanceTipA_Level", NextLevel.Value());
  MatIcon = UISpriteResources::LoadSprite("Prop", isAtLimit ? "breakStone" : "EnhanceNut");
  MatID = isAtLimit ? ROIGlobalConfig::Get().EnergyCrystal : ROIGlobalConfig::Get().EnhanceCommonItem;
  RequireMat = TrapGrowth::CostOfLevel(NextLevel.Value());
}

void TrapEnhanceInfoVM::UpdateProperties() {
  // No trap has been chosen yet, so there is nothing to read.
  if (m_trapID <= 0) return;
  ExtractPoint = GameDataTool::GetTrapExtractPoint(m_trapID);
  EnhancePoint = TrapGrowth::PointsToPlace(m_trapID);
  if (MatID < 1) return Log::Error("Enhance MatID Wrong");
  HoldingMat = GameDataTool::GetROIItemCount(MatID);
}

}  // namespace game
