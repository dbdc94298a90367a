// Messages that float over the editor. They are logged too.
#pragma once

#include <string>

#include "core/TMonoSingleton.h"

namespace game {

class TipManager : public TSceneSingleton<TipManager> {
 public:
  void AddTip(const std::string& text);

 private:
  static Routine Float(Ref<SceneObject> tip, Vec3 from, Vec3 to);
};

}  // namespace game
