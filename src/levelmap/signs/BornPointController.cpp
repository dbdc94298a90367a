/*
 * Switches a marker between its grey part and its alarm by scaling one up and the other down.
 * SetInActive also starts an endless pulse of the sign's alpha; Stop ends that and lets the sign
 * fall, while Close and Hide put the alarm away. The parts and the material come from OnCreate,
 * which must have run before.
 */
#include "levelmap/signs/BornPointController.h"

#include "config/EnemyTables.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "engine/picture/Renderer.h"
#include "fx/effects/EffectManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/ValueTween.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(BornPointController)

namespace {
constexpr float kMarkerSwapTime = 0.1f;
}

void BornPointController::OnCreate() {
  const BornPointParams& params = BornPointParams::Get();
  m_alarm = GetTransform().Find("Ready");
  // The sign lies under the alarm, so it shrinks and grows with it. Height and alpha are set on
  // the sign alone.
  m_sign = GetTransform().Find("Ready/BornPoint");
  m_safePoint = GetTransform().Find("grey");
  m_alarm->SetRotation(Quat::LookRotation(params.Forward));
  m_safePoint->SetRotation(Quat::LookRotation(params.Forward));
  // One of its own for all shapes of the sign, since other markers needn't pulse with it.
  for (Renderer* shape : m_sign->Owner().GetAll<Renderer>()) {
    if (!m_material) m_material = shape->OwnMaterial();
    shape->SetSharedMaterial(m_material);
  }
  const Vec3 color = params.BornPointColor;
  if (m_material) m_material->SetColor("_Color", {color.x, color.y, color.z, 1});
}

void BornPointController::SetInActive() {
  const BornPointParams& params = BornPointParams::Get();
  m_isActive = true;
  DoScale(*m_alarm, Vec3::One(), kMarkerSwapTime);
  DoScale(*m_safePoint, {}, kMarkerSwapTime);
  // A drop that still ran would go on writing the height that is set below.
  m_dropTween.StopImmediately();
  m_alphaTween.StopImmediately();
  SetGroundOffset(params.FlyOffset);
  const auto faintest = [alpha = params.MinAlpha] { return alpha; };
  // Runs from the least alpha to 1 along the curve, without end, and also while the game's time is
  // slowed or halted.
  m_alphaTween = ValueTween::To(
                     this, faintest, [this](float alpha) { SetAlpha(alpha); }, 1, 1)
                     .SetCustomCurve("BornPointPingpong")
                     .SetIsUnscaleTime(true)
                     .SetLoopTimes(-1);
}

void BornPointController::Stop() {
  constexpr int kBornPointThud = 1020;
  // A grey or hidden marker has nothing to drop. m_isActive stays true here; only Close and Hide
  // clear it.
  if (!m_isActive) return;
  const float ground = BornPointParams::Get().PlaceOffset;
  m_alphaTween.StopImmediately();
  m_dropTween.StopImmediately();
  SetAlpha(1);
  m_dropTween = ValueTween::To(
                    this, [this] { return GetGroundOffset(); },
                    [this](float offset) { SetGroundOffset(offset); }, ground == 0 ? 0.01f : ground, 0.2f)
                    .SetCustomCurve("DropDown")
                    .OnCompleted([this] {
                      // Plays when the sign has landed, at the marker's own place and not at the
                      // sign's height.
                      EffectManager::Instance().Play(kBornPointThud, {.pos = GetTransform().Position()});
                    });
}

void BornPointController::Close() {
  m_isActive = false;
  m_alphaTween.StopImmediately();
  DoScale(*m_alarm, {}, kMarkerSwapTime);
  DoScale(*m_safePoint, Vec3::One(), kMarkerSwapTime);
}

void BornPointController::Hide() {
  m_isActive = false;
  m_alphaTween.StopImmediately();
  for (Transform* part : {m_alarm.Get(), m_safePoint.Get()}) {
    // Hides at once, without a transition. A scale tween left over from SetInActive or Close would
    // otherwise bring the part back.
    StopAllTweenImmediately(*part);
    part->SetLocalScale({});
  }
}

IUIView* BornPointController::OpenTip(Int2 bornPoint) {
  m_tipUi = UIManager::OpenView(UIViewName::EnemyTip, EnemyTipParams{bornPoint});
  return m_tipUi;
}

void BornPointController::CloseTip() {
  // The field is emptied before the view is closed, so a second call does nothing.
  if (IUIView* tip = std::exchange(m_tipUi, {})) UIManager::CloseView(tip);
}

void BornPointController::SetGroundOffset(float offset) { TransformExt::SetLocalPositionY(*m_sign, offset); }

float BornPointController::GetGroundOffset() const { return m_sign->LocalPosition().y; }

void BornPointController::SetAlpha(float alpha) {
  // Only the alpha changes; the colour from OnCreate stays.
  if (m_material) m_material->SetColor("_Color", m_material->GetColor("_Color").WithAlpha(alpha));
}

}  // namespace game
