#include "enemies/skills/EnemySkillManager.h"

#include "core/GlobalInfos.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/scene/BezierSpline.h"

namespace game {

REGISTER_CLASS(EnemySkillManager)

BezierSpline* EnemySkillManager::GetBezierInstance(const std::string& bezierSpline) {
  Ref<BezierSpline>& spline = m_bezierInstance[bezierSpline];
  if (spline) return spline;
  // Flights count on its beginning at the world's origin, wherever the map lies.
  if (const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>(bezierSpline))
    spline = source->Copy({}, {}, &Leftovers()).Get<BezierSpline>();
  if (!spline) Log::Error("[Skill] There is no spline '{0}'", bezierSpline);
  return spline;
}

Transform& EnemySkillManager::Leftovers() {
  if (m_leftovers) return *m_leftovers;
  // Below the map, so that it also goes when a level changes to its next stage.
  auto* map = GlobalInfos::Get(TerrainAttribute::TerrainRoot);
  m_leftovers = &SceneObject::Create("Leftovers", map ? map : &GetTransform()).GetTransform();
  return *m_leftovers;
}

void EnemySkillManager::Clear() {
  m_bezierInstance.clear();
  if (!m_leftovers) return;
  SceneObject& leftovers = std::exchange(m_leftovers, nullptr)->Owner();
  leftovers.SetActive(false);  // nothing of it acts in the rest of this frame
  Destroy(&leftovers);
}

}  // namespace game
