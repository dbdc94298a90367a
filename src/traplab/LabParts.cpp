/*
 * Holds the steps that both labs' screens share: counters, offers of the shop, and the break-up
 * from its payment to the choice of a skill. BreakUp lets GrowthRules draw and pay, opens the
 * choice, and reports back once that has closed. ResumeSkillChoice takes an interrupted offer from
 * the save and joins the same path near its end. SkillSlots fills a screen's slots through SkillAt
 * and switches their border effects around visits of the shop.
 */
#include "traplab/LabParts.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/ui/TrapLab.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "shop/ShopPanelV2.h"
#include "shop/counters/AccountMatCommonView.h"
#include "shop/counters/CoinView.h"
#include "traplab/GrowthRules.h"
#include "traplab/TrapSkillItemView.h"
#include "traplab/skills/TrapSkillSelectPanel.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

LabTrap LabParts::ConfigOf(int trapID) { return TrapInfoConfigManager::Instance().GetConfig(trapID, true); }

std::shared_ptr<const AdditionalPowerConfigBase> LabParts::SkillAt(int trapID, int slot) {
  const auto skills = GameDataTool::GetTrapSkillMsg(trapID);
  // Slots after the trap's last skill are empty: with one skill, slot 0 returns it, while 1 and 2
  // return null. The range is checked while both sides are signed, so a negative slot is caught
  // before the cast.
  return slot >= 0 && slot < std::ssize(skills) ? skills[static_cast<size_t>(slot)] : nullptr;
}

void LabParts::OpenCounters(ChildViews<>& counters, Transform& roots, ShopPage materialPage, Action onAdd) {
  // The material's plus opens the shop here before it calls onAdd, which may be null; the coin
  // view gets onAdd as it is.
  const Action addMaterial = [materialPage, onAdd] {
    UIUtilities::OpenShop("enhancePanel", materialPage);
    AudioManager::Instance().PlaySuspendAudio();
    if (onAdd) onAdd();
  };
  // A second call replaces the counters instead of adding another pair.
  counters.Close();
  counters.Open(UIViewName::CoinView, roots.Find("CoinRoot"), CoinView::Params{.OnClickAdd = onAdd});
  counters.Open(UIViewName::AccountMatCommonView, roots.Find("EnhanceItemRoot"),
                AccountMatCommonView::Params{.iconAtlas = "Prop",
                                             .iconName = "EnhanceNut",
                                             .property = "EnhanceCommonItem",
                                             .longPressTipKey = "EnhanceItem_Desc_EnhanceCommon",
                                             .OnClickAdd = addMaterial});
}

void LabParts::OfferShop(ShopPage page, Action declined) {
  UIManager::OpenView<MessageBox>({.TitleKey = "EnhanceTipA_NotEnough",
                                   .ContentKey = "Traplab_goshop",
                                   .ConfirmButtonKey = "Pop_CoinNotEnough_button",
                                   .OnConfirm = [page] { UIUtilities::OpenShop("EnhanceOperation", page); },
                                   .OnClose = std::move(declined)});
}

void LabParts::TellUnlockLevel(int trapID) {
  UIUtilities::ShowTipText(I18NVM::TextOf("Trap_UnlockLevel_Tip", TrapManager::CheckTrapSource(trapID)));
}

void LabParts::PlayGrowthSound(bool isBreakUp) {
  AudioManager::Instance().PlayAudio(isBreakUp ? AudioType::sys_levelbreak : AudioType::sys_levelup);
}

namespace {
// Who has broken a trap up needs no lesson on it, whether or not the game has ended before the choice.
void EndBreakUpLesson() {
  GameDataTool::ViewTutorial(TutorialRecord::INTERFACE_LeaveSettlementToLab3);
  GameDataTool::ViewTutorial(TutorialRecord::INTERFACE_InLab3);
}
}  // namespace

LabParts::BreakUpResult LabParts::BreakUp(int trapID, Action uncovered, Action chosen) {
  // Checked before anything is drawn or paid. In this case uncovered goes to the message box as
  // its closing action.
  if (!GameDataTool::IsTrapCanBreak(trapID)) {
    OfferShop(ShopPage::breakTool, uncovered);
    return BreakUpResult::Lacking;
  }
  const std::vector<int> offer = GrowthRules::BreakUp(trapID);
  // Nothing has been paid, and neither callback will run, so the caller must act on this result
  // itself.
  if (offer.empty()) return BreakUpResult::NothingToOffer;
  // The screen is told first, then the listeners, and chosen comes last, when the lesson has ended
  // too. uncovered is called unchecked and must be set, while chosen may be null.
  const Action closed = [uncovered, chosen] {
    uncovered();
    EventManager_::Instance().DispatchEvent<UIEvent::OnTrapBreakFreshShow>();
    EventManager_::Instance().DispatchEvent<UIEvent::OnFinishTrapSkillSelect>();
    EndBreakUpLesson();
    if (chosen) chosen();
  };
  UIManager::OpenView<TrapSkillSelectPanel>({trapID, offer}, {.closed = closed});
  // Sent without waiting for the choice, since the break-up has been paid for whichever skill the
  // player takes.
  EventManager_::Instance().DispatchEvent(UIEvent::OnTrapEnhanceLevelUp{.isBreakUp = true});
  return BreakUpResult::Choosing;
}

bool LabParts::ResumeSkillChoice(Action chosen) {
  int trapID = 0;
  // Fills trapID along with the offer. The loop relies on each offer being removed as it is taken;
  // otherwise an unusable one would come back forever.
  while (const auto offer = GameDataTool::TakeTrapAdditionalRestoreInfo(trapID)) {
    if (trapID <= 0 || offer->empty()) continue;  // nobody could choose from that
    // At most one choice opens per call. Only the lesson and chosen are left to do when it closes,
    // without the events that BreakUp sends.
    UIManager::OpenView<TrapSkillSelectPanel>({trapID, *offer}, {.closed = [chosen] {
                                                EndBreakUpLesson();
                                                if (chosen) chosen();
                                              }});
    return true;
  }
  return false;
}

void SkillSlots::ShowSkillsOf(int trapID, Transform& root, std::string_view place, TrapSkillItemParams slot) {
  Close();
  slot.trapID = trapID;
  slot.useResetPos = true;
  // The caller's slot serves as a template, of which each round changes only rank and skill. Ranks
  // count from 0 but the children from 1, so rank 0 with "Skill{0}" finds "Skill1". Empty slots
  // are opened too, with a null skill.
  for (slot.skillRank = 0; slot.skillRank < GrowthRules::SKILL_SLOT_NUM; ++slot.skillRank) {
    slot.skill = LabParts::SkillAt(trapID, slot.skillRank);
    Open(UIViewName::TrapSkillItemView, root.Find(Format(place, slot.skillRank + 1)), slot);
  }
}

void SkillSlots::ShowBorderEffects() const {
  for (TrapSkillItemView* slot : All()) slot->ShowBorderEffect();
}

void SkillSlots::HideBorderEffects() const {
  for (TrapSkillItemView* slot : All()) slot->HideBorderEffect();
}

// The handlers point to this object, so the screen's subscriptions must not outlive it.
void SkillSlots::FollowShop(Subscriptions& ofTheScreen) {
  ofTheScreen.Add<UIEvent::OnOpenShopView>({this, &SkillSlots::OnShopOpened});
  ofTheScreen.Add<UIEvent::OnCloseShopView>({this, &SkillSlots::OnShopClosed});
}

}  // namespace game
