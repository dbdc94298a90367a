/*
 * Sends a whirlwind in a set direction that pushes the units it touches the same way. The skill's
 * Condition picks the release point, its clips turn the unit and drop the Tornado, and Init sets
 * it going. From then on the Tornado runs by itself: OnFrame moves it, OnFixedStep counts down its
 * time and OnContactEnter pushes. m_isEnable guards these three, which do nothing before Init or
 * after Clear.
 */
#include "enemies/skills/SkillTools.h"
#include "engine/physics/Collider.h"
#include "fx/sound/LastingSound.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/Elements.h"

namespace game {

// A whirlwind that travels straight on and carries along whom it meets.
class Tornado : public Component, public IAttacker {
 public:
  AttackObjectType attackObject() const override { return AttackObjectType::None; }

  void OnCreate() override {
    m_ec = GetComponentInChildren<ElementContainer>();
    if (m_ec) m_ec->SetActive(false);
  }

  void Init(Vec3 speed, float displacement, float duration, SceneObject* releaseParent) {
    // A second call while it is running changes nothing.
    if (std::exchange(m_isEnable, true)) return;
    m_speed = speed;
    m_displacement = displacement;
    m_timeLeft = duration;
    m_releaseParent = releaseParent;
    GetTransform().SetForward(speed);
    m_sfx = LastingSound(AudioType::snowman_skill_windblade_wind);
    if (!m_ec) return;
    m_ec->SetActive(true);
    m_ec->Element().velocity = speed;
  }

  void OnFrame() override {
    if (m_isEnable) GetTransform().Translate(m_speed * Time::Delta(), false);
  }

  void OnFixedStep() override {
    // A duration of 0 ends it at the first fixed step.
    if (!m_isEnable || (m_timeLeft -= Time::Delta()) >= 0) return;
    Destroy(&Owner());
    // Not left to OnDisable, so contacts stop counting right here.
    Clear();
  }

  void OnContactEnter(Collider& own, Collider& other) override {
    // Contacts of colliders on other objects, such as children, are left out, and so is the unit
    // that released it, at whose position it starts.
    if (!m_isEnable || &own.Owner() != &Owner() || m_releaseParent == &other.Owner()) return;
    if (auto* unit = other.GetComponent<EnemyController>())
      unit->Shifted(m_speed.Normalized(), m_displacement, true, this);
  }

  void OnDisable() override { Clear(); }

 private:
  void Clear() {
    // OnDisable may call this after OnFixedStep has done so; the exchange lets only the first call
    // through.
    if (!std::exchange(m_isEnable, false)) return;
    m_sfx.Stop();
    if (m_ec) m_ec->SetActive(false);
  }

  bool m_isEnable = false;
  Vec3 m_speed;
  float m_displacement = 0, m_timeLeft = 0;
  Ref<ElementContainer> m_ec;
  Ref<SceneObject> m_releaseParent;
  LastingSound m_sfx;
};
REGISTER_CLASS(Tornado)

struct EnemySkill_TornadoConfig : EnemySkillConfigBase {
  struct ReleasePoint {
    Int2 Point;
    Vec3 Direction;
    float Distance = 0;
    FIELDS(ReleasePoint, Point, Direction, Distance)
  };
  std::vector<ReleasePoint> ReleaseSkillPoints;  // the first within the range counts
  float Range = 2;
  float MoveSpeed = 3;
  float Displacement = 3;
  FIELDS_EXTENDING(EnemySkill_TornadoConfig, EnemySkillConfigBase, ReleaseSkillPoints, Range, MoveSpeed,
                   Displacement)
};

// At certain places of the map it sends a whirlwind down the road, which blows the others ahead.
class EnemySkill_Tornado : public Skill<EnemySkill_TornadoConfig> {
  void OnInit() override {
    SetScript({SkillClip(0.3f, "Idle").EachStep([this](float progress) {
                 skill::TurnTowards(Body(), m_point.Direction, progress);
               }),
               SkillClip(1.6f, "Skill01").At(0.45f, [this] { Release(); })});
  }

  bool Condition() override {
    for (const auto& point : Config().ReleaseSkillPoints) {
      if (!TerrainManager::Instance().VerifyGridIndex(point.Point)) continue;
      if (LevelWay(Body().Position(), skill::PlaceOf(point.Point)).Length() >= Config().Range) continue;
      // Kept for the clips that follow, which take direction and distance from here.
      m_point = point;
      return true;
    }
    return false;
  }

  void Release() {
    // The time is distance over speed: a Distance of 6 at a MoveSpeed of 3 lasts 2 seconds. The
    // direction is normalized, so its length in the configuration does not change the speed.
    if (auto* tornado = skill::Drop<Tornado>("Enemies/Items/Tornado.prefab", Body().Position()))
      tornado->Init(m_point.Direction.Normalized() * Config().MoveSpeed, Config().Displacement,
                    m_point.Distance / Config().MoveSpeed, &human->Owner());
  }

  EnemySkill_TornadoConfig::ReleasePoint m_point;
};
REGISTER_SKILL(EnemySkill_Tornado)

}  // namespace game
