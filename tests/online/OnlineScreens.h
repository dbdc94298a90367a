// Screens that talk to the server, for a player who is logged in.
#pragma once

#include "tests/online/OnlineStage.h"
#include "ui/dialogs/TipsMessageView.h"

namespace game {

struct OnlineScreens : OnlineStage {
  OnlineScreens() {
    EXPECT_EQ(LogIn(), 200);
    Run(0.1);
  }
  IUIView& Open(const char* name) {
    const OpenedView view = UIManager::OpenView(name);
    Run(0.4);
    return *view;
  }
  // Presses the button, and gives the key of the tip that comes of it.
  std::string Push(IUIView& view, const char* path) {
    while (IUIView* old = FindOpen("TipsMessageView")) old->CloseSelf();
    view.Get<Button>(path)->Click();
    Run(0.4);
    IUIView* tip = FindOpen("TipsMessageView");
    return tip ? tip->As<TipsMessageView>()->UIParameters().ContentKey.value_or("") : "";
  }
};

}  // namespace game
