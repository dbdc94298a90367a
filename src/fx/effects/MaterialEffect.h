// Dresses other objects: its material lies on top of theirs while it plays. Its own renderer only carries the
// material.
#pragma once

#include "fx/effects/EffectBase.h"
#include "fx/effects/MaterialState.h"
#include "fx/tweens/Tween.h"

namespace game {

class MaterialEffect : public EffectBase {
 public:
  // Whom to dress. It ends when none of them is left.
  void SetRenderers(std::vector<Ref<Renderer>> renderers);
  // Without renderers it doesn't begin.
  void Play() override;

  void SetStateProgress(std::string_view name, float progress);
  // Runs the state from 0 to 1, and ends the effect with it. Another one that runs is brought to its end, and
  // the effect too.
  void SetAutoStateProgress(std::string name, float duration, TweenMode mode = TweenMode::Normal,
                            std::string_view customCurveName = "");
  // Brings it to its end.
  void StopAutoState() { m_autoStateTween.Stop(true); }

  bool IsUseToParticleRenderer = false;
  std::vector<MaterialStateColor> colorState;
  std::vector<MaterialStateFloat> floatState;
  std::vector<MaterialStateVector4> vector4State;
  FIELDS_EXTENDING(MaterialEffect, EffectBase, IsUseToParticleRenderer, colorState, floatState, vector4State)

  void OnCreate() override;
  void OnDestroy() override { Undress(); }

 protected:
  void OnUpdate() override;
  void OnClear() override;

 private:
  template <class Call>
  void ForEachState(Call&& call);
  void Dress();
  void Undress();

  std::vector<Ref<Renderer>> m_renderers;
  std::shared_ptr<Material> m_material;
  Tween m_autoStateTween;
};

}  // namespace game
