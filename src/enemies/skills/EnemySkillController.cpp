/*
 * Keeps a unit's skills in two lists by the Type of their table row: Tick lets one active skill
 * work at a time, while TickPassiveSkill steps the passive ones side by side. Init only makes the
 * skills; StartSkill then starts those that aren't masked, and later additions or unmasked skills
 * go through the same Start. m_started remembers what has started, so that nothing starts twice
 * and End reaches only those. m_isEnable is on from Init to End, and the loops test it again at
 * each turn, because a skill may end the whole controller.
 */
#include "enemies/skills/EnemySkillController.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "enemies/DialogBoxManager.h"
#include "enemies/skills/EnemySkillBase.h"

namespace game {

// A skill may add others to its unit, or kill it: the lists are walked by index, and only while the runner is
// on.

EnemySkillController::EnemySkillController() = default;
// Defined here, where EnemySkillBase is a complete type; the header only declares it, and the
// unique_ptrs couldn't delete it there.
EnemySkillController::~EnemySkillController() = default;

void EnemySkillController::Init(EnemyController* owner, EnemyAnimator* animator,
                                const std::vector<int>& skillID) {
  if (!owner || enemy) return;
  m_isEnable = true;
  enemy = owner;
  m_animator = animator;
  // Make may grow the list that owns this skill, but only the pointers move, so its RelySkills can
  // still be read.
  for (const int id : skillID)
    if (const EnemySkillBase* skill = Make(id))
      for (const int other : skill->SkillInfo().RelySkills) Make(other);
}

EnemySkillBase* EnemySkillController::Make(int id) {
  const EnemySkillInfo* row = CfgManager::GetTable<EnemySkillInfoTable>().GetRecord(id);
  std::unique_ptr<EnemySkillBase> skill = EnemySkillBase::GetSkillByID(id);
  if (!skill || (row->Type != 0 && row->Type != 1)) return nullptr;
  skill->Init(id, enemy, m_animator, this);
  // The list owns the skill. Init ran before this, so GetSkill couldn't find the skill yet from in
  // there.
  return (row->Type == 0 ? skillList : passiveSkillList).emplace_back(std::move(skill)).get();
}

void EnemySkillController::StartSkill() {
  // If the second of three skills adds a fourth, that one starts at once; the loop still comes to
  // index 3, where m_started turns it away.
  for (Skills* list : {&skillList, &passiveSkillList})
    for (size_t i = 0; i < list->size() && m_isEnable; ++i) Start(*(*list)[i]);
}

void EnemySkillController::Start(EnemySkillBase& skill) {
  // The mask is tested first, so that a masked skill isn't recorded and can still start later.
  if (!IsMasked(skill) && m_started.insert(&skill).second) skill.Start();
}

void EnemySkillController::End() {
  // With the flag off first, a skill that calls End again gets no further, and AddSkill can't grow
  // the lists during the loop below.
  if (!std::exchange(m_isEnable, false)) return;
  BreakOff();
  for (Skills* list : {&skillList, &passiveSkillList})
    for (const auto& skill : *list)
      if (m_started.contains(skill.get())) skill->End();
}

// Doesn't ask m_isEnable, since End calls it with the flag already off.
void EnemySkillController::BreakOff() {
  releasingSkill = nullptr;
  for (Skills* list : {&skillList, &passiveSkillList})
    for (size_t i = 0; i < list->size(); ++i)
      if ((*list)[i]->isWorking()) (*list)[i]->EndWork(true);
}

bool EnemySkillController::IsReleasing() const { return releasingSkill && releasingSkill->isWorking(); }

bool EnemySkillController::Tick(float deltaTime) {
  if (IsReleasing()) {
    releasingSkill->Update(deltaTime);
    // Update may have led to Interrupt or BreakOff, which clear the pointer, so it is tested
    // again.
    return releasingSkill && !releasingSkill->WalkFlag;
  }
  releasingSkill = nullptr;
  // From the front each time: an earlier skill in the list goes before a later one.
  for (size_t i = 0; i < skillList.size() && m_isEnable; ++i) {
    EnemySkillBase& skill = *skillList[i];
    if (IsMasked(skill)) continue;
    skill.Update(deltaTime);
    if (!skill.isWorking()) continue;
    DialogBoxManager::Instance().Show(*enemy, skill.SkillInfo().ID);
    releasingSkill = &skill;
    break;
  }
  // Also in the step in which a skill begins; WalkFlag counts from the next Tick on.
  return false;
}

void EnemySkillController::TickPassiveSkill(float deltaTime) {
  for (size_t i = 0; i < passiveSkillList.size() && m_isEnable; ++i)
    if (!IsMasked(*passiveSkillList[i])) passiveSkillList[i]->Update(deltaTime);
}

void EnemySkillController::Interrupt() {
  if (!releasingSkill || !releasingSkill->skillConfig().CanInterrupt) return;
  // Cleared before EndWork, so that a nested Interrupt finds nothing to end.
  EnemySkillBase* skill = std::exchange(releasingSkill, nullptr);
  if (skill->isWorking()) skill->EndWork(true);
}

void EnemySkillController::OnTrigger(TriggerState triggerState, Collider& collider) {
  const auto tell = triggerState == TriggerState::Enter  ? &EnemySkillBase::OnTriggerEnter
                    : triggerState == TriggerState::Stay ? &EnemySkillBase::OnTriggerStay
                                                         : &EnemySkillBase::OnTriggerExit;
  if (releasingSkill) (releasingSkill->*tell)(collider);
  for (size_t i = 0; i < passiveSkillList.size() && m_isEnable; ++i)
    if (EnemySkillBase* skill = passiveSkillList[i].get(); skill->isWorking()) (skill->*tell)(collider);
}

bool EnemySkillController::IsMasked(const EnemySkillBase& skill) const {
  return std::ranges::count(m_skillMask, skill.SkillInfo().ID) > 0;
}

void EnemySkillController::SetMask(const std::vector<int>& mask, bool isMask) {
  for (const int id : mask) SetMask(id, isMask);
}

void EnemySkillController::SetMask(int mask, bool isMask) {
  // Erasing first keeps an id in the list at most once, so one unmasking undoes any number of
  // maskings.
  std::erase(m_skillMask, mask);
  if (isMask) return m_skillMask.push_back(mask);
  if (EnemySkillBase* skill = m_isEnable ? GetSkill(mask) : nullptr) Start(*skill);
}

void EnemySkillController::AddSkills(const std::vector<int>& ids) {
  for (const int id : ids) AddSkill(id);
}

// Unlike Init, this doesn't make the skills that the new one relies on. A masked skill is made but
// waits for SetMask.
void EnemySkillController::AddSkill(int id) {
  if (!m_isEnable || GetSkill(id)) return;
  if (EnemySkillBase* skill = Make(id)) Start(*skill);
}

void EnemySkillController::AddSkillOfClass(const std::string& className) {
  // Only the first row of the class counts, even if AddSkill turns it down.
  for (const EnemySkillInfo& row : CfgManager::GetTable<EnemySkillInfoTable>())
    if (row.ClassName == className) return AddSkill(row.ID);
}

EnemySkillBase* EnemySkillController::GetSkill(int id) const {
  for (const Skills* list : {&skillList, &passiveSkillList})
    for (const auto& skill : *list)
      if (skill->SkillInfo().ID == id) return skill.get();
  return nullptr;
}

void EnemySkillController::AddEventListener(EventId<void()> event, Delegate<void()> handler) {
  m_eventDispatcher.AddEventListener(event, std::move(handler));
}

void EnemySkillController::DispatchEvent(EventId<void()> event) {
  // That no other skill listens is nothing to report.
  if (m_eventDispatcher.GetEventListenerCount(event.number) > 0) m_eventDispatcher.DispatchEvent(event);
}

}  // namespace game
