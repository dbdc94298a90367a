// The menu of a trap that stands: upgrade, sell, move, attack by itself.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "level/LevelViews.h"
#include "ui/binding/ViewModelBase.h"
#include "ui/widgets/Track3DObjectView.h"

namespace game {

class TrapBase;

// Holds what the menu shows of CurrTrap. The view binds its texts and images to these values, and
// UpdateProperties works all of them out together.
class TrapOperationVM : public ViewModelBase {
 public:
  TBindableValue<int> UpgradePrice, SellPrice;
  TBindableValue<std::string> ReplaceCD;
  TBindableValue<float> ReplaceCDRatio{-1};
  TBindableValue<Color> AutoAttackBtnColor;
  // Not bindable: the view reads CanUpgrade in Refresh to choose the price's color, so a change
  // shows only after a refresh.
  bool HasNextLevel = false, CanUpgrade = false;
  // Null while no trap is being operated.
  Ref<TrapBase> CurrTrap;

  void UpdateInfo(TrapBase& trap, bool IsTutorial);
  void UpdateProperties() override;

 private:
  // Kept from UpdateInfo, because UpdateProperties takes no arguments and must check the upgrade
  // by the same rule later.
  bool m_isTutorial = false;
};

class TrapOperationView : public Track3DObjectView<TrapOperationParams> {
 public:
  Color Color_CoinNotEnough{1, 0.4f, 0.4f, 1};
  FIELDS_EXTENDING(TrapOperationView, IUIView, Color_CoinNotEnough)

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void Refresh() override;
  void PreClear() override;
  Routine HideAnimation() override;
  void Clear() override;

 private:
  // Null if none of them stands any more; otherwise the one whose turn it is, which is then noted
  // in ViewMemory.
  TrapBase* FilterTrapBase(const std::vector<Ref<TrapBase>>& traps);
  void UpdateButtonStatus(TrapBase& trap);
  void ShowTutorialPointers();
  void Place();
  void PlaceButtons();
  void Upgrade(TrapBase& trap);
  void Sell(TrapBase& trap);
  void Move(TrapBase& trap);
  void ToggleAutoAttack(TrapBase& trap);

  Widget<TrapOperationVM> trapOperationVM{this, ""};
  Widget<Button> upgradeBtn{this, "Button-Upgrade"}, sellBtn{this, "Button-Sell"};
  Widget<Button> moveBtn{this, "Button-Move"}, autoAttackBtn{this, "Button-AutoAttack"};
  Widget<Text> upgradePriceText{this, "Button-Upgrade/PriceTag/Text (TMP)-Price"};
  Widget<Text> sellPriceText{this, "Button-Sell/PriceTag/Text (TMP)-Price"};
  Widget<Text> replaceCDText{this, "Button-Move/Text (TMP)-CD"};
  Widget<Image> m_replaceCD{this, "Button-Move/Image-CD"}, m_autoAttack{this, "Button-AutoAttack/Image"};
  Widget<SceneObject> m_ring{this, "Ring"};
  Widget<UIRect> top{this, "Top/TopPos"};
  Color originPriceColor;
  std::vector<std::pair<Ref<UIRect>, Vec2>> m_buttonHomes;
  std::set<int> m_offered;   // those that overlapped at the last tap
  // Holds only ids that are in m_offered, as it is cleared when those change.
  std::set<int> ViewMemory;  // which of them have had their turn
  // Opened in Init only for traps with detail data, so check IsOpen before use.
  OpenedView m_info;
};

}  // namespace game
