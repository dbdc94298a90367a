/*
 * Checks which analytics records the game's events turn into. The services write their calls as
 * lines of JSON to journal files, and the helpers read a journal and delete it, so each reading
 * covers what came since the last. A test makes its stage, starts the reporter, dispatches events
 * and compares the custom events, mostly with the common fields cut off. The reporter keeps state
 * between events, such as counters and steps already sent, so the order of the calls matters.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "analytics/ProfilerManager.h"
#include "analytics/publisher/KestovaAnalysisSDK.h"
#include "core/events/ADEvent.h"
#include "core/events/LuckySpinnerEvent.h"
#include "core/events/SceneEvent.h"
#include "core/events/TrapLabEvent.h"
#include "core/events/ui/Pause.h"
#include "core/events/ui/Shop.h"
#include "savedata/PropTypes.h"
#include "tests/level/RunStage.h"
#include "tests/shop/ShopStage.h"

using namespace game;
using Json = nlohmann::ordered_json;
using Pellor::ServiceJournal;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

// Reading also empties the journal, since the file is removed afterwards. Without a file the list
// is empty.
std::vector<Json> TakeJournal(const char* service) {
  std::vector<Json> calls;
  std::ifstream file(ServiceJournal::PathOf(service));
  for (std::string line; std::getline(file, line);) calls.push_back(Json::parse(line));
  std::filesystem::remove(ServiceJournal::PathOf(service));
  return calls;
}

// Each as "name {own fields}".
std::vector<std::string> TakeEvents() {
  std::vector<std::string> events;
  for (const Json& call : TakeJournal(ServiceJournal::kAnalysis)) {
    if (!call.contains("setCustomEvent")) continue;
    Json fields = call["setCustomEvent"][2];
    // Erases from the first field up to and including max_level, the last of the common ones,
    // which leaves the event's own. This relies on the ordered JSON type keeping the order in the
    // file, and on max_level being there.
    fields.erase(fields.begin(), std::next(fields.find("max_level")));
    events.push_back(call["setCustomEvent"][0].get<std::string>() + " " + fields.dump());
  }
  return events;
}

template <class TEvent>
std::function<void()> Publish(TEvent event) {
  // The event is copied into the function, so that a table can hold it and publish it later.
  return [event] { EventManager_::Instance().DispatchEvent(event); };
}

void StartReporter() {
  // The SDK comes first, because it drops custom events that reach it before its Init.
  KestovaAnalysisSDK::Instance().Init("app", "shelf", "0", false);
  ProfilerManager::Instance().Init();
}

}  // namespace

TEST(ProfilerManager, SendsTheCommonFieldsInOrderAndDropsOnlyMissingOnes) {
  OnlineStage stage;
  StartReporter();
  const auto commonFields = [] {
    Publish(SceneEvent::EnterScene{.SceneIndex = -2})();
    // Takes the last call in the journal, which has to be the record of the scene event just sent;
    // its element 2 holds the fields.
    return TakeJournal(ServiceJournal::kAnalysis).back()["setCustomEvent"][2];
  };
  Time::SetUnixTime(1709802302);
  Time::SetZoneOffset(3600);
  const Json early = commonFields();
  // The timestamp is 09:05:02 in UTC. The zone set above is an hour ahead and must not turn this
  // into 10:05:02.
  EXPECT_EQ(early["create_time"], "2024-03-07 09:05:02");
  EXPECT_EQ(early["max_level"], "0_0_0");
  // Before the login these fields have no value at all, so they are left out rather than sent
  // empty.
  EXPECT_FALSE(early.contains("userid") || early.contains("ab_version"));

  ProfilerManager::Instance().InitROIData();
  stage.LogIn();
  const Json late = commonFields();
  std::vector<std::string> keys;
  for (const auto& field : late.items()) keys.push_back(field.key());
  // ElementsAre compares the order too, so a field that moves fails the test as well as one that
  // is missing.
  EXPECT_THAT(keys, ElementsAre("channel", "eqpt", "os_version", "platform", "ab_version", "ab_version_1",
                                "app_version", "create_time", "net", "hardid", "userid", "max_level"));
  EXPECT_EQ(late["ab_version_1"], "jump_null");
  EXPECT_EQ(late["userid"], std::to_string(AccountManager::Instance().m_uid));

  stage.Run(2.5);
  // Clears the journal, so that only the logouts are compared below.
  TakeEvents();
  EventManager_::Instance().DispatchEvent<AccountEvent::Logout>();
  EventManager_::Instance().DispatchEvent<AccountEvent::Logout>();
  // The 2.5 seconds are cut to whole ones, and the second logout in a row sends nothing.
  EXPECT_THAT(TakeEvents(), ElementsAre(R"(logout {"online_time":2})"));
  // After a logout the user's id is empty but present, unlike before the login: an empty value
  // isn't a missing one.
  EXPECT_EQ(commonFields()["userid"], "");
}

TEST(ProfilerManager, TurnsEventsIntoRecords) {
  ShopStage stage;
  StartReporter();
  ProfilerManager::Instance().InitROIData();
  // Both counts come back in the table below: the 70 coins in the piggy bank's record, the energy
  // of 9 in the guide step's.
  ShopStage::SetCount(ShopStage::kCoins, 70);
  ShopStage::SetCount(ShopStage::kEnergy, 9);
  const int prop = ROIGlobalConfig::Get().InGamePropID.front();
  using ItemChange = ArchiveEvent::OnROIItemCountChanged;
  using From = PropComeFromType;
  using For = PropCostForType;
  // Each event stands with the records it must cause, and an empty list means none. A change of
  // -50 coins is sent as a cost of 50 if it has a destination; without one, or with a change of 0,
  // nothing is sent, and a gain needs an origin in the same way. The origin 99 has no name and is
  // written as its number. Of two spinner rewards the first is reported, and a loading time of
  // 2999 becomes 2. The last two events are equal, but a guide step is sent once.
  const std::pair<std::function<void()>, std::vector<std::string>> cases[] = {
      {Publish(ItemChange{1002, -50, From::Null, For::LuckySpinner}),
       {R"(cost_coins {"coins_num":50,"cost_destination":"LuckySpinner"})"}},
      {Publish(ItemChange{1002, -50, From::Null, For::Null}), {}},
      {Publish(ItemChange{1002, 0, From::Mail, For::Chest}), {}},
      {Publish(ItemChange{1002, 5, From::Null, For::Chest}), {}},
      {Publish(ItemChange{1002, 5, From::PassLevel, For::Null}),
       {R"(gain_coins {"coins_num":5,"gain_origin":"PassLevel"})"}},
      {Publish(ItemChange{5011, 2, From{99}, For::Null}),
       {R"(gain_items {"product_id":"5011","product_num":2,"gain_origin":"99"})"}},
      {Publish(ItemChange{prop, -1, From::Null, For::Null}),
       {R"(use_paytrap {"trap_id":")" + std::to_string(prop) +
        R"(","level_id":"-1--1","diff_type":"easy"})"}},
      {Publish(IAPEvent::OnPiggybankUsed{300}),
       {R"(piggy_bankn {"level_id":"0_0","coins_num":300,"coins":70})"}},
      {Publish(IAPEvent::OnPayCompleted{"7", 4.5f, "EUR", "pack", 1, true}),
       {R"(payment {"order_id":"7","money":4.5,"product_id":"pack","product_num":1,"currency_type":"EUR","is_double":1})"}},
      {Publish(LuckySpinnerEvent::GetReward{2, {{5011, 3}, {1002, 9}}}),
       {R"(lucky_spinner {"product_id":"5011","product_num":3,"use_type":"ten_coins"})"}},
      {Publish(LuckySpinnerEvent::GetReward{}), {}},
      {Publish(UIEvent::OnBuyTrapsAndItemsPack{4, "Key", {}, {{3, 1}, {7, 2}}}),
       {R"(buy_trapanditem {"pack_id":4,"price_key":"Key","traps":"","item_id":"3_7","item_count":"1_2"})"}},
      {Publish(ADEvent::ADLoadingEvent{"Reward", true, 0, 2999}),
       {R"(ad_loading_time {"ad_type":"Reward","loading_result":1,"error_code":0,"loading_time":2})"}},
      {Publish(TrapLabEvent::OnGetTrapPackIncludeTryUse{2, 1, true}),
       {R"(gain_labtrap {"trap_id":"2","diff_type":"","level_id":"0_0","pay_type":"1"})"}},
      {Publish(SceneEvent::ClickToLevel{.LevelIndex = 999}), {}},
      {Publish(SceneEvent::EnterScene{101}), {R"(new_guide_step {"step_id":26,"energy":9})"}},
      {Publish(SceneEvent::EnterScene{101}), {}},
  };
  GameDataTool::InitProfilerData();
  // Drops what the start has sent, so that the first case sees its own records alone.
  TakeEvents();
  for (const auto& [publish, expected] : cases) {
    publish();
    // This also empties the journal for the next case.
    EXPECT_EQ(TakeEvents(), expected);
  }
  // The whole table leads to a single call to the social service, a purchase.
  EXPECT_THAT(TakeJournal(ServiceJournal::kSocial),
              ElementsAre(Json::parse(R"({"logAppEvent":{"name":"purchase"}})")));
}

TEST(ProfilerManager, FollowsALevelFromItsStartToARestart) {
  RunStage stage;
  StartReporter();
  // Buys, upgrades and sells one trap on the same tile, for the three operations looked for below.
  stage.Play("level 104\ngive coins 500\nplace 1 4 1\nupgrade 4 1\nsell 4 1");
  stage.Play("wait-for round 2 200\nanswer off");
  // Takes everything since the start at once; the checks on it use Contains, because other records
  // lie between.
  const std::vector<std::string> begun = TakeEvents();
  const std::string level = Format("1-{0}", LevelManager::Instance().NumberInChapter);
  EXPECT_THAT(begun, Contains(StartsWith(R"(start_level {"level_id":")" + level +
                                         R"(","diff_type":"easy","use_trap":"","serialize_basetrap":"1_)")));
  for (const std::string operation : {"buy", "upgrade", "sell"})
    EXPECT_THAT(
        begun, Contains(HasSubstr('"' + operation + R"(","illegal_type":"0","operation_result":"success")")));

  const int prop = ROIGlobalConfig::Get().InGamePropID.front();
  // The two uses are added up in the level's final record, as the prop's id followed by _2.
  for (int use = 0; use < 2; ++use)
    Publish(ArchiveEvent::OnROIItemCountChanged{prop, -1, {}, PropCostForType::InGame})();
  EXPECT_THAT(TakeEvents(), Contains(HasSubstr(R"("cost_destination":"level_)" + level + "_easy\"")));
  // Going to double speed counts as a speed-up and going back to 1 doesn't, so the record below
  // has a speedup_count of 1.
  for (const float factor : {2.f, 1.f}) Publish(UIEvent::OnAccelerateOperation{factor})();
  // The restart closes the level with status 2 and starts the counters again, so the exit that
  // follows reports status 3 with a speedup_count of 0.
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnRestart>();
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnLevelExit>();
  EXPECT_THAT(
      TakeEvents(),
      ElementsAre(
          testing::AllOf(
              HasSubstr(R"("result_status":2,"candy_num":0,"coins_num":0,"pause_count":0,"speedup_count":1)"),
              HasSubstr(R"("paytrap_info":")" + std::to_string(prop) + R"(_2,","fps":50})")),
          HasSubstr(R"("result_status":3,"candy_num":0,"coins_num":0,"pause_count":0,"speedup_count":0)")));

  // No time has passed, so there is no rate.
  Publish(LevelLogicEvent::NextRound{1})();
  Publish(LevelLogicEvent::OnGenerateRoundFinish{1})();
  EXPECT_THAT(TakeEvents(), Contains(HasSubstr(R"("round_index":0,"fps":0})")));
}
