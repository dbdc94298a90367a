// A player who is logged in, with the shop's data from the server and ads that the test directs.
#pragma once

#include "config/ROIGlobalConfig.h"
#include "engine/interface/Button.h"
#include "shop/ADManager.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/wheel/TurnTableManager.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/online/OnlineStage.h"
#include "traplab/TrapLabManager.h"

namespace game {

struct ShopStage : OnlineStage {
  static constexpr int kEnergy = 1001, kCoins = 1002, kSavings = 1003, kNuts = 5011;
  static constexpr int64_t kDay = 86400;

  ShopStage() {
    shop.Init();
    TrapLabManager::Instance().Init();
    TurnTableManager::Instance().Init();
    ADManager::Instance().Init();
    LogIn();
    Run(0.1);
  }

  static int Count(int item) { return GameDataTool::GetROIItemCount(item); }
  static void SetCount(int item, int count) {
    GameDataTool::ModifyROIItemCount(item, count - Count(item), PropComeFromType::Null,
                                     PropCostForType::Null);
  }

  // The server's next answer to a request has this data.
  void Answer(const std::string& request, const std::string& data) {
    server->Disturb(request, {.body = "{\"code\":200,\"data\":" + data + "}"});
  }
  void Refill() {
    shop.FillItemInfo();
    Run(0.1);
  }

  // Also parts, which have no place of their own.
  static OpenedView Open(std::string_view name, std::any parameters = {}) {
    return UIManager::OpenView(name, std::move(parameters),
                               {.parent = &FindObject("PopupWndRoot")->GetTransform()});
  }
  // A button of the first open view of that name, whatever covers it. One that is switched off does nothing.
  void Push(std::string_view view, std::string_view path) {
    ASSERT_TRUE(FindOpen(view)) << view;
    if (Button* button = FindOpen(view)->Get<Button>(path); button->Interactable()) button->Clicked()();
    Step();
  }
  // The same for what costs money: the player agrees, if asked.
  void Buy(std::string_view view, std::string_view path) {
    Push(view, path);
    if (FindOpen("MessageBox")) Push("MessageBox", "Content/Content/Btn/ConfirmBtn");
  }
  static std::string TextAt(std::string_view view, std::string_view path) {
    return FindOpen(view)->Get<Text>(path)->GetText();
  }
  // The player has seen what was granted.
  void CloseRewards() {
    while (IUIView* popup = FindOpen("GetItemView")) {
      popup->CloseSelf();
      Run(0.6);
    }
  }

  ShopManager& shop = ShopManager::Instance();
  ScriptedAds& ads = ScriptedAds::Start();
};

// What is published of one kind of event.
template <class TEvent>
struct HeardEvents : std::vector<TEvent> {
  HeardEvents()
      : m_handler(EventManager_::Instance().AddEventListener<TEvent>(
            [this](const TEvent& event) { this->push_back(event); })) {}
  ~HeardEvents() { EventManager_::Instance().RemoveEventListenerGroup({m_handler}); }

 private:
  RegisteredHandler m_handler;
};

}  // namespace game
