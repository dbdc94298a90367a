// What a play script does with views:
//
//   open ShopPanelV2
//   wait-for view MessageBox 5     until it can be seen; fails after so many seconds
//   close ShopPanelV2
//
// "open" waits until the game has started.
#include "ui/ViewCommands.h"

#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/script/PlayScript.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/UIViewRegistry.h"

namespace game {

void NeedPlayer() {
  if (!GameDataTool::HasData()) throw ScriptError("no player is logged in");
}

namespace {

// The newest of that name that can be seen.
IUIView* FindSeen(const std::string& viewName) {
  for (int i = UIManager::GetOpeningUIViewCount(); i-- > 0;) {
    IUIView* view = UIManager::GetOpeningUI(i);
    if (view->ViewName() == viewName && view->IsActived()) return view;
  }
  return nullptr;
}

// The player is logged in, and sees the title or what comes after it.
bool HasStarted() {
  return GameDataTool::HasData() && !FindSeen(UIViewName::Loading) && !FindSeen(UIViewName::Mask);
}

// Parts of views are opened on the canvas of the popups.
void Open(const std::string& name) try {
  const std::string path = UIViewRegistry::Instance().GetPath(name);
  const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>(path);
  const IUIView* original = source ? source->Root().Get<IUIView>() : nullptr;
  if (!original) throw ScriptError("it is no view");
  const bool isPart = original->viewType == UIViewType::None;
  UIManager::OpenView(name, {.parent = isPart ? &FindObject("PopupWndRoot")->GetTransform() : nullptr});
} catch (const std::exception& error) {
  if (IUIView* view = FindSeen(name)) view->CloseSelf();
  throw ScriptError("'" + name + "' can't be opened like this: " + error.what());
}

Task<> OpenCommand(ScriptArguments arguments) {
  co_await PlayScript::WaitUntil(
      HasStarted, 60, [] { return "the player doesn't get into the game; does the game server run?"; });
  Open(arguments.Text(0));
}

Task<> CloseCommand(ScriptArguments arguments) {
  IUIView* view = FindSeen(arguments.Text(0));
  if (!view) throw ScriptError("the view '" + arguments.Text(0) + "' isn't open");
  view->CloseSelf();
  co_return;
}

Task<> WaitForViewCommand(ScriptArguments arguments) {
  const std::string name = arguments.Text(0);
  return PlayScript::WaitUntil([name] { return FindSeen(name) != nullptr; }, arguments.Number(1),
                               [name] { return "the view '" + name + "' doesn't come"; });
}

AT_START(PlayScript::AddCommand("open", OpenCommand) && PlayScript::AddCommand("close", CloseCommand) &&
         PlayScript::AddCommand("wait-for view", WaitForViewCommand));

}  // namespace

}  // namespace game
