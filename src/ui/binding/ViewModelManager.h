// Owns the view models that live for the whole run:
//
//   ViewModelManager::GetViewModel<SettingInfoVM>().LanguageIndex
#pragma once

#include <stdexcept>

#include "core/TMonoSingleton.h"
#include "engine/base/Log.h"

namespace game {

class ViewModelManager : public TMonoSingleton<ViewModelManager> {
 public:
  // Makes it, unless there is one.
  template <class T>
  static T& RegisterViewModel() {
    T* known = Instance().GetComponent<T>();
    return known ? *known : Instance().Owner().template Add<T>();
  }

  // Throws when it hasn't been registered.
  template <class T>
  static T& GetViewModel() {
    if (T* known = Instance().GetComponent<T>()) return *known;
    ThrowUnknown(ClassOf<T>());
  }

 private:
  [[noreturn]] static void ThrowUnknown(const ClassInfo& model);
};

}  // namespace game
