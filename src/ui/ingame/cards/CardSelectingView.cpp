/*
 * Offers a few cards, lets the player pick one, and hands it over once it has been paid for. Init
 * opens a RogueCard for each candidate and passes OnSelectCard as its callback; a choice fills
 * m_selCard and brings up the buttons that suit the offer. Each way to pay ends in GetCard, which
 * plays the taking animation in m_taking, and its completion calls ApplyCard, where the card is
 * granted. While m_taking plays, selecting, taking and cancelling are ignored, so one opening
 * can't grant two cards or report both a refusal and a card.
 */
#include "ui/ingame/cards/CardSelectingView.h"

#include "core/GlobalInfos.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "core/events/RogueCardEvent.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "level/LevelManager.h"
#include "level/cards/CardConfigManager.h"
#include "level/cards/CardEffects.h"
#include "level/cards/CardManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/ShopManager.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(CardSelectingView)

void CardSelectingView::InitOnce() {
  // These two buttons belong to an offer with isReStart and pay for the card directly. Their
  // counterparts m_adBtn and m_vipBtn may refresh a legend box instead.
  OnClick(*m_adBtn2, [this] { WatchAd([this] { GetCard(GetType::Ad); }); });
  OnClick(*m_vipBtn2, [this] { GetCard(GetType::Vip); });
}

void CardSelectingView::Init() {
  m_root->SetActive(true);
  m_toSelectText->Owner().SetActive(true);
  AdImg->SetActive(UIParameters().isReStart);
  SetTutorialContent();
  SetActiveText();
  // With false no button is shown and the tip is hidden too; they appear in OnSelectCard, as
  // GetCard can do nothing without a selected card.
  SetBtnState(false);
  m_pause = LevelManager::Instance().HoldStill("RogueCard");

  RogueCardEvent::RogueCard_Show shown;
  for (const auto [id, level] : UIParameters().candidates) {
    m_cards.Open(UIViewName::RogueCardView, m_cardContent,
                 RogueCard::Params{CardConfigManager::Instance().GetConfig(id, level),
                                   id,
                                   {this, &CardSelectingView::OnSelectCard}});
    // The event goes out after the loop, so it carries the IDs of the whole offer at once.
    shown.cardIDs.push_back(id);
  }
  EventManager_::Instance().DispatchEvent(shown);
  // The HUD is hidden only if the level has started; Clear releases m_hud in both cases.
  if (GlobalInfos::Get(LevelLogicAttribute::IsStart)) m_hud = LevelManager::Instance().HideHud();
}

Routine CardSelectingView::ShowAnimation() {
  for (RogueCard* card : m_cards.All()) {
    // The cards start at 0.3 of their size and grow together; the wait below lasts as long as the
    // growth, 0.25 s.
    card->SetCardScale(0.3f);
    ViewMotions::ScaleTo(card->GetTransform(), 1, 0.25f);
  }
  co_await RealSeconds(0.25);
}

void CardSelectingView::Clear() {
  // The member is emptied before the old sequence is stopped, so m_taking no longer counts as
  // playing from here on.
  std::exchange(m_taking, {}).StopImmediately();
  m_selCard = nullptr;
  m_pause.Release();
  m_hud.Release();
}

// What is offered

int CardSelectingView::TrialsLeft() {
  const CachedGlobalData* shop = ShopManager::Instance().GetGlobalData();
  // Missing shop data counts as no trials, and the result never falls below zero: a limit of 3
  // with 5 uses gives 0, not -2.
  return shop ? std::max(shop->treasurePassTryLimit - GameDataTool::GetTreasurePassTryUseCount(), 0) : 0;
}

bool CardSelectingView::CheckPermission() { return GameDataTool::CheckTreasurePass() || TrialsLeft() > 0; }

void CardSelectingView::SetTutorialContent() {
  const Params& offer = UIParameters();
  const bool isVip = GameDataTool::CheckMonthVip();
  // A VIP, a pass or a legend box makes the choice free, which only changes the wording here. With
  // isReStart the ad wording wins unless the player is a VIP.
  const bool isFree = isVip || GameDataTool::CheckTreasurePass() || offer.isLegendBox;
  SetTextAndFont(*m_title, offer.isReStart ? "Card_RegetTitle" : "Card_Common_Title");
  SetTextAndFont(*m_toSelectText, offer.isReStart && !isVip ? "Card_GetContent"
                                  : isFree                  ? "Card_Common_Select"
                                                            : "Card_Common_Select_Unbuy");
}

void CardSelectingView::SetActiveText() {
  const bool isLegend = UIParameters().isLegendBox;
  SetTextAndFont(*m_activeText, "Card_Common_Get");
  // The number of trials is shown only where OnConfirm would pay with one: not for a legend box
  // and not with a pass. It replaces the plain text set just above.
  if (!isLegend && !GameDataTool::CheckTreasurePass() && TrialsLeft() > 0)
    m_activeText->SetText(I18NVM::TextOf("Try_Card_Flag", TrialsLeft()));
  for (Text* label : {m_adBtnText.Get(), m_vipBtnText.Get()})
    SetTextAndFont(*label, isLegend ? "Common_Refresh" : "Card_Common_FreeGet");
}

void CardSelectingView::SetBtnState(bool isShowBtn) {
  const Params& offer = UIParameters();
  const bool isVip = GameDataTool::CheckMonthVip();
  // At most one of the three kinds of offer is true: isReStart goes before isLegendBox, and what
  // is left is ordinary. With isShowBtn false all three are false, and so is everything derived
  // from them.
  const bool isExtra = isShowBtn && offer.isReStart;
  const bool isLegend = isShowBtn && !offer.isReStart && offer.isLegendBox;
  const bool isOrdinary = isShowBtn && !isExtra && !isLegend;
  const bool canRefresh = isLegend && offer.refreshTime < VIP_REFRESH_TIME;
  const auto show = [](Button& button, bool isShown, float x) {
    button.Owner().SetActive(isShown);
    TransformExt::SetLocalPositionX(button.GetTransform(), x);
  };
  // Two buttons stand side by side only while a legend box can be refreshed. With refreshTime 0
  // the select button is at 300 and the ad or VIP button at -300; with refreshTime 1 the limit is
  // reached and the select button stands alone at 0.
  const float aside = canRefresh ? 300 : 0;
  // In an ordinary offer this button is for a pass or a trial. A VIP gets m_vipBtn instead, and a
  // player with neither gets m_adBtn, so one button is shown at a time.
  show(*m_activeBtn, isLegend || (isOrdinary && !isVip && CheckPermission()), aside);
  show(*m_adBtn, !isVip && (canRefresh || (isOrdinary && !CheckPermission())), -aside);
  show(*m_vipBtn, isVip && (canRefresh || isOrdinary), -aside);
  show(*m_adBtn2, isExtra && !isVip, 0);
  show(*m_vipBtn2, isExtra && isVip, 0);
  m_vipTip->SetActive(!isVip && (isExtra || canRefresh || (isOrdinary && TrialsLeft() == 0)));
}

// What the player does

void CardSelectingView::OnSelectCard(int cardID) {
  if (m_taking.IsPlaying()) return;
  // The card that was chosen before shrinks back. If the same card is tapped again it is asked to
  // shrink as well, but RogueCard::OnSelect asks for the larger size after this callback returns.
  if (m_selCard) m_selCard->OnCancelSelect();
  // The search doesn't stop at the first match, so if two cards had the same ID the later one
  // would be selected.
  for (RogueCard* card : m_cards.All())
    if (card->UIParameters().CardID == cardID) m_selCard = card;
  m_toSelectText->Owner().SetActive(false);
  SetBtnState(true);
  SetActiveText();
  AudioManager::Instance().PlayClickCommonAudio();
}

void CardSelectingView::OnConfirm() {
  if (UIParameters().isLegendBox)
    GetCard(GetType::Legend);
  else if (CheckPermission())
    GetCard(GameDataTool::CheckTreasurePass() ? GetType::Pass : GetType::Trial);
}

void CardSelectingView::WatchAd(Action watched) {
  AudioManager::Instance().PlayClickCommonAudio();
  ADManager::Instance().ShowRewardADFor(*this, std::move(watched));
}

void CardSelectingView::OnAdWatchBtnClick() {
  WatchAd([this] { UIParameters().isLegendBox ? OnRefreshCards() : GetCard(GetType::Ad); });
}

void CardSelectingView::OnClickVipBtn() {
  UIParameters().isLegendBox ? OnRefreshCards() : GetCard(GetType::Vip);
}

void CardSelectingView::OnRefreshCards() {
  // The callback is copied first because the parameters belong to the view that is about to close;
  // it runs after CloseSelf, so a new offer doesn't open under the old one.
  const Action refresh = UIParameters().refreshCards;
  CloseSelf();
  if (refresh) refresh();
}

void CardSelectingView::OnDirectClose() {
  if (m_taking.IsPlaying()) return;
  // The caller hears of a refusal as false with card ID -1.
  if (const auto feedback = UIParameters().feedback) feedback(false, -1);
  CloseSelf();
}

// The card comes to the middle and bursts.
void CardSelectingView::GetCard(GetType getType) {
  // Clear empties m_selCard, so a payment that comes back after it ends here without a card.
  if (!m_selCard || m_taking.IsPlaying()) return;
  RogueCard& card = *m_selCard;
  Transform& place = card.GetTransform();
  // The scaling from the selection may still be running and would work against the scaling in the
  // sequence below.
  StopAllTweenImmediately(place);
  // The card has to leave m_cardContent before m_root is hidden, or it would vanish with it. Under
  // the view itself, the local position zero that it flies to is the middle.
  place.SetParent(&GetTransform());
  m_root->SetActive(false);
  AudioManager::Instance().PlayClickCommonAudio();
  const auto burst = [&card] {
    card.SetEffectEnable(false);
    CardEffects::SparkleBeforeCamera();
  };
  // The appended steps follow each other: the card arrives at 0.3 s, bursts at 0.45 s and has
  // grown to 1.6 at 0.65 s. The fade is inserted at 0.3 s instead of being appended, so it doesn't
  // lengthen the chain. Unscaled time keeps it going while the level is held.
  m_taking = EasyTween::Sequence(this)
                 .SetIsUnscaleMode(true)
                 .Append(DoLocalTranslate(place, Vec3(), 0.3f, TweenMode::Parabola))
                 .Wait(0.15f)
                 .AddCallback(burst)
                 .Append(DoScale(place, Vec3::One() * 1.6f, 0.2f, TweenMode::Smooth))
                 .Insert(0.3f, DoAlpha(card.Group(), 0, 0.2f, TweenMode::Smooth))
                 .OnCompleted([this, id = card.UIParameters().CardID, getType] { ApplyCard(id, getType); })
                 .Play();
}

void CardSelectingView::ApplyCard(int cardID, GetType getType) {
  // A copy, because the feedback and the event below still need the offer after CloseSelf.
  const Params offer = UIParameters();
  CloseSelf();
  if (!GameDataTool::CheckTreasurePass() && TrialsLeft() > 0) GameDataTool::AddTreasurePassTryUseCount();
  CardManager& cards = CardManager::Instance();
  // Each card taken here flips the flag, so two in a row leave it as it was. It has its new value
  // by the time GetNewCard runs.
  cards.CanUpgradeCard = !cards.CanUpgradeCard;
  cards.GetNewCard(cardID);
  // The feedback comes after GetNewCard, so the caller finds the card already granted.
  if (offer.feedback) offer.feedback(true, cardID);
  AudioManager::Instance().PlayAudio(AudioType::ui_storybutton);
  EventManager_::Instance().DispatchEvent(
      RogueCardEvent::RogueCard_Get{cardID, static_cast<int>(getType), offer.refreshTime > 0});
}

}  // namespace game
