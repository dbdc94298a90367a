/*
 * Declares a sliding lock switch: its parameters give the slot, the listener and the starting
 * state, and each click then flips that state.
 */
#pragma once

#include "traplab/TrapSkillItemView.h"

namespace game {

struct SkillLockParams {
  Ref<TrapSkillItemView> trapSkillItemView;
  Delegate<void(bool isLocked)> onLockStateChange;
  bool isInitInLock = false;
  bool isInitInHide = false;
};

// The switch that keeps a slot's skill through a recast.
class SkillLockItem : public UIView<SkillLockParams> {
 public:
  // Local x of the block in each state.
  float _blockLockPos = 0, _blockUnlockPos = 0;
  FIELDS_EXTENDING(SkillLockItem, IUIView, _blockLockPos, _blockUnlockPos)

  void Init() override;
  void Clear() override;

  bool IsUnlock() const { return _isUnlock; }
  bool IsShowing() const;
  void RecoverSkillLock();
  void HideSkillLock();
  void HideSkillLockDirect();

 private:
  void OnClickBlock();
  void ShowMarks();

  Widget<Button> m_button{this, "", {this, &SkillLockItem::OnClickBlock}};
  Widget<WidgetGroup> m_group{this, ""};
  Widget<Transform> m_block{this, "OpenBlock"};
  Widget<SceneObject> m_lockOn{this, "Lock/On"}, m_lockOff{this, "Lock/Off"};
  Widget<SceneObject> m_unlockOn{this, "Unlock/On"}, m_unlockOff{this, "Unlock/Off"};
  bool _isUnlock = true;
  // Kept apart from the button's own state, which a slide also turns off for a while.
  bool m_isHidden = false;
};

}  // namespace game
