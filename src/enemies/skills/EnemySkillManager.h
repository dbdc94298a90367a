// What skills need for as long as a run of a level lasts: splines to move things along, and a home for all
// that they throw and drop.
#pragma once

#include <map>
#include <string>

#include "core/TMonoSingleton.h"

namespace game {

class EnemySkillManager : public TSceneSingleton<EnemySkillManager> {
 public:
  void Init() {}
  // One for all, by the address of its template. None, with an error in the log, when there is no such
  // spline.
  BezierSpline* GetBezierInstance(const std::string& bezierSpline);
  // What lies below it, and its routines, end with the run.
  Transform& Leftovers();
  void Clear();

 private:
  std::map<std::string, Ref<BezierSpline>> m_bezierInstance;
  Ref<Transform> m_leftovers;
};

}  // namespace game
