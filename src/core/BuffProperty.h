#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Game.h"

namespace game {

// A factor made of timed buffs; 1 without any. Its owner multiplies a value by it.
class BuffProperty {
 public:
  enum class AddType { Mul, Add };  // the product of the buffs' factors, or 1 plus their sum

  // isOverride: a new buff replaces the one with the same key.
  BuffProperty(AddType addType, bool isOverride) : m_addType(addType), m_isOverride(isOverride) {}

  // duration: seconds of scaled time; -1 for ever.
  void Set(float factor, float duration, std::string buffType);
  void RemoveBuff(std::string_view buffType);

  // Buffs whose time is over count once more, then they are gone.
  float Value();
  // Of the buffs of one key.
  float GetLayerValue(std::string_view type) const;

 private:
  struct Buff {
    std::string key;
    float startTimeStamp;
    float duration;
    float factor;
  };
  void Combine(float& value, const Buff& buff) const;

  std::vector<Buff> m_buffs;
  AddType m_addType;
  bool m_isOverride;
};

}  // namespace game
