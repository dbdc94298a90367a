// Values that table cells hold beside numbers, texts, vectors and lists of them.
#pragma once

#include "core/GameTypes.h"
#include "engine/base/Math.h"

namespace game {

// A change of a value: by percent ("15%") or by an amount ("-0.5").
struct BuffParam {
  bool IsPercentage = false;
  float Value = 0;
  FIELDS(BuffParam, IsPercentage, Value)
};

// One value for each mode, from columns such as Health_Easy, Health_Normal, Health_Hard.
template <class T>
struct ModeSet {
  T Easy{}, Normal{}, Hard{};
  FIELDS(ModeSet, Easy, Normal, Hard)

  const T& operator[](LevelMode mode) const {
    return mode == LevelMode::Easy ? Easy : mode == LevelMode::Normal ? Normal : Hard;
  }
};

// One value for each language, from columns such as Content_Chinese, Content_English and so on.
template <class T>
struct LanguageSet {
  T Chinese{}, English{}, Russian{}, Spanish{}, TraditionalChinese{}, Japanese{};
  FIELDS(LanguageSet, Chinese, English, Russian, Spanish, TraditionalChinese, Japanese)

  // Any other number stands for English.
  const T& operator[](Language language) const {
    const T* const all[] = {&Chinese, &English, &Russian, &Spanish, &TraditionalChinese, &Japanese};
    return language >= Language::Chinese && language < Language::Max ? *all[static_cast<int>(language)]
                                                                     : English;
  }
};

// The entry of a list with one entry for each mode; the type's default when the list is too short.
template <class T>
T ForMode(const std::vector<T>& list, LevelMode mode) {
  const auto index = static_cast<size_t>(mode);
  return index < list.size() ? list[index] : T();
}

}  // namespace game
