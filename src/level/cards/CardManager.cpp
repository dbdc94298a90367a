/*
 * Keeps the held cards and, for each box card, its highest level. Init has to come before drawing
 * or taking, since an id without a highest level is never drawn and GetNewCard refuses it. A draw
 * only proposes pairs of id and level; GetNewCard then adds the card or replaces it by its next
 * level. Add is the one way into the list, so each held card has a Config with its row, on which
 * the questions rely.
 */
#include "level/cards/CardManager.h"

#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "config/FeatureTables.h"
#include "core/Chance.h"
#include "core/GlobalInfos.h"
#include "level/cards/CardConfigManager.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {
// Takes a card off the heap, by weight. None when none of those that fit has any.
const CardInfo* DrawCard(std::vector<const CardInfo*>& heap, std::optional<int> quality) {
  // A card of another quality weighs 0 here but stays in the heap for later draws. Negative
  // weights count as 0 too.
  const auto weight = [quality](const CardInfo* card) {
    return !quality || card->Quality == *quality ? std::max(card->Weight, 0) : 0;
  };
  const auto hit = DrawByWeight(heap, weight);
  if (hit == heap.end()) return nullptr;
  const CardInfo* card = *hit;
  heap.erase(hit);
  return card;
}
}  // namespace

void CardManager::Init() {
  for (const CardInfo& row : CfgManager::GetTable<CardInfoTable>()) {
    if (row.Level != 1 || row.CardType != CardType::BoxCard) continue;
    // Counts up to the first missing row: levels 1, 2 and 4 give 2.
    int highest = 1;
    while (GetCardInfo(row.ID, highest + 1)) ++highest;
    m_highestLevel[row.ID] = highest;
  }
  const int unlockLevel = FunctionStartSetting::Get().CardUnlockLevel;
  IsUnlock = unlockLevel == 0 || GameDataTool::IsLevelPassed(unlockLevel, false) ||
             GameDataTool::CheckTreasurePass();
  IsExtraCardBanned = false;
}

void CardManager::Clear() {
  for (; !m_cards.empty(); m_cards.pop_back()) m_cards.back()->OnRemove();
  m_highestLevel.clear();
}

void CardManager::OnFixedStep() {
  if (m_cards.empty() || !GlobalInfos::Get(LevelLogicAttribute::IsGaming)) return;
  // By index and from the back, so a card added during a Tick doesn't upset the loop and gets its
  // first Tick in the next step.
  for (size_t i = m_cards.size(); i-- > 0;) m_cards[i]->Tick();
}

// Taking cards

bool CardManager::CheckIsBoxCard(int id) const {
  if (!m_highestLevel.Contains(id)) Log::Error("Not contain card-{0}", id);
  return m_highestLevel.Contains(id);
}

void CardManager::Add(int id, int level) {
  const auto config = CardConfigManager::Instance().GetConfig(id, level);
  std::unique_ptr<ICard> card = config ? CardKinds::GetCardInstance(config->BaseInfo->Processor) : nullptr;
  if (!card)
    return Log::Error("Card {0} can't be given at level {1}: its row or its class is unknown.", id, level);
  // OnAdd casts Config to the card's own record type, and without it the card would stay idle.
  card->Config = config;
  card->OnAdd();
  m_cards.push_back(std::move(card));
}

void CardManager::GetNewCard(int id) {
  if (!CheckIsBoxCard(id)) return;
  if (IsHoldCard(id))
    UpgradeCard(id);
  else
    Add(id, 1);
}

void CardManager::UpgradeCard(int id) {
  const int level = GetCardCurrentLevel(id);
  // Past this line the card is surely held, so the search below finds it. Challenge cards have the
  // highest level 0 and never rise.
  if (level == 0 || level >= GetCardHighestLevel(id)) return;
  const auto held =
      std::ranges::find(m_cards, id, [](const auto& card) { return card->Config->BaseInfo->ID; });
  (*held)->OnRemove();
  // The old card has ended its subscriptions before the new one starts, so the two never act
  // together.
  m_cards.erase(held);
  Add(id, level + 1);
}

void CardManager::AddCard(int id) {
  if (!IsHoldCard(id)) Add(id, 1);
}

void CardManager::GiveCard(int id, int level) {
  if (CheckIsBoxCard(id)) Add(id, level);
}

bool CardManager::CheckClgAbility(int id) {
  const CardInfo* row = GetCardInfo(id, 1);
  return row && row->CardType != CardType::BoxCard;
}

void CardManager::AddClgAbility(int id) {
  if (CheckClgAbility(id)) Add(id, 1);
}

// Questions

std::vector<SerializableVector2Int> CardManager::GetHoldingCards() const {
  std::vector<SerializableVector2Int> held;
  for (const auto& card : m_cards)
    held.push_back({card->Config->BaseInfo->ID, card->Config->BaseInfo->Level});
  return held;
}

int CardManager::GetCardCurrentLevel(int cardID) const {
  for (const auto& card : m_cards)
    if (card->Config->BaseInfo->ID == cardID) return card->Config->BaseInfo->Level;
  return 0;
}

int CardManager::GetCardNextLevel(int cardID) const {
  const CardInfo* next = NextRow(cardID);
  return next ? next->Level : 1;
}

int CardManager::GetCardHighestLevel(int cardID) const {
  const int* highest = m_highestLevel.Find(cardID);
  return highest ? *highest : 0;
}

const CardInfo* CardManager::GetCardInfo(int id, int level) {
  return CfgManager::GetTable<CardInfoTable>().GetRecord(id, level);
}

const CardInfo* CardManager::NextRow(int id) const {
  // With a highest level of 3, a card not held gives row 1, one at level 2 gives row 3, and one at
  // level 3 gives none.
  const int level = GetCardCurrentLevel(id);
  return level < GetCardHighestLevel(id) ? GetCardInfo(id, level + 1) : nullptr;
}

// Drawing

std::vector<Int2> CardManager::RollCardsSpecial(int specific, int Quality, int other) const {
  std::vector<const CardInfo*> heap;
  for (const auto& [id, highest] : m_highestLevel)
    if (const CardInfo* next = NextRow(id)) heap.push_back(next);
  std::vector<Int2> drawn;
  // When no more cards are left than asked for, all are offered and weights don't matter, so even
  // one of weight 0 appears.
  if (std::ssize(heap) <= specific + other) {
    for (const CardInfo* card : heap) drawn.push_back({card->ID, card->Level});
    return drawn;
  }
  for (int i = 0; i < specific + other; ++i) {
    const CardInfo* card = i < specific ? DrawCard(heap, Quality) : nullptr;
    // Too few of the wanted quality are made up from the rest: with two wanted, one there and one
    // other, the second draw takes any card, and three still come out.
    if (!card) card = DrawCard(heap, std::nullopt);
    if (card) drawn.push_back({card->ID, card->Level});
  }
  return drawn;
}

}  // namespace game
