// What the two chest screens share: a chest drops in, opens on a tap, and gives up one reward for each
// further tap, until all lie side by side.
#pragma once

#include "core/Operation.h"
#include "shop/chests/ChestRewards.h"
#include "ui/UIView.h"

namespace game {

class ChestPanelItem;
class LerpImage;

class ChestView : public IUIView {
 public:
  static constexpr int kExtraBox = 5014;
  static std::shared_ptr<Sprite> ChestSprite(ChestType type);

  void InitOnce() override;
  void Clear() override;

 protected:
  virtual void OnClickMask() = 0;
  virtual void SetCanClick(bool canClick) { m_canClick = canClick; }
  // Overrides run this first.
  virtual void ShowEndPanel();

  // Makes the cells, hidden, and with luck the extra box.
  void Fill(std::vector<ChestRewardsConfig> rewards, ChestType type);
  void Drop();
  void BlockClicks(float duration);
  void StopWaiting();
  void HideChest();
  void HideCells();
  // Opens the chest, shows the next reward, or shows all.
  void OpenChest();
  std::vector<ChestPanelItem*> Cells() const;
  // Asks once about an extra box that the player would leave behind. Whether it did.
  bool OfferBox();

  bool hasGetAll = false;
  bool m_canClick = true;
  float m_openTime = 0.31f;
  bool m_isBoxFreeForVip = true;

 private:
  void CloseCells();
  ChestPanelItem& AddCell(const ChestRewardsConfig& reward);
  void FirstOpenChest();
  void Reveal(ChestPanelItem& cell);
  void OnClickMysteryBox();
  void OnEnterAdMystery();

  Widget<Button> m_mask{this, "Mask"};
  Widget<Transform> ItemRoot{this, "Mask/ItemRoot"}, BreakRoolEffectRoot{this, "Bg/BreakToolEffectRoot"};
  Widget<Animator> chestAnimator{this, "Bg/ChestImg"};
  Widget<Image> m_chestImage{this, "Bg/ChestImg/Img"};
  Widget<ParticleSystem> openEffect{this, "OpenEffect"};
  Widget<LerpImage> bgImage{this, "Bg"}, lightImage{this, "Bg/LightImg"};

  ChestType m_type = ChestType::LevelNormal;
  std::vector<OpenedView> rewardsItems;
  OpenedView MysteryBoxItem, breaktoolView;
  bool m_isBoxOffered = false;
  int rewardsIndex = -1;  // the next to be shown; -1 while the chest is shut
  IChainOperation m_waiting;
};

}  // namespace game
