// What a play script does with the player's items, by their ids:
//
//   set item 1003 2000      the player has that many from now on
//   expect item 1002 350    fails unless the player has that many
//   expect trap 4           fails unless the player has that trap
#include "engine/script/PlayScript.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {

int WholeNumber(const ScriptArguments& arguments, size_t index) { return static_cast<int>(arguments.Number(index)); }

void NeedPlayer() {
  if (!GameDataTool::HasData()) throw ScriptError("no player is logged in");
}

Task<> SetItemCommand(ScriptArguments arguments) {
  NeedPlayer();
  const int id = WholeNumber(arguments, 0);
  GameDataTool::ModifyROIItemCount(id, WholeNumber(arguments, 1) - GameDataTool::GetROIItemCount(id),
                                   PropComeFromType::Null, PropCostForType::Null);
  co_await NextFrame();
}

Task<> ExpectItemCommand(ScriptArguments arguments) {
  NeedPlayer();
  const int count = GameDataTool::GetROIItemCount(WholeNumber(arguments, 0));
  if (count != WholeNumber(arguments, 1)) throw ScriptError(Format("the player has {0} of them", count));
  co_return;
}

Task<> ExpectTrapCommand(ScriptArguments arguments) {
  NeedPlayer();
  if (!GameDataTool::IsHoldTrap(WholeNumber(arguments, 0))) throw ScriptError("the player doesn't have it");
  co_return;
}

AT_START(PlayScript::AddCommand("set item", SetItemCommand) && PlayScript::AddCommand("expect item", ExpectItemCommand) &&
         PlayScript::AddCommand("expect trap", ExpectTrapCommand));

}  // namespace

}  // namespace game
