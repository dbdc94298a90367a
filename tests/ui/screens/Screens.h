// Works and reads open views by their names, whatever covers them.
#pragma once

#include <gtest/gtest.h>

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/interface/Toggle.h"
#include "ui/UIManager.h"

namespace game::Screens {

// In the order of opening.
inline std::vector<IUIView*> AllOpen(std::string_view name) {
  std::vector<IUIView*> views;
  for (int i = 0; UIManager::Exists() && i < UIManager::GetOpeningUIViewCount(); ++i)
    if (IUIView* view = UIManager::GetOpeningUI(i); view->ViewName() == name && !view->IsClosed())
      views.push_back(view);
  return views;
}

// The first of that name, or none.
inline IUIView* FindOpen(std::string_view name) {
  const std::vector<IUIView*> views = AllOpen(name);
  return views.empty() ? nullptr : views[0];
}

// These throw when there is no such view or part.
inline SceneObject& Part(std::string_view view, std::string_view path, size_t which = 0) {
  Transform* part = AllOpen(view).at(which)->GetTransform().Find(path);
  if (!part) throw std::runtime_error(std::string(view) + " has no " + std::string(path));
  return part->Owner();
}
inline bool Shows(std::string_view view, std::string_view path, size_t which = 0) {
  return Part(view, path, which).IsActive();
}
inline std::string Reads(std::string_view view, std::string_view path, size_t which = 0) {
  return Part(view, path, which).GetInChildren<Text>(true)->GetText();
}
// A button or a toggle, which has to be seen and switched on.
inline void Press(std::string_view view, std::string_view path, size_t which = 0) {
  SceneObject& part = Part(view, path, which);
  ASSERT_TRUE(part.IsActive() && part.Get<Control>()->Interactable()) << view << "/" << path;
  if (Toggle* toggle = part.Get<Toggle>()) return toggle->SetIsOn(!toggle->IsOn());
  part.Get<Button>()->Clicked()();
}

}  // namespace game::Screens
