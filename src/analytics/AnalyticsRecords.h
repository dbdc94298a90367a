// What the analytics service is told: for each event its name, and the types and keys of its own fields in
// the order in which they are sent. The twelve fields that all have come before them (ProfilerManager).
#pragma once

#include <array>
#include <optional>
#include <string>

#include "core/Game.h"

namespace game {

// Ties the name of an event to the types and keys of its fields. No value is stored here: the
// caller passes the values after the record and in the same order, as in Send(LogoutSampleRequest,
// seconds).
template <class... Fields>
struct AnalyticsRecord {
  // Turns each field type into const char*, so that expanding Key<Fields>... asks for one key per
  // field. Record<Str, int> takes the event name and exactly two keys; with one or three it
  // doesn't compile.
  template <class>
  using Key = const char*;
  // The compiler checks only the number of keys. They all have the same type, so two swapped keys
  // go unnoticed and put values under the wrong name.
  constexpr AnalyticsRecord(const char* eventName, Key<Fields>... fieldKeys)
      : name(eventName), keys{fieldKeys...} {}

  // Name and keys are pointers and not copies, so they need text that outlives the record, such as
  // the literals below.
  const char* name;
  // The key at index i belongs to the type at index i in Fields. A record without fields,
  // Record<>, has an array of size zero.
  std::array<const char*, sizeof...(Fields)> keys;
};

namespace Records {

// A missing text drops its key; an empty one keeps it.
using Str = std::optional<std::string>;
template <class... Fields>
using Record = AnalyticsRecord<Fields...>;

// Levels and cards
constexpr Record<Str, Str, Str> StartLevelLoadingSampleRequest{"start_level_loading", "level_id", "diff_type",
                                                               "page_switch"};
constexpr Record<Str, Str, Str, Str> StartLevelSampleRequest{"start_level", "level_id", "diff_type",
                                                             "use_trap", "serialize_basetrap"};
// The six numbers from result_status to level_duration share a type, so only their order keeps
// candy_num and coins_num apart.
constexpr Record<Str, Str, int, int, int, int, int, int, Str, int> LevelResultSampleRequest{
    "level_result", "level_id",      "diff_type",      "result_status", "candy_num", "coins_num",
    "pause_count",  "speedup_count", "level_duration", "paytrap_info",  "fps"};
// operation_result is a text, whereas result_status and buy_result in other records are numbers.
constexpr Record<Str, Str, int, Str, Str, Str, Str, int, Str> TrapOperationSampleRequest{
    "level_operation", "level_id",     "diff_type",        "round_count", "trap_id",
    "operation_type",  "illegal_type", "operation_result", "trap_level",  "skill_list"};
// diff_type comes last here and doesn't follow level_id as it does in the records above.
constexpr Record<Str, int, int, Str> LoseCandySampleRequest{"enemy_escaped", "level_id", "enemy_id",
                                                            "round_count", "diff_type"};
// Here diff_type comes before level_id, the reverse of RoundAverageFPSSampleRequest. Both are
// texts, so the compiler accepts them in the wrong order too.
constexpr Record<Str, Str, int, int, int> ClickRoundButtonSampleRequest{
    "click_roundbutton", "diff_type", "level_id", "coins_num", "duration", "round_index"};
constexpr Record<Str, Str, int, int> RoundAverageFPSSampleRequest{"round_fps", "level_id", "diff_type",
                                                                  "round_index", "fps"};
// Filled by ProfilerManager::UpdateAverageFPS, which measures a stretch of time in a lesson and
// not a round.
constexpr Record<int> AverageFPSSampleRequest{"fps_event", "fps"};
constexpr Record<Str, Str, int, Str> ShowCardSkillRequest{"appear_skillchoice", "diff_type", "level_id",
                                                          "round_index", "skill_list"};
// Begins with the same three fields as ShowCardSkillRequest. No record has a bool among its types:
// flags such as is_fresh, is_skip or is_double are int.
constexpr Record<Str, Str, int, Str, Str, int> GetCardSkillRequest{
    "gain_skills", "diff_type", "level_id", "round_index", "choice_skill", "pay_type", "is_fresh"};

// The tutorial and the opening
constexpr Record<int, int> NewUserStepSampleRequest{"new_guide_step", "step_id", "energy"};
// step_id is the last step that reached OnNewUserStep, even if that step's own event had been sent
// before.
constexpr Record<int, Str> ExitTutorialSampleRequest{"guide_out", "step_id", "button_type"};
// This record and the next two must keep the same three text fields in the same order, since
// ProfilerManager fills them through one lambda. popup_id is the number of the tip's type written
// as text.
constexpr Record<Str, Str, Str> TutorialPopupShowSampleRequest{"appear_popup", "popup_id", "diff_type",
                                                               "level_id"};
constexpr Record<Str, Str, Str> TutorialPopupCloseSampleRequest{"click_popup", "popup_id", "diff_type",
                                                                "level_id"};
constexpr Record<Str, Str, Str> TutorialTipShowSampleRequest{"appear_tips", "popup_id", "diff_type",
                                                             "level_id"};
constexpr Record<Str, int> TimelineStepSampleRequest{"timeline_step", "timeline_name", "is_skip"};
constexpr Record<int> EndOpeningSceneSampleRequest{"opening_animation", "is_skip"};

// Downloads, loading and the menu
constexpr Record<> BeginHotfixDownloadSampleRequest{"start_download"};
// duration is in whole seconds. ProfilerManager passes 100 for process in either case, so only
// status tells success from failure.
constexpr Record<int, int, int> EndHotfixDownloadSampleRequest{"complete_download", "duration", "process",
                                                               "status"};
constexpr Record<> BeginLoadingSampleRequest{"start_load"};
// duration is in whole seconds, and ProfilerManager passes a constant 1 for status.
constexpr Record<int, int> EndLoadingSampleRequest{"complete_load", "duration", "status"};
constexpr Record<> EnterMainSceneSampleRequest{"enter_main"};
// ProfilerManager passes 0 for is_skip, here and in the record for the main menu's buttons.
constexpr Record<Str, int> ClickMainSceneButtonSampleRequest{"click_main_button", "button_type", "is_skip"};
constexpr Record<Str, int> ClickMainMenuButtonSampleRequest{"click_button_game", "button_type", "is_skip"};

// Accounts
constexpr Record<Str, Str> RegisterSampleRequest{"register", "userName", "userType"};
// device_point takes the TestAverageFrame of QualityManager, device_score its DefaultQuality.
constexpr Record<int, int, int> LoginSampleRequest{"login", "is_first", "device_point", "device_score"};
// online_time is in whole seconds and at least 1, because a shorter stay isn't sent.
constexpr Record<int> LogoutSampleRequest{"logout", "online_time"};
// trap_count is a text in spite of its name, here and in EnterShopSampleRequest.
constexpr Record<int, Str> InitArchiveSampleRequest{"initial_num", "coins", "trap_count"};

// The trap lab
constexpr Record<Str, int, Str, int> TrapGrowthRequest{"trap_growth", "trap_id", "trap_level", "material_id",
                                                       "material_num"};
// As in the other records of growth and skills in this group, trap_id as text and trap_level as
// number come first.
constexpr Record<Str, int, Str, Str> TrapStrengthPointRequest{"trap_strength_point", "trap_id", "trap_level",
                                                              "strength_point", "skill_list"};
constexpr Record<Str, int, Str, Str, Str, int, int> TrapSkillRefreshRequest{
    "trap_skill_fresh", "trap_id",     "trap_level",   "lock_skill",
    "skill_list",       "material_id", "material_num", "coins_num"};
constexpr Record<Str, int, Str, Str> TrapSkillChoiceRequest{"trap_skill_choice", "trap_id", "trap_level",
                                                            "skill_list", "choice_skill"};
constexpr Record<Str, int> EnterTrapLabSampleRequest{"enter_traplab", "entrance_to", "coins_num"};
// coins_num is a float in this record and an int in all others that have it.
constexpr Record<Str, int, float> UnlockTrapSampleRequest{"unlock_trap", "trap_id", "pay_type", "coins_num"};
constexpr Record<Str, Str, Str> ShowTrapPackTryUseViewRequest{"appear_traplabico", "trap_id", "diff_type",
                                                              "level_id"};
// Adds pay_type to the fields of ShowTrapPackTryUseViewRequest.
constexpr Record<Str, Str, Str, Str> GetTryUseTrapPackViewRequest{"gain_labtrap", "trap_id", "diff_type",
                                                                  "level_id", "pay_type"};

// Ads
constexpr Record<Str> AdRequestSampleRequest{"ad_request", "ad_type"};
constexpr Record<Str> AdTryShowSampleRequest{"ad_trytoshow", "ad_type"};
constexpr Record<Str> AdReadyShowSampleRequest{"ad_show", "ad_type"};
constexpr Record<Str> AdNotReadyShowSampleRequest{"ad_notready", "ad_type"};
// error_code is a text here but an int in AdLoadingTimeSampleRequest, so a caller can't hand the
// same value to both without converting it.
constexpr Record<Str, Str> AdShowFailSampleRequest{"ad_showfail", "ad_type", "error_code"};
constexpr Record<Str, int, int, int> AdLoadingTimeSampleRequest{
    "ad_loading_time", "ad_type", "loading_result", "error_code", "loading_time"};
// The only ad record that doesn't begin with ad_type: the number ad_result comes before it.
constexpr Record<int, Str, Str, Str, Str> AdShowSampleRequest{"click_to_ad",   "ad_result",    "ad_type",
                                                              "ad_start_time", "ad_stop_time", "ad_position"};

// Offers inside a level
constexpr Record<Str, Str, Str, int> AppearAdPropSampleRequest{"appear_adsproduct", "product_id", "diff_type",
                                                               "level_id", "round_index"};
// Has the same types and keys as AppearAdPropSampleRequest. Only the event name differs, so
// passing the wrong one of the two compiles.
constexpr Record<Str, Str, Str, int> GainAdPropSampleRequest{"gain_adsproduct", "product_id", "diff_type",
                                                             "level_id", "round_index"};
constexpr Record<Str, Str, int> AppearCoinBagRequest{"appear_coinbag", "diff_type", "level_id",
                                                     "round_index"};
constexpr Record<Str, Str, int> ClickCoinBagRequest{"click_coinbag", "diff_type", "level_id", "round_index"};
constexpr Record<Str, Str, int> GainCoinBagRequest{"gain_coinbag", "diff_type", "level_id", "round_index"};

// The shop. Where a record is about a prop, its "trap_id" is the prop's item.
constexpr Record<Str, int, Str> EnterShopSampleRequest{"enter_payment", "entrance_to", "coins_num",
                                                       "trap_count"};
constexpr Record<Str, int> ClickPayProductRequest{"click_payproduct", "product_id", "coins_num"};
// level_id comes before diff_type in the three records about props, the reverse of the offers
// inside a level.
constexpr Record<Str, Str, Str, int> ClickPayPropSampleRequest{"click_paytrap", "trap_id", "level_id",
                                                               "diff_type", "is_enough"};
constexpr Record<Str, Str, Str, int, int> BuyPayPropSampleRequest{
    "buy_paytrap", "trap_id", "level_id", "diff_type", "enough_coins", "buy_result"};
constexpr Record<Str, Str, Str> UsePayPropSampleRequest{"use_paytrap", "trap_id", "level_id", "diff_type"};
constexpr Record<int, Str, Str, Str> GainMoneySalePackRequest{"buy_money_salepack", "pack_id", "pack_type",
                                                              "item_id", "item_count"};
// The three pack records send item_id and item_count as texts, while GainDailyPickRequest sends
// both as numbers.
constexpr Record<int, int, Str, Str> GainDiamondSalePackRequest{"buy_diamond_salepack", "pack_id",
                                                                "pack_price", "item_id", "item_count"};
constexpr Record<int, int> GainDailyPickRequest{"buy_dailypick", "item_id", "item_count"};
constexpr Record<int, Str, Str, Str, Str> GainTrapAndItemPackRequest{
    "buy_trapanditem", "pack_id", "price_key", "traps", "item_id", "item_count"};
// money is a float; the only other float in these records is the coins_num of
// UnlockTrapSampleRequest.
constexpr Record<Str, float, Str, Str, int, Str, int> PaymentSampleRequest{
    "payment", "order_id", "money", "entrance_to", "product_id", "product_num", "currency_type", "is_double"};

// Coins, items and rewards
constexpr Record<int, Str> CostCoinsSampleRequest{"cost_coins", "coins_num", "cost_destination"};
// The counterpart of CostCoinsSampleRequest, with gain_origin in the place of cost_destination;
// the two item records below differ in the same way.
constexpr Record<int, Str> GainCoinsSampleRequest{"gain_coins", "coins_num", "gain_origin"};
constexpr Record<Str, int, Str> CostItemsSampleRequest{"cost_items", "product_id", "product_num",
                                                       "cost_destination"};
constexpr Record<Str, int, Str> GainItemsSampleRequest{"gain_items", "product_id", "product_num",
                                                       "gain_origin"};
constexpr Record<Str, int, int> UsePiggybankSampleRequest{"piggy_bankn", "level_id", "coins_num",
                                                          "coins"};  // paid out, held
constexpr Record<Str, int, Str> LuckySpinnerSampleRequest{"lucky_spinner", "product_id", "product_num",
                                                          "use_type"};
// The round goes under round_count here and under round_index in the records about offers, so the
// keys can't be copied from one to the other.
constexpr Record<Str, Str, int, Str> UseReviveSampleRequest{"use_revive", "level_id", "diff_type",
                                                            "round_count", "use_type"};

}  // namespace Records

}  // namespace game
