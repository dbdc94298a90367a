// What a play script does with views:
//
//   open ShopPanelV2
//   wait-for view MessageBox 5     until it can be seen; fails after so many seconds
//   close ShopPanelV2
//
// "open" also works in a program that hasn't been started up, for whoever wants to look at a template.
#include "config/CfgManager.h"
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

bool IsSeen(const std::string& viewName) {
  for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i) {
    const IUIView* view = UIManager::GetOpeningUI(i);
    if (view->ViewName() == viewName && view->IsActived()) return true;
  }
  return false;
}

Task<> PrepareViews() {
  const AssetsManager::Keys singletons{"Singleton"};
  co_await AssetsManager::Instance().LoadAssetsToCacheAsync<DataAsset>(singletons);
  co_await CfgManager::Instance().Init();
  GameDataTool::Init();
  ViewModelManager::RegisterViewModel<I18NVM>();
  UIManager::Init();
}

Task<> OpenCommand(ScriptArguments arguments) {
  if (!FindComponent<I18NVM>()) co_await PrepareViews();
  std::string problem;
  try {
    UIManager::OpenView(arguments.Text(0));
  } catch (const std::out_of_range& error) {
    problem = error.what();
  }
  if (!problem.empty()) throw ScriptError(problem);
}

Task<> CloseCommand(ScriptArguments arguments) {
  UIManager::CloseView(arguments.Text(0));
  co_return;
}

Task<> WaitForViewCommand(ScriptArguments arguments) {
  const std::string name = arguments.Text(0);
  const float end = Time::UnscaledNow() + arguments.Number(1);
  while (!IsSeen(name)) {
    if (Time::UnscaledNow() > end) throw ScriptError("the view '" + name + "' doesn't come");
    co_await NextFrame();
  }
}

const bool g_registered = PlayScript::AddCommand("open", OpenCommand) &&
                          PlayScript::AddCommand("close", CloseCommand) &&
                          PlayScript::AddCommand("wait-for view", WaitForViewCommand);

}  // namespace

}  // namespace game
