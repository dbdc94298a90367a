#pragma once

#include "traplab/LabOverview.h"

namespace game {

// The first screen of the trap lab: a card for each trap, which leads to its page.
class TrapLabOverviewNew : public LabOverview {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  std::vector<int> ListTraps() const override { return LabCatalogue::List(true); }
  void OpenCard(int trapID, size_t index) override;
  void OpenPage(int index);
  void OnCloseShopView(const UIEvent::OnCloseShopView&) { RefreshCardsArrange(); }

  Widget<Button> m_trapShop{this, "Background/TrapShopBtn"};
};

}  // namespace game
