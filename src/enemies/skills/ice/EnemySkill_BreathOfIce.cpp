/*
 * A thief finds a trap on the ground ahead, turns to it and spits a ball of ice, which flies to
 * that spot and spreads into a cold patch. Condition stores the aim, and the script's turnDir and
 * breath use it. The ball gets the aim and the settings through Play and then goes on by itself.
 * Its fixed step moves it, lands it, counts down the patch and melts it; without Play it stays
 * idle.
 */
#include "config/EffectTables.h"
#include "core/MathExt.h"
#include "enemies/skills/SkillTools.h"
#include "engine/physics/Collider.h"
#include "fx/sound/LastingSound.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/Elements.h"

namespace game {

struct EnemySkill_BreathOfIceConfig : EnemySkillConfigBase {
  float Distance = 0;  // how far ahead it looks for traps
  float IceRange = 1.5f;
  float Duration = 3;
  float TrapDecelerateRate = 0.2f;
  float EnemyDecelerateRate = 0.2f;  // its cold, as a share of the coldest there is
  float IceIntensity = 1;
  std::string ShootPointPath;
  float MoveSpeed = 1.5f;
  FIELDS_EXTENDING(EnemySkill_BreathOfIceConfig, EnemySkillConfigBase, Distance, IceRange, Duration,
                   TrapDecelerateRate, EnemyDecelerateRate, IceIntensity, ShootPointPath, MoveSpeed)
};

// A ball of ice, and the frozen patch that it becomes: traps in it cool down slowly, and thieves get cold.
class IceBreath : public Component {
 public:
  Ref<SceneObject> m_sphere, m_ice;
  Ref<Animator> m_iceAni;  // plays "Enter" and "Exit", and leaves that
  Ref<ElementContainer> m_elementContainer;
  FIELDS(IceBreath, m_sphere, m_ice, m_iceAni, m_elementContainer)

  void Play(Vec3 target, const EnemySkill_BreathOfIceConfig& config) {
    m_target = target;
    m_velocity = config.MoveSpeed;
    m_trapDecRate = config.TrapDecelerateRate;
    m_timeLeft = config.Duration;
    // Multiplies the scale that the template came with: an IceRange of 1.5 makes the patch half as
    // large again, and a second Play would enlarge it once more.
    m_ice->GetTransform().SetLocalScale(m_ice->GetTransform().LocalScale() * config.IceRange);
    ElementBase& element = m_elementContainer->Element();
    element.intensity = config.IceIntensity;
    // Only an Ice element gets a temperature here; others get just the intensity. If
    // TemperatureRange.x were -50, a rate of 0.2 would give -10.
    if (auto* ice = dynamic_cast<Ice*>(&element))
      ice->SetTemperature(static_cast<float>(ChemicalSystemConfig::Get().TemperatureRange.x) *
                          config.EnemyDecelerateRate);
    m_state = State::Flying;
  }

  // The time runs only while the patch lies, so a long flight does not shorten it.
  void OnFixedStep() override {
    if (m_state == State::Lying && (m_timeLeft -= Time::Delta()) < 0) Melt();
    if (m_state != State::Flying) return;
    GetTransform().SetPosition(MoveTowards(GetTransform().Position(), m_target, m_velocity * Time::Delta()));
    // MoveTowards stops on the target instead of passing it, so this exact comparison comes true.
    if (GetTransform().Position() == m_target) explore();
  }

  void OnContactEnter(Collider&, Collider& other) override {
    static const int body = Layers::Find("Prop");
    auto* trap = other.Owner().Layer() == body ? other.GetComponentInParents<TrapBase>() : nullptr;
    // The insert is tested last, so a trap is listed only when it is really slowed, and touching
    // it again does nothing. With a Duration of 3, a trap touched 1 second after the landing is
    // slowed for the 2 that are left.
    if (trap && m_timeLeft > 0 && m_hurtList.insert(trap->InstanceId()).second)
      trap->Decelerate(m_trapDecRate, m_timeLeft);
  }

  void OnDisable() override { m_sfx.Stop(); }

 private:
  enum class State { Idle, Flying, Lying };

  void explore() {
    m_state = State::Lying;
    m_sphere->SetActive(false);
    m_ice->SetActive(true);
    m_iceAni->Play("Enter");
    skill::Sound(AudioType::icedinosaur_hit_spit);
    m_sfx = LastingSound(AudioType::icedinosaur_effect_ice);
  }

  void Melt() {
    m_state = State::Idle;
    m_sfx.Stop();
    m_iceAni->Play("Exit");
    // Leaving another state, such as "Enter", must not end the patch, hence the test of the name.
    // The element stays active until "Exit" is over.
    m_iceAni->left.Add([this](Animator&, const AnimatorStateInfo& state) {
      if (state.name != "Exit") return;
      m_elementContainer->SetActive(false);
      Destroy(&Owner());
    });
  }

  State m_state = State::Idle;
  Vec3 m_target;
  float m_velocity = 0, m_trapDecRate = 0;
  float m_timeLeft = 0;      // of the patch
  std::set<int> m_hurtList;  // the traps that it has slowed
  LastingSound m_sfx;
};
REGISTER_CLASS(IceBreath)

// Spits a ball of ice at a trap on the ground before it.
class EnemySkill_BreathOfIce : public Skill<EnemySkill_BreathOfIceConfig> {
  void OnInit() override {
    SetScript({SkillClip(0.4f).EachStep([this](float progress) { turnDir(progress); }),
               SkillClip(1, "Skill01").At(0.6f, [this] { breath(); })});
  }

  bool Condition() override {
    if (Config().Distance <= 0) return false;
    for (TrapBase* trap :
         TubeCollection::CollectTrap(Body().Position(), 0.5f, Config().Distance, Body().Forward())) {
      const TrapType type = trap->Info->BaseInfo.Type;
      if (EnumExt::Contains(type, TrapType::OnWall) || EnumExt::Contains(type, TrapType::Replace)) continue;
      // The place is kept and not the trap, so the ball has somewhere to go even if the trap is
      // gone by then.
      m_shootTarget = trap->Shown().Position();
      return true;
    }
    return false;
  }

  void turnDir(float progress) {
    skill::TurnTowards(Body(), LevelWay(Body().Position(), m_shootTarget), progress);
  }

  void breath() {
    const Vec3 mouth = skill::PartOf(*human, Config().ShootPointPath).Position();
    if (auto* ball = skill::Drop<IceBreath>("Enemies/Items/IceBreath.prefab", mouth))
      ball->Play(m_shootTarget, Config());
    skill::Sound(AudioType::IceDinosaur_skill_breath);
  }

  Vec3 m_shootTarget;
};
REGISTER_SKILL(EnemySkill_BreathOfIce)

}  // namespace game
