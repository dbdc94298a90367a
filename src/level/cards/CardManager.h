// The cards that the player holds in a level, and the heap from which new ones are drawn.
#pragma once

#include <memory>
#include <vector>

#include "core/GameTypes.h"
#include "core/TMonoSingleton.h"
#include "engine/base/OrderedMap.h"
#include "level/cards/ACardBase.h"

namespace game {

class CardManager : public TSceneSingleton<CardManager> {
 public:
  bool IsUnlock = false;           // the player has come far enough for cards
  bool IsExtraCardBanned = false;  // a lesson wants no choice at the level's start
  bool CanUpgradeCard = true;      // flips with each card taken; the upgrade is offered while it is false

  void Init();
  void Clear();

  // Adds it, or raises it when it is held.
  void GetNewCard(int id);
  void UpgradeCard(int id);
  void AddCard(int id);
  // For a level that is taken up again.
  void GiveCard(int id, int level);
  // The challenge's cards, which are never drawn.
  static bool CheckClgAbility(int id);
  void AddClgAbility(int id);

  // (id, level)
  std::vector<SerializableVector2Int> GetHoldingCards() const;
  bool IsHoldCard(int id) const { return GetCardCurrentLevel(id) > 0; }
  int GetCardCurrentLevel(int cardID) const;  // 0 when it isn't held
  int GetCardNextLevel(int cardID) const;     // 1 when it can't rise
  int GetCardHighestLevel(int cardID) const;
  static const CardInfo* GetCardInfo(int id, int level);

  // Different cards by their weights, as (id, level that the player would get). Fewer when the heap runs out.
  std::vector<Int2> RollCards(int count) const { return RollCardsSpecial(0, 0, count); }
  // So many of that quality, as far as there are any, and then the others.
  std::vector<Int2> RollCardsSpecial(int specific, int Quality, int other) const;

  void OnFixedStep() override;

 private:
  bool CheckIsBoxCard(int id) const;
  void Add(int id, int level);
  // The row at which the card would be offered; none at its highest level.
  const CardInfo* NextRow(int id) const;

  std::vector<std::unique_ptr<ICard>> m_cards;
  OrderedMap<int, int> m_highestLevel;  // of the cards that boxes hold
};

}  // namespace game
