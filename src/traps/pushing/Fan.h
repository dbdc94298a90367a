// Desk Fan: its wind slows or hurries thieves, turns shots and clouds, and drives cogs. The wind ends at the
// first wall, and where it meets that of a fan that was placed later.
#pragma once

#include "engine/picture/ParticleSystem.h"
#include "fx/sound/LastingSound.h"
#include "traps/TrapBase.h"

namespace game {

class DynamicBoxTrigger;
class ElementContainer;
class Wind;

// Its Offset is the speed of its wind.
struct TrapInfo_Fan : TrapinfoConfigBase {};

class Fan : public TrapBase {
 public:
  Ref<ParticleSystem> WindEffect;
  Ref<DynamicBoxTrigger> reach;
  Ref<ElementContainer> windZone;
  FIELDS_EXTENDING(Fan, TrapBase, WindEffect, reach, windZone)

  // Each frame: gives the winds of all fans their lengths.
  static void recutWind();
  // When a level ends.
  static void ClearFans();

  Wind& GetWind() const;

  bool IsBlocked() const override;
  void DestroyTrap(bool isSold) override;
  void ForwardStateEnter() override;
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;

 private:
  void OnInitInfo() override;
  void Place_() override;
  void OnMoveStart() override;
  void OnMoveEnd(bool isCancel) override;
  void ExecuteObjectsInDamage() override;

  void fillWind();
  void onWindZoneChanged();

  LastingSound m_sound;
};

}  // namespace game
