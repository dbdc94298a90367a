// Help for a player who keeps losing: where it is dropped on the road, a chick hatches and fights.
#pragma once

#include "core/roles/IDragable.h"
#include "engine/scene/SceneObject.h"

namespace game {

class PhysicsDrive;

class Egg : public Component, public IDragable {
 public:
  static constexpr int ENEMY_ID = 50;
  float DragHeight = 2;
  FIELDS(Egg, DragHeight)

  bool IsDragable() override { return IsAlive(); }
  void Drag() override { m_isDraged = !m_isEndDrag; }
  void EndDrag() override;

  void OnCreate() override;
  void OnStart() override { m_originPos = GetTransform().Position(); }
  void OnFrame() override;

 private:
  bool IsOverRoad() const;
  void FollowPointer();
  void Hatch();

  Ref<PhysicsDrive> m_phyDri;
  Vec3 m_originPos;
  bool m_isDraged = false;
  bool m_isEndDrag = false;  // it falls
};

}  // namespace game
