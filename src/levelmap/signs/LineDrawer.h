// Shows the way that the next wave will take, until it comes.
#pragma once

#include <vector>

#include "core/Game.h"
#include "core/Subscriptions.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class LineDrawer : public Component {
 public:
  // From one cell of the map to another. Without a way there is no line. It follows what opens and closes
  // ways.
  void SetLinePoints(Int2 from, Int2 to);
  // Asks the map to take the line back.
  void DestroySelf();

  void OnCreate() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  void Draw();
  std::vector<Vec3> FindWay() const;

  Ref<LineRenderer> m_line;
  Int2 m_from, m_to;
  int m_round = 0;  // whose thieves will take it
  bool m_isOutdated = false;
  Subscriptions m_subscriptions{this};
};

// So many points more between each two.
std::vector<Vec3> AddLerpPoints(const std::vector<Vec3>& points, int level);

}  // namespace game
