#include "traps/TrapTools.h"

#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "core/events/TerrainEvent.h"
#include "enemies/EnemyController.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/scene/Layers.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

Vec3 TrapTools::OnWalkingHeight(Vec3 place) {
  if (const Tile* first = MapTile({0, 0})) place.y = first->CraftPos().y;
  return place;
}

Int2 TrapTools::MapCellAt(Vec3 place) {
  return TerrainManager::Exists() ? TerrainManager::Instance().Position2GridIndex(place)
                                  : Vector2IntExt::Null;
}

Tile* TrapTools::MapTile(Int2 cell) {
  return TerrainManager::Exists() ? TerrainManager::Instance().GetTile(cell) : nullptr;
}

Transform* TrapTools::MapRoot() { return GlobalInfos::Get<Transform*>(TerrainAttribute::TerrainRoot); }

bool TrapTools::HasLevelStarted() { return GlobalInfos::Get<bool>(LevelLogicAttribute::IsStart); }

int TrapTools::WallMask() {
  static const int mask = Layers::Mask({"Wall"});
  return mask;
}

void TrapTools::ShowCircleArea(const Component& trap, float radius, bool enable) {
  EventManager_::Instance().DispatchEvent(
      TerrainEvent::ShowTrapCircleAttackArea{trap.GetTransform().Position(), radius, enable});
}

SceneObject* TrapTools::NearestDamageable(const std::vector<Ref<SceneObject>>& objects, Vec3 place) {
  SceneObject* nearest = nullptr;
  float least = std::numeric_limits<float>::infinity();
  for (const auto& object : objects) {
    if (!object || !object->Get<IDamageable>()) continue;
    const float distance = (object->GetTransform().Position() - place).LengthSquared();
    if (distance >= least) continue;
    least = distance;
    nearest = object;
  }
  return nearest;
}

bool TrapTools::IsBossUnit(const SceneObject& object) {
  const auto* unit = object.Get<EnemyController>();
  return unit && unit->Info().Type == EnemyType::Boss;
}

SceneObject* TrapTools::PopWidget(const std::string& key) {
  GameObjectPool* pool = TrapManager::Instance().GetPool(key);
  return pool ? &pool->Pop() : nullptr;
}

void TrapTools::ShowInLab(SceneObject& widget) {
  GameFunction::SetGameObjectChildrenLayer(widget, Layers::Find("TrapShow"));
}

void TrapTools::ShowOverviewPose(TrapBase& trap) {
  trap.controller->Overview();
  if (Transform* effect = trap.GetTransform().Find("OverviewEffect"))
    effect->GetComponent<ParticleSystem>()->Play();
}

PlayingAudio TrapTools::PlayLoop(AudioType sound, std::string name) {
  return AudioManager::Instance().PlayAudio(sound,
                                            {.loop = true, .name = std::move(name), .overwrite = false});
}

void TrapTools::StopLoop(PlayingAudio& sound) {
  if (sound && AudioManager::Exists()) AudioManager::Instance().StopAudio(sound);
  sound = nullptr;
}

void TrapTools::StopLoop(const std::string& name) {
  if (AudioManager::Exists()) AudioManager::Instance().StopAudio(name);
}

}  // namespace game
