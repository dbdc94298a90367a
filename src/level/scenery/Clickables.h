// Small things that answer a tap. They lie on the layer "Interactive".
#pragma once

#include "core/roles/IClickable.h"
#include "level/scenery/Movements.h"
#include "level/scenery/SceneProp.h"

namespace game {

// Tells whoever listens.
class Clickable : public Component, public IClickable {
 public:
  Event<> OnClick;
  void Click() override { OnClick(); }
};

class ClickableMovement : public Component, public IClickable {
 public:
  Ref<AMovement> Movement;
  FIELDS(ClickableMovement, Movement)

  void Click() override;
};

class ClickablePiggy : public ClickableMovement {
 public:
  void Click() override;
};

// Shoots up, and wobbles back.
struct Wobble {
  float Scale_Y = 1.4f, Scale_X = 0.8f;
  float Duration_1 = 0.2f, Duration_2 = 0.6f;
  FIELDS(Wobble, Scale_Y, Scale_X, Duration_1, Duration_2)

  TweenSequence Play(Component& owner, TweenCallback atTheTop) const;
};

// Gives a coin with each of its first few bounces in a level.
class ClickableBounce : public SceneProp, public IClickable {
 public:
  Wobble bounce;
  Int2 Coin{1, 5};  // so many coins, so many times
  FIELDS(ClickableBounce, bounce, Coin)

  void Click() override;

 private:
  void OnLevelClear() override { m_curTimes = 0; }
  void Pay();

  TweenSequence m_sequence;
  int m_curTimes = 0;
};

// A tree: every few taps shake something off it. In the next run all hangs there again.
class DropableWidget : public SceneProp, public IClickable {
 public:
  std::vector<Ref<AMovement>> items;
  Int2 clickTimesRange{1, 1};  // taps for each, without the upper end
  Ref<AMovement> movement;     // its own
  FIELDS(DropableWidget, items, clickTimesRange, movement)

  void OnCreate() override;
  void Click() override;

 private:
  void OnLevelClear() override;
  void Drop(AMovement& item);

  int m_curClickTimes = 0;  // needed
  int m_clickTimes = 0;
  size_t m_curDropIndex = 0;
  std::vector<Ref<SceneObject>> m_fallen;  // copies of the items, which are only hidden
};

}  // namespace game
