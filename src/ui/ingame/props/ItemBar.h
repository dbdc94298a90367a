#pragma once

#include "core/Hold.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

struct ItemBarParams {
  std::vector<int> PropIDs;
  Delegate<void(int propID)> OnSelected;
  Delegate<void(int propID)> OnDrag;
  bool IsPropLimited = false;  // each can be used only so often
};

// The props that can be used during a level.
class ItemBar : public UIView<ItemBarParams> {
 public:
  void Init() override;
  void Clear() override;

 private:
  void OnBuyStart();
  void OnBuyFinish();

  ChildViews<> m_views{this};
  Hold m_pause, m_hud;  // during a purchase
};

}  // namespace game
