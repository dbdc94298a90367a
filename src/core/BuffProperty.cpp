/*
 * Keeps timed buffs in a list and folds their factors into one value that starts at 1. Time is
 * checked only in Value, so GetLayerValue counts an expired buff until Value has dropped it.
 */
#include "core/BuffProperty.h"

#include "engine/scene/Time.h"

namespace game {

void BuffProperty::Set(float factor, float duration, std::string buffType) {
  Buff buff{std::move(buffType), Time::Now(), duration, factor};
  // A replaced buff starts its time anew but keeps its place; without override, buffs of one key
  // stack.
  const auto old = m_isOverride ? std::find_if(m_buffs.begin(), m_buffs.end(),
                                               [&](const Buff& other) { return other.key == buff.key; })
                                : m_buffs.end();
  if (old != m_buffs.end())
    *old = std::move(buff);
  else
    m_buffs.push_back(std::move(buff));
}

void BuffProperty::RemoveBuff(std::string_view buffType) {
  std::erase_if(m_buffs, [&](const Buff& buff) { return buff.key == buffType; });
}

// Factors 0.5 and 0.2 give 0.1 with Mul, but 1.7 with Add.
void BuffProperty::Combine(float& value, const Buff& buff) const {
  if (m_addType == AddType::Mul)
    value *= buff.factor;
  else
    value += buff.factor;
}

// From last to first, so that rounding is the same everywhere.
float BuffProperty::Value() {
  float value = 1;
  const float now = Time::Now();
  for (size_t i = m_buffs.size(); i-- > 0;) {
    const Buff& buff = m_buffs[i];
    Combine(value, buff);
    // Erasing shifts only buffs already visited, so the walk down skips none.
    if (buff.duration != -1 && now > buff.startTimeStamp + buff.duration)
      m_buffs.erase(m_buffs.begin() + static_cast<ptrdiff_t>(i));
  }
  return value;
}

float BuffProperty::GetLayerValue(std::string_view type) const {
  float value = 1;
  for (size_t i = m_buffs.size(); i-- > 0;)
    if (m_buffs[i].key == type) Combine(value, m_buffs[i]);
  return value;
}

}  // namespace game
