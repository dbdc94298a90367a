// A smooth line through points that can grow by one more:
//
//   m_newStretch = path.AppendPoint(level, true, true);
//   m_newStretch.Interp(progress);
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Spline.h"
#include "engine/scene/Component.h"

namespace game {

class PointPath : public Component {
 public:
  // Draws the last stretch as far as a progress says.
  class PathAnimator {
   public:
    PathAnimator() = default;
    explicit PathAnimator(PointPath& path) : m_path(&path) {}
    void Interp(float t) const;
    explicit operator bool() const { return static_cast<bool>(m_path); }

   private:
    Ref<PointPath> m_path;
  };

  // Replaces the path. Nothing happens without points.
  void SetPointArray(std::vector<Vec3> points, bool isWorldSpace);
  // With isAnimation the new stretch is still hidden: the animator shows it. Else none, and the path is drawn
  // when it next changes.
  PathAnimator AppendPoint(Vec3 point, bool isWorldPos, bool isAnimation);

  float bendScale = 1;  // how far the line runs straight on at its points
  FIELDS(PointPath, bendScale)

  void OnCreate() override;

 private:
  void Fit();

  Ref<LineRenderer> m_line;
  Spline m_spline;  // in the object's own space
  std::vector<Vec3> m_linePoints;
};

}  // namespace game
