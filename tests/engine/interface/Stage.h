// A screen of 1920 × 1080 with one canvas, and a hand that works it.
#pragma once

#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/PointerModule.h"
#include "engine/picture/Screen.h"
#include "engine/testing/TestHost.h"

namespace engine {

struct Stage : TestHost {
  Stage() {
    Screen::SetSize({1920, 1080});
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

  // Places count from the middle of the screen.
  void MoveTo(Vec2 place) {
    Input::MovePointer(place + Vec2{960, 540});
    Step();
  }
  void Press(Vec2 place) {
    MoveTo(place);
    Input::SetButton(0, true);
    Step();
  }
  void Release() {
    Input::SetButton(0, false);
    Step();
  }
  void Click(Vec2 place) {
    Press(place);
    Release();
  }

  PointerModule* module;
  Canvas* canvas;
};

}  // namespace engine
