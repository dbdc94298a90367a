#include "core/Hold.h"

#include <set>

#include "engine/scene/World.h"

namespace game {

namespace {
// A world ends without a word to anybody in it.
int g_world = 0;
AT_START(World::OnReset([] { ++g_world; }));
}  // namespace

struct Holds::State {
  Change changed;
  std::multiset<std::string> names;
};

struct Hold::Token {
  std::weak_ptr<Holds::State> state;
  std::string name;
  int world = g_world;

  ~Token() {
    const auto held = state.lock();
    if (!held) return;
    held->names.erase(held->names.find(name));
    if (held->names.empty() && world == g_world) held->changed(false);
  }
};

Holds::Holds(Change changed) : m_state(std::make_shared<State>(State{std::move(changed), {}})) {}

Hold Holds::Take(const std::string& name) {
  Hold hold;
  hold.m_token = std::shared_ptr<const Hold::Token>(new Hold::Token{m_state, name});
  m_state->names.insert(name);
  if (m_state->names.size() == 1) m_state->changed(true);
  return hold;
}

void Holds::Keep(const std::string& name) {
  if (!m_kept.contains(name)) m_kept[name] = Take(name);
}

// It leaves the list first: whoever hears of it may ask, or take it again.
void Holds::Drop(const std::string& name) { const auto kept = m_kept.extract(name); }

bool Holds::IsHeld() const { return !m_state->names.empty(); }
bool Holds::IsHeldFor(const std::string& name) const { return m_state->names.contains(name); }

void Holds::Forget() {
  m_state = std::make_shared<State>(State{m_state->changed, {}});
  m_kept.clear();
}

}  // namespace game
