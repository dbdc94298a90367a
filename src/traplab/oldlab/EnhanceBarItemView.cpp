/*
 * Draws one property's row and moves single points in and out of it. Both buttons lead to
 * MovePoint, which checks the limits, lets GrowthRules make the change and then redraws the text
 * and the bars through OnRefeshBar. The view keeps no copy of the level: it is read from
 * GameDataTool whenever it is needed.
 */
#include "traplab/oldlab/EnhanceBarItemView.h"

#include "config/CfgManager.h"
#include "config/StringUtils.h"
#include "config/TrapGrowthTables.h"
#include "core/WidgetExt.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "traplab/GrowthRules.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(EnhanceBarItemView)

void EnhanceBarItemView::InitOnce() {
  OnClick(_addBtn, [this] { MovePoint(true); });
  OnClick(_extBtn, [this] { MovePoint(false); });
}

void EnhanceBarItemView::Init() {
  // A property without a record in the icon table leaves the icon's sprite as it is.
  if (const auto* look =
          CfgManager::GetTable<TrapPropertyIconMapTable>().GetRecord(UIParameters().prop.NameI18NKey))
    _propIcon->SetSprite(UISpriteResources::LoadSprite("TrapProperty", look->IconPath));
  OnRefeshBar();
  SetBarBtnEffect(true);
  Refresh();
}

void EnhanceBarItemView::Refresh() {
  _addBtn->Owner().SetActive(TrapGrowth::PointsToPlace(TrapID()) > 0);
  _extBtn->Owner().SetActive(GameDataTool::GetTrapExtractPoint(TrapID()) > 0);
}

void EnhanceBarItemView::SetBarBtnEffect(bool isShown) {
  _addBtnEffect->SetActive(isShown);
  _extBtnEffect->SetActive(isShown);
}

void EnhanceBarItemView::MovePoint(bool isIn) {
  const std::string& property = UIParameters().prop.NameI18NKey;
  const auto refuse = [](const char* reasonKey) {
    UIUtilities::ShowTip(reasonKey);
    AudioManager::Instance().PlayClickCommonAudio();
  };
  // A property at its highest level is refused first, with a message of its own, before any points
  // are looked at.
  if (isIn && GameDataTool::GetTrapPropertyLevel(TrapID(), property) >= TrapGrowth::kHighestPropertyLevel)
    return refuse("EnhanceTipB_OnLimit");
  // With no points to place, Enhance is not even called; a false from it ends in the same message.
  if (isIn && (TrapGrowth::PointsToPlace(TrapID()) == 0 || !GrowthRules::Enhance(TrapID(), property)))
    return refuse("EnhanceTipA_EnhanceNotEnough");
  if (!isIn && !GrowthRules::Extract(TrapID(), property)) return refuse("EnhanceTipA_ExtractNotEnough");
  AudioManager::Instance().PlayAudio(AudioType::sys_add);
  (isIn ? _addEffect : _extEffect)->GetInChildren<ParticleSystem>()->Play();
  OnRefeshBar();
}

void EnhanceBarItemView::OnRefeshBar() {
  const TrapUpgradeConfig::Property& property = UIParameters().prop;
  // Only the first of the listed properties is shown, and an empty list shows 0.
  const float value = property.Properties.empty()
                          ? 0
                          : LabParts::ConfigOf(TrapID())->Get<float>(property.Properties[0].Property);
  SetUsingFont(_propText).SetText(
      Format("{0}：{1}", I18NVM::TextOf(property.NameI18NKey), StringUtils::Round(value, 2)));
  SetBars();
}

// The bar has 46 parts, of which a property that nobody has touched fills 15.
void EnhanceBarItemView::SetBars() {
  const float part = _bgBar->Size().x / 46;
  const auto level =
      static_cast<float>(GameDataTool::GetTrapPropertyLevel(TrapID(), UIParameters().prop.NameI18NKey));
  const auto SetBarWidth = [](UIRect& bar, float width) {
    // Hides a bar narrower than 0.1, which is how a width of 0 switches it off.
    bar.Owner().SetActive(width >= 0.1f);
    TransformExt::SetWidth(bar, width);
  };
  // With a background 460 wide a part is 10: the base takes 150, level 5 makes the add bar 200,
  // base included, and level -4 makes the sub bar 40. At level 0 only the base is left.
  SetBarWidth(_baseBar, 15 * part);
  SetBarWidth(_addBar, level > 0 ? (level + 15) * part : 0);
  SetBarWidth(_subBar, level < 0 ? -level * part : 0);
  TransformExt::SetAnchoredPositionX(_subBar, 15 * part);
}

}  // namespace game
