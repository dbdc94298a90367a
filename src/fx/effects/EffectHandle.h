#pragma once

#include <memory>

#include "fx/effects/EffectBase.h"

namespace game {

// Names one play of an effect, also while its template is still being loaded. Copies name the same one; it
// does nothing to later plays of the same object.
class EffectHandle {
 public:
  // None when it doesn't play, not yet or not any more.
  EffectBase* Effect() const;
  bool IsNull() const { return !Effect(); }
  void Stop();
  void FadeOut();

 private:
  friend class EffectManager;
  struct State {
    Ref<EffectBase> effect;
    int playNumber = 0;
    bool isStopped = false;
  };
  std::shared_ptr<State> m_state;
};

}  // namespace game
