/*
 * Implements the cards' clicking, typing, removing and dragging. The base class wires the controls
 * and passes what happens to OnChosen, OnTyped and OnRemove, where each kind of card calls the
 * callback from its parameters, if there is one. The cards change no round themselves; that is
 * left to whoever opened them. A drag lifts an enemy card out of its row, leaves a placeholder
 * there, and at its end puts the card where the placeholder has got to.
 */
#include "editor/prototype/views/EditorCards.h"

#include "engine/interface/Canvas.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"

namespace game::prototype {

REGISTER_CLASS(EnemyCard)
REGISTER_CLASS(BuffCard)

void EditorCard::InitOnce() {
  OnClick(m_remove, [this] { OnRemove(); });
  OnClick(m_button, [this] {
    // A click that arrives while the card is being dragged must neither open the field nor count
    // as a choice.
    if (isDraging) return;
    m_input->Owner().SetActive(m_isEditable);
    if (m_isEditable) m_input->Focus();
    OnChosen();
  });
  BindSubmitEvent(m_input, [this](std::string) {
    m_input->Owner().SetActive(false);
    // Hiding or closing may end the typing too. Once the card is closed its place in the row no
    // longer stands for an entry, so nothing is reported.
    if (!IsClosed()) OnTyped();
  });
}

void EditorCard::SetEditable(bool isEditable, SceneObject& number) {
  m_isEditable = isEditable;
  number.SetActive(isEditable);
  m_input->Owner().SetActive(false);
  m_remove->Owner().SetActive(false);
}

void EditorCard::OnPointerEnter(PointerEvent&) { m_remove->Owner().SetActive(m_isEditable); }
void EditorCard::OnPointerExit(PointerEvent&) { m_remove->Owner().SetActive(false); }

// An enemy

void EnemyCard::InitOnce() {
  EditorCard::InitOnce();
  BindSpriteFrom(m_icon, m_vm->Icon);
  BindValueFrom(m_count, m_vm->Count);
  TwoWayBinding(m_input, m_vm->Count);
}

void EnemyCard::Init() {
  m_vm->UpdateIcon(UIParameters().id);
  m_vm->Count = UIParameters().count;
  SetEditable(UIParameters().editable, m_badge);
}

void EnemyCard::Clear() {
  isDraging = false;
  // Also reached when the card closes in the middle of a drag. A placeholder left behind would
  // count as a child of the row and shift the places of the cards after it.
  if (m_placeholder) DestroyNow(&m_placeholder->Owner());
}

void EnemyCard::OnChosen() {
  if (UIParameters().clickCB) UIParameters().clickCB();
}

void EnemyCard::OnTyped() {
  if (UIParameters().changeCountCB) UIParameters().changeCountCB(*this, m_vm->Count.Value());
}

void EnemyCard::OnRemove() {
  if (UIParameters().removeCardCB) UIParameters().removeCardCB(*this);
}

void EnemyCard::OnBeginDrag(PointerEvent&) {
  if (!m_isEditable) return;
  isDraging = true;
  // Taken while the card is still in its row; after SetParent the index would be that among other
  // siblings.
  oldIndex = Index();
  Transform& row = *GetTransform().Parent();
  m_placeholder = &SceneObject::Create<UIRect>("PlaceHolder", &row).GetTransform();
  m_placeholder->As<UIRect>()->SetSize({30, 20});
  // Takes the card's own place and pushes the card one further; when the card then leaves, the
  // other cards are where they were.
  m_placeholder->SetSiblingIndex(GetTransform().SiblingIndex());
  GetTransform().SetParent(row.Parent());
}

void EnemyCard::OnDrag(PointerEvent& event) {
  UIRect& card = *GetComponent<UIRect>();
  Vec2 point;
  if (!isDraging || !Canvas::ScreenToLocal(*card.ParentRect(), event.position, point)) return;
  // Only x follows the pointer, so the card slides along the row. The point is in the space of the
  // present parent, which is the row's parent during a drag.
  card.SetLocalPosition({point.x, card.LocalPosition().y, 0});
  if (UIParameters().dragCB) UIParameters().dragCB(*this, *m_placeholder);
}

void EnemyCard::OnEndDrag(PointerEvent&) {
  // A card that is not editable never set the flag, and one cleared during the drag has no
  // placeholder left.
  if (!isDraging) return;
  GetTransform().SetParent(m_placeholder->Parent());
  GetTransform().SetSiblingIndex(m_placeholder->SiblingIndex());
  Clear();
  if (UIParameters().endDragCB) UIParameters().endDragCB(oldIndex, Index());
}

// A buff

void BuffCard::InitOnce() {
  EditorCard::InitOnce();
  BindValueFrom(m_label, BuffValue, [](float value) { return UIUtilities::SignedPercent(value); });
  // Not the other way too, or a minus that stands alone would become 0.
  BindValueTo(m_input, BuffValue);
}

void BuffCard::Init() {
  m_icon->SetSprite(UISpriteResources::LoadSprite("BuffIcons", "ingame_buff-" + UIParameters().id));
  m_caption->SetText(UIParameters().caption);
  // The binding runs from the field to BuffValue, so the starting value has to enter through the
  // text.
  m_input->SetText(ToText(UIParameters().value));
  SetEditable(UIParameters().editable, m_frame);
}

void BuffCard::OnChosen() {
  if (UIParameters().clickCB) UIParameters().clickCB();
}

void BuffCard::OnTyped() {
  if (UIParameters().changeValueCB) UIParameters().changeValueCB(*this, UIParameters().id, BuffValue.Value());
}

void BuffCard::OnRemove() {
  if (UIParameters().removeCardCB) UIParameters().removeCardCB(*this, UIParameters().id);
}

}  // namespace game::prototype
