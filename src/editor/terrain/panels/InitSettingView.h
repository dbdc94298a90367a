// The editor's level panel: makes, loads and saves a map, and has the game play the saved one.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class InputField;
}

namespace game {

class InitSettingView : public Component {
 public:
  void OnCreate() override;

 private:
  void Btn_NewLevel();
  void Btn_SaveLevel();
  void Btn_OriginalLevel();
  void Btn_LoadLevel(bool isDare);
  void Btn_TestLevel();
  void Btn_TestLevelDare();
  InputField& Field(std::string_view name) const;
  // None, with a tip, when no number is typed.
  std::optional<int> TypedLevel() const;

  int m_levelToReplace = -1;  // another level's map, once the designer has been warned
  bool m_isDareMap = false;   // its number is not that of a level
};

}  // namespace game
