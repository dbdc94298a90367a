// A clean world with the view manager, the game's texts, and a hand that clicks.
#pragma once

#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/picture/Screen.h"
#include "engine/testing/TestHost.h"
#include "startup/assets/AssetsManager.h"
#include "tests/data/GameTables.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

struct ViewStage : TestHost {
  ViewStage() {
    Screen::SetSize({1920, 1080});
    for (const char* registry : {"UIViewRegistry", "FontRegistry"})
      AssetsManager::Instance().GetAsset<DataAsset>(registry);
    UseGameTables();
    ViewModelManager::RegisterViewModel<I18NVM>();
    UIManager::Init();
  }

  // The template of a view, from the values of its component.
  static void AddView(const std::string& name, const std::string& component) {
    Assets::Write("Views/" + name, "class: ObjectTemplate\nUIRect: {size: [400, 200]}\n" + component);
  }

  // Places count from the middle of the screen.
  void Press(Vec2 place) {
    Input::MovePointer(place + Vec2{960, 540});
    Step();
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
  void PressKey(Key key) {
    Input::SetKey(key, true);
    Step();
    Input::SetKey(key, false);
    Step();
  }
};

}  // namespace game
