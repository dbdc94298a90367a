#include "engine/scene/Object.h"

#include <vector>

namespace engine {

namespace {
int g_lastId = 0;
// Handles are made and dropped all the time; their small records are used again. Never destroyed, since
// handles in static objects are dropped at the very end.
std::vector<detail::Life*>& g_spare = *new std::vector<detail::Life*>();
}  // namespace

namespace detail {

void Release(Life* life) {
  if (life->object) return;  // the object itself still holds it
  if (g_spare.size() < 4096)
    g_spare.push_back(life);
  else
    delete life;
}

void ThrowReclaimed() { throw DestroyedError("the object behind this handle is gone"); }

}  // namespace detail

Object::Object() : m_id(++g_lastId) {
  if (g_spare.empty()) {
    m_life = new detail::Life{this, m_id};
    return;
  }
  m_life = g_spare.back();
  g_spare.pop_back();
  *m_life = {this, m_id};
}

Object::~Object() {
  m_life->object = nullptr;
  m_life->alive = false;
  if (m_life->references == 0) detail::Release(m_life);
}

}  // namespace engine
