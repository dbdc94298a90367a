#pragma once

#include <vector>

#include "shop/traps/TrapPackItem.h"
#include "ui/UIView.h"

namespace game {

// The trap shop's list of packs.
class TrapPackView : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  Widget<RecyclingList> m_list{this, "List"};
  Widget<SceneObject> m_template{this, "Template"};  // its only child is what the cards are copied from
  std::vector<Ref<TrapPackItem>> m_PackItemViews;
};

}  // namespace game
