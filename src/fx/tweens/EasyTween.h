// Runs all tweens.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/TMonoSingleton.h"
#include "fx/tweens/Tween.h"
#include "fx/tweens/TweenState.h"

namespace game {

class SaveableCurveListObject;
class TweenSequence;

class EasyTween : public TMonoSingleton<EasyTween> {
 public:
  CLASS_NAME(EasyTween, "EasyTweener.EasyTween")
  // Handles and sequences may outlive it.
  ~EasyTween() override;

  // For start-up, which wants it to exist early.
  void Init() {}

  // An empty sequence. It ends with its owner, without calling anything; none for one that nobody owns.
  static TweenSequence Sequence(Component* owner);

  // The component's running tween of the same kind gives way, without its callbacks. The first step comes
  // with the next pass, never within this call. None for a component that has been destroyed.
  static Tween StartTween(Component* component, TweenValue kind, TweenMotion motion, float duration,
                          TweenMode mode);

  // Those that animate the component, in order of their start. Sequences keep theirs to themselves.
  std::vector<Tween> GetAttachedTweens(const Component& component) const;
  // None when there is none.
  Tween GetAttachedTween(const Component& component, TweenValue kind) const;

  // None when no curve has the name.
  std::shared_ptr<const Curve> GetCurve(std::string_view name);

  void OnFrame() override { Step(false); }
  void OnFixedStep() override { Step(true); }

 private:
  void Step(bool isFixedUpdate);

  std::vector<std::shared_ptr<TweenState>> m_tweens;  // in order of their start
  std::shared_ptr<SaveableCurveListObject> m_curves;
};

}  // namespace game
