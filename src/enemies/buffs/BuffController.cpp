/*
 * Keeps a unit's buffs and lets them be removed while they are being updated or asked. BeginApply
 * gathers the wanted ones in m_applyingBuff and locks; EndApplyBuff, called when the Applying
 * object is destroyed, empties it and unlocks. Init has to come first, as buffs reach their unit
 * through enemyController.
 */
#include "enemies/buffs/BuffController.h"

#include <algorithm>
#include <stdexcept>

namespace game {

EnemyController& IBuff::Unit() const { return *buffController->enemyController; }

void IBuff::RemoveSelf() { buffController->RemoveBuff(this); }

void BuffController::Init(EnemyController& enemy, Blackboard& blackboard) {
  enemyController = &enemy;
  BehaviourTreeData = &blackboard;
}

void BuffController::Add(std::shared_ptr<IBuff> buff) {
  m_Buffs.push_back(buff);
  // Set before OnGetBuff, which may already call Unit().
  buff->buffController = this;
  buff->OnGetBuff();
}

void BuffController::BeginApply(bool (*isWanted)(IBuff&)) {
  if (m_isLock) throw std::logic_error("Buff控制器已被锁定");
  m_isLock = true;
  for (auto buff = m_Buffs.begin(); buff != m_Buffs.end();) {
    const bool isTaken = isWanted(**buff);
    if (isTaken) m_applyingBuff.push_back(*buff);
    buff = isTaken && (*buff)->IsDisposable() ? m_Buffs.erase(buff) : buff + 1;
  }
}

void BuffController::EndApplyBuff() {
  for (size_t i = m_applyingBuff.size(); i-- > 0;)
    if (m_applyingBuff[i]->IsDisposable()) m_applyingBuff[i]->OnClearBuff();
  m_applyingBuff.clear();
  m_isLock = false;
}

void BuffController::RemoveBuff(const IBuff* buff) {
  const auto place = std::ranges::find(m_Buffs, buff, &std::shared_ptr<IBuff>::get);
  if (place == m_Buffs.end()) return;
  // Keeps the buff alive through OnClearBuff, as the list may hold the last pointer to it.
  const std::shared_ptr<IBuff> removed = *place;
  m_Buffs.erase(place);
  removed->OnClearBuff();
}

void BuffController::RemoveAll(const std::type_info& type) {
  const Buffs buffs = m_Buffs;
  for (size_t i = buffs.size(); i-- > 0;)
    if (const IBuff& buff = *buffs[i]; typeid(buff) == type) RemoveBuff(&buff);
}

// A buff may remove itself, or kill the unit and all its buffs with it.
void BuffController::Update() {
  // Goes from last to first. If a buff at i = 5 clears the list, min(4, 0) ends the loop.
  for (size_t i = m_Buffs.size(); i > 0; i = std::min(i - 1, m_Buffs.size())) {
    const std::shared_ptr<IBuff> buff = m_Buffs[i - 1];
    buff->Update();
  }
}

void BuffController::Clear() {
  // The list is emptied first, so a RemoveBuff from within OnClearBuff finds nothing to clear
  // twice.
  for (const auto& buff : std::exchange(m_Buffs, {})) buff->OnClearBuff();
}

}  // namespace game
