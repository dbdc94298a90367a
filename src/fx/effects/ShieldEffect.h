// A bubble around an enemy that takes its damage.
#pragma once

#include "core/AnimatorStateEventDispatcher.h"
#include "fx/effects/EffectBase.h"

namespace game {

class ShieldEffect : public EffectBase, public IAnimatorStateEventReceiver {
 public:
  void Play() override;
  // Its outline goes from StartColor to EndColor.
  void SetProgress(float progress);
  void SetHitState();
  // It ends when its animation has ended.
  void SetBrokenState();

  Color StartColor, EndColor;
  FIELDS_EXTENDING(ShieldEffect, EffectBase, StartColor, EndColor)

  void OnCreate() override;
  void OnEnter(const std::string& /*name*/) override {}
  void OnExit(const std::string& name) override;

 private:
  Ref<Animator> m_animator;
  Ref<Renderer> m_renderer;
};

}  // namespace game
