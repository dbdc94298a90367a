// Dyes characters whose material knows the look: it writes into their own materials. One effect dyes any
// number of them until it is stopped.
#pragma once

#include "fx/effects/EffectBase.h"
#include "fx/effects/MaterialState.h"

namespace game {

class CharacterSkinEffect : public EffectBase {
 public:
  // False when none of the renderers knows the look.
  bool Dye(Transform& actor, const std::vector<Ref<Renderer>>& renderers);
  void DyeBack(Transform& actor);
  void SetStateProgress(Transform& actor, std::string_view name, float progress);
  bool FadeOut() override { return false; }

  std::vector<MaterialStateFloat> floatState;
  std::string correspondingShader;  // of the materials that know the look
  FIELDS_EXTENDING(CharacterSkinEffect, EffectBase, floatState, correspondingShader)

  void OnCreate() override;
  void OnFrame() override {}  // it ends only by Stop

 protected:
  void OnClear() override;

 private:
  struct Character {
    Ref<Transform> actor;
    std::vector<Ref<Renderer>> renderers;
  };
  Character* Find(const Transform& actor);

  std::vector<Character> m_showingCharacters;
  std::shared_ptr<Material> m_material;
};

}  // namespace game
