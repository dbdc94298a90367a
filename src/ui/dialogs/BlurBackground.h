// Popups that dim what lies behind them:
//
//   class BuyCheckView : public BlurBackgroundViewBase<BuyCheckParams> { ... };
//
// In the template, "registerClose: true" lets a tap beside the popup close it.
#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

struct BlurBackgroundParams {
  bool registerClose = false;
  Action callback;
};

// What dims the world behind one popup.
class BlurBackground : public UIView<BlurBackgroundParams> {
 public:
  void InitOnce() override;
  void Init() override { SetAlpha(m_usualAlpha); }
  void SetAlpha(float alpha);

 private:
  void OnTap();
  Widget<Image> m_mask{this, "Mask"};
  float m_usualAlpha = 1;
};

class DimmingView : public IUIView {
 public:
  bool registerClose = false;
  FIELDS_EXTENDING(DimmingView, IUIView, registerClose)

  void PreInit() override { BlurInit(); }
  // After a tap beside it.
  virtual void OnClose() { CloseSelf(); }

 protected:
  void BlurInit();
  // From Init on: dims more or less than usual.
  void SetDimming(float alpha);

 private:
  ChildViews<BlurBackground> m_mask{this};
};

template <class TParams = NoParams>
using BlurBackgroundViewBase = UIView<TParams, DimmingView>;

}  // namespace game
