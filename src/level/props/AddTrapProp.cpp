/*
 * Hands the view a function that places the level's preset traps one by one, by index. The traps
 * are set through it, so Use only marks the prop as completed.
 */
#include "level/props/AddTrapProp.h"

#include "core/UIViewName.h"
#include "level/LevelGround.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/props/PropProcessorFactory.h"

namespace game {

REGISTER_PROP(AddTrapProp)

IPropEffect* AddTrapProp::GetEffect() {
  const std::vector<TrapPlaceInfo> traps = LevelManager::Instance().Logic->PresetTraps();
  // The list is captured by value, because the function outlives this call. Indices must stay
  // below PlaceCount.
  return OpenEffect(UIViewName::ApplyPropItem_CreateTrapBuff,
                    PlacingPropParams{[traps](int i) { return Place(traps[static_cast<size_t>(i)]); },
                                      static_cast<int>(traps.size())});
}

std::optional<Vec3> AddTrapProp::Place(TrapPlaceInfo info) {
  info.IsMirror = info.IsAutoAttack = false;
  return LevelGround::PlaceTrap(info) ? LevelGround::CraftPos({info.PositionX, info.PositionZ})
                                      : std::nullopt;
}

}  // namespace game
