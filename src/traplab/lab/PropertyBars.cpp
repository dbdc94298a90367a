/*
 * Shows a trap's properties as bars and lets two kinds of bar be raised by presses. The base bar
 * draws a saved level through SetBars; RaisingBar keeps its own m_level on top, which a press
 * raises without saving. The saved level changes only when the owner calls LevelUpConfirm or
 * ConfirmEnhance. Owners hear of accepted and refused presses through the callbacks in the
 * parameters.
 */
#include "traplab/lab/PropertyBars.h"

#include "config/CfgManager.h"
#include "config/StringUtils.h"
#include "config/TrapGrowthTables.h"
#include "core/WidgetExt.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "traplab/GrowthRules.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(TrapEnhanceBarItem)
REGISTER_CLASS(TrapEnhanceBarItem2)
REGISTER_CLASS(TrapEnhanceBarItemInReset)

std::vector<TrapUpgradeConfig::Property> TrapEnhanceBarItem::ShownProperties(const TrapinfoConfigBase& trap) {
  const TrapUpgradeConfig* upgrades = TrapInfoConfigManager::Instance().GetUpgradeConfig(trap.BaseInfo.ID);
  if (!upgrades) return {};
  // Takes four at most: six properties give the first four, two give both.
  return {upgrades->Properties.begin(),
          upgrades->Properties.begin() + std::min<ptrdiff_t>(4, std::ssize(upgrades->Properties))};
}

void TrapEnhanceBarItem::Init() {
  const TrapDetailInfoData* detail = Detail();
  const std::string name =
      I18NVM::TextOf(detail ? TrapInfoDetailVM::NameKeyOf(detail->type) : PropertyName());
  const TrapPropertyIconMap* look =
      CfgManager::GetTable<TrapPropertyIconMapTable>().GetRecord(PropertyName());
  // A property without a record in the icon table keeps its plain name and the sprites it has.
  SetUsingFont(m_Tile).SetText(look ? Format("<color={0}>{1} </color>", look->TextColor, name) : name);
  if (look) {
    m_Icon->SetSprite(UISpriteResources::LoadSprite("TrapProperty", look->IconPath));
    _progressBg1->SetSprite(UISpriteResources::LoadSprite("TrapPropertyProgress", look->BgPath + "1"));
    _progressBg2->SetSprite(UISpriteResources::LoadSprite("TrapPropertyProgress", look->BgPath));
  }
  SetBars(SavedLevel(), 0);
}

int TrapEnhanceBarItem::SavedLevel() const {
  return GameDataTool::GetTrapPropertyLevel(TrapID(), PropertyName());
}

// Only the first field of the property is compared. The result is null without fields or without a
// match, and callers have to expect that.
const TrapDetailInfoData* TrapEnhanceBarItem::Detail() const {
  const auto& fields = UIParameters().prop.Properties;
  if (fields.empty()) return nullptr;
  for (const TrapDetailInfoData& detail : UIParameters().trapInfo->detailInfoDatas)
    if (detail.Field() == fields[0].Property) return &detail;
  return nullptr;
}

std::string TrapEnhanceBarItem::ValueAt(int level) const {
  const auto& fields = UIParameters().prop.Properties;
  if (fields.empty()) return "";
  const TrapDetailInfoData* detail = Detail();
  const TrapDetailType type = detail ? detail->type : TrapDetailType::Durance;
  float value = TrapInfoConfigManager::Instance().GetPropertyVirtualValue(TrapID(), fields[0], level);
  // For such a detail the remainder is shown: a value of 0.8 becomes 0.2.
  if (detail && detail->IsRest()) value = 1 - value;
  // Each level is worth less than a percent.
  value = TrapInfoDetailVM::IsShare(type) ? StringUtils::Round(value * 100, 1) : StringUtils::Round(value, 2);
  return TrapInfoDetailVM::WithUnit(type, {ToText(value)});
}

void TrapEnhanceBarItem::SetBars(int level, float seconds) {
  // Integer division rounds the full bar down to a multiple of three: level 7 puts the half bar at
  // entry 7 and the full one at entry 6. Steps are clamped to 0 to 15, and MaskWidth must have an
  // entry for the step, since at() throws otherwise.
  for (const auto& [mask, step] : {std::pair{_halfMask.Get(), level}, {_mask.Get(), level / 3 * 3}}) {
    const float width = MaskWidth.at(static_cast<size_t>(std::clamp(step, 0, 15)));
    // Quick presses can overlap, so the earlier width tween has to end before a new one starts.
    StopAllTweenImmediately(*mask);
    if (seconds > 0)
      DoWidth(*mask, width, seconds);
    else
      TransformExt::SetWidth(*mask, width);
  }
  m_Value->SetText(ValueAt(level));
}

void TrapEnhanceBarItem::OnSelected() {
  if (const Action pressed = UIParameters().selectedCb) pressed();
}

void RaisingBar::Init() {
  TrapEnhanceBarItem::Init();
  // Sets the bar back to empty at once, so that Restart lets it grow to the saved level.
  SetBars(0, 0);
  Restart(SavedLevel());
}

void RaisingBar::Restart(int level) {
  m_level = level;
  AllowRaising(m_level < TrapGrowth::kHighestPropertyLevel);
  SetBars(m_level, 0.2f);
}

void RaisingBar::AllowRaising(bool allows) {
  _canLevelup = allows;
  m_plus->SetActive(allows);
}

// The press that stops all bars still counts.
void RaisingBar::OnSelected() {
  if (!_canLevelup) {
    if (const Action refused = UIParameters().clickMaskTip) refused();
    return;
  }
  SetBars(++m_level, 0.2f);
  // The limit is checked before the owner is told, because the callback may itself close this bar
  // through OpenMask.
  if (m_level >= TrapGrowth::kHighestPropertyLevel) AllowRaising(false);
  TrapEnhanceBarItem::OnSelected();
}

void TrapEnhanceBarItem2::OnSelected() {
  if (_canLevelup) AudioManager::Instance().PlayClickCommonAudio();
  RaisingBar::OnSelected();
}

void TrapEnhanceBarItem2::LevelUpConfirm() {
  // The difference is taken once, before the first Enhance: saved level 4 and shown level 6 give
  // two calls. With no presses there are none.
  for (int _addlevel = m_level - SavedLevel(); _addlevel > 0; --_addlevel)
    GrowthRules::Enhance(TrapID(), PropertyName());
}

void TrapEnhanceBarItemInReset::ConfirmEnhance() {
  // Writes the shown level as it is, not the difference from the saved one.
  GameDataTool::SetTrapPropertyLevel(TrapID(), PropertyName(), m_level);
}

}  // namespace game
