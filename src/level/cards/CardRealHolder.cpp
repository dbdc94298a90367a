/*
 * Draws three cards, offers them in the selecting view and reports the outcome to the box, if
 * there is one. The candidates stay in the holder between openings, so the view shows what the
 * last draw or level update has left. Its callbacks lead back here: refreshing draws and opens
 * again, while feedback goes through GetAnother, which may put the upgrade view in between before
 * TellBox reports. ShowSelectingViewByBox draws nothing itself, so PutNewCards has to come first.
 */
#include "level/cards/CardRealHolder.h"

#include "core/UIViewName.h"
#include "level/LevelViews.h"
#include "level/cards/CardManager.h"
#include "ui/UIManager.h"

namespace game {

void CardRealHolder::OpenCardSelectView(bool isLegend, bool isExtra) {
  m_isLegend = isLegend;
  DrawCards();
  // A callback left from a box would otherwise be called for a choice that has none.
  m_CloseUpgradeCb = nullptr;
  OpenView(isExtra);
}

void CardRealHolder::ShowSelectingViewByBox(Delegate<void(bool)> closeCb) {
  m_CloseUpgradeCb = std::move(closeCb);
  OpenView(false);
}

void CardRealHolder::PutNewCards() {
  // Empty candidates mean that no draw is pending, which is also the state after Clear.
  if (m_candidates.empty())
    DrawCards();
  else
    UpdateCardsLevel();
}

void CardRealHolder::Clear() {
  m_candidates.clear();
  m_CloseUpgradeCb = nullptr;
}

void CardRealHolder::DrawCards() {
  const CardManager& cards = CardManager::Instance();
  m_candidates = m_isLegend ? cards.RollCardsSpecial(1, 3, 2) : cards.RollCards(3);
}

void CardRealHolder::UpdateCardsLevel() {
  for (Int2& card : m_candidates) card.y = CardManager::Instance().GetCardNextLevel(card.x);
}

void CardRealHolder::RefreshCardsView() {
  ++m_refreshTime;
  DrawCards();
  OpenView(false);
}

void CardRealHolder::OpenView(bool isReStart) {
  // This throws unless a shared_ptr already owns the holder, so it must come from Create.
  const auto self = shared_from_this();
  UIManager::OpenView(
      UIViewName::CardSelectingView,
      CardSelectingParams{.candidates = m_candidates,
                          .feedback = [self](bool isTaken, int id) { self->GetAnother(isTaken, id); },
                          .refreshCards = [self] { self->RefreshCardsView(); },
                          .refreshTime = m_refreshTime,
                          .isLegendBox = m_isLegend,
                          .isReStart = isReStart});
}

// Every other card that is taken comes with the offer to raise it.
void CardRealHolder::GetAnother(bool isConfirmCard, int cardID) {
  const CardManager& cards = CardManager::Instance();
  if (cards.CanUpgradeCard) return TellBox(isConfirmCard);
  const int level = cards.GetCardCurrentLevel(cardID);
  if (!isConfirmCard || level >= cards.GetCardHighestLevel(cardID)) return TellBox(false);
  UIManager::OpenView(UIViewName::UpgradeCardView,
                      UpgradeCardParams{cardID, level, [self = shared_from_this()] { self->TellBox(true); }});
}

void CardRealHolder::TellBox(bool removeNow) const {
  if (m_CloseUpgradeCb) m_CloseUpgradeCb(removeNow);
}

}  // namespace game
