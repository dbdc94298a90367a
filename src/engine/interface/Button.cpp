/*
 * Passes a click on through its event while the control is working, and gives a button without any
 * graphic a face from the theme.
 */
#include "engine/interface/Button.h"

#include "engine/interface/Theme.h"

namespace engine {

REGISTER_CLASS(Button);

void Button::MakeParts() {
  if (m_targetGraphic || HasPicture()) return;
  Image& face = Owner().Add<Image>();
  face.SetSprite(Theme::Button());
  face.SetKind(ImageKind::Sliced);
  face.SetColor(Theme::kAccent);
}

void Button::Click() {
  if (IsWorking()) m_clicked();
}

void Button::OnPointerClick(PointerEvent&) { Click(); }

}  // namespace engine
