// What the shop sells.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class ShopManager : public TMonoSingleton<ShopManager> {
 public:
  void Init() {}
  // After a change of the server.
  void FillItemInfo() {}
};

}  // namespace game
