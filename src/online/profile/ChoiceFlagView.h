/*
 * Declares the flag list and the parameters for it and its items. The opener's callback goes to
 * the list alone, and items get one that leads to the list.
 */
#pragma once

#include <string>

#include "ui/UIView.h"
#include "ui/binding/BindableObject.h"
#include "ui/widgets/FlexibleScrollView.h"

namespace game {

struct ChoiceFlagParams {
  Delegate<void(std::string name)> callback;
};

struct FlagChoiceItemParams {
  std::string flagName;
  Delegate<void(std::string name)> callback;
  // Being defaulted, this compares both name and callback, and a field added later must be
  // comparable too.
  bool operator==(const FlagChoiceItemParams&) const = default;
};

// All flags, of which the player taps one.
class ChoiceFlagView : public UIView<ChoiceFlagParams> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  void OnClickItem(std::string name);

  Widget<WidgetGroup> m_root{this, "Root"};
  Widget<FlexibleScrollView> m_list{this, "Root/List"};
  ArrayBindableObject<FlagChoiceItemParams> rankDatas;
};

}  // namespace game
