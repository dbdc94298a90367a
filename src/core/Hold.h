// Whoever needs something to stand still, deaf or hidden takes a hold on it, and lets go by dropping that:
//
//   Hold m_pause;                                              // in a view
//   m_pause = LevelManager::Instance().HoldStill("RogueCard");  // as it opens
//   m_pause.Release();                                         // as it closes, or when the view goes
//
// Others may hold the same thing meanwhile. It is free again when the last of them has let go.
#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {

// Copies count as one.
class Hold {
 public:
  void Release() { m_token.reset(); }
  explicit operator bool() const { return m_token != nullptr; }

 private:
  friend class Holds;
  struct Token;
  std::shared_ptr<const Token> m_token;
};

// For the owner of what can be held.
class Holds {
 public:
  // Hears when the first hold is taken, and when the last one has gone.
  using Change = Delegate<void(bool isHeld)>;
  explicit Holds(Change changed);

  [[nodiscard]] Hold Take(const std::string& name = "");
  // For those who take and drop in separate steps: kept here, one for each name.
  void Keep(const std::string& name);
  void Drop(const std::string& name);

  bool IsHeld() const;
  bool IsHeldFor(const std::string& name) const;
  // Nobody holds it any more, and those who did change nothing by letting go. The owner isn't told.
  void Forget();

 private:
  friend class Hold;
  struct State;
  std::shared_ptr<State> m_state;
  std::map<std::string, Hold> m_kept;
};

}  // namespace game
