/*
 * Fills a recycling list with pack cards. InitOnce lays down how a card is made and filled, Init
 * gives the list its length, and Refresh and Clear reach the cards through m_PackItemViews.
 */
#include "shop/trapshop/TrapPackView.h"

#include "engine/interface/RecyclingList.h"
#include "engine/interface/UIRect.h"
#include "traplab/TrapLabManager.h"

namespace game {

REGISTER_CLASS(TrapPackView)

void TrapPackView::InitOnce() {
  const auto make = [this](UIRect& group) -> SceneObject& {
    SceneObject& card = Copy(m_template->GetTransform().Child(0)->Owner(), &group);
    m_PackItemViews.emplace_back(card.Get<TrapPackItem>());
    return card;
  };
  // The pack follows from the row alone: row 2 shows kFirstPackID + 2.
  m_list->SetCells(make, [](size_t index, SceneObject& card) {
    card.Get<TrapPackItem>()->StartPack(TrapLabManager::kFirstPackID + static_cast<int>(index), nullptr);
  });
}

void TrapPackView::Init() { m_list->SetCount(TrapLabManager::Instance().GetPackCount()); }

void TrapPackView::Refresh() {
  for (TrapPackItem* card : m_PackItemViews)
    if (card) card->OnUpdate();
}

void TrapPackView::Clear() {
  for (TrapPackItem* card : m_PackItemViews)
    if (card) card->Clear();
  m_list->SetCount(0);
}

}  // namespace game
