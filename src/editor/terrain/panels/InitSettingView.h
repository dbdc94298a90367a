// The editor's level panel: makes, loads and saves a map, and has the game play the saved one.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/TMonoSingleton.h"
#include "engine/scene/SceneObject.h"

namespace game {

class InitSettingView : public TSceneSingleton<InitSettingView> {
 public:
  void OnCreate() override;
  // When the editor opens: goes on after a test.
  void Resume();

 private:
  void Btn_NewLevel();
  void Btn_SaveLevel();
  void Btn_OriginalLevel();
  void Btn_LoadLevel(bool isDare);
  void Btn_TestLevel();
  void Btn_TestLevelDare();
  void Load(int level, bool isDare);
  void ShowSize() const;
  InputField& Field(std::string_view name) const;
  // None, with a tip, when no number is typed.
  std::optional<int> TypedLevel() const;
  // Before something is lost: the first click only says what.
  bool IsSure(const std::string& action, const std::string& warning);
  // The same, only if there is unsaved work.
  bool IsSureToLeave(const std::string& action, std::string_view warningID);

  std::string m_warned;  // of which action
  float m_warnedAt = 0;
};

}  // namespace game
