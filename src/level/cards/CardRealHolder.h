// One choice among three cards. The open view keeps it alive:
//
//   CardRealHolder::Create()->OpenCardSelectView(false, true);
#pragma once

#include <memory>
#include <vector>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/base/Math.h"

namespace game {

class CardRealHolder : public std::enable_shared_from_this<CardRealHolder> {
 public:
  static std::shared_ptr<CardRealHolder> Create() { return std::make_shared<CardRealHolder>(); }

  // Without a box. isExtra: the card at a level's start, which costs an ad.
  void OpenCardSelectView(bool isLegend, bool isExtra);
  void ShowSelectingViewByBox(Delegate<void(bool removeNow)> closeCb);
  // Draws the first time; later the same cards are offered at the levels that the player would get now.
  void PutNewCards();
  // One of the three is of the best quality, and taking is free.
  void BeLegendCardBox() { m_isLegend = true; }
  void Clear();

 private:
  void DrawCards();
  void UpdateCardsLevel();
  void RefreshCardsView();
  void OpenView(bool isReStart);
  void GetAnother(bool isConfirmCard, int cardID);
  void TellBox(bool removeNow) const;

  std::vector<Int2> m_candidates;  // (id, level)
  int m_refreshTime = 0;
  bool m_isLegend = false;
  Delegate<void(bool removeNow)> m_CloseUpgradeCb;
};

}  // namespace game
