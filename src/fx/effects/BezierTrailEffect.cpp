/*
 * Hands the flight to the BezierLinePhysicsDrive on the same object, which must be there, with the
 * row's duration as flying time.
 */
#include "fx/effects/BezierTrailEffect.h"

#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "engine/picture/TrailRenderer.h"
#include "engine/scene/SceneObject.h"
#include "fx/drives/BezierLinePhysicsDrive.h"

namespace game {

REGISTER_CLASS(BezierTrailEffect)

void BezierTrailEffect::OnCreate() {
  EffectBase::OnCreate();
  m_drive = GetComponent<BezierLinePhysicsDrive>();
  m_drive->IsEnablePhysics = false;
}

void BezierTrailEffect::SetTarget(Vec3 target, bool isUnscaleTime) {
  // ID has to be set before; without a row the duration is 0 and the drive ends at its next step.
  const EffectInfo* info = CfgManager::GetTable<EffectInfoTable>().GetRecord(ID);
  m_drive->IsUnScaleTime = isUnscaleTime;
  m_drive->InitByDuration(*Path, target, info ? info->Duration : 0);
}

void BezierTrailEffect::OnClear() {
  m_drive->Clear();
  for (TrailRenderer* trail : Owner().GetAllInChildren<TrailRenderer>(true)) trail->Clear();
}

}  // namespace game
