/*
 * Shows a trap's level, its level-up cost and its property rows, and raises the level on a press.
 * The view model holds the numbers: InitOnce binds some of them to widgets, and ShowTrapInfo
 * updates the model and then sets the rest by hand. The rows are opened anew whenever the trap is
 * shown or its points are reset. Clear sends the spread of points at that time as an event.
 */
#include "traplab/oldlab/EnhanceOperationView.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/TrapEnhanceEvent.h"
#include "core/events/ui/TrapLab.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopPanelV2.h"
#include "traplab/GrowthRules.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/RuleNotice.h"

namespace game {

REGISTER_CLASS(EnhanceOperationView)

void EnhanceOperationView::InitOnce() {
  TrapEnhanceInfoVM& growth = _trapEnhanceInfoVM;
  BindSpriteFrom(m_levelBg, growth.LvBg);
  BindSpriteFrom(m_matIcon, growth.MatIcon);
  BindValueFrom(m_extractPoints, growth.ExtractPoint);
  BindValueFrom(m_enhancePoints, growth.EnhancePoint);
  BindValueFrom(m_need, growth.UpRequire);
  growth.HoldingMat.OnValueChanged(this, &EnhanceOperationView::HoldingMatChange);
  // TrapEnhancePanel answers this event by moving to its skill tab, whose page replaces this view.
  OnClick(m_goBreakUp, [] { EventManager_::Instance().DispatchEvent<UIEvent::OnTrapBreakFreshShow>(); });
}

void EnhanceOperationView::Init() {
  ShowTrapInfo();
  m_subscriptions.Add<UIEvent::OnOpenShopView>({this, &EnhanceOperationView::OnOpenShopView});
  m_subscriptions.Add<UIEvent::OnCloseShopView>({this, &EnhanceOperationView::OnCloseShopView});
}

void EnhanceOperationView::Clear() { ReportPoints(); }

void EnhanceOperationView::ShowTrapInfo() {
  TrapEnhanceInfoVM& growth = _trapEnhanceInfoVM;
  // The model has to be updated first, because the level, the limits and the amounts below are
  // read from it.
  growth.UpdateInfo(UIParameters().trapInfo);
  growth.RefreshProperties();
  SetUsingFont(m_need);
  _levelText->SetText(Format("LV.{0}", growth.Level.Value()));
  _levelText->SetColor(LabParts::ByQuality(_qualityColors, GameDataTool::GetTrapQuality(TrapID())));
  // Called by hand as well, since the needed amount can change while the held one stays the same.
  HoldingMatChange();
  ShowEnhanceBars();
  // At the stage limit the tip takes the place of the level-up part; at the highest level that
  // part is hidden, and _split with it.
  _bottom->SetActive(!growth.IsInStageLimit.Value() && !growth.IsMaxLevel.Value());
  _breakUpTip->SetActive(growth.IsInStageLimit.Value());
  _split->SetActive(!growth.IsMaxLevel.Value());
}

void EnhanceOperationView::HoldingMatChange() {
  const int held = _trapEnhanceInfoVM->HoldingMat.Value(), needed = _trapEnhanceInfoVM->RequireMat.Value();
  MatNum->SetText(Format("{0}/{1}", held, needed));
  // Holding 30 of 40 fills 0.75; a need of 0 is divided as 1, so there is no division by zero.
  _matBar->SetFillAmount(static_cast<float>(held) / static_cast<float>(std::max(1, needed)));
}

void EnhanceOperationView::ShowEnhanceBars() {
  _bars.Close();
  const TrapUpgradeConfig* upgrades = TrapInfoConfigManager::Instance().GetUpgradeConfig(TrapID());
  // Without an upgrade config the view has no rows, as the old ones are closed already.
  if (!upgrades) return;
  for (const TrapUpgradeConfig::Property& property : upgrades->Properties)
    _bars.Open(UIViewName::EnhanceBarItem, _enhanceBarsContent,
               EnhanceBarItemParams{UIParameters().trapInfo, property});
}

// The panel hears of the level before it is stored, and opens this view anew: it is shown once more after
// that.
void EnhanceOperationView::LevelUpClick() {
  const TrapEnhanceInfoVM& growth = _trapEnhanceInfoVM;
  if (growth.HoldingMat.Value() < growth.RequireMat.Value()) return LabParts::OfferShop(ShopPage::Resource);
  GrowthRules::LevelUp(TrapID(), growth.NextLevel.Value(), growth.MatID, growth.RequireMat.Value());
  UIUtilities::SaveAndTip();
  if (!IsClosed()) ShowTrapInfo();
}

void EnhanceOperationView::ResetTrapPoint() {
  AudioManager::Instance().PlayAudio(AudioType::sys_reset);
  GameDataTool::ResetTrapPropertyLevel(TrapID());
  // The rows read their levels when they are opened, so opening them again shows the reset ones.
  ShowEnhanceBars();
  EventManager_::Instance().DispatchEvent<UIEvent::OnTrapPropertyChange>();
}

void EnhanceOperationView::ShowRule() {
  // The button effects stay off while the notice is open, and its closing turns them on again.
  UIManager::OpenView<RuleNotice>({"Common_Explain", "EnhancePoint_Rule_Content"},
                                  {.closed = [this] { SetAllBarBtnEffect(true); }});
  SetAllBarBtnEffect(false);
}

void EnhanceOperationView::SetAllBarBtnEffect(bool isShown) {
  for (EnhanceBarItemView* bar : _bars.All()) bar->SetBarBtnEffect(isShown);
}

// Such as "Damage_2,AttackInterval_-1".
void EnhanceOperationView::ReportPoints() const {
  const int id = TrapID();
  TrapEnhanceEvent::TrapPoint points{.trapID = id,
                                     .trapLevel = GameDataTool::GetTrapLevel(id),
                                     .skills = GameDataTool::GetTrapAdditionalPower(id)};
  // The event carries exactly SKILL_SLOT_NUM entries: a shorter list is padded with default
  // values, a longer one is cut.
  points.skills.resize(GrowthRules::SKILL_SLOT_NUM);
  // Without an upgrade config the event still goes out, with no properties listed.
  if (const TrapUpgradeConfig* upgrades = TrapInfoConfigManager::Instance().GetUpgradeConfig(id))
    for (const TrapUpgradeConfig::Property& property : upgrades->Properties)
      points.enhancenProp += Format("{0}{1}_{2}", points.enhancenProp.empty() ? "" : ",",
                                    property.Properties.empty() ? "" : property.Properties[0].Property,
                                    GameDataTool::GetTrapPropertyLevel(id, property.NameI18NKey));
  EventManager_::Instance().DispatchEvent(points);
}

}  // namespace game
