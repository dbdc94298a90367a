// The skills of one unit. It chooses which of the active ones works, one at a time, and steps the passive
// ones.
#pragma once

#include <memory>
#include <set>
#include <vector>

#include "core/EventDispatcher.h"
#include "core/roles/TriggerState.h"
#include "engine/scene/ClassInfo.h"

namespace game {

class Blackboard;
class EnemyAnimator;
class EnemyController;
class EnemySkillBase;

class EnemySkillController {
 public:
  EnemySkillController();
  ~EnemySkillController();

  // Once. Makes these skills and those that they rely on; until then, and after End, it does nothing.
  void Init(EnemyController* enemy, EnemyAnimator* animator, const std::vector<int>& skillID);
  void StartSkill();
  void End();
  bool IsEnabled() const { return m_isEnable; }
  bool IsReleasing() const;  // an active skill works

  // True while a skill works that the unit has to stand still for.
  bool Tick(float deltaTime);
  void TickPassiveSkill(float deltaTime);
  // Breaks off the skill that works, if that allows it.
  void Interrupt();
  // All that work, whatever they allow.
  void BreakOff();
  void OnTrigger(TriggerState triggerState, Collider& collider);

  // Masked skills are held back, and start when they are unmasked: those of a boss's later lives.
  void SetMask(const std::vector<int>& mask, bool isMask);
  void SetMask(int mask, bool isMask);
  bool IsMasked(const EnemySkillBase& skill) const;

  // These start at once. A skill that the unit has already isn't added.
  void AddSkills(const std::vector<int>& ids);
  void AddSkill(int id);
  template <class T>
  void AddSkill() {
    if (!GetSkill<T>()) AddSkillOfClass(ClassOf<T>().shortName);
  }

  // None when the unit has no such skill.
  EnemySkillBase* GetSkill(int id) const;
  template <class T>
  T* GetSkill() const {
    for (const Skills* list : {&skillList, &passiveSkillList})
      for (const auto& skill : *list)
        if (T* found = dynamic_cast<T*>(skill.get())) return found;
    return nullptr;
  }

  // For the unit's skills to signal to each other.
  void AddEventListener(EventId<void()> event, Delegate<void()> handler);
  void DispatchEvent(EventId<void()> event);

  Blackboard* BehaviourTreeData = nullptr;

 private:
  using Skills = std::vector<std::unique_ptr<EnemySkillBase>>;

  // None for an id without a skill.
  EnemySkillBase* Make(int id);
  void AddSkillOfClass(const std::string& className);
  // Once, and not while it is masked.
  void Start(EnemySkillBase& skill);

  Skills skillList, passiveSkillList;
  std::vector<int> m_skillMask;
  std::set<const EnemySkillBase*> m_started;
  EnemyController* enemy = nullptr;
  EnemySkillBase* releasingSkill = nullptr;  // the active one that began last; it may have ended
  bool m_isEnable = false;
  EnemyAnimator* m_animator = nullptr;
  EventDispatcher<int> m_eventDispatcher;
};

}  // namespace game
