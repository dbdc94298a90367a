// The editor's level panel: makes, loads and saves a map, and has the game play the saved one.
#pragma once

#include <string>
#include <string_view>

#include "core/TMonoSingleton.h"
#include "editor/Caution.h"
#include "engine/scene/SceneObject.h"

namespace game {

class InitSettingView : public TSceneSingleton<InitSettingView> {
 public:
  void OnCreate() override;
  // When the editor opens: goes on after a test.
  void Resume();
  // Before something is lost: the first attempt only says what.
  bool IsSure(const std::string& action, const std::string& warning);

 private:
  void Btn_NewLevel(int level);
  void Btn_SaveLevel(int level, bool isDare);
  void Btn_OriginalLevel(int level);
  void Btn_LoadLevel(int level, bool isDare);
  void Btn_TestLevel(int level);
  void Btn_TestLevelDare(int level);
  void Load(int level, bool isDare);
  void ShowSize() const;
  InputField& Field(std::string_view name) const;
  // Only a tip when no number is typed.
  void WithTypedLevel(const Delegate<void(int level)>& act) const;
  // The same for the button that was clicked.
  bool IsSure(const std::string& warning) { return IsSure(m_clicked, warning); }
  // Asks only if there is unsaved work.
  bool IsSureToLeave(std::string_view warningID);

  std::string m_clicked;  // the button, with the number that was typed
  Caution m_caution;
};

}  // namespace game
