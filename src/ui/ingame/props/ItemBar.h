#pragma once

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
  static void OnBuyStart();
  static void OnBuyFinish();

  ChildViews<> m_views;
};

}  // namespace game
