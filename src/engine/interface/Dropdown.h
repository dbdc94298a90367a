#pragma once

#include "engine/base/Delegate.h"
#include "engine/interface/Control.h"
#include "engine/interface/Sprite.h"
#include "engine/interface/Text.h"

namespace engine {

// Shows one of several options; a click opens the list of all.
class Dropdown : public Control, public PointerClickHandler {
 public:
  struct Option {
    std::string text;
    std::shared_ptr<Sprite> sprite;
    FIELDS(Option, text, sprite)
  };
  const std::vector<Option>& Options() const { return m_options; }
  void SetOptions(std::vector<Option> options);
  void SetOptions(const std::vector<std::string>& texts);

  int Value() const { return m_value; }
  // Held to the options there are. Tells of it only when the value has changed.
  void SetValue(int value, bool notify = true);
  // The value is -1 and the caption empty, until the player chooses. It isn't told.
  void ChooseNothing();
  Event<int>& Changed() { return m_changed; }

  bool IsOpen() const { return m_list != nullptr; }
  void Open();
  void Close();

  void OnPointerClick(PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;
  void OnLateFrame() override;

  FIELDS_EXTENDING(Dropdown, Control, m_options, m_value, m_caption)

 protected:
  void MakeParts() override;

 private:
  void ShowValue();
  std::vector<Option> m_options;
  int m_value = 0;
  Ref<Text> m_caption;
  Ref<SceneObject> m_list;
  Event<int> m_changed;
};

}  // namespace engine
