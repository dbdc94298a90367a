/*
 * Declares a trap's card: what its opener hands over, the marks it can show and the flags behind
 * them. The lock, the selection, the try-use flag, the ban and the manual reward each keep a bool
 * beside their picture, so they are to be changed through their setters, or the two would part.
 * The frame and the new mark are pictures only.
 */
#pragma once

#include <functional>
#include <vector>

#include "ui/UIView.h"
#include "ui/ingame/placing/TrapCardVM.h"

namespace game {

struct TrapCard2Params {
  std::shared_ptr<const TrapinfoConfigBase> trapInfo;
  // Gets the state after the click, true for a card being selected. It may be empty, and then the
  // click stands.
  std::function<bool(bool isSelected)> btnClickCallback;  // false undoes the click
  bool IsShowOpenAnimation = false;
  bool showLevel = false;
};

// A trap in the grid of the selection or the manual.
class TrapCard2 : public UIView<TrapCard2Params> {
 public:
  std::vector<Color> levelFontColor;  // by quality
  // SetLock reads index 0 or 1 with at(), so the list needs both entries.
  std::vector<Color> m_BottomColors;  // open, locked
  FIELDS_EXTENDING(TrapCard2, IUIView, levelFontColor, m_BottomColors)

  int ID() const { return m_vm->ID; }
  // The method's name hides the enum inside the class, hence the game:: before the return type.
  game::TrapType TrapType() const;
  bool IsLocked() const { return m_isLocked; }
  bool CheckIsTryUse() const { return isTryUseState; }

  // Without any marks again.
  void UpdateSelf();
  void SetStatus();
  void SetLock(bool isLocked);
  void SetSelected(bool value);
  void SetFrame(bool isActive) { m_frame->SetActive(isActive); }
  void SetNew(bool isNew) { m_new->SetActive(isNew); }
  void SetManualRewardEnable(bool isNewManual);
  void SetTryUse(bool isTryUse);
  void BanTrapTemp(bool isBan);
  void UnlockEffect();
  void OnClick();

  void InitOnce() override;
  void Init() override { UpdateSelf(); }
  Routine ShowAnimation() override;

 private:
  void GetCoinReward();

  Widget<TrapCard2VM> m_vm{this, ""};
  Widget<WidgetGroup> m_group{this, ""};
  Widget<Button> m_button{this, "Background", {this, &TrapCard2::OnClick}};
  Widget<Image> m_background{this, "Background"}, m_icon{this, "Image-Icon"}, m_bottom{this, "bottom"};
  Widget<Text> m_price{this, "Coin/Text (TMP)-TrapCost"}, m_level{this, "Level"};
  Widget<SceneObject> m_levelPlate{this, "LevelPlate"}, m_coin{this, "Coin"}, m_frame{this, "Image-Frame"},
      m_new{this, "Image-New"};
  Widget<SceneObject> m_unviewed{this, "Unviewed"}, m_selected{this, "Image-Selected"};
  Widget<SceneObject> m_tryUse{this, "TryUseFlag"}, m_banned{this, "Banned"}, m_unlock{this, "Unlock"};
  Widget<Transform> m_gift{this, "Unviewed/GetUnlockReward/gift"};
  bool isSelected = false, m_isLocked = false, isInManulNew = false, isTryUseState = false, isBanned = false;
};

}  // namespace game
