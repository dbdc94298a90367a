#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

// The canvas that a view lies on; later ones lie above earlier ones.
enum class UIViewType {
  None,       // none of its own: it is opened below another object
  InfoPanel,  // one at a time
  CtrlViews,
  CtrlPanel,  // a stack: a new one hides the one before until it closes
  PopupWnd,
  SecPopupWnd,
  Mask,
  UIViewPool,  // where unused copies wait
};
ENUM_NAMES(UIViewType, None, InfoPanel, CtrlViews, CtrlPanel, PopupWnd, SecPopupWnd, Mask, UIViewPool)

// What the views of one type do to each other.
enum class UIControlType { None, Single, Stack };

struct UIViewTypeInfo {
  static UIControlType GetControlType(UIViewType type) {
    return type == UIViewType::InfoPanel   ? UIControlType::Single
           : type == UIViewType::CtrlPanel ? UIControlType::Stack
                                           : UIControlType::None;
  }
};

}  // namespace game
