/*
 * Makes a copy of the unit and shrinks both while they are pushed apart. clone asks the generator
 * for a unit with the same ID and goes on in the arrive callback, where Split places the copy,
 * scales and pushes both halves, and sends the copy's generation as an event. That event goes out
 * to the subscribers in general, so setGeneration compares the id with that of its own unit.
 */
#include "core/EventIds.h"
#include "core/Subscriptions.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/tweens/ValueTween.h"

namespace game {

struct EnemySkill_CloneConfig : EnemySkillConfigBase {
  float ReleaseDuration = 1;
  int CloneGenerationCount = 10;      // this generation splits no more
  float BodySizeDecreaseRate = 0.5f;  // of both halves
  FIELDS_EXTENDING(EnemySkill_CloneConfig, EnemySkillConfigBase, ReleaseDuration, CloneGenerationCount,
                   BodySizeDecreaseRate)
};

// Splits into two smaller ones that bounce apart. The new one is a generation younger.
class EnemySkill_Clone : public Skill<EnemySkill_CloneConfig>, public SkillAttacker {
  static constexpr int kSplash = 1077;

  void OnInit() override {
    SetScript({SkillClip(Config().ReleaseDuration).At(1, [this] { clone(); })});
  }
  // Generations start at 1, so with a count of 10 the units of generations 1 to 9 split, and a
  // count of 1 allows no split.
  bool Condition() override { return m_curGen < Config().CloneGenerationCount; }

  void Start() override {
    m_subscriptions.Add(EnemySkillEvent::SetEnemyCloneGeneration, {this, &EnemySkill_Clone::setGeneration});
  }
  void End() override { m_subscriptions.Clear(); }

  void setGeneration(int enemyID, int generation) {
    if (enemyID == human->InstanceId()) m_curGen = generation;
  }

  void clone() {
    const auto arrive = [this, original = Ref(human)](EnemyController& copy) {
      // The original may have died or gone by the time the copy arrives. The copy is then
      // destroyed, and Split, which reads the original, is not called.
      original && !original->IsDead() ? Split(copy) : Destroy(&copy.Owner());
    };
    EnemyGenerator::Instance().Generate(human->Info().ID, Body().Position(), human->InternalData().TargetPos,
                                        arrive, EnemyShow::kNone);
    skill::Sound(AudioType::jellyman_effect_devide);
  }

  void Split(EnemyController& copy) {
    // Both are read before the tweens start, so the halves share one target size: 1 becomes 0.5
    // for each.
    const float radius = human->GetBodyRadius(), size = human->BodySize() * Config().BodySizeDecreaseRate;
    const Vec3 ahead = Body().Forward();
    copy.GetTransform().SetPositionAndRotation(Body().Position(), Quat::LookRotation(-ahead));
    for (EnemyController* half : {human, &copy}) {
      ValueTween::To(
          half, [half] { return half->BodySize(); },
          [half](float value) { half->SetBodySize(std::max(value, 0.01f)); }, size, 0.4f)
          .SetCustomCurve("Bounce");
      // The copy was turned round above, so each half is pushed backwards as seen from itself.
      half->Shifted(half == human ? -ahead : ahead, 2 * radius, true, this);
    }
    skill::Effect(kSplash, {.pos = Body().Position() + ahead * radius,
                            .scale = Vec3::One() * (0.8f * human->GetBodyHeight())});
    // Only the copy gets the higher number; the original keeps its own.
    EventManager::Instance().DispatchEvent(EnemySkillEvent::SetEnemyCloneGeneration, copy.InstanceId(),
                                           m_curGen + 1);
  }

  int m_curGen = 1;
  Subscriptions m_subscriptions;
};
REGISTER_SKILL(EnemySkill_Clone)

}  // namespace game
