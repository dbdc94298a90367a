#pragma once

#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

// The shop: a row of sections that the player scrolls through, with tabs that lead along it.
class ShopPanelV2 : public UIView<ShopPanelParams> {
 public:
  using PageType = ShopPage;
  static constexpr float kDataWaitSeconds = 5;
  float switchPageDuration = 0.2f;
  FIELDS_EXTENDING(ShopPanelV2, IUIView, switchPageDuration)

  // None while it isn't open.
  static ShopPanelV2* Opened();

  void ShowPage(ShopPage page);
  // Lights its tab as well.
  void SelectTab(ShopPage page);
  // Builds the row anew, and stays where the player has scrolled to.
  void ResfreshShopPanel();
  void SetDailyPickCanReceive(bool canReceive) { m_canReceive->SetActive(canReceive); }
  void ShowMask(bool isShown) { m_mask->SetActive(isShown); }
  void SetPackageVM();

  void InitOnce() override;
  void Init() override;
  void Show() override;
  void Refresh() override;
  void Clear() override;

 private:
  Routine CheckDataIsExist(bool isStayPos);
  void Set(bool isStayPos);
  void AddSection(std::string_view viewName, std::any parameters = {});
  void SetSalePack();
  void SetTrapPack();
  void SetTabFormat(ShopPage page);
  void OnDragScroll(Vec2 position);

  Widget<Button> m_back{this, "Root/BackBtn", {this, &ShopPanelV2::CloseSelf}};
  Widget<ScrollView> m_scroll{this, "Root/Bg/Center/PackRoot/Scroll View"};
  Widget<UIRect> m_content{this, "Root/Bg/Center/PackRoot/Scroll View/Viewport/Content"};
  Widget<UIRect> m_leftTop{this, "Root/Bg/LeftTop"}, m_center{this, "Root/Bg/Center"},
      m_coinRoot{this, "Root/Bg/CoinRoot"};
  Widget<WidgetGroup> m_centerGroup{this, "Root/Bg/Center"};
  Widget<SceneObject> m_loading{this, "Root/LoadingBackground"}, m_mask{this, "Root/Mask"};
  Widget<Transform> m_tabs{this, "Root/Bg/TabsRoot/Bg/Tabs"};  // in the order of the pages
  Widget<SceneObject> m_canReceive{this, "Root/Bg/TabsRoot/Bg/Tabs/DailyPack/CanReceive"};

  ChildViews<ShopSection> m_sections{this};  // from left to right
  ChildViews<> coinView{this};
  RoutineHandle m_dataWait;
  float m_rowEnd = 0, ViewWidth = 0;
  float mTrapPackPos = 0, mDailyPackPos = 0, mResourcePos = 0, mBreakToolPos = 0;  // where the pages begin
  Vec2 m_leftTopOriginPos, m_centerOriginPos, m_rightTopOriginPos;
};

namespace UIUtilities {
// Within the shop: tells that the coins aren't enough, and leads to those on sale.
void CoinNotEnoughTipOnShop();
}  // namespace UIUtilities

}  // namespace game
