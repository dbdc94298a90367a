// The marker on a cell where thieves appear: grey, or a sign that pulses before a wave comes from there.
#pragma once

#include <memory>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "fx/tweens/Tween.h"
#include "ui/IUIView.h"

namespace game {

// For the view "EnemyTip".
struct EnemyTipParams {
  Int2 bornIndex;
};

class BornPointController : public Component {
 public:
  // Lights it.
  void SetInActive();
  // The wave begins: a lit sign drops to the ground.
  void Stop();
  // Makes it grey.
  void Close();
  void Hide();
  bool GetActive() const { return m_isActive; }

  // The view "EnemyTip", which shows who will come from that cell.
  IUIView* OpenTip(Int2 bornPoint);
  void CloseTip();

  // Of the sign
  void SetGroundOffset(float offset);
  float GetGroundOffset() const;
  void SetAlpha(float alpha);

  void OnCreate() override;

 private:
  Ref<Transform> m_sign, m_alarm, m_safePoint;
  std::shared_ptr<Material> m_material;
  Tween m_alphaTween, m_dropTween;
  bool m_isActive = false;
  OpenedView m_tipUi;
};

}  // namespace game
