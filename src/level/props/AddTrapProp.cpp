#include "level/props/AddTrapProp.h"

#include "challenge/DareManager.h"
#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/LevelTables.h"
#include "core/UIViewName.h"
#include "level/LevelGround.h"
#include "level/LevelManager.h"
#include "level/props/PropProcessorFactory.h"
#include "ui/ingame/props/ApplyPropItem.h"

namespace game {

REGISTER_PROP(AddTrapProp)

IPropEffect* AddTrapProp::GetEffect() {
  const std::vector<TrapPlaceInfo> traps = GetPlaceInfo();
  return OpenEffect(
      UIViewName::ApplyPropItem_CreateTrapBuff,
      ApplyPropItem_CreateTrapBuff::Params{[traps](int i) { return Place(traps[static_cast<size_t>(i)]); },
                                           static_cast<int>(traps.size())});
}

std::vector<TrapPlaceInfo> AddTrapProp::GetPlaceInfo() {
  const LevelManager& levels = LevelManager::Instance();
  if (levels.IsDare())
    if (auto traps = DareManager::Instance().GetPropPresetTraps(); !traps.empty()) return traps;
  const auto* row = CfgManager::GetTable<PresetTrapConfigTable>().GetRecord(levels.CurrentLevelIndex());
  return row ? row->Traps : std::vector<TrapPlaceInfo>();
}

std::optional<Vec3> AddTrapProp::Place(TrapPlaceInfo info) {
  info.IsMirror = info.IsAutoAttack = false;
  return LevelGround::PlaceTrap(info) ? LevelGround::CraftPos({info.PositionX, info.PositionZ})
                                      : std::nullopt;
}

}  // namespace game
