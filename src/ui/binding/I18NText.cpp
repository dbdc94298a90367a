/*
 * Fetches the shared text for Key once at start and binds the Text, if one is found, to it.
 */
#include "ui/binding/I18NText.h"

#include "engine/scene/SceneObject.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(I18NText)

void I18NText::OnStart() {
  m_content = I18NVM::GetPlainText(Key);
  if (Text* text = GetComponentInChildren<Text>(true)) BindValueFrom(*text, m_content);
}

}  // namespace game
