// What all skills of units share: when one may begin, and the playing of its script. A skill is one file:
//
//   class EnemySkill_RoarConfig : public EnemySkillConfigBase { ... };
//
//   class EnemySkill_Roar : public Skill<EnemySkill_RoarConfig> {
//     void OnInit() override { SetScript({SkillClip(1, "Skill01").At(0.5f, [this] { Roar(); })}); }
//     bool Condition() override { return human->CurrHP() < Config().Health; }
//   };
//   REGISTER_SKILL(EnemySkill_Roar)
//
// A row of EnemySkillInfo names the class.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/EventId.h"
#include "enemies/skills/SkillConfigManager.h"
#include "enemies/skills/SkillScript.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class EnemyAnimator;
class EnemyController;
class EnemySkillController;
struct EnemySkillInfo;

class EnemySkillBase {
 public:
  virtual ~EnemySkillBase() = default;

  // None when the id has no row, or the row names no skill.
  static std::unique_ptr<EnemySkillBase> GetSkillByID(int ID);
  static bool Register(std::string className, std::unique_ptr<EnemySkillBase> (*make)());

  void Init(int ID, EnemyController* human, EnemyAnimator* animator, EnemySkillController* skillController);
  // Begins when limit, cool-down, interval, condition and chance allow it, and plays a step while it works.
  void Update(float deltaTime);

  const EnemySkillInfo& SkillInfo() const { return *m_skillInfo; }
  const EnemySkillConfigBase& skillConfig() const { return *m_skillConfig; }
  bool isWorking() const { return m_isWorking; }
  int Times() const { return m_times; }  // releases that weren't broken off
  bool WalkFlag = false;                 // the unit walks on while it works

  // When the unit is ready for it, which may be in a later life, and when the unit goes.
  virtual void Start() {}
  virtual void End() {}
  // Only of a skill that works.
  void EndWork(bool isInterrupt);
  // What touches the unit while the skill works.
  virtual void OnTriggerEnter(Collider& /*other*/) {}
  virtual void OnTriggerStay(Collider& /*other*/) {}
  virtual void OnTriggerExit(Collider& /*other*/) {}

 protected:
  virtual std::shared_ptr<EnemySkillConfigBase> LoadConfig(int ID) const = 0;
  // Writes the script. Without one a release ends as it begins.
  virtual void OnInit() = 0;
  virtual bool Condition() = 0;
  // After the script has begun, before its first step.
  virtual void OnStartWork() {}
  // When it works no more.
  virtual void OnEndWork(bool /*isInterrupt*/) {}
  // In every step in which the skill has its turn, working or not.
  virtual void OnUpdate() {}

  // A script of one stage, or stage by stage. It begins with stage 1.
  void SetScript(std::vector<SkillClip> clips) { AddStage(1, SkillStage::kEnd, std::move(clips)); }
  void AddStage(int index, int next, std::vector<SkillClip> clips);
  void SetNextStage(int index, int next);

  // At once, whatever cool-down and condition say.
  void startWork();
  bool IsUsedUp() const;
  // Ends the clip that loops, if that is what plays.
  void breakSkillLoop();
  // See SkillClip for the time.
  void PlayAnimation(const std::string& animationName, float time);

  Transform& Body() const;  // of the unit
  // It ends with the level: nobody has beaten the unit, or broken off what it was doing.
  bool IsClearedAway() const;

  float deltaTime = 0;  // of this step
  EnemyController* human = nullptr;
  EnemyAnimator* animator = nullptr;
  EnemySkillController* skillController = nullptr;

 private:
  bool PassesGates();
  void ShowOmen();
  void Work();
  void NextClip();
  void EnterClip();
  SkillStage* FindStage(int index);

  const EnemySkillInfo* m_skillInfo = nullptr;
  std::shared_ptr<EnemySkillConfigBase> m_skillConfig;
  std::vector<SkillStage> skillStages;
  bool m_isWorking = false;
  int m_times = 0;
  float Timer_Cool = 0, Timer_IntervalTime = 0;
  SkillStage* m_stage = nullptr;
  size_t CurrentClip = 0;
  float Timer = 0;  // within the clip
  bool m_loopBreakFlag = false;
  EffectHandle m_omen;
};

// Begins by what happens to its unit, or by a signal of another skill, and works beside the active ones.
class PassiveSkillBase : public EnemySkillBase {
 protected:
  // Overrides run this first.
  void OnInit() override;
  bool Condition() final { return false; }
  // Begins on this signal too.
  void setCondition(EventId<void()> event);

  bool condition = true;  // false: nothing starts it

 private:
  void onWork();
};

// A skill with its configuration.
template <class TConfig, class Base = std::conditional_t<std::is_base_of_v<PassiveSkillConfigBase, TConfig>,
                                                         PassiveSkillBase, EnemySkillBase>>
class Skill : public Base {
 protected:
  const TConfig& Config() const { return static_cast<const TConfig&>(this->skillConfig()); }
  std::shared_ptr<EnemySkillConfigBase> LoadConfig(int ID) const override {
    return SkillConfigManager::GetConfig<TConfig>(ID);
  }
};

// Makes a skill and its configuration known by name.
#define REGISTER_SKILL(Type)                 \
  REGISTER_ASSET(Type##Config)               \
  AT_START(::game::EnemySkillBase::Register( \
      #Type, []() -> std::unique_ptr<::game::EnemySkillBase> { return std::make_unique<Type>(); }));

}  // namespace game
