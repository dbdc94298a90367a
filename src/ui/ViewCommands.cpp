// What a play script does with views:
//
//   open ShopPanelV2
//   wait-for view MessageBox 5     until it can be seen; fails after so many seconds
//   close ShopPanelV2
//
// "open" also works in a program that hasn't been started up, for whoever wants to look at a template.
#include "config/CfgManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/scene/Time.h"
#include "engine/script/PlayScript.h"
#include "savedata/GameDataTool.h"
#include "startup/assets/AssetsManager.h"
#include "ui/UIManager.h"
#include "ui/UIViewRegistry.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

namespace {

// The newest of that name that can be seen.
IUIView* FindSeen(const std::string& viewName) {
  for (int i = UIManager::GetOpeningUIViewCount(); i-- > 0;) {
    IUIView* view = UIManager::GetOpeningUI(i);
    if (view->ViewName() == viewName && view->IsActived()) return view;
  }
  return nullptr;
}

Task<> PrepareViews() {
  const AssetsManager::Keys singletons{"Singleton"};
  co_await AssetsManager::Instance().LoadAssetsToCacheAsync<DataAsset>(singletons);
  co_await CfgManager::Instance().Init();
  GameDataTool::Init();
  ViewModelManager::RegisterViewModel<I18NVM>();
  UIManager::Init();
}

// Parts of views are opened on the canvas of the popups.
void Open(const std::string& name) try {
  const std::string path = UIViewRegistry::Instance().GetPath(name);
  const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>(path);
  const IUIView* original = source ? source->Root().Get<IUIView>() : nullptr;
  if (!original) throw ScriptError("'" + name + "' is no view");
  const bool isPart = original->viewType == UIViewType::None;
  UIManager::OpenView(name, {.parent = isPart ? &FindObject("PopupWndRoot")->GetTransform() : nullptr});
} catch (const std::out_of_range& error) {
  throw ScriptError(error.what());
}

Task<> OpenCommand(ScriptArguments arguments) {
  if (!FindComponent<I18NVM>()) co_await PrepareViews();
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
  const float end = Time::UnscaledNow() + arguments.Number(1);
  while (!FindSeen(name)) {
    if (Time::UnscaledNow() > end) throw ScriptError("the view '" + name + "' doesn't come");
    co_await NextFrame();
  }
}

const bool g_registered = PlayScript::AddCommand("open", OpenCommand) &&
                          PlayScript::AddCommand("close", CloseCommand) &&
                          PlayScript::AddCommand("wait-for view", WaitForViewCommand);

}  // namespace

}  // namespace game
