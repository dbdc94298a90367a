// The parameters that a map's text gives to tiles and to the items on its cells.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Its parameters are its declared fields. Challenge maps write them by shorter names.
class ATileDataBase {
 public:
  using Value = std::variant<int, float, bool>;
  virtual ~ATileDataBase() = default;
  // With its defaults; none when the name is no such class.
  static std::shared_ptr<ATileDataBase> Create(std::string_view className);

  virtual const TypeInfo& getType() const = 0;
  const std::string& GetClassName() const { return getType().name; }
  OrderedMap<std::string, Value> GetParams() const;
  // Nothing happens unless it has such a parameter of exactly that type.
  void SetValue(std::string_view name, Value value);
  // Empty for a name that it doesn't know.
  std::string GetWholeFieldName(std::string_view shortName) const;
  std::string GetLightweightFieldName(std::string_view wholeName) const;

 private:
  // One for each field, in their order.
  virtual std::span<const std::string_view> ShortNames() const = 0;
};

#define TILE_DATA(Type, ...)                                          \
  const TypeInfo& getType() const override { return TypeOf<Type>(); } \
  std::span<const std::string_view> ShortNames() const override {     \
    static constexpr std::string_view kNames[] = {__VA_ARGS__};       \
    return kNames;                                                    \
  }

// Of something that stands on a cell besides its tiles. Angles are quarter turns.
class AdditionalItemDataBase : public ATileDataBase {
 public:
  Ref<SceneObject> editorObject;  // what shows it in the editor
};

// A trap that is there from the start, and what the player may do with it.
struct SceneTrapItemData : AdditionalItemDataBase {
  int TrapID = 0;
  int Angle = 0;
  bool SellEnable = true;
  bool MoveEnable = true;
  bool UpgradeEnable = false;
  bool AutoAttackEnable = false;
  bool MovePositionEnable = false;
  bool MoveRotateEnable = true;
  bool IsMirrorRotate = false;
  bool IsAutoAttack = false;
  FIELDS(SceneTrapItemData, TrapID, Angle, SellEnable, MoveEnable, UpgradeEnable, AutoAttackEnable,
         MovePositionEnable, MoveRotateEnable, IsMirrorRotate, IsAutoAttack)
  TILE_DATA(SceneTrapItemData, "ID", "Ag", "SE", "ME", "UE", "AE", "MPE", "MRE", "MR", "AA")
};

// The candy. Type 2 covers two cells.
struct TerminalItemData : AdditionalItemDataBase {
  int Type = 0;
  int Angle = 0;
  FIELDS(TerminalItemData, Type, Angle)
  TILE_DATA(TerminalItemData, "Tp", "Ag")
};

// Where thieves come from.
struct SpawnItemData : AdditionalItemDataBase {
  int Type = 0;
  int Angle = 0;
  FIELDS(SpawnItemData, Type, Angle)
  TILE_DATA(SpawnItemData, "Tp", "Ag")
};

struct PortalData : ATileDataBase {
  int LocalID = -1;
  int LinkID = -1;  // of the portal that it leads to; one that leads to none is an exit
  FIELDS(PortalData, LocalID, LinkID)
  TILE_DATA(PortalData, "LcID", "LkID")
};

struct BuffTileData : ATileDataBase {
  int ID = 0;                 // shifts which buff comes first
  int ChangedRoundSpace = 1;  // rounds until it gives the other one
  // How far its area reaches from the cell's middle.
  float LeftWidth = 0.5f, RightWidth = 0.5f, ForwardWidth = 0.5f, BackWidth = 0.5f;
  // The share of health that is added, the factor of speed, and above which there is no more; -1: no limit.
  float HealthRate = 0.1f, MaxHealthRate = -1;
  float SpeedRate = 1.1f, MaxSpeedRate = 3;
  FIELDS(BuffTileData, ID, ChangedRoundSpace, LeftWidth, RightWidth, ForwardWidth, BackWidth, HealthRate,
         MaxHealthRate, SpeedRate, MaxSpeedRate)
  TILE_DATA(BuffTileData, "ID", "CRS", "LW", "RW", "FW", "BW", "HR", "MHR", "SR", "MSR")
};

#undef TILE_DATA

}  // namespace game
