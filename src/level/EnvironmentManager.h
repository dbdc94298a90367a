// What surrounds the player's doings in a scene: hands taps and drags on things of the layer "Interactive" to
// them, freezes the water, knows the candy stands, and tells the scenery when a level begins and ends.
#pragma once

#include <map>

#include "core/Subscriptions.h"
#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"
#include "engine/base/Math.h"

namespace game {

class AnimationTerminal;
class FrozenSurface;
class IDragable;

class EnvironmentManager : public TSceneSingleton<EnvironmentManager> {
 public:
  Event<> OnInit, OnClear;

  void Init();
  void Clear();

  // The first one for a stage counts.
  void RegisterTerminal(AnimationTerminal& terminal, int stage);
  void UnRegisterTerminal(AnimationTerminal& terminal);
  // None when the scene has none.
  AnimationTerminal* GetLastStageTerminal() const;

  void OnCreate() override;
  void OnFrame() override;

 private:
  void UpdateDrag();
  void GiveUpDrag();
  static void UpdateClick();
  void FreezeWater();
  void MeltFrozenWater();

  Ref<FrozenSurface> m_frozenWater;
  Vec2 m_pressDownMousePos;
  bool m_isDragging = false;
  Ref<IDragable> m_curDragable;
  std::map<int, Ref<AnimationTerminal>> m_terminals;  // by stage
  Subscriptions m_subscriptions{this};
};

}  // namespace game
