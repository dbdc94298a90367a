// Something that grows out of the ground.
#pragma once

#include "fx/effects/EffectBase.h"

namespace game {

class SoilEffect : public EffectBase {
 public:
  void Play() override;

  float AnimationDuration = 0.2f;
  FIELDS_EXTENDING(SoilEffect, EffectBase, AnimationDuration)

  void OnCreate() override;

 protected:
  void OnClear() override;

 private:
  Ref<Transform> m_model;
  Vec3 m_originScale;  // of the model
};

}  // namespace game
