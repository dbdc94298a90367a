#include "core/events/EnvironmentEvent.h"
#include "enemies/skills/EnemySkillManager.h"
#include "enemies/skills/SkillTools.h"
#include "engine/picture/Camera.h"

namespace game {

namespace {

std::vector<Tile*> WaterTiles() {
  const TileGrid& tiles = TerrainManager::Instance().Tiles;
  std::vector<Tile*> water;
  for (const Int2 cell : tiles.Cells())
    if (tiles[cell]->IsWater()) water.push_back(tiles[cell]);
  return water;
}

Routine KeepFrozen(std::vector<Tile*> water, float duration, std::optional<AudioType> thawSound) {
  for (Tile* tile : water) tile->SetAsBrokenRoad();
  if (!water.empty()) EventManager_::Instance().DispatchEvent<EnvironmentEvent::WaterFreeze>();
  co_await Seconds(duration);
  for (Tile* tile : water) tile->SetAsWater();
  EventManager_::Instance().DispatchEvent<EnvironmentEvent::WaterMelt>();
  if (thawSound) skill::Sound(*thawSound);
}

// The ice lasts its time whatever becomes of the one who made it, but no longer than the map.
void FreezeAllWater(float duration, std::optional<AudioType> thawSound = {}) {
  EnemySkillManager::Instance().Leftovers().StartRoutine(KeepFrozen(WaterTiles(), duration, thawSound));
}

}  // namespace

struct EnemySkill_FreezeWaterConfig : EnemySkillConfigBase {
  float FreezeDuration = 10;
  FIELDS_EXTENDING(EnemySkill_FreezeWaterConfig, EnemySkillConfigBase, FreezeDuration)
};

// Turns all water of the map into ice for a while, on which everybody can walk.
class EnemySkill_FreezeWater : public Skill<EnemySkill_FreezeWaterConfig> {
  void OnInit() override {
    SetScript({SkillClip(2, "Skill04").At(0.33f, [this] { FreezeAllWater(Config().FreezeDuration); })});
  }
  bool Condition() override { return !WaterTiles().empty(); }
};
REGISTER_SKILL(EnemySkill_FreezeWater)

struct EnemySkill_DrownFreezeWaterConfig : PassiveSkillConfigBase {
  float FreezeDuration = 10;
  FIELDS_EXTENDING(EnemySkill_DrownFreezeWaterConfig, PassiveSkillConfigBase, FreezeDuration)
};

// The same at once, when it has got into the water, with frost on the screen.
class EnemySkill_DrownFreezeWater : public Skill<EnemySkill_DrownFreezeWaterConfig> {
  static constexpr int kScreenFrost = 1099;

  void OnInit() override {
    PassiveSkillBase::OnInit();
    SetScript({SkillClip(0).At(1, [this] { Release(); })});
  }

  void Release() {
    FreezeAllWater(Config().FreezeDuration, AudioType::screen_effect_thaw);
    if (Camera* camera = Camera::Main()) skill::CarriedEffect(kScreenFrost, camera->GetTransform());
    skill::Sound(AudioType::screen_effect_freeze);
  }
};
REGISTER_SKILL(EnemySkill_DrownFreezeWater)

}  // namespace game
