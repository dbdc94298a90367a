/*
 * Replaces drowning by a ride back to the road. Start gives the unit a buff against drowning, and
 * OnUpdate keeps noting the last road cell it stood on. When the skill works, the first clip
 * leaves it in the water, and the second carries it along a spline to that cell, where endMove
 * deals the damage. OnEndWork gives control back however the work ends.
 */
#include "core/MathExt.h"
#include "core/components/BezierSplineTransform.h"
#include "enemies/behaviour/BehaviorTree.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/InvalidDrownBuff.h"
#include "enemies/skills/EnemySkillManager.h"
#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"
#include "savedata/AchievementManager.h"

namespace game {

struct EnemySkill_SwimmerConfig : PassiveSkillConfigBase {
  float WaterStayDuration = 2;
  float DrownDamage = 50;
  BezierMoveSetting MoveSetting;
  bool IsUseSFX = false;
  AudioType SFXType{};
  FIELDS_EXTENDING(EnemySkill_SwimmerConfig, PassiveSkillConfigBase, WaterStayDuration, DrownDamage,
                   MoveSetting, IsUseSFX, SFXType)
};

// It doesn't drown: after a while in the water a bubble carries it back to the road, a little the worse for
// it.
class EnemySkill_Swimmer : public Skill<EnemySkill_SwimmerConfig>, public SkillAttacker {
  static constexpr int kBubbles = 1057, kBubble = 1058, kBurst = 1059;

  void OnInit() override {
    PassiveSkillBase::OnInit();
    SetScript({SkillClip(Config().WaterStayDuration).At(0, [this] { startFall(); }),
               SkillClip(Config().MoveSetting.Duration)
                   .At(0, [this] { startMove(); })
                   .EachStep([this](float progress) { moveToRoad(progress); })
                   .At(1, [this] { endMove(); })});
  }

  void Start() override { human->buffController().AddBuff(std::make_shared<InvalidDrownBuff>()); }
  void End() override { human->buffController().RemoveBuff<InvalidDrownBuff>(); }

  // Stops noting cells while the skill works, so the goal of the ride can't change on the way.
  void OnUpdate() override {
    if (IsRoadCell(human->InternalData().CurrPos) && !isWorking())
      m_recentRoadIndex = human->InternalData().CurrPos;
  }

  void OnStartWork() override { human->SetAsUncontrollable(); }

  // Also runs when the work is broken off, so it undoes the changes of both clips, even if the
  // second has not begun.
  void OnEndWork(bool) override {
    human->SetAsControllable();
    human->behaviorTree().Active = true;
    m_bubbleEffect.Stop();
    m_waterBubble.Stop();
  }

  Vec3 Pool() const { return skill::PlaceOf(human->InternalData().CurrPos); }

  void startFall() {
    m_bubbleEffect = skill::Effect(kBubbles, {.pos = Pool()});
    if (Config().IsUseSFX) skill::Sound(Config().SFXType);
  }

  void startMove() {
    m_bubbleEffect.Stop();
    // The noted cell may never have been set, or may no longer be a road. If the search finds
    // nothing either, the old value stays and is tested below.
    if (!IsRoadCell(m_recentRoadIndex))
      m_recentRoadIndex = GetNearestRoad(human->InternalData().CurrPos).value_or(m_recentRoadIndex);
    BezierSpline* arc = EnemySkillManager::Instance().GetBezierInstance(Config().MoveSetting.Spline);
    // Without a spline or a valid cell there is no way back: the unit is killed and the work ended
    // before the ride is set up.
    if (!arc || !Vector2IntExt::IsValid(m_recentRoadIndex)) {
      human->Kill(true);
      condition = false;
      return EndWork(false);
    }
    // Off for the ride, because moveToRoad sets the position itself at every step.
    human->behaviorTree().Active = false;
    m_way = BezierSplineTransform(arc);
    m_way.SetSpace(Pool(), skill::PlaceOf(m_recentRoadIndex), Vec3::Up());
    skill::Effect(SharedEffect::kWaterSplash, {.pos = Pool() - Vec3(0, 0.1f, 0)});
    m_bubbleScale = Vec3::One() * human->GetBodyHeight();
    m_waterBubble = skill::Effect(kBubble, {.pos = human->Center(),
                                            .scale = m_bubbleScale,
                                            .parent = &Body(),
                                            .offset = human->Center() - Body().Position()});
  }

  // Progress can go past 1. The position is then held at the end of the way, and turning and
  // tilting are left out.
  void moveToRoad(float progress) {
    Body().SetPosition(m_way.GetPoint(Clamp01(progress)));
    if (progress > 1) return;  // it stands upright again
    Body().Rotate({0, 1100 * deltaTime, 0});
    if (Config().MoveSetting.IsFollowDirection) Body().SetUp(m_way.GetTangent(progress));
  }

  void endMove() {
    Body().SetUp(Vec3::Up());
    m_waterBubble.Stop();
    skill::Effect(kBurst, {.pos = human->Center(), .scale = m_bubbleScale});
    // Comes last, after the unit is upright and the bubble has burst. The statistic goes up only
    // if GetDamage returns true.
    if (human->GetDamage(Config().DrownDamage, this))
      AchievementManager::Instance().AddStats(AchievementStatType::WATER_KILL_SNOW_CHARACTER, 1);
  }

  // In a spiral of thirty cells.
  static std::optional<Int2> GetNearestRoad(Int2 cell) {
    constexpr Int2 kWays[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    if (!Vector2IntExt::IsValid(cell)) return std::nullopt;
    // The legs are 1, 1, 2, 2, 3, 3, 4, 4, 5 and 5 steps long, 30 in all. From (5,5) it tries
    // (5,4), (6,4), (6,5), (6,6), (5,6), (4,6) and so on, and takes the first road it meets. The
    // starting cell itself isn't tried.
    for (int leg = 0; leg < 10; ++leg)
      for (int step = 0; step <= leg / 2; ++step) {
        cell = cell + kWays[leg % 4];
        if (IsRoadCell(cell)) return cell;
      }
    return std::nullopt;
  }

  Int2 m_recentRoadIndex = Vector2IntExt::Null;
  BezierSplineTransform m_way{nullptr};
  Vec3 m_bubbleScale;
  EffectHandle m_bubbleEffect, m_waterBubble;
};
REGISTER_SKILL(EnemySkill_Swimmer)

}  // namespace game
