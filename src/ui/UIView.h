// What views are written on. data/README.md tells how to add one.
//
//   struct BuyCheckParams {
//     int itemID = 0;
//     Action OnBuy;
//   };
//
//   // Asks before something is bought.
//   class BuyCheckView : public UIView<BuyCheckParams> {
//    public:
//     void Init() override;
//
//    private:
//     void Buy();
//     Widget<Button> m_buy{this, "Panel/BuyBtn", {this, &BuyCheckView::Buy}};
//     Widget<Text> m_price{this, "Panel/Price"};
//   };
//
// Its .cpp file has REGISTER_CLASS(BuyCheckView), and others open it by
//
//   UIManager::OpenView<BuyCheckView>({.itemID = 5101});
//
// or by name, where the class can't be included. The records with which a level opens views stand in
// level/LevelViews.h.
//
// Values that its template sets are declared with FIELDS_EXTENDING(BuyCheckView, IUIView, ...).
#pragma once

#include "ui/PoppingPart.h"

namespace game {

struct NoParams {};

// Base: a class that views share, such as one with a backdrop.
template <class TParams = NoParams, class Base = IUIView>
class UIView : public Base {
 public:
  using Params = TParams;

  // What it was opened with last; default values when that was nothing.
  const TParams& UIParameters() const {
    static const TParams none{};
    const TParams* given = std::any_cast<TParams>(&this->Parameters());
    return given ? *given : none;
  }
  const std::type_info& ParametersType() const override { return typeid(TParams); }
};

}  // namespace game
