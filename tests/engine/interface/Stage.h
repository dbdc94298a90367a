// A canvas that fills the screen.
#pragma once

#include "engine/interface/Canvas.h"
#include "engine/interface/PointerModule.h"
#include "tests/engine/interface/Hand.h"

namespace engine {

struct Stage : Hand {
  Stage() {
    module = &SceneObject::Create("Pointer").Add<PointerModule>();
    canvas = &AddCanvas("Canvas");
  }

  static Canvas& AddCanvas(std::string name) {
    SceneObject& object = SceneObject::Create<UIRect>(std::move(name));
    object.Add<HitTester>();
    return object.Add<Canvas>();
  }

  // In the middle of the parent, or that far from it.
  template <class T>
  T& Add(std::string name, Vec2 size, Vec2 place = {}, Transform* parent = nullptr) {
    Transform& above = parent ? *parent : canvas->GetTransform();
    SceneObject& object = SceneObject::Create<UIRect>(std::move(name), &above);
    UIRect& rect = static_cast<UIRect&>(object.GetTransform());
    rect.SetSizeDelta(size);
    rect.SetAnchoredPosition(place);
    return object.Add<T>();
  }

  PointerModule* module;
  Canvas* canvas;
};

}  // namespace engine
