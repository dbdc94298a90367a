// A kind of trap in the bar of a level, or in a slot of the selection. A click or its digit key asks the
// owner for the trap, and so does dragging it out; holding it tells about the trap.
#pragma once

#include "core/events/ui/Placing.h"
#include "ui/PressBegin.h"
#include "ui/UIView.h"
#include "ui/ingame/placing/TrapCardVM.h"

namespace game {

struct TrapCardParams {
  std::shared_ptr<const TrapinfoConfigBase> trapInfo;
  Delegate<void(bool isDrag)> btnClickCallback;
  Ref<Transform> top;  // above which nothing covers the information; none: the card
  bool isGaming = false;
  bool enableDrag = false;
  int ListID = -1;          // its place in the bar
  Ref<Transform> maskRoot;  // none: the card
  bool isUseUnlockEffect = false;
  bool isDelayShowUnlock = false;
};

class TrapCard : public UIView<TrapCardParams> {
 public:
  static constexpr float CLICK_TIME_THRESHOLD = 0.5f;

  Color activeColor, inactiveColor;  // of the price
  FIELDS_EXTENDING(TrapCard, IUIView, activeColor, inactiveColor)

  // The stars and the sound of a card that the player has just got.
  static void PlayUnlock(SceneObject& effect);

  int ID() const { return trapCardVM->ID; }
  void BanTrapInGame(bool isBan);
  // For the cards that the editor's sandbox makes itself. Nothing anywhere else.
  void Init_OnTrapTest(Params params);
  // justButton: it takes no pointer at all, but looks the same.
  void SetInteractable(bool isInteractable, bool justButton);

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;
  void OnLateFrame() override;

 private:
  void ReadDigitKey();
  void OnNumDown(const UIEvent::NumDown& event);
  void OnPress();
  void OnRelease();
  void OnTap();
  void OnLeave();
  void Click();
  void ShowInfo();
  void CloseInfo();
  Routine PlayUnlockEffect();
  void OnPriceRise(bool before, bool hasRisen);

  Widget<TrapCardVM> trapCardVM{this, ""};
  Widget<WidgetGroup> canvasGroup{this, ""};
  Widget<Transform> m_background{this, "Background"}, m_priceUpEffectRoot{this, "Background/Mask/PriceUp"};
  Widget<Text> m_price{this, "Background/Mask/Coin/Text (TMP)-TrapCost"};
  Widget<Image> m_icon{this, "Background/Mask/Icon/IconCenter"};
  Widget<Image> m_wallMark{this, "Background/WallMarkBG"};
  Widget<SceneObject> bannedMask{this, "Background/BannedMask"};
  Widget<SceneObject> unlock{this, "Background/Unlock"};
  Widget<Text> m_key{this, "Background/Key"};
  OpenedView m_trapMask, trapInfoView;
  bool interactable = true, hasShowedUnlock = false, isPointerDown = false, m_isTap = false;
  std::optional<PressBegin> m_press;  // while it lasts
};

}  // namespace game
