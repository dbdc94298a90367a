// The slot of a prop. A tap chooses or uses it, and so does dragging it out; holding tells what it does; an
// empty slot offers to buy one.
#pragma once

#include "core/Subscriptions.h"
#include "core/events/TutorialEvent.h"
#include "ui/ChildViews.h"
#include "ui/PressBegin.h"
#include "ui/UIView.h"
#include "ui/ingame/props/PropVM.h"

namespace game {

struct PropParams {
  int ID = 0;
  Delegate<void(bool isSelected, int id)> OnSelected;
  Delegate<void(int id)> OnDrag;
  Action OnBuyStart, OnBuyFinish;
  bool IsInGameProp = false;  // hidden while it is locked
};

class PropView : public UIView<PropParams> {
 public:
  static constexpr float CLICK_TIME_THRESHOLD = 0.2f;

  // The slots of the props that can be brought into a level. A tap takes one along, or leaves it again.
  static void OpenChoice(ChildViews<PropView>& slots, Transform* root);

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override { CloseDetail(); }

  // The frame around it. The owner decides.
  void SetSelect(bool isOn);
  void ResetState() { Init(); }
  // True when the owner has been told.
  virtual bool OnSelected(bool isDrag);
  // A copy of its object, in the same place.
  SceneObject& Clone(Transform* parent) const;

 private:
  void OnPointerUp();
  void OnTap();
  void OnPointerExit();
  void CloseDetail();
  void TellLock() const;
  void Buy();
  void TakeBought();
  void ShowUnlockEffect(const TutorialEvent::ShowPropUnlockEffect& event);

  Widget<PropVM> m_vm{this, ""};
  Widget<Image> m_icon{this, "Icon"}, m_background{this, "BG"};
  Widget<Text> m_count{this, "Count"};
  Widget<SceneObject> m_lock{this, "Lock"}, m_add{this, "AddBtn"}, m_select{this, "Select"};
  Widget<Transform> m_InfoRoot{this, "InfoRoot"};
  Widget<ParticleSystem> m_unlockEffect{this, "Unlock"};

  TBindableValue<bool> m_isEmpty{true};
  bool m_isSelected = false, m_isTap = false;
  std::optional<PressBegin> m_press;  // while it lasts
  OpenedView m_detailView;
  Subscriptions m_lasting{this};  // also while it is closed
};

// The same in the challenge, where each prop can be used only so often.
class LimitPropView : public PropView {
 public:
  void InitOnce() override;
  void Init() override;
  bool OnSelected(bool isDrag) override;

 private:
  Widget<PropLimitVM> m_limitVM{this, ""};
  Widget<SceneObject> m_limitLock{this, "LimitLock"};
  Widget<Text> m_limit{this, "Limit/Text (TMP)"};
};

}  // namespace game
