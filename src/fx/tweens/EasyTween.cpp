#include "fx/tweens/EasyTween.h"

#include "core/assets/AssetsManager.h"
#include "engine/scene/Guarded.h"
#include "fx/tweens/SaveableCurveListObject.h"
#include "fx/tweens/TweenSequence.h"

namespace game {

namespace {
bool IsAttached(const TweenState& tween, const Component& component) {
  return tween.isRunning && tween.kind != TweenValue::Value && !tween.onEnded &&
         tween.component == &component;
}
}  // namespace

EasyTween::~EasyTween() {
  // Sequences and their tweens hold each other.
  for (const auto& tween : m_tweens) {
    tween->motion = nullptr;
    tween->onEnded = nullptr;
    tween->onCompleted.Clear();
  }
}

TweenSequence EasyTween::Sequence(Component* owner) { return TweenSequence(owner); }

Tween EasyTween::StartTween(Component* component, TweenValue kind, TweenMotion motion, float duration,
                            TweenMode mode) {
  if (component && !component->IsAlive()) return {};  // a callback of its last tween may want the next one
  EasyTween& engine = Instance();
  if (kind != TweenValue::Value) engine.GetAttachedTween(*component, kind).StopImmediately();
  const auto tween = std::make_shared<TweenState>();
  tween->component = component;
  tween->hasComponent = component != nullptr;
  tween->kind = kind;
  tween->motion = std::move(motion);
  tween->duration = duration;
  tween->mode = mode;
  engine.m_tweens.push_back(tween);
  return Tween(tween);
}

std::vector<Tween> EasyTween::GetAttachedTweens(const Component& component) const {
  std::vector<Tween> found;
  for (const auto& tween : m_tweens)
    if (IsAttached(*tween, component)) found.emplace_back(tween);
  return found;
}

Tween EasyTween::GetAttachedTween(const Component& component, TweenValue kind) const {
  for (const auto& tween : m_tweens)
    if (tween->kind == kind && IsAttached(*tween, component)) return Tween(tween);
  return {};
}

std::shared_ptr<const Curve> EasyTween::GetCurve(std::string_view name) {
  if (!m_curves)
    m_curves = AssetsManager::Instance().GetAsset<SaveableCurveListObject>("TweenCurve/Curve.asset");
  if (!m_curves) return nullptr;
  return {m_curves, m_curves->GetNamedCurve(name)};
}

// Tweens that others start meanwhile join in. Those without a duration wait for the next pass: a callback
// that starts the same one again would never let this one end.
void EasyTween::Step(bool isFixedUpdate) {
  const size_t known = m_tweens.size();
  for (size_t i = 0; i < m_tweens.size(); ++i) {
    const std::shared_ptr<TweenState> tween = m_tweens[i];
    if (i >= known && tween->duration <= 0) continue;
    // Those whose component is gone end at once, paused or not: their callbacks may belong to it.
    const bool isDue = tween->isFixedUpdate == isFixedUpdate || tween->IsOrphan();
    if (!tween->isRunning || !isDue) continue;
    engine::detail::Guarded(*this, "tween", [&] {
      try {
        if (tween->IsOrphan() || !tween->Step()) tween->End(true);
      } catch (const DestroyedError&) {
        if (!tween->IsOrphan()) throw;  // its callbacks may well want what has gone with it
      }
    });
  }
  std::erase_if(m_tweens, [](const auto& tween) { return !tween->isRunning; });
}

}  // namespace game
