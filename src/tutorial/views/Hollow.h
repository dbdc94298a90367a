// What a lesson points at: a widget of an open view, or a thing in the world.
#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Whether a view, or a component in the world, is the one that is meant.
using Selector = std::function<bool(Component&)>;

struct Hollow {
  struct HollowSettingForUIElement {
    bool isOverrideCanvas = false;  // it is lifted above the dark
    bool isForceClick = false;      // the player has to tap it
    bool isOverrideAndShowHollow = false;
    bool isUsePenetrateNotOverride = false;  // the tip takes the tap, and passes it on
    std::string relativePath;
    bool isNoMaskButUseHand = false;
    bool isHideHandWhenForceClick = false;
  };
  struct HollowSettingForWorldObj {
    std::vector<Component*> (*type)() = nullptr;  // all there are of the kind
  };

  bool isForUI = false;
  std::string targetName;  // of the view, or of the object
  Selector check;
  HollowSettingForUIElement uiSetting;
  HollowSettingForWorldObj worldObjSetting;

  // Of views the latest that fits; none when it isn't there.
  Transform* Find() const;
  // Whether the player's press would reach the widget, and do something.
  bool CanBePressed() const;

  // A lesson describes one in a line: Part("TrapControl", "Button-Confirm").Forced()
  Hollow Lifted() const;
  Hollow Forced() const;  // lifted too
  Hollow WithHole() const;
  Hollow PassingTaps() const;
  Hollow WithHand() const;
  Hollow WithoutHand() const;
};

Hollow Part(std::string viewName, std::string relativePath = "", Selector check = nullptr);

template <class T>
Hollow Thing(std::string objName = "", Selector check = nullptr) {
  const auto all = [] {
    const std::vector<T*> found = FindComponents<T>();
    return std::vector<Component*>(found.begin(), found.end());
  };
  return {.targetName = std::move(objName), .check = std::move(check), .worldObjSetting = {all}};
}

}  // namespace game
