// Clips that change how things look, and leave them as they found them.
#pragma once

#include <memory>
#include <vector>

#include "core/Game.h"
#include "engine/picture/Material.h"
#include "engine/timeline/Timeline.h"

namespace game {

// Dresses the unit that its track is bound to.
struct EnemyMaterialModifyAsset : TimelineClip {
  bool IsAdd = true;  // over its own materials, or in their place
  std::vector<std::shared_ptr<Material>> Materials;
  FIELDS_EXTENDING(EnemyMaterialModifyAsset, TimelineClip, IsAdd, Materials)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

// Dresses one renderer, also while the director pauses in the first four fifths of the clip.
struct ModifyMaterialAsset : TimelineClip {
  std::string renderer;  // by the director's references
  std::shared_ptr<Material> material;
  bool IsAdd = false;
  FIELDS_EXTENDING(ModifyMaterialAsset, TimelineClip, renderer, material, IsAdd)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

// Runs values of a material from one to another, for all who wear it. They return when the timeline ends.
struct MaterialPropertyModifyAsset : TimelineClip {
  template <class T>
  struct State {
    std::string MaterialKey;
    T Start{}, End{};
    FIELDS(State, MaterialKey, Start, End)
  };
  std::shared_ptr<Material> material;
  std::vector<State<Color>> colorState;
  std::vector<State<float>> floatState;
  std::vector<State<Vec4>> vector4State;
  FIELDS_EXTENDING(MaterialPropertyModifyAsset, TimelineClip, material, colorState, floatState, vector4State)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

}  // namespace game
