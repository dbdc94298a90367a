// What stands in a level for the player to play with.
#pragma once

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

class SceneProp : public Component {
 public:
  // Overrides run these too.
  void OnCreate() override;
  void OnDestroy() override;

  // Any tap on the scenery that does something earns this.
  static void UnlockCuriosity();

 protected:
  virtual void OnLevelInit() {}
  virtual void OnLevelClear() {}

  // The coins go into the running level, if there is one; they jingle so many times.
  void PayCoins(int coins, int jingles, Vec3 place);
  static void Jingle(Vec3 place);

 private:
  void EndLevel();
  static Routine JingleOften(Vec3 place, int times);

  RoutineHandle m_jingling;
};

}  // namespace game
