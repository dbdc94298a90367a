// Two pages that slide in and out, and the switch between them.
#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class PageItem : public Component {
 public:
  bool Left = false;  // the side on which it hides
  FIELDS(PageItem, Left)

  void Show() { SlideTo(0); }
  void Hide() { SlideTo(hidePosition()); }

  void OnCreate() override;

 private:
  float hidePosition() const;
  void SlideTo(float x);
};

// It begins with the first page whenever it is seen.
class TabsItem : public Component {
 public:
  Ref<Button> Left, Right;
  Ref<PageItem> Page1, Page2;
  // The marker; a window that moves with it, and the window's content, which stays where it is.
  Ref<Transform> SelectItem, MaskItem, MoveRoot;
  FIELDS(TabsItem, Left, Right, Page1, Page2, SelectItem, MaskItem, MoveRoot)

  // Hides both pages.
  void OnClose();

  void OnCreate() override;
  void OnEnable() override { Select(-1); }

 private:
  // -1: the left one, 1: the right one.
  void Select(float side);
  void MoveMarker(float side);
};

}  // namespace game
