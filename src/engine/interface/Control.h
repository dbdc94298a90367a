// Base of the widgets that the player can work: buttons, toggles, sliders, fields.
#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/Pointer.h"

namespace engine {

// How a control's picture is tinted. Most pictures are light, and can only become darker.
struct ControlTints {
  Color normal{1, 1, 1, 1}, over{0.94f, 0.94f, 0.96f, 1}, pressed{0.86f, 0.86f, 0.9f, 1};
  Color off{0.75f, 0.75f, 0.78f, 0.6f};
  float seconds = 0.08f;
  FIELDS(ControlTints, normal, over, pressed, off, seconds)
};

class Control : public Component,
                public PointerEnterHandler,
                public PointerExitHandler,
                public PointerPressHandler,
                public PointerReleaseHandler {
 public:
  // Its own switch; the groups above it can forbid it too.
  bool Interactable() const { return m_interactable; }
  void SetInteractable(bool interactable);
  // Enabled, and neither it nor a group above it forbids it.
  bool IsWorking() const;

  // What shows the control's state; the first graphic on the object unless another is set.
  Graphic* TargetGraphic() const { return m_targetGraphic; }
  void SetTargetGraphic(Graphic* graphic);

  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnPointerPress(PointerEvent& event) override;
  void OnPointerRelease(PointerEvent& event) override;

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

  // How large it is drawn, with all below it: a little smaller while it is pressed. Its transform isn't
  // touched.
  float DrawnScale() const { return m_drawnScale; }

  FIELDS(Control, m_interactable, m_targetGraphic, m_tints)

 protected:
  UIRect& GetRect() const { return static_cast<UIRect&>(GetTransform()); }
  bool IsPressed() const { return m_isPressed; }
  virtual float PressedScale() const { return 1; }
  // Whether a view has dressed it already: texts below it don't count.
  bool HasPicture() const;
  // Gives the control its parts when it has none yet.
  virtual void MakeParts() {}

  bool m_interactable = true;
  Ref<Graphic> m_targetGraphic;
  ControlTints m_tints;

 private:
  enum class Look { Normal, Over, Pressed, Off };
  void ShowState(bool atOnce);
  bool m_isOver = false, m_isPressed = false;
  Look m_look = Look::Normal;
  float m_drawnScale = 1;
};

}  // namespace engine
