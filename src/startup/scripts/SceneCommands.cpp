// What a play script does with scenes:
//
//   scene Timeline2          enters it, by its SceneState; levels by their index behind it
#include "engine/script/PlayScript.h"
#include "ui/SceneManager.h"

namespace game {

namespace {

Task<> SceneCommand(ScriptArguments arguments) {
  SceneManager::Instance().ChangeScene(arguments.Named<SceneState>(0),
                                       static_cast<int>(arguments.Number(1, -1)));
  co_return;
}

AT_START(PlayScript::AddCommand("scene", SceneCommand));

}  // namespace

}  // namespace game
