/*
 * Declares the coin counter and the parameters that its opener passes.
 */
#pragma once

#include "engine/base/Math.h"
#include "ui/UIView.h"

namespace game {

struct CoinViewParams {
  bool HideBtn = false;
  // May stay empty: a click on the button then does nothing.
  Action OnClickAdd;
  Vec2 offset;
};

// How many coins the player owns.
class CoinView : public UIView<CoinViewParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  Widget<Button> m_add{this, "AddBtn"};
  Widget<Text> m_value{this, "Value"};
};

}  // namespace game
