#pragma once

#include <string>

#include "engine/interface/Sprite.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// The picture and the texts of a kind of thief.
class EnemyIconVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> Icon;
  TBindableValue<int> Count;
  int EnemyType = 0;  // 1 normal, 2 elite, 3 boss
  std::string NameID, DescriptionID;

  // An unknown id is logged and changes nothing.
  void UpdateIcon(int enemyID);
};

}  // namespace game
