#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

// The trap shop: packs on one tab, single traps for coins on the other. The view's name is "TrapSellPanel".
class TrapSellView : public UIView<> {
 public:
  void SetMask(bool isShown) { m_mask->SetActive(isShown); }

  void InitOnce() override;
  void Init() override;

 private:
  void ShowTab(bool isPacks);

  Widget<Button> m_back{this, "Root/LeftTop/BackBtn", {this, &TrapSellView::CloseSelf}};
  Widget<Toggle> m_packTab{this, "Root/Bg/SellTypeRoot/TrapPack"},
      m_trapTab{this, "Root/Bg/SellTypeRoot/Trap"};
  Widget<Transform> m_packRoot{this, "Root/Bg/CenterRoot/TrapPackRoot"},
      m_trapRoot{this, "Root/Bg/CenterRoot/TrapRoot"};
  Widget<Transform> m_detailRoot{this, "Root/Bg/CenterRoot/TrapRoot/TrapDisplayView/TrapDetailRoot"};
  Widget<Transform> m_scrollRoot{this, "Root/Bg/CenterRoot/TrapRoot/TrapDisplayView/TrapScrollRoot"};
  Widget<Transform> m_coinRoot{this, "Root/Bg/CoinRoot"};
  Widget<SceneObject> m_mask{this, "Root/Mask"};
  ChildViews<> m_parts{this};
};

}  // namespace game
