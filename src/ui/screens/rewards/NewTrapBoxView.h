#pragma once

#include "fx/tweens/TweenSequence.h"
#include "ui/UIView.h"

namespace game {

struct NewTrapBoxParams {
  int TrapID = 0;
  bool operator==(const NewTrapBoxParams&) const = default;
};

// A gift box that drops in and waits for a tap. Out of it comes the card of a trap that the player has got.
class NewTrapBoxView : public UIView<NewTrapBoxParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Cancel() override { Trigger(); }
  void Clear() override;

 private:
  void Drop();
  void Trigger();
  void ShowCard();

  Widget<SceneObject> m_hint{this, "Hint"};
  Widget<Animator> m_model{this, "Model/Model"};
  Widget<ParticleSystem> m_landing{this, "Model/FallDown"}, m_opening{this, "Model/Opening"},
      m_waiting{this, "Model/Wait"};
  Widget<Camera> m_camera{this, "UICamera"};
  Widget<Button> m_tapArea{this, "Trigger", {this, &NewTrapBoxView::Trigger}};
  bool m_isWaitTrigger = false;
  TweenSequence m_sequence;
  OpenedView m_card;
};

}  // namespace game
