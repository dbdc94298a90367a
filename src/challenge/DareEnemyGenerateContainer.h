// The challenge's waves. Where each comes from and which candy it is after is drawn anew for every run.
#pragma once

#include "config/EnemyGenerateContainer.h"
#include "engine/base/Random.h"

namespace game {

class DareEnemyGenerateContainer : public EnemyGenerateContainer {
 public:
  using EnemyGenerateContainer::Fill;
  // Once the map's items stand. Without spawn points or candy there are no rounds.
  void Fill() override;

 private:
  static void GetLevelPoints(EnemyGenerateRoundInfo& round);
  static std::vector<Int2> ShuffleList(std::vector<Int2> list);
};

}  // namespace game
