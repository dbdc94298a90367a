#pragma once

#include <string>

#include "core/TMonoSingleton.h"

namespace game::Pellor {

// Asks the platform for the id by which advertisers know the device, and keeps it.
class GAIDHelper : public TMonoSingleton<GAIDHelper> {
 public:
  void Init();
  void OnGetGAIDFinish(const std::string& id);

 private:
  Routine AskPlatform();
};

}  // namespace game::Pellor
