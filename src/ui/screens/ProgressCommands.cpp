// What a play script gives the player in place of playing for it:
//
//   pass 201 Easy 6     the level has been won in that mode with so many candies
//   meet 3              that enemy has been met
//   achieve 11          that achievement has been earned
#include "engine/script/PlayScript.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {

void NeedLogin() {
  if (!GameDataTool::HasData()) throw ScriptError("no player is logged in");
}

Task<> PassCommand(ScriptArguments arguments) {
  constexpr std::string_view kModes[] = {"Easy", "Normal", "Hard"};
  const auto named = std::ranges::find(kModes, arguments.Text(1));
  if (named == std::end(kModes)) throw ScriptError("there is no such mode");
  NeedLogin();
  const auto mode = static_cast<LevelMode>(named - kModes);
  const int level = RoundToInt(arguments.Number(0));
  GameDataTool::UnlockLevel(level);
  GameDataTool::UnlockMode(level, mode);
  GameDataTool::SetLevelScore(level, mode, 1000, RoundToInt(arguments.Number(2)), false);
  GameDataTool::UnlockNextLevel(level);
  co_await NextFrame();
}

Task<> MeetCommand(ScriptArguments arguments) {
  NeedLogin();
  GameDataTool::SetNewEnemy(RoundToInt(arguments.Number(0)));
  co_return;
}

Task<> AchieveCommand(ScriptArguments arguments) {
  NeedLogin();
  GameDataTool::AddWaitUnlockAchievement(static_cast<AchievementType>(RoundToInt(arguments.Number(0))));
  co_return;
}

AT_START(PlayScript::AddCommand("achieve", AchieveCommand));
AT_START(PlayScript::AddCommand("pass", PassCommand) && PlayScript::AddCommand("meet", MeetCommand));

}  // namespace

}  // namespace game
