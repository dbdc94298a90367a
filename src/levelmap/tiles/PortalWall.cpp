/*
 * Sends bodies from an entrance to the exit that Link has given it. OnContactEnter shrinks the
 * body into the entrance and puts a TransferInfo into the queue of the exit, whose OnFixedStep
 * waits until the journey is over and lets Release set the body down. A wall without a link is an
 * exit, and a tap on it goes to the entrances that lead there. Link uses what OnCreate has found,
 * so OnCreate has to come first.
 */
#include "levelmap/tiles/PortalWall.h"

#include "core/GameFunction.h"
#include "core/TransformExt.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/Collider.h"
#include "engine/picture/LineRenderer.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/LineRendererExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/ValueTween.h"

namespace game {

REGISTER_CLASS(PortalWall)

namespace {
constexpr float kOutOfSight = -999;
constexpr float kStoneTime = 0.3f, kLinkLineFadeTime = 0.1f;
}  // namespace

void PortalWall::OnCreate() {
  m_effectMat = GetTransform().Find("Effect/kuosan")->GetComponent<Renderer>()->OwnMaterial();
  m_trigger = GetComponent<Collider>();
  m_exitPort = GetTransform().FindDeep("ExitPort");
}

void PortalWall::Init(int localID) {
  if (localID == -1) return Log::Error("don't set PortalWall localID!");
  LocalID = localID;
}

void PortalWall::Link(PortalWall* portal) {
  m_linkedPortal = portal;
  if (portal) portal->m_lastPortals.push_back(this);
  // An exit keeps its trigger off, as it takes nobody in.
  m_trigger->SetEnabled(portal != nullptr);
  auto& model = *GetTransform().Find("Model")->GetComponent<Renderer>();
  model.SetSharedMaterial(portal ? InMaterial : OutMaterial);
  // Fetched after the shared material is set, so that _StoneProgress acts on the one that the wall
  // now wears.
  m_wallMat = model.OwnMaterial();
}

float PortalWall::GetWallMaterialStoneProgress() const {
  return m_wallMat ? m_wallMat->Float("_StoneProgress") : 0;
}

void PortalWall::SetWallMaterialStoneProgress(float progress) {
  if (m_wallMat) m_wallMat->SetFloat("_StoneProgress", progress);
}

void PortalWall::SetEnable(bool enable) {
  if (std::exchange(m_enable, enable) == enable) return;
  m_stoneTween.Stop(true);
  m_stoneTween = ValueTween::To(
      this, [this] { return GetWallMaterialStoneProgress(); },
      [this](float progress) { SetWallMaterialStoneProgress(progress); }, enable ? 0 : 1, kStoneTime);
}

void PortalWall::Glow() {
  m_effectTween.Stop(true);
  const auto show = [glow = m_effectMat](float progress) { glow->SetFloat("_Progress", progress); };
  show(0);
  m_effectTween = ValueTween::To(
      this, [] { return 0.0f; }, show, 1, EffectDuration, TweenMode::CompleteParabola);
}

void PortalWall::OnContactEnter(Collider& own, Collider& other) {
  if (&own != m_trigger || !m_enable || !m_linkedPortal || !m_linkedPortal->m_enable) return;
  auto* portable = other.GetComponent<IPortable>();
  // Enter may refuse. It is asked last, so a body that has entered is sure to be queued.
  if (!portable || !portable->Enter()) return;
  const Ref<Transform> body = portable->PortableTransform();
  // It may still be growing from its last journey.
  StopTween(*body, TweenValue::Scale);
  // Queued before the tweens start, so that the noted height and scale are those from before the
  // shrinking.
  m_linkedPortal->Transfer(
      {portable, Time::Now(), body->Position().y, body->LocalScale(), GetTransform().Forward()});
  DoScale(*body, {}, ANIMAT_DURATION).SetIsFixedUpdate(true);
  // Once shrunk, the body is parked at height -999 until Release gives it back its Height; it may
  // be gone by then, so the Ref is tested.
  DoTranslate(*body, GetTransform().Position(), ANIMAT_DURATION).SetIsFixedUpdate(true).OnCompleted([body] {
    if (body) TransformExt::SetPositionY(*body, kOutOfSight);
  });
  Glow();
  AudioManager::Instance().PlayAudio(AudioType::trap_effect_pipesuck);
}

void PortalWall::OnFixedStep() {
  if (m_isEnableLine && (m_lineDurationTimer += Time::Delta()) > LineDuration) Click();
  // Entrances append as bodies enter, so the front is the oldest and a look at it is enough. One
  // that entered at 10.0 is due at 10.0 + 0.3 + 0.2 = 10.5.
  while (!m_transferQueue.empty() &&
         Time::Now() >= m_transferQueue.front().EnterTimeStamp + PORTAL_DURATION + ANIMAT_DURATION) {
    const TransferInfo due = m_transferQueue.front();
    m_transferQueue.pop_front();
    Release(due);
  }
}

// The turn maps the way into the entrance onto the way out of the exit: where the entrance faces
// +z and the exit +x, a body heading -z leaves heading +x. If the body is gone, just the glow and
// the sound remain.
void PortalWall::Release(const TransferInfo& info) {
  const Vec3 forward = GetTransform().Forward();
  // About the vertical axis also when the two are opposite.
  const Quat turn = Quat::LookRotation(forward) * Quat::LookRotation(-info.EnterForward).Inverse();
  if (Transform* body = info.Portable ? info.Portable->PortableTransform() : nullptr) {
    const Vec3 port = m_exitPort->Position();
    body->SetPositionAndRotation({port.x, info.Height, port.z}, turn * body->Rotation());
    DoScale(*body, info.OriginScale, ANIMAT_DURATION, TweenMode::Resilience).SetIsFixedUpdate(true);
    info.Portable->Exit(forward, turn);
  }
  Glow();
  AudioManager::Instance().PlayAudio(AudioType::trap_effect_pipespit);
}

void PortalWall::Click() {
  if (!m_linkedPortal) {
    for (PortalWall* entrance : m_lastPortals)
      if (entrance) entrance->Click();
    return;
  }
  if (!m_linkEffect) MakeLinkLine();
  // A fade that may still run is stopped first, or two tweens would set the width at once.
  m_lineTween.StopImmediately();
  m_isEnableLine = !m_isEnableLine;
  if (!m_isEnableLine) {
    m_lineTween = DoWidth(*m_linkEffect, 0, kLinkLineFadeTime, TweenMode::Accelerated).SetIsUnscaleTime(true);
    m_lineTween.OnCompleted([line = m_linkEffect] { line->Owner().SetActive(false); });
    return;
  }
  m_linkEffect->Owner().SetActive(true);
  m_linkEffect->startWidth = m_linkEffect->endWidth = 0;
  m_lineTween = DoWidth(*m_linkEffect, 1, kLinkLineFadeTime, TweenMode::Smooth);
  m_lineDurationTimer = 0;
}

void PortalWall::MakeLinkLine() {
  const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>("PortalLink");
  m_linkEffect = source->Copy(&GetTransform()).Get<LineRenderer>();
  const Vec3 from = GetTransform().Position() + Vec3::Up() * 0.5f;
  const Vec3 to = m_linkedPortal->GetTransform().Position() + Vec3::Up() * 0.5f;
  const Vec3 rise = Vec3::Up() * LinkLineHeight;
  std::vector<Vec3> points;
  // A LinkLinePrecision of 100 gives 101 points, with shares from 0 to 1, both included. It has to
  // be above zero, as it is the divisor.
  for (int i = 0; i <= LinkLinePrecision; ++i)
    points.push_back(GameFunction::BezierLine(from, to, from + rise, to + rise,
                                              static_cast<float>(i) / static_cast<float>(LinkLinePrecision)));
  m_linkEffect->SetPoints(std::move(points));
}

}  // namespace game
