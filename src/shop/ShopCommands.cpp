// What a play script does with the player's items, by their ids:
//
//   set item 1003 2000      the player has that many from now on
//   expect item 1002 350    fails unless the player has that many
//   note item 1002 2004     keeps their counts, also for the player's next run
//   expect more 1002        than when it was last noted or compared. Also: expect less, expect same
//   expect trap 4           fails unless the player has that trap
//   take-rewards            taps through the things, chests and traps that are shown; fails when none come
#include "core/UIViewName.h"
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
  if (!GameDataTool::IsHoldTrap(arguments.WholeNumber(0))) throw ScriptError("the player doesn't have it");
  co_return;
}

bool IsRewardShown() {
  constexpr std::string_view kRewards[] = {UIViewName::GetItemView, UIViewName::GetItemViewV2,
                                           UIViewName::GamingNewTrapPanel, UIViewName::OpenChestPanel};
  for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i)
    if (std::ranges::count(kRewards, UIManager::GetOpeningUI(i)->ViewName()) > 0) return true;
  return false;
}

Task<> TakeRewardsCommand(ScriptArguments) {
  constexpr int kMostTaps = 60;
  co_await RealSeconds(0.5);
  if (!IsRewardShown()) throw ScriptError("no reward is shown");
  for (int taps = 0; IsRewardShown(); ++taps) {
    if (taps == kMostTaps) throw ScriptError("the rewards don't go away");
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
         PlayScript::AddCommand("expect trap", ExpectTrapCommand));

}  // namespace

}  // namespace game
