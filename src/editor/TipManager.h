// Messages that float over the editor. They are logged too.
#pragma once

#include <string>
#include <string_view>

#include "core/TMonoSingleton.h"
#include "ui/binding/I18NVM.h"

namespace game {

class TipManager : public TSceneSingleton<TipManager> {
 public:
  void AddTip(const std::string& text);
  // A text of the table, with its places filled.
  template <class... Args>
  static void Tell(std::string_view textID, const Args&... args) {
    Instance().AddTip(I18NVM::TextOf(textID, args...));
  }

 private:
  static Routine Float(Ref<SceneObject> tip, Vec3 from, Vec3 to);
};

}  // namespace game
