// For objects that act on their animator's states.
#pragma once

#include "core/AnimatorStateEventDispatcher.h"
#include "engine/base/Delegate.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Tells whoever listens.
class AnimatorEventReceiver : public Component, public IAnimatorStateEventReceiver {
 public:
  Event<const std::string&> OnEnterEvent, OnExitEvent;

  void OnEnter(const std::string& name) override { OnEnterEvent(name); }
  void OnExit(const std::string& name) override { OnExitEvent(name); }
};

// A candy that has been taken is gone.
class CandyAnimatorEventReceiver : public Component, public IAnimatorStateEventReceiver {
 public:
  void OnEnter(const std::string&) override {}
  void OnExit(const std::string&) override { Owner().SetActive(false); }
};

}  // namespace game
