#pragma once

#include <deque>
#include <memory>

#include "core/Game.h"
#include "engine/scene/Object.h"

namespace game {

// Keeps copies of an object template ready. Idle ones wait, switched off, below an object of the pool's own.
class GameObjectPool {
 public:
  explicit GameObjectPool(std::shared_ptr<const ObjectTemplate> source, int maxCount = 10,
                          Transform* parent = nullptr);

  // The copy that has been idle longest, or a new one. It is switched off and still below the pool's object:
  // whoever takes it places it and switches it on. After the pool's object has gone with its scene, the pool
  // fills itself again.
  SceneObject& Pop();
  // Destroys it when enough others are idle.
  void Push(SceneObject* object);
  // Destroys all copies below the pool's object, also those that are in use.
  void Clear();

  int Count() const { return static_cast<int>(m_idle.size()); }
  int MaxCount() const { return m_maxCount; }

  bool IsDisable = true;  // switch copies off as they come back

 private:
  void Fill();
  SceneObject& Make();

  std::shared_ptr<const ObjectTemplate> m_template;
  int m_maxCount;
  Ref<SceneObject> m_root;
  std::deque<Ref<SceneObject>> m_idle;
};

}  // namespace game
