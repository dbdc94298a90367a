#pragma once

#include <memory>
#include <string>

#include "level/props/APropBase.h"

namespace game {

class PropProcessorFactory {
 public:
  // A fresh one for that item. None, with an error in the log, when the item is no prop.
  static std::shared_ptr<APropBase> Get(int id);
  // Each class does so in its .cpp file.
  static void Register(std::string processor, std::shared_ptr<const APropBase> model);
};

}  // namespace game
