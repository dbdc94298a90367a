#pragma once

#include <vector>

#include "core/Subscriptions.h"
#include "core/events/ui/TrapLab.h"
#include "traplab/LabCatalogue.h"
#include "traplab/LabParts.h"
#include "ui/UIView.h"

namespace game {

// Of the pages that step through the traps of an overview.
struct LabPageParams {
  std::vector<int> trapIndex2ID;
  size_t currentSelTrapIndex = 0;
  LabCatalogue::Group typeComparer = LabCatalogue::Group::Total;
  bool isGoBreak = false;  // the old lab's page begins with the break-up
};

// What the first screens of both labs share: a grid of cards below four tabs, the counters, and the way to
// the shop.
class LabOverview : public UIView<> {
 public:
  // Overrides run these too.
  void InitOnce() override;
  void Show() override;
  void Hide() override;
  void Clear() override;

 protected:
  // Opens counters and cards, with the first tab on.
  void Begin();
  // Anew, in the order of now.
  void RefreshCardsArrange();
  virtual std::vector<int> ListTraps() const = 0;
  virtual void OpenCard(int trapID, size_t index) = 0;
  virtual void OnTabChanged() {}
  // Scrolls to it. Nothing for a trap that isn't listed.
  virtual bool Locate(int trapID);
  LabPageParams PageParams() const { return {_trapIndex2ID, _currentSelTrapIndex, _typeComparer}; }

  Widget<ScrollView> m_scroll{this, "Background/Scroll View"};
  Widget<Transform> _cardsContent{this, "Background/Scroll View/Viewport/Content"};
  ChildViews<> _trapCards{this};  // in the order of the ids
  std::vector<int> _trapIndex2ID;
  size_t _currentSelTrapIndex = 0;
  LabCatalogue::Group _typeComparer = LabCatalogue::Group::Total;
  Subscriptions m_whileSeen{this};

 private:
  void TabChange(LabCatalogue::Group group);
  void ApplyFilter();
  void OnLocateTrap(const UIEvent::LocateTrapOverviewTrap& event) { Locate(event.trapID); }

  Widget<Button> m_shop{this, "Background/GoShopBtn"};
  Widget<Transform> m_counterRoots{this, "Background/ItemRoots"};
  // By group.
  Widget<Toggle> m_tabs[4]{{this, "Background/Toggle Group/Toggle-Total"},
                           {this, "Background/Toggle Group/Toggle-Ground"},
                           {this, "Background/Toggle Group/Toggle-Wall"},
                           {this, "Background/Toggle Group/Toggle-Replace"}};
  ChildViews<> m_counters{this};
};

}  // namespace game
