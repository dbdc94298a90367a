/*
 * Counts trap hits on a unit, with a queue of recent hits to decide whether a new one raises the
 * count, renews it or does neither. TrapCalculate turns a trap into an item, and Calculate
 * compares it with the queue before adding it. Init has to come first, since hits before it are
 * ignored.
 */
#include "enemies/ComboCalculator.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "core/MathExt.h"
#include "engine/scene/Time.h"
#include "traps/TrapBase.h"

namespace game {

namespace {

// The highest level of the trap's kind.
int EndOfUpgradeLine(int id) {
  const auto table = CfgManager::GetTable<TrapInfoTable>();
  const TrapInfo* row = table.GetRecord(id);
  // Counted, in case a line leads back into itself.
  for (size_t left = table.Count(); row && row->NextLevelID > 0 && left > 0; --left)
    if ((row = table.GetRecord(row->NextLevelID))) id = row->ID;
  // If row 1 leads to 2 and 2 to 3, all three give 3, so levels of one kind compare as equal. A
  // next level without a row leaves the last id found.
  return id;
}

}  // namespace

void ComboCalculator::Init(int instanceID) {
  m_comboIntervalCD = GlobalSetting::Get().IntervalOfOomboCalculation;
  m_comboCD = GlobalSetting::Get().ComboBuffTime;
  m_instanceID = instanceID;
  m_isInit = true;
}

void ComboCalculator::TrapCalculate(TrapBase* trap) {
  if (!trap || !trap->Info) return;
  const TrapInfo& row = trap->Info->BaseInfo;
  // A trap that both hurts and moves counts as Displacement, and so skips the checks that Count
  // makes for damage.
  const bool moves = EnumExt::Contains(row.Type, TrapType::Displacement);
  if (!moves && !EnumExt::Contains(row.Type, TrapType::Damage)) return;
  Calculate({Time::Now(), trap->InstanceId(), row.ID,
             moves ? ComboTrapType::Displacement : ComboTrapType::Damage,
             EnumExt::Contains(row.Type, TrapType::ContinuousAttack)});
}

void ComboCalculator::Calculate(const ComboItem& item) {
  if (!m_isInit) return;
  // Must run before the item is queued, or the item would meet itself as the last hit.
  Count(item);
  std::erase_if(m_comboQueue, [&](const ComboItem& old) { return item.Time - old.Time > m_comboIntervalCD; });
  m_comboQueue.push_back(item);
}

void ComboCalculator::Count(const ComboItem& item) {
  if (!m_comboQueue.empty() && m_comboQueue.back().ID == item.ID) return Renew(m_comboQueue.size() - 1);
  if (!m_comboQueue.empty() && item.TrapType == ComboTrapType::Damage) {
    // Another trap of the same kind right after the last neither raises the count nor renews its
    // time.
    if (EndOfUpgradeLine(m_comboQueue.back().TypeID) == EndOfUpgradeLine(item.TypeID)) return;
    // A trap that hits all the time counts once, whatever comes between its hits.
    for (size_t i = m_comboQueue.size(); i-- > 0;) {
      const ComboItem& old = m_comboQueue[i];
      if (!old.IsContinuousAttack) continue;
      // The queue is oldest first, so everything further on is too old as well.
      if (item.Time - old.Time > m_comboIntervalCD) break;
      if (old.ID == item.ID) return Renew(i);
    }
  }
  SetComboCount(m_comboCount + 1);
}

void ComboCalculator::Renew(size_t index) {
  SetComboCount(m_comboCount);
  // Calculate then appends the new hit in its place, which keeps the queue in order of time.
  m_comboQueue.erase(m_comboQueue.begin() + static_cast<ptrdiff_t>(index));
}

void ComboCalculator::SetComboCount(int count) {
  m_lastComboUpdateTime = Time::Now();
  // A drop to 0 takes nothing from the total: a count of 3, a reset and a count of 2 make 5.
  m_totalComboCount += std::max(count - m_comboCount, 0);
  m_comboCount = count;
}

void ComboCalculator::Update() {
  if (!m_comboQueue.empty() && Time::Now() > m_lastComboUpdateTime + m_comboCD) SetComboCount(0);
}

}  // namespace game
