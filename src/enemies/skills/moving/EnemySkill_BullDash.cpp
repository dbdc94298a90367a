/*
 * Runs a straight charge that hurts what it meets and can bounce off a wall and start over.
 * Condition fixes direction and distance, stage 1 winds up, kCharge moves the unit while
 * OnTriggerStay deals the hits, and kBounce backs off and leads into kCharge again. A wall that
 * holds out makes kBounce the stage after kCharge, and endDashBack sets this back to the end.
 * OnEndWork calls onEndDash and endDashBack once more, so both must bear being repeated.
 */
#include "enemies/skills/moving/EnemySkill_BullDash.h"

#include "config/TileTables.h"
#include "core/Walls.h"
#include "engine/physics/CapsuleCollider.h"
#include "fx/effects/MaterialEffect.h"
#include "traps/TrapBase.h"

namespace game {

REGISTER_SKILL(EnemySkill_BullDash)

namespace {

constexpr int kDashReady = 1060, kDashTrail = 1061, kDashGlow = 1062;
constexpr int kCharge = 2, kBounce = 3;

bool isDamageableWall(Int2 cell) {
  const TerrainManager& terrain = TerrainManager::Instance();
  const Tile* tile = terrain.GetTile(cell);
  const TileInfo* kind =
      tile && tile->IsWall() ? terrain.GetEditorTile(cell)->TileInfos[TileLayer::Upper] : nullptr;
  return kind && kind->DamageableValue > 0;
}

}  // namespace

void EnemySkill_BullDash::OnInit() {
  human->BodyCollider().HearStaysOf(Layers::kAll);  // it runs into traps
  AddStage(1, kCharge,
           {SkillClip(1, "Skill01").At(0, [this] { startReady(); }).EachStep([this](float progress) {
             updateReady(progress);
           })});
  AddStage(kCharge, SkillStage::kEnd,
           {SkillClip(0).At(1, [this] { onStartDash(); }),
            SkillClip(SkillClip::kLoop, "Skill02", -Config().DashSpeed).EachStep([this](float) { dash(); }),
            SkillClip(0).At(1, [this] { onEndDash(); })});
  AddStage(kBounce, kCharge,
           {SkillClip(0.5f, "Skill02").EachStep([this](float progress) { dashBack(progress); }),
            SkillClip(0).At(1, [this] { endDashBack(); })});
}

bool EnemySkill_BullDash::Condition() {
  m_dir = GameFunction::NearestDir(Body().Forward());
  m_distance = static_cast<float>(
      RoundToInt(Random::Range(Config().DashDistanceRange.x, Config().DashDistanceRange.y)));
  // The first cell that is no road decides. With a distance of 4 and a breakable wall at step 2
  // the charge is on, and steps 3 and 4 are not looked at.
  for (float step = 1; step <= m_distance; ++step) {
    const Int2 cell = MapCellAt(Body().Position() + m_dir * step);
    if (!IsRoadCell(cell)) return isDamageableWall(cell);
  }
  return true;
}

void EnemySkill_BullDash::OnStartWork() { human->Info().Toughness *= 1 + Config().ToughnessRate; }

void EnemySkill_BullDash::OnEndWork(bool) {
  human->Info().Toughness /= 1 + Config().ToughnessRate;
  onEndDash();
  endDashBack();
  // Must come last, since endDashBack has just added one.
  m_backTimes = 0;
}

void EnemySkill_BullDash::startReady() {
  Body().SetForward(m_dir);
  skill::Effect(kDashReady, {.pos = Body().Position(), .rotation = Body().Rotation()});
  m_outline = skill::Effect(kDashGlow, {.renderers = human->GetRenderers()});
  skill::Sound(AudioType::minotaur_effect_ready);
}

void EnemySkill_BullDash::updateReady(float progress) {
  if (auto* glow = dynamic_cast<MaterialEffect*>(m_outline.Effect()))
    glow->SetStateProgress("Start", progress);
}

void EnemySkill_BullDash::onStartDash() {
  m_isDash = true;
  ++human->CollisionPriority;
  m_dashEffect = skill::CarriedEffect(kDashTrail, Body());
  m_sfx = LastingSound(AudioType::minotaur_effect_bump);
}

void EnemySkill_BullDash::dash() {
  const float step = Config().DashSpeed * deltaTime, rest = m_distance - m_movedDistance;
  // The last step is cut to what is left: with 0.2 per step and 0.1 to go, the unit moves 0.1 and
  // the loop ends.
  if (step > rest) breakSkillLoop();
  m_movedDistance += step;
  Body().SetForward(m_dir);
  human->OverrideWalkTranslate(m_dir * std::min(step, rest));
}

void EnemySkill_BullDash::OnTriggerStay(Collider& other) {
  // Contacts outside a charge are not entered, so they cannot use up the one hit that each
  // collider gets per charge.
  if (!m_isDash || !m_hurtList.insert(other.InstanceId()).second) return;
  if (auto* shoved = other.GetComponent<IShifted>()) {
    // The part along the charge is taken out, so others are pushed sideways and not ahead of it.
    const Vec3 towards = (other.GetTransform().Position() - Body().Position()).Normalized();
    shoved->Shifted(ProjectOnPlane(towards, m_dir), Config().DashOffset, true, this);
  }
  if (auto* trap = other.GetComponentInParents<TrapBase>(); trap && trap->canGetDamage) {
    if (m_hurtList.insert(trap->InstanceId()).second) trap->GetDamage(Config().TrapDamage);
    return;
  }
  // What can be broken has the wall's collider below it, and counts once for both.
  const bool isWall = IsWall(other);
  auto* target = isWall ? other.GetComponentInParents<IDamageable>() : other.GetComponent<IDamageable>();
  if (!target || !m_hurtList.insert(dynamic_cast<Component*>(target)->InstanceId()).second) return;
  const bool isUnit = other.GetComponent<EnemyController>();
  const bool isBroken = target->GetDamage(isUnit ? Config().Damage : Config().DamageableDamage, this);
  // What breaks, or is no wall, does not stop the charge. With DashWallTimes at 5 the sixth charge
  // no longer bounces and runs out its distance.
  if (isBroken || !isWall || m_backTimes >= Config().DashWallTimes) return;
  breakSkillLoop();
  SetNextStage(kCharge, kBounce);
}

void EnemySkill_BullDash::onEndDash() {
  m_hurtList.clear();
  m_movedDistance = 0;
  // A second call finds the flag false, so the priority goes down once for each time it went up.
  if (std::exchange(m_isDash, false)) --human->CollisionPriority;
  m_outline.Stop();
  m_dashEffect.Stop();
  m_sfx.Stop();
}

void EnemySkill_BullDash::dashBack(float progress) {
  // Fast at first, then slower: at progress 0.5 it has backed 1.5 * 0.5 = 0.75 of BackDistance.
  // The old value minus the new is negative, which moves the unit against m_dir.
  const float backed = (2 - progress) * progress * Config().BackDistance;
  human->OverrideWalkTranslate(m_dir * (std::exchange(m_backedDistance, backed) - backed));
}

void EnemySkill_BullDash::endDashBack() {
  m_backedDistance = 0;
  ++m_backTimes;
  SetNextStage(kCharge, SkillStage::kEnd);
}

}  // namespace game
