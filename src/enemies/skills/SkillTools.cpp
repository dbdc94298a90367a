/*
 * Gives skills their common steps: turning and moving a unit, searching the grid around it, and
 * bringing units, objects and effects into the level. The functions keep no state of their own and
 * work through the managers of terrain, traps, enemies and effects. Copies made by Drop go below
 * EnemySkillManager's leftovers and so end with them. SummonLater and FlyOut finish after they
 * have returned, through a function that is called later.
 */
#include "enemies/skills/SkillTools.h"

#include "enemies/skills/EnemySkillManager.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/CapsuleCollider.h"
#include "fx/drives/BezierLinePhysicsDrive.h"
#include "savedata/AchievementManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game::skill {

void Face(Transform& body, Vec3 point) {
  // A point straight above or below gives no direction, and the body keeps the one it has.
  if (const Vec3 way = Flat(point - body.Position()); way != Vec3()) body.SetForward(way);
}

void TurnTowards(Transform& body, Vec3 direction, float share) {
  // The share is clamped, so that a long frame ends at the direction and doesn't turn past it: 1.3
  // counts as 1.
  if (direction != Vec3())
    body.SetRotation(Slerp(body.Rotation(), Quat::LookRotation(direction), Clamp01(share)));
}

void RunAt(EnemyController& unit, Vec3 point, float deltaTime) {
  Face(unit.GetTransform(), point);
  // With a MoveSpeed of 2 and a factor of 0.5, a step of 0.1 seconds covers 0.1.
  const float speed = unit.Info().MoveSpeed * unit.InternalData().VelocityFactor.Value();
  unit.OverrideWalkTranslate(unit.GetTransform().Forward() * (speed * deltaTime));
}

Transform& PartOf(EnemyController& unit, std::string_view nameOrPath) {
  // The direct lookup goes first; the deep search is for a bare name further down.
  Transform* part = unit.GetTransform().Find(nameOrPath);
  if (!part) part = unit.GetTransform().FindDeep(nameOrPath);
  return part ? *part : unit.GetTransform();
}

EnemyController* FinderOf(Collider& other) {
  auto* unit = other.Owner().Tag() == "Player" ? other.GetComponent<EnemyController>() : nullptr;
  return unit && unit->IsInit() && unit->CurrHP() > 0 && !unit->IsBoss() ? unit : nullptr;
}

bool IsWallTagged(Int2 cell, std::string_view tag) {
  const TerrainManager& terrain = TerrainManager::Instance();
  const Tile* tile = terrain.GetTile(cell);
  const EditorTile* content = terrain.GetEditorTile(cell);
  return tile && content && tile->IsWall() && content->IsContainsTag(tag, TileLayer::Upper);
}

std::vector<Int2> CellsAround(Int2 middle, int low, int high) {
  const TerrainManager& terrain = TerrainManager::Instance();
  std::vector<Int2> cells;
  if (!terrain.VerifyGridIndex(middle)) return cells;
  // From -1 to 1 this gives up to 8 cells; from 0 to 1 up to 3, at (0, 1), (1, 0) and (1, 1).
  for (int row = low; row <= high; ++row)
    for (int column = low; column <= high; ++column)
      if (const Int2 cell = middle + Int2{row, column}; cell != middle && terrain.VerifyGridIndex(cell))
        cells.push_back(cell);
  return cells;
}

std::optional<Int2> ScanLines(EnemyController& unit, int range, const std::function<Sight(Int2)>& look) {
  const TerrainManager& terrain = TerrainManager::Instance();
  if (!terrain.VerifyGridIndex(unit.InternalData().CurrPos)) return std::nullopt;
  Vec3 direction = GameFunction::NearestDir(unit.GetTransform().Forward());
  // Each line turns a quarter to the right: (0, 0, 1) becomes (1, 0, 0), then (0, 0, -1), then
  // (-1, 0, 0).
  for (int line = 0; line < 4; ++line, direction = {direction.z, 0, -direction.x}) {
    Int2 cell = unit.InternalData().CurrPos;
    for (int step = 0; step < range; ++step) {
      // Stepping before looking leaves out the unit's own cell; a range of 3 looks at the three
      // cells beyond it.
      cell = cell + CellStep(direction);
      // The map's edge ends a line like an obstacle, and look is never asked about a cell outside.
      const Sight sight = terrain.VerifyGridIndex(cell) ? look(cell) : Sight::Blocked;
      if (sight == Sight::Wanted) return cell;
      if (sight == Sight::Blocked) break;
    }
  }
  return std::nullopt;
}

TrapBase* GroundTrapOn(Int2 cell) {
  const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(cell);
  return traps ? traps->GroundTrap.Get() : nullptr;
}

SceneObject* Drop(const std::string& address, Vec3 position, bool (*isRight)(const SceneObject&)) {
  const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>(address);
  // The template itself is tested before it is copied, so that a wrong one leaves nothing behind
  // in the level.
  if (source && isRight(source->Root()))
    return &source->Copy(position, {}, &EnemySkillManager::Instance().Leftovers());
  Log::Error("[Skill] '{0}' is not the template that a skill needs", address);
  return nullptr;
}

void SummonAt(int enemyID, Int2 cell) {
  const std::vector<Int2>& goals = TerrainManager::Instance().EndPoints;
  if (!goals.empty())
    EnemyGenerator::Instance().Generate(enemyID, cell, AnyOf(goals), nullptr, EnemyShow::kBornProp);
}

std::function<void()> SummonLater(int enemyID, Int2 cell) {
  // Announce runs now, while the function is being made; the goals are read only when it is
  // called.
  return [arrive = EnemyGenerator::Instance().Announce(enemyID, PlaceOf(cell), EnemyShow::kBornProp)] {
    if (const std::vector<Int2>& goals = TerrainManager::Instance().EndPoints; !goals.empty())
      arrive(AnyOf(goals));
  };
}

void FlyOut(EnemyController& unit, const BezierMoveSetting& flight, Vec3 target, bool isFollowDirection,
            std::function<void(EnemyController&)> onLanded) {
  BezierSpline* spline = EnemySkillManager::Instance().GetBezierInstance(flight.Spline);
  // Without a spline the unit lands where it is, before FlyOut returns, and was never switched
  // off.
  if (!spline) return onLanded(unit);
  unit.SetActive(false);
  // Has to follow SetActive(false), so that the collider ends up on whatever that call does to it.
  unit.BodyCollider().SetEnabled(true);  // walls hold it up
  auto& drive = unit.Owner().Add<BezierLinePhysicsDrive>();
  drive.IsFollowDirection = isFollowDirection;
  // The handler holds references, so the unit and the drive must last until the flight ends.
  // onLanded comes first, while the unit is still inactive, and can set it up before it acts.
  drive.OnCompleted.Add([&unit, &drive, onLanded] {
    onLanded(unit);
    unit.SetActive(true);
    Destroy(&drive);
  });
  // Comes after the handler is added, so that even a flight that ends at once would be noticed.
  // Whether the unit turns along the way is the parameter's choice; the setting's own
  // IsFollowDirection isn't read here.
  drive.InitByDuration(*spline, target, flight.Duration);
}

EffectHandle CarriedEffect(int effectID, Transform& carrier, std::optional<Vec3> scale) {
  return EffectManager::Instance().Play(
      effectID, {.pos = carrier.Position(), .scale = scale, .parent = &carrier, .turnsWithParent = true});
}

void Unlock(AchievementType achievement) {
  // Without a manager the achievement is passed over in silence, and the skill goes on.
  if (AchievementManager::Exists()) AchievementManager::Instance().UnlockAchivement(achievement);
}

}  // namespace game::skill
