// What a play script does with the player's items, by their ids:
//
//   set item 1003 2000      the player has that many from now on
//   expect item 1002 350    fails unless the player has that many
//   note item 1002 2004     keeps their counts, also for the player's next run
//   expect more 1002        than when it was last noted or compared. Also: expect less, expect same
//   expect trap 4           fails unless the player has that trap
//   note all                keeps all that the player has: items, screwdrivers, traps, passes
//   expect new-things       fails unless there is more of something since then, and keeps it as it is now
//   expect old-things       fails unless it is all as it was kept
//   take-rewards            taps through the things, chests and traps that are shown; fails when none come
#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapTables.h"
#include "core/UIViewName.h"
#include "engine/base/Json.h"
#include "engine/device/Preferences.h"
#include "engine/input/Input.h"
#include "engine/picture/Screen.h"
#include "engine/script/PlayScript.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/ViewCommands.h"

namespace game {

namespace {

Task<> SetItemCommand(ScriptArguments arguments) {
  NeedPlayer();
  const int id = arguments.WholeNumber(0);
  GameDataTool::ModifyROIItemCount(id, arguments.WholeNumber(1) - GameDataTool::GetROIItemCount(id),
                                   PropComeFromType::Null, PropCostForType::Null);
  co_await NextFrame();
}

Task<> ExpectItemCommand(ScriptArguments arguments) {
  NeedPlayer();
  const int count = GameDataTool::GetROIItemCount(arguments.WholeNumber(0));
  if (count != arguments.WholeNumber(1)) throw ScriptError(Format("the player has {0} of them", count));
  co_return;
}

std::string NoteOfItem(int id) { return Format("PlayScript.Item.{0}", id); }

Task<> NoteItemCommand(ScriptArguments arguments) {
  NeedPlayer();
  for (size_t i = 0; i < arguments.Count(); ++i) {
    const int id = arguments.WholeNumber(i);
    Preferences::SetInt(NoteOfItem(id), GameDataTool::GetROIItemCount(id));
  }
  co_return;
}

template <class TCompare>
Task<> ExpectChangeCommand(ScriptArguments arguments) {
  NeedPlayer();
  const int id = arguments.WholeNumber(0);
  const int before = Preferences::GetInt(NoteOfItem(id), -1), count = GameDataTool::GetROIItemCount(id);
  if (before < 0) throw ScriptError("the item hasn't been noted");
  if (!TCompare()(count, before))
    throw ScriptError(Format("the player had {0} of them, and has {1}", before, count));
  Preferences::SetInt(NoteOfItem(id), count);
  co_return;
}

Task<> ExpectTrapCommand(ScriptArguments arguments) {
  NeedPlayer();
  if (!GameDataTool::HasTrap(arguments.WholeNumber(0))) throw ScriptError("the player doesn't have it");
  co_return;
}

struct Belongings {
  OrderedMap<std::string, int> counts;
  FIELDS(Belongings, counts)
};

// But for the tickets for ads, which each login brings.
Belongings AllOfPlayer() {
  Belongings all;
  const auto add = [&all](const std::string& name, int count) {
    if (count > 0) all.counts[name] = count;
  };
  add("VIP", GameDataTool::CheckMonthVip());
  add("card pass", GameDataTool::CheckTreasurePass());
  add("no ads", GameDataTool::GetRemoveInsADStatus());
  for (const ROIItemConfig& item : CfgManager::GetTable<ROIItemConfigTable>())
    if (item.ID != ROIGlobalConfig::Get().GamingAdID)
      add(Format("item {0}", item.ID), GameDataTool::GetROIItemCount(item.ID));
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>()) {
    add(Format("screwdriver {0}", trap.ID), GameDataTool::GetTrapBreakUpToolCount(trap.ID));
    add(Format("trap {0}", trap.ID), GameDataTool::HasTrap(trap.ID));
  }
  return all;
}

constexpr const char* kNoteOfAll = "PlayScript.All";

Task<> NoteAllCommand(ScriptArguments) {
  NeedPlayer();
  Preferences::SetText(kNoteOfAll, ToJson(AllOfPlayer()));
  co_return;
}

Task<> ExpectNewThingsCommand(ScriptArguments) {
  NeedPlayer();
  Belongings before;
  FromJson(Preferences::GetText(kNoteOfAll, "{}"), before);
  const Belongings now = AllOfPlayer();
  const auto isMore = [&before](const auto& thing) {
    const int* count = before.counts.Find(thing.first);
    return thing.second > (count ? *count : 0);
  };
  if (std::ranges::none_of(now.counts, isMore)) throw ScriptError("the player has got nothing");
  Preferences::SetText(kNoteOfAll, ToJson(now));
  co_return;
}

Task<> ExpectOldThingsCommand(ScriptArguments) {
  NeedPlayer();
  const std::string before = Preferences::GetText(kNoteOfAll), now = ToJson(AllOfPlayer());
  if (now != before) throw ScriptError(Format("the player had {0}, and has {1}", before, now));
  co_return;
}

IUIView* FindAnyOf(std::initializer_list<std::string_view> names) {
  for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i)
    if (std::ranges::count(names, UIManager::GetOpeningUI(i)->ViewName()) > 0)
      return UIManager::GetOpeningUI(i);
  return nullptr;
}

bool IsRewardShown() {
  return FindAnyOf({UIViewName::GetItemView, UIViewName::GetItemViewV2, UIViewName::GamingNewTrapPanel,
                    UIViewName::OpenChestPanel});
}

Task<> TakeRewardsCommand(ScriptArguments) {
  constexpr int kMostTaps = 60;
  co_await RealSeconds(0.5);
  if (!IsRewardShown()) throw ScriptError("no reward is shown");
  for (int taps = 0; IsRewardShown(); ++taps) {
    if (taps == kMostTaps) throw ScriptError("the rewards don't go away");
    if (IUIView* extraBox = FindAnyOf({UIViewName::MessageBox})) extraBox->Cancel();
    Input::MovePointer({static_cast<float>(Screen::Size().x) / 2, static_cast<float>(Screen::Size().y) - 5});
    Input::SetButton(0, true);
    co_await NextFrame();
    Input::SetButton(0, false);
    co_await RealSeconds(0.5);
  }
}

AT_START(PlayScript::AddCommand("take-rewards", TakeRewardsCommand) &&
         PlayScript::AddCommand("set item", SetItemCommand) &&
         PlayScript::AddCommand("expect item", ExpectItemCommand) &&
         PlayScript::AddCommand("note item", NoteItemCommand) &&
         PlayScript::AddCommand("expect more", ExpectChangeCommand<std::greater<>>) &&
         PlayScript::AddCommand("expect less", ExpectChangeCommand<std::less<>>) &&
         PlayScript::AddCommand("expect same", ExpectChangeCommand<std::equal_to<>>) &&
         PlayScript::AddCommand("expect trap", ExpectTrapCommand) &&
         PlayScript::AddCommand("note all", NoteAllCommand) &&
         PlayScript::AddCommand("expect new-things", ExpectNewThingsCommand) &&
         PlayScript::AddCommand("expect old-things", ExpectOldThingsCommand));

}  // namespace

}  // namespace game
