// The cards of enemies and of buffs. In a catalogue they are only clicked. An editable one shows a number,
// which a click lets the designer type, and a cross while the pointer is over it.
#pragma once

#include <functional>
#include <string>

#include "engine/interface/Pointer.h"
#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"
#include "ui/ingame/hud/EnemyIconVM.h"

namespace game::prototype {

class EditorCard : public IUIView, public PointerEnterHandler, public PointerExitHandler {
 public:
  void InitOnce() override;
  void OnPointerEnter(PointerEvent&) override;
  void OnPointerExit(PointerEvent&) override;

 protected:
  // At each opening.
  void SetEditable(bool isEditable, SceneObject& number);
  virtual void OnChosen() = 0;
  virtual void OnTyped() = 0;
  virtual void OnRemove() = 0;

  bool m_isEditable = false, isDraging = false;
  Widget<InputField> m_input{this, "InputField"};

 private:
  Widget<Button> m_button{this, ""}, m_remove{this, "EditorButton-Remove"};
};

class EnemyCard;

struct EnemyCardParams {
  int id = 0;
  int count = 1;
  bool editable = false;
  std::function<void(EnemyCard&)> removeCardCB;
  std::function<void()> clickCB;
  std::function<void(EnemyCard&, int count)> changeCountCB;
  std::function<void(EnemyCard&, Transform& placeholder)> dragCB;
  std::function<void(int oldIndex, int newIndex)> endDragCB;
};

// An editable one can be dragged along its row, in which a placeholder stands for it meanwhile.
class EnemyCard : public UIView<EnemyCardParams, EditorCard>,
                  public BeginDragHandler,
                  public DragHandler,
                  public EndDragHandler {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;
  void OnBeginDrag(PointerEvent&) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override;
  // In its row.
  int Index() const { return static_cast<int>(GetTransform().SiblingIndex()); }

 private:
  void OnChosen() override;
  void OnTyped() override;
  void OnRemove() override;

  Widget<EnemyIconVM> m_vm{this, ""};
  Widget<Image> m_icon{this, "EnemyIcon/Image"};
  Widget<SceneObject> m_badge{this, "EnemyIcon/Image-Num"};
  Widget<Text> m_count{this, "EnemyIcon/Image-Num/Text (TMP)"};
  Ref<Transform> m_placeholder;
  int oldIndex = 0;
};

class BuffCard;

struct BuffCardParams {
  std::string id;
  std::string caption;  // below it
  float value = 0;      // in percent
  bool editable = false;
  std::function<void(BuffCard&, const std::string& name)> removeCardCB;
  std::function<void()> clickCB;
  std::function<void(BuffCard&, const std::string& name, float value)> changeValueCB;
};

class BuffCard : public UIView<BuffCardParams, EditorCard> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void OnChosen() override;
  void OnTyped() override;
  void OnRemove() override;

  TBindableValue<float> BuffValue;
  Widget<Image> m_icon{this, "Image-Icon"};
  Widget<SceneObject> m_frame{this, "Image"};
  Widget<Text> m_label{this, "Image/Text (TMP)"}, m_caption{this, "Caption"};
};

}  // namespace game::prototype
