/*
 * Turns presses, digit keys and drags on a card into calls of its owner's callback, with true for
 * a drag and false for a click. Pointer events leave their state in isPointerDown, m_isTap and
 * m_press; Refresh reads m_press to open the information after a long hold. The view model
 * supplies price, cooldown and limit, and a separate mask view shows the last two over the card.
 */
#include "ui/ingame/placing/TrapCard.h"

#include "core/EditInfo.h"
#include "core/GlobalInfos.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "core/WidgetExt.h"
#include "engine/input/Input.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/placing/TrapMask.h"
#include "ui/ingame/trapinfo/TrapBaseInfoVM.h"
#include "ui/ingame/trapinfo/TrapInfoView.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(TrapCard)

namespace {

// Places 0 to 8 have the keys 1 to 9; later cards have none.
constexpr int kCardsWithKeys = 9;

}  // namespace

void TrapCard::PlayUnlock(SceneObject& effect) {
  effect.SetActive(true);
  if (auto* particles = effect.GetInChildren<ParticleSystem>()) particles->Play();
  AudioManager::Instance().PlayAudio(AudioType::trap_effect_unlock);
}

void TrapCard::InitOnce() {
  PointerEventTrigger::Of(m_background)
      .OnPointerDown({this, &TrapCard::OnPress})
      .OnPointerUp({this, &TrapCard::OnRelease})
      .OnClick({this, &TrapCard::OnTap})
      .OnPointerExit({this, &TrapCard::OnLeave});
  BindValueFrom(m_price, trapCardVM->Price);
  BindColorFrom(m_price, trapCardVM->CoinTextColor);
  BindSpriteFrom(m_icon, trapCardVM->Icon);
  trapCardVM->IsIncreasedPrice.OnValueChanged(this, &TrapCard::OnPriceRise);
}

void TrapCard::Init() {
  const Params& card = UIParameters();
  // Comes first, because HasLimited and IsWallType are read below.
  trapCardVM->UpdateInfo(card.trapInfo);
  m_trapMask =
      UIManager::OpenView<TrapMask>({}, {.parent = card.maskRoot ? card.maskRoot.Get() : &GetTransform()});
  m_trapMask.As<TrapMask>()->Limit->SetActive(trapCardVM->HasLimited && card.isGaming);
  // Both calls are needed: this one frees the button, the next one also clears the mask, which
  // must be open by then.
  BanTrapInGame(false);
  SetInteractable(true, false);
  trapCardVM->CoinTextColor = activeColor;
  m_wallMark->Owner().SetActive(trapCardVM->IsWallType);
  if (card.trapInfo) m_wallMark->SetSprite(SignOf(SiteOf(card.trapInfo->BaseInfo.Type)));
  m_key->SetText(card.isGaming && card.ListID >= 0 && card.ListID < kCardsWithKeys ? ToText(card.ListID + 1)
                                                                                   : "");
  hasShowedUnlock = isPointerDown = false;
  m_subscriptions.Add<UIEvent::NumDown>({this, &TrapCard::OnNumDown});
}

void TrapCard::Init_OnTrapTest(Params params) {
  if (!EditInfo::Instance().IsTrapTestMode) return;
  // Closes the old mask and information while their handles still point at them.
  Clear();
  ResetView(std::move(params));
}

void TrapCard::Clear() {
  isPointerDown = false;
  CloseInfo();
  // The mask may hang under maskRoot, so it is closed explicitly.
  UIManager::CloseView(m_trapMask);
}

// How it looks

void TrapCard::BanTrapInGame(bool isBan) {
  bannedMask->SetActive(isBan);
  // While traps are chosen, it can still be taken out of its slot.
  SetInteractable(!isBan || !UIParameters().isGaming, true);
}

void TrapCard::SetInteractable(bool isInteractable, bool justButton) {
  interactable = isInteractable;
  // Returns before the mask is touched, which is why the look stays the same.
  if (justButton) {
    canvasGroup->SetInteractable(isInteractable);
    canvasGroup->SetBlocksPointer(isInteractable);
    return;
  }
  if (auto* mask = m_trapMask.As<TrapMask>()) mask->Mask->Owner().SetActive(!isInteractable);
}

void TrapCard::Refresh() {
  if (UIParameters().isGaming) {
    trapCardVM->CoinTextColor = trapCardVM->IsTooDear ? inactiveColor : activeColor;
    const bool isActive = trapCardVM->Active && !bannedMask->IsActiveSelf();
    // Acts on a change only. A ban has already cleared interactable, so it doesn't bring up the
    // mask here.
    if (isActive != interactable) SetInteractable(isActive, false);
    ReadDigitKey();
  }
  // The flag is set in any case, so the effect can start once per Init at most.
  if (!std::exchange(hasShowedUnlock, true) && UIParameters().isUseUnlockEffect)
    StartRoutine(PlayUnlockEffect());
  if (m_press && m_press->HasLasted(CLICK_TIME_THRESHOLD)) ShowInfo();
}

// The mask lies elsewhere, and follows wherever a layout puts the card.
void TrapCard::OnLateFrame() {
  TrapMask* mask = m_trapMask.IsOpen() ? m_trapMask.As<TrapMask>() : nullptr;
  if (!mask) return;
  const UIRect& rect = *GetComponent<UIRect>();
  const Vec2 middle = rect.LocalRect().Center();
  // Set as a position in the world, since the two may have different parents.
  mask->GetTransform().SetPosition(rect.TransformPoint(middle));
  mask->CDMask->SetFillAmount(trapCardVM->PlaceCDProgress.Value());
  mask->LimitText->SetText(trapCardVM->LimitCount.Value());
}

Routine TrapCard::PlayUnlockEffect() {
  if (UIParameters().isDelayShowUnlock) co_await Seconds(0.4);
  PlayUnlock(unlock);
}

void TrapCard::OnPriceRise(bool, bool hasRisen) {
  Transform& arrow = m_priceUpEffectRoot;
  // An arrow that is still rising isn't started again; its active state serves as the flag.
  if (!hasRisen || arrow.Owner().IsActiveSelf()) return;
  arrow.Owner().SetActive(true);
  TransformExt::SetLocalPositionY(arrow, -75);
  DoLocalTranslateY(arrow, 186, 0.8f, TweenMode::Accelerated).SetIsUnscaleTime(true).OnCompleted([&arrow] {
    arrow.Owner().SetActive(false);
  });
}

// Pointer and keys

void TrapCard::ReadDigitKey() {
  const int place = UIParameters().ListID;
  // A held pointer button blocks the keys, so no second trap is asked for in the middle of a drag.
  if (place < 0 || place >= kCardsWithKeys || !interactable || Input::IsHeld(0)) return;
  // Place 0 reads Digit1 and place 8 Digit9, which needs the digit keys to follow each other in
  // Key.
  if (Input::WentDown(static_cast<Key>(static_cast<int>(Key::Digit1) + place)) &&
      !GlobalInfos::Get(LevelLogicAttribute::IsOver) && !UIManager::IsWorldCovered() &&
      !UIManager::FindOpen(UIViewName::DialogTipView))  // a lesson may only point at the cards
    Click();
}

void TrapCard::OnNumDown(const UIEvent::NumDown& event) {
  if (event.code != UIParameters().ListID || !Owner().IsActive()) return;
  // The whole sequence of a pointer click, so the same checks apply. OnRelease also drops the
  // press before it could count as a hold.
  OnPress();
  OnRelease();
  OnTap();
}

void TrapCard::OnPress() {
  m_press = PressBegin::Now();
  // A press that begins on a disabled card counts for neither a tap nor a drag, even if the card
  // is enabled before the release.
  isPointerDown = interactable;
}

// Who has read about the trap doesn't click it by letting go, but may still drag it off.
void TrapCard::OnRelease() {
  // Must be worked out before CloseInfo, which would make the information look unread.
  m_isTap = std::exchange(isPointerDown, false) && interactable && !trapInfoView.IsOpen();
  CloseInfo();
}

void TrapCard::OnTap() {
  if (std::exchange(m_isTap, false)) Click();
}

void TrapCard::OnLeave() {
  CloseInfo();
  const auto create = UIParameters().btnClickCallback;
  // Taking the flag here means that the release after a drag can't count as a tap too.
  if (std::exchange(isPointerDown, false) && interactable && UIParameters().enableDrag && create &&
      PointerEventTrigger::Of(m_background).IsDraggedOff())
    create(true);
}

void TrapCard::Click() {
  if (const auto create = UIParameters().btnClickCallback) create(false);
  AudioManager::Instance().PlayClickCloseAudio();
}

void TrapCard::ShowInfo() {
  if (trapInfoView.IsOpen()) return;
  UIManager::CloseView(UIViewName::TrapOperationView);  // it has words of its own
  trapInfoView =
      UIManager::OpenView<TrapInfoView>({.trapInfo = UIParameters().trapInfo}, {.parent = &GetTransform()});
  EventManager_::Instance().DispatchEvent(UIEvent::OnTrapCardInfoShow{.isShow = true});
  if (Transform* top = UIParameters().top) {
    // The view opens at the card and then moves under top; its place is kept and written back, as
    // the new parent would shift it.
    const Vec3 place = trapInfoView->GetTransform().Position();
    trapInfoView->GetTransform().SetParent(top, false);
    trapInfoView->GetTransform().SetPosition(place);
  }
}

void TrapCard::CloseInfo() {
  // Without this, Refresh would find the old press still lasting and open the information again.
  m_press.reset();
  UIManager::CloseView(std::exchange(trapInfoView, {}));
}

}  // namespace game
