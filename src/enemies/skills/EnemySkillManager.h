// Keeps the splines that skills move things along, one of each for the whole level.
#pragma once

#include <map>
#include <string>

#include "core/TMonoSingleton.h"

namespace engine {
class BezierSpline;
}

namespace game {

class EnemySkillManager : public TSceneSingleton<EnemySkillManager> {
 public:
  void Init() {}
  // By the address of its template, which the level has loaded. None, with an error in the log, otherwise.
  BezierSpline* GetBezierInstance(const std::string& bezierSpline);
  // At the end of the level. What skills have left behind for a while ends with it.
  void Clear();

 private:
  std::map<std::string, Ref<BezierSpline>> m_bezierInstance;
};

}  // namespace game
