#pragma once

#include <memory>
#include <vector>

#include "engine/interface/Layout.h"
#include "traplab/SkillInfoVM.h"
#include "ui/UIView.h"

namespace game {

struct TrapSkillItemParams {
  Delegate<void(int skillID)> clickAction;  // when it is selected
  int trapID = 0;
  int skillRank = 0;                                       // which slot, from 0 on
  std::shared_ptr<const AdditionalPowerConfigBase> skill;  // none: an empty slot
  bool isSkipInitSelect = false;                           // otherwise the first slot selects itself
  bool showBg = false;
  bool isShowSkillByTween = false;
  bool isInitInLock = false;
  bool useResetPos = false;   // goes to the middle of its parent
  bool isToolEnough = false;  // the lock of an empty slot rattles
  Action ClickLock;
};

// One of the three places for a trap's skills. "TrapSkillItemViewSmall" is a smaller one.
class TrapSkillItemView : public UIView<TrapSkillItemParams> {
 public:
  std::vector<Ref<SceneObject>> effectList;  // by the skill's quality - 1
  FIELDS_EXTENDING(TrapSkillItemView, IUIView, effectList)

  void InitOnce() override;
  void Init() override;

  int SkillID() const { return _skillID; }  // 0 for an empty slot

  void OnSelect();
  void CancelSelect();
  void CancelSelect(int skillID);  // unless that is its own
  // A press explains the skill instead of selecting it.
  void BanSelect();
  void RecoverSelect();

  void NoSkillState();
  void LockShake(bool isEnough);
  void NormalState();

  // A skill that is kept through a recast is covered.
  void LockSkill();
  void UnlockSkill();
  void DoLock() { FadeCovers(0, 1); }
  void DoUnlock() { FadeCovers(1, 0); }
  void OnClickLock();

  void DoShowSkill();
  void DoHideSkill();
  void SetEffect();
  void ShowBorderEffect() { m_effectNode->SetActive(true); }
  void HideBorderEffect() { m_effectNode->SetActive(false); }
  void PlayRefreshEffect();

 private:
  void FadeCovers(float from, float to);
  void OnPressDown();
  void OnPressDownBreakTip();

  Widget<SkillInfoVM> _vm{this, ""};
  Widget<Image> m_icon{this, "SkillIcon"}, m_frozen{this, "SkillIcon/Frozen"}, m_lock{this, "Lock"};
  Widget<Button> m_button{this, "SkillIcon", {this, &TrapSkillItemView::OnSelect}};
  Widget<SceneObject> m_select{this, "SkillIcon/Select"}, m_stillLock{this, "Lock_1"}, m_bg{this, "Bg"};
  Widget<SceneObject> m_effectNode{this, "EffectNode"};
  Widget<UIRect> m_longPress{this, "SkillIcon/RecastLongPress"}, m_breakTip{this, "Lock_1/Btn"};
  int _skillID = 0;
};

// Shows the one for a quality, which counts from 1; none for 0.
void ShowQualityEffect(const std::vector<Ref<SceneObject>>& effectList, int quality);

}  // namespace game
