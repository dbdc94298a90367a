// Services that are components: one for the whole run, or one for each scene.
//
//   class TimeManager : public TMonoSingleton<TimeManager> { ... };
//
// The first access takes the one placed in a scene, or makes an object of the class's name.
#pragma once

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

template <class T, bool kKeptAcrossScenes>
class TComponentSingleton : public Component {
 public:
  static T& Instance() {
    if (T* instance = s_instance.Get()) return *instance;
    s_instance = FindComponent<T>();
    if (!s_instance) s_instance = &SceneObject::Create(ClassOf<T>().shortName).template Add<T>();
    return *s_instance;
  }
  // For clean-up, which shouldn't make a new one.
  static bool Exists() { return static_cast<bool>(s_instance); }

  // Classes that extend it run it first. Of two in a scene the first stays; the other's object goes.
  void OnCreate() override {
    if (!s_instance) {
      s_instance = static_cast<T*>(this);
      if (kKeptAcrossScenes) Owner().KeepAcrossScenes();
    } else if (s_instance.Get() != this) {
      Destroy(&Owner());
    }
  }

 private:
  static inline Ref<T> s_instance;
};

// Lives for the whole run.
template <class T>
using TMonoSingleton = TComponentSingleton<T, true>;

// Lives with its scene.
template <class T>
using TSceneSingleton = TComponentSingleton<T, false>;

}  // namespace game
