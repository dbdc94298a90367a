/*
 * Draws the card of one trap and answers the clicks on it. Init wipes the card through UpdateSelf,
 * and after that its owner puts on the marks that apply, such as the lock or the try-use flag.
 * Trap data comes by way of the view model, whose icon and price are bound once in InitOnce. A
 * click flips the selection first and then asks the owner's callback, which can have the flip
 * undone.
 */
#include "traplab/selection/TrapCard2.h"

#include "config/ROIGlobalConfig.h"
#include "core/Operation.h"
#include "core/UIViewName.h"
#include "core/events/ui/TrapSelecting.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UIAnimation.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/placing/TrapCard.h"
#include "ui/screens/manuals/ManualReward.h"

namespace game {

REGISTER_CLASS(TrapCard2)

void TrapCard2::InitOnce() {
  BindSpriteFrom(m_icon, m_vm->Icon);
  BindValueFrom(m_price, m_vm->Price);
}

Routine TrapCard2::ShowAnimation() {
  if (UIParameters().IsShowOpenAnimation)
    co_await UIAnimation::PopIn(GetTransform(), 0.2f, TweenMode::Parabola);
}

TrapType TrapCard2::TrapType() const { return m_vm->TrapInfo()->BaseInfo.Type; }

void TrapCard2::UpdateSelf() {
  SetFrame(false);
  SetNew(false);
  SetSelected(false);
  SetManualRewardEnable(false);
  SetTryUse(false);
  BanTrapTemp(false);
  // Has to come before SetStatus, which reads the level and the ID from the view model.
  m_vm->UpdateInfo(UIParameters().trapInfo);
  SetLock(false);
  SetStatus();
}

void TrapCard2::SetStatus() {
  const int level = m_vm->TrapLevel.Value();
  const size_t quality = GameDataTool::GetTrapQuality(ID());
  // The level shows only where the opener asked for it and the player has the trap; a lent trap
  // that isn't owned goes without.
  const bool isLevelShown = UIParameters().showLevel && level >= 1 && GameDataTool::HasTrap(ID());
  m_level->Owner().SetActive(isLevelShown);
  m_levelPlate->SetActive(isLevelShown);
  m_level->SetText(TrapGrowth::LevelText(level));
  // A quality beyond the list takes its last colour: with four colours, quality 5 reads index 3.
  // The background below stops at picture 3 in the same way.
  m_level->SetColor(levelFontColor.at(std::min(quality, levelFontColor.size() - 1)));
  m_background->SetSprite(
      UISpriteResources::LoadSprite("TrapQualityBg", Format("sys_pic_{0}", std::min<size_t>(quality, 3))));
}

void TrapCard2::SetLock(bool isLocked) {
  m_isLocked = isLocked;
  m_vm->SetLock(isLocked);
  m_group->SetInteractable(!isLocked);
  m_group->SetBlocksPointer(!isLocked);
  m_coin->SetActive(!isLocked);
  m_bottom->SetColor(m_BottomColors.at(isLocked ? 1 : 0));
}

void TrapCard2::SetSelected(bool value) {
  isSelected = value;
  m_selected->SetActive(value);
}

void TrapCard2::SetManualRewardEnable(bool isNewManual) {
  isInManulNew = isNewManual;
  m_unviewed->SetActive(isNewManual);
  if (isNewManual) SetNew(false);
}

void TrapCard2::SetTryUse(bool isTryUse) {
  isTryUseState = isTryUse;
  m_tryUse->SetActive(isTryUse);
  // The effect waits 0.4 s. The chain is bound to the owner because the lambda keeps a bare this.
  if (isTryUse)
    Operation::StartChain(RepeatType::Fixed).BindTo(&Owner()).Wait(0.4f).Append([this] { UnlockEffect(); });
}

void TrapCard2::BanTrapTemp(bool isBan) {
  isBanned = isBan;
  m_banned->SetActive(isBan);
}

void TrapCard2::UnlockEffect() { TrapCard::PlayUnlock(m_unlock); }

void TrapCard2::OnClick() {
  SetNew(false);
  GameDataTool::ViewTrap(ID());
  // The flag is cleared before the coins are paid, so the next click on this card doesn't come in
  // here again.
  if (isInManulNew) {
    SetManualRewardEnable(false);
    GameDataTool::RemoveUnreceiveManualRewardTrap(ID());
    GetCoinReward();
  }
  // Flipped before the callback is asked, since the callback is given the new state; a refusal
  // flips it back.
  SetSelected(!isSelected);
  EventManager_::Instance().DispatchEvent(
      UIEvent::TrapSelectingView_ShowTrapInfo{.trapinfoConfig = m_vm->TrapInfo().get()});
  const auto accepts = UIParameters().btnClickCallback;
  // A banned one may lie in a slot, but doesn't come into one.
  if (!(isBanned && isSelected) && accepts && !accepts(isSelected)) SetSelected(!isSelected);
  AudioManager::Instance().PlayClickCloseAudio();
}

void TrapCard2::GetCoinReward() {
  ManualReward::Pay(m_gift->Position(), ROIGlobalConfig::Get().trapManualCoinReward);
}

}  // namespace game
