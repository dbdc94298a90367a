// The view manager and the game's texts, with a hand that works them.
#pragma once

#include "core/assets/AssetsManager.h"
#include "engine/assets/Assets.h"
#include "tests/data/GameTables.h"
#include "tests/engine/interface/Hand.h"
#include "tests/ui/screens/Screens.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

struct ViewStage : Hand {
  ViewStage() { Start(); }
  // Again after a reset of the world.
  void Start() {
    UseGameTables();
    StartViews();
  }
  // For stages of other kinds.
  static void StartViews() {
    for (const char* registry : {"UIViewRegistry", "FontRegistry"})
      AssetsManager::Instance().GetAsset<DataAsset>(registry);
    ViewModelManager::RegisterViewModel<I18NVM>();
    UIManager::Init();
  }

  // The template of a view, from the values of its component.
  static void AddView(const std::string& name, const std::string& component) {
    Assets::Write("Views/" + name, "class: ObjectTemplate\nUIRect: {size: [400, 200]}\n" + component);
  }

  static IUIView* FindOpen(std::string_view name) { return Screens::FindOpen(name); }
};

}  // namespace game
