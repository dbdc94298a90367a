// Messages that float over the editor.
#pragma once

#include <string>

#include "core/TMonoSingleton.h"
#include "engine/base/Log.h"

namespace game {

class TipManager : public TMonoSingleton<TipManager> {
 public:
  void AddTip(const std::string& text) { Log::Info("{0}", text); }
};

}  // namespace game
