#pragma once

#include "config/ConstantContainer.h"
#include "engine/animation/Animator.h"
#include "shop/PriceButton.h"
#include "ui/UIView.h"

namespace game {

// The gift among the day's picks. The view's name is "DailyItemFree".
class DailyPickItemFree : public UIView<> {
 public:
  static constexpr const char* kStamp = ConstantContainer::DAILYGIFT_TIMESTR;
  // Grants it and notes when.
  static void Claim();

  void InitOnce() override;
  void Init() override { SetButtun(); }
  void Refresh() override { SetButtun(); }

 private:
  void SetButtun();

  Widget<Animator> m_breathing{this, "Bg"};
  Widget<PriceButton> m_claim{this, "Bg/BuyBtn"};
  Widget<SceneObject> m_mask{this, "Bg/Mask"}, m_highlight{this, "Bg/HightLightImage"};
};

}  // namespace game
