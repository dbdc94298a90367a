/*
 * Moves the unit along a Bezier curve while its model turns about an axis drawn by chance.
 * initTarget prepares the curve and the axis, update adds one step at a time, and endJump sends
 * the event and shows the landing effect shortly before the end. OnEndWork turns the model back,
 * also when the jump is cut short.
 */
#include "core/EventIds.h"
#include "core/components/BezierSplineTransform.h"
#include "enemies/skills/EnemySkillController.h"
#include "enemies/skills/EnemySkillManager.h"
#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"

namespace game {

struct EnemySkill_SuperJumpConfig : EnemySkillConfigBase {
  float Distance = 1;          // the square of how far it jumps
  float RotateVelocity = 360;  // of its somersault
  float flipVelocity = 720;    // not used
  BezierMoveSetting MoveSetting;
  FIELDS_EXTENDING(EnemySkill_SuperJumpConfig, EnemySkillConfigBase, Distance, RotateVelocity, flipVelocity,
                   MoveSetting)
};

// Leaps ahead with a somersault. Its other skills hear when it is about to land.
class EnemySkill_SuperJump : public Skill<EnemySkill_SuperJumpConfig> {
  void OnInit() override {
    SetScript({SkillClip(0).At(1, [this] { initTarget(); }),
               SkillClip(Config().MoveSetting.Duration)
                   .EachStep([this](float progress) { update(Clamp01(progress)); })
                   .At(0.9f, [this] { endJump(); })});
    m_model = Body().Find("Model");
  }

  bool Condition() override { return true; }

  void OnEndWork(bool) override {
    if (m_model) m_model->SetLocalRotation(m_originRotation);
  }

  void initTarget() {
    // Saved before the missing curve can end the work, since OnEndWork writes it back.
    if (m_model) m_originRotation = m_model->LocalRotation();
    BezierSpline* shape = EnemySkillManager::Instance().GetBezierInstance(Config().MoveSetting.Spline);
    if (!shape) return EndWork(false);
    m_rotateAxis = Random::Range(0, 2) == 0 ? Vec3::Forward() : Vec3::Right();
    m_last = 0;
    m_way = BezierSplineTransform(shape);
    // The direction is made level before it gets its length, so looking up or down does not
    // shorten the jump. A Distance of 4 gives a length of 2.
    m_way.SetSpace({}, Flat(Body().Forward()).Normalized() * std::sqrt(Config().Distance), Vec3::Up());
  }

  void update(float progress) {
    if (m_model) m_model->Rotate(m_rotateAxis * (Config().RotateVelocity * deltaTime));
    // Only the difference between two points of the curve is applied, so the curve may start at
    // the origin, and the steps add up to the whole way however long the frames are.
    human->OverrideWalkTranslate(m_way.GetPoint(progress) - m_way.GetPoint(m_last));
    m_last = progress;
  }

  void endJump() {
    skillController->DispatchEvent(EnemySkillEvent::EndSuperJump);
    skill::Effect(SharedEffect::kJumpLanding,
                  {.pos = Body().Position(), .scale = Vec3::One() * (2.5f * human->GetBodyRadius())});
  }

  Ref<Transform> m_model;
  Quat m_originRotation;
  Vec3 m_rotateAxis;
  BezierSplineTransform m_way{nullptr};
  float m_last = 0;
};
REGISTER_SKILL(EnemySkill_SuperJump)

}  // namespace game
