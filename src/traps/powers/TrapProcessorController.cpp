/*
 * Keeps at most one processor of each class and passes the trap's attacks on to those whose
 * Behavior matches, in the order they were added. Init gives them their trap; without one, Tell
 * calls nobody.
 */
#include "traps/powers/TrapProcessorController.h"

#include "traps/TrapBase.h"

namespace game {

namespace {
// Compares the exact class, so a derived processor and its base can be held side by side.
bool IsOfClass(const ATrapProcessorBase& processor, const std::type_info& type) {
  return typeid(processor) == type;
}
}  // namespace

void TrapProcessorController::Init(TrapBase& trap) {
  m_trap = &trap;
  for (const auto& processor : m_processor) processor->Trap = &trap;
}

ATrapProcessorBase* TrapProcessorController::Add(std::shared_ptr<ATrapProcessorBase> processor) {
  ATrapProcessorBase& added = *processor;
  for (const auto& held : m_processor)
    if (IsOfClass(*held, typeid(added))) return nullptr;
  m_processor.push_back(std::move(processor));
  // Set before OnAttach, which may need it. It is empty if Init hasn't run yet; Init then fills it
  // in.
  added.Trap = m_trap;
  added.OnAttach();
  return &added;
}

void TrapProcessorController::Remove(const std::type_info& type) {
  const auto found =
      std::ranges::find_if(m_processor, [&](const auto& held) { return IsOfClass(*held, type); });
  if (found == m_processor.end()) return;
  // This copy keeps the processor alive for OnClear after the list has let go of it.
  const auto removed = *found;
  m_processor.erase(found);
  removed->OnClear();
}

void TrapProcessorController::Clear() {
  m_trap = nullptr;
  // The list is emptied first, so OnClear finds none of them held. They are cleared in reverse
  // order.
  const auto processors = std::exchange(m_processor, {});
  for (size_t i = processors.size(); i-- > 0;) processors[i]->OnClear();
}

void TrapProcessorController::Update() {
  // Goes by index because OnUpdate may add a processor and so move the list's storage.
  for (size_t i = 0; i < m_processor.size(); ++i) m_processor[i]->OnUpdate();
}

// What a processor does may add or remove others.
template <class Call>
void TrapProcessorController::Tell(TrapBehaviorType behavior, const Call& call) {
  // Walks a copy, so one added meanwhile waits for the next call. The trap is checked each time,
  // as a processor may have cleared it.
  for (const auto& processor : std::vector(m_processor))
    if (processor->Behavior == behavior && m_trap) call(*processor);
}

void TrapProcessorController::OnAttack() {
  Tell(TrapBehaviorType::Attack, [&](auto& processor) { processor.Execute(*m_trap); });
}

void TrapProcessorController::OnAttackEnemy(EnemyController& enemy) {
  Tell(TrapBehaviorType::AttackToEnemy, [&](auto& processor) { processor.ExecuteToEnemy(*m_trap, enemy); });
}

void TrapProcessorController::OnContinueAttackEnemy(EnemyController& enemy) {
  Tell(TrapBehaviorType::ContinueAttackEnemy,
       [&](auto& processor) { processor.ExecuteToEnemy(*m_trap, enemy); });
}

}  // namespace game
