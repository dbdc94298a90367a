#pragma once

#include "engine/base/Delegate.h"
#include "engine/interface/Control.h"

namespace engine {

class Toggle;

// Of its toggles at most one is on.
class ToggleGroup : public Component {
 public:
  // Whether the last one that is on may be switched off.
  bool AllowsAllOff() const { return m_allowsAllOff; }
  void SetAllowsAllOff(bool allows) { m_allowsAllOff = allows; }
  bool IsAnyOn() const { return FirstOn() != nullptr; }
  Toggle* FirstOn() const;

  FIELDS(ToggleGroup, m_allowsAllOff)

 private:
  friend class Toggle;
  bool m_allowsAllOff = false;
  std::vector<Toggle*> m_toggles;  // the enabled ones
};

// On or off. Switching one on in a group first switches the others off, each with its notice.
class Toggle : public Control, public PointerClickHandler {
 public:
  bool IsOn() const { return m_isOn; }
  void SetIsOn(bool isOn, bool notify = true);
  Event<bool>& Changed() { return m_changed; }

  ToggleGroup* Group() const { return m_group; }
  void SetGroup(ToggleGroup* group);
  // Seen only while the toggle is on.
  Graphic* Mark() const { return m_mark; }

  void OnPointerClick(PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;

  FIELDS_EXTENDING(Toggle, Control, m_isOn, m_group, m_mark)

 protected:
  void MakeParts() override;

 private:
  void ShowMark(bool atOnce);
  void Join(ToggleGroup* group);
  bool m_isOn = false;
  Ref<ToggleGroup> m_group;
  Ref<ToggleGroup> m_joined;  // while enabled
  Ref<Graphic> m_mark;
  Event<bool> m_changed;
};

}  // namespace engine
