// The sandbox's settings and its readout. A value that is refused is set back, with a tip.
#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

// The test enemy, and the cells between which it walks: those are picked with a click on the map.
class EnemyInfoPanel : public Component {
 public:
  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override { Disarm(); }

 private:
  // With the tips for what is refused. Without the first one, 0 and less will do.
  template <class T>
  void BindNumber(const std::string& row, std::optional<T>& value, const char* notPositive,
                  const char* noNumber = "Sandbox_BadNumber");
  void BindPoint(const std::string& row, std::optional<Int2>& point);
  void OnSelect();
  void Disarm();

  std::optional<Int2>* m_picked = nullptr;  // while a pick is armed
  Ref<SceneObject> m_pickButton;
  bool m_wasViewLocked = false;
  bool m_lock = false;  // the click that has armed it is not the pick
};

// The seconds over which damage is summed up.
class TrapTestSettingPanel : public Component {
 public:
  void OnStart() override;
};

// For how long traps have kept the enemies from walking.
class TestDataPanel : public Component {
 public:
  void OnStart() override;
};

}  // namespace game
