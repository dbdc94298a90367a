#pragma once

#include <memory>
#include <string>

#include "level/props/APropBase.h"

namespace game {

class PropProcessorFactory {
 public:
  // A fresh one for that item. None, with an error in the log, when the item is no prop.
  static std::shared_ptr<APropBase> Get(int id);
  static bool Register(std::string processor, std::shared_ptr<const APropBase> model);
};

// Stands in the class's .cpp file.
#define REGISTER_PROP(Prop) AT_START(PropProcessorFactory::Register(#Prop, std::make_shared<Prop>()));

}  // namespace game
