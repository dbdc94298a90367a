/*
 * Lends out copies of a template through a queue: Pop takes from the front, Push returns to the
 * back. Pop makes another when the queue is empty, and Push destroys what exceeds the limit: with
 * a limit of 10 and 12 copies out, the last 2 to return are destroyed.
 */
#include "core/GameObjectPool.h"

#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Text.h"

namespace game {

GameObjectPool::GameObjectPool(std::shared_ptr<const ObjectTemplate> source, int maxCount, Transform* parent)
    : m_template(std::move(source)), m_maxCount(maxCount) {
  Fill();
  if (parent) m_root->GetTransform().SetParent(parent);
}

void GameObjectPool::Fill() {
  m_root = &SceneObject::Create(Format("GameObjectPool-{0}", m_template->Root().Name()));
  m_idle.clear();
  for (int i = 0; i < m_maxCount; ++i) m_idle.emplace_back(&Make());
}

// It is switched off only now, so that its creation hooks have run.
SceneObject& GameObjectPool::Make() {
  SceneObject& object = m_template->Copy(&m_root->GetTransform());
  object.SetActive(false);
  return object;
}

SceneObject& GameObjectPool::Pop() {
  if (!m_root) Fill();
  while (!m_idle.empty()) {
    const Ref<SceneObject> object = m_idle.front();
    m_idle.pop_front();
    // A copy may have been destroyed while it was idle; its empty reference is skipped.
    if (object) return *object;
  }
  return Make();
}

void GameObjectPool::Push(SceneObject* object) {
  // A copy queued twice would be handed to two takers.
  if (!object || std::find(m_idle.begin(), m_idle.end(), object) != m_idle.end()) return;
  if (!m_root || Count() >= m_maxCount) {
    Destroy(object);
    return;
  }
  if (IsDisable) object->SetActive(false);
  object->GetTransform().SetParent(&m_root->GetTransform());
  m_idle.emplace_back(object);
}

void GameObjectPool::Clear() {
  Destroy(m_root);
  // Without this the next Pop would put new copies below the dying object instead of calling Fill.
  m_root = nullptr;  // it lives on until the end of the frame
  m_idle.clear();
}

}  // namespace game
