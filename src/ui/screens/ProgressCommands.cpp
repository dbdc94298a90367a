// What a play script gives the player in place of playing for it:
//
//   pass 201 Easy 6       the level has been won in that mode with so many candies
//   pass 1-last Easy 6    the same for the last level of chapter 1
//   meet 3                that enemy has been met
//   achieve 11            that achievement has been earned
//
// And what it can expect of these screens:
//
//   expect mode Hard              levels are played in that mode now
//   expect setting Vibration 0    by its name in SettingInfoVM
#include "config/LevelTables.h"
#include "engine/script/PlayScript.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "ui/SettingInfoVM.h"
#include "ui/ViewCommands.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

namespace {

int LevelOf(const ScriptArguments& arguments) {
  const std::string name = arguments.Text(0);
  int chapter = 0;
  if (!name.ends_with("-last") || !ParseInt(name.substr(0, name.find('-')), chapter))
    return arguments.WholeNumber(0);
  const LevelInfo* level = LevelInfoTableExtension::ChapterFinalLevelInfo(chapter);
  if (!level) throw ScriptError(Format("there is no chapter {0}", chapter));
  return level->ID;
}

Task<> PassCommand(ScriptArguments arguments) {
  NeedPlayer();
  const LevelMode mode = arguments.Named<LevelMode>(1);
  const int level = LevelOf(arguments);
  GameDataTool::UnlockLevel(level);
  GameDataTool::UnlockMode(level, mode);
  GameDataTool::SetLevelScore(level, mode, 1000, arguments.WholeNumber(2), false);
  GameDataTool::UnlockNextLevel(level);
  co_await NextFrame();
}

Task<> MeetCommand(ScriptArguments arguments) {
  NeedPlayer();
  GameDataTool::SetNewEnemy(arguments.WholeNumber(0));
  co_return;
}

Task<> AchieveCommand(ScriptArguments arguments) {
  NeedPlayer();
  GameDataTool::AddWaitUnlockAchievement(static_cast<AchievementType>(arguments.WholeNumber(0)));
  co_return;
}

Task<> ExpectModeCommand(ScriptArguments arguments) {
  if (LevelManager::Instance().CurrentLevelMode != arguments.Named<LevelMode>(0))
    throw ScriptError("the game is in another mode");
  co_return;
}

Task<> ExpectSettingCommand(ScriptArguments arguments) {
  const auto& settings = ViewModelManager::GetViewModel<SettingInfoVM>();
#define SETTING(name) \
  { #name, static_cast < float>(settings.name.Value()) }
  const std::map<std::string, float> values{SETTING(LanguageIndex),
                                            SETTING(BgmVolume),
                                            SETTING(GameEffectVolume),
                                            SETTING(UIEffectVolume),
                                            SETTING(Vibration),
                                            SETTING(FrameLock),
                                            SETTING(EnemyEffect),
                                            SETTING(TrapEffect),
                                            SETTING(GraphicsQuality),
                                            SETTING(RenderQuality),
                                            SETTING(ShadowQuality),
                                            SETTING(ControllerSensitivity),
                                            SETTING(OpenTrapSelectHelperView),
                                            SETTING(AutoAdjustCameraOpen)};
#undef SETTING
  const auto value = values.find(arguments.Text(0));
  if (value == values.end()) throw ScriptError("there is no such setting");
  if (value->second != arguments.Number(1)) throw ScriptError(Format("it is {0}", value->second));
  co_return;
}

AT_START(PlayScript::AddCommand("expect mode", ExpectModeCommand) &&
         PlayScript::AddCommand("expect setting", ExpectSettingCommand));
AT_START(PlayScript::AddCommand("achieve", AchieveCommand));
AT_START(PlayScript::AddCommand("pass", PassCommand) && PlayScript::AddCommand("meet", MeetCommand));

}  // namespace

}  // namespace game
