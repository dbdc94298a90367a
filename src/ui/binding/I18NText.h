// Shows a text of the game in the player's language, on the first text on or below its object:
//
//   BuyBtn: {template: Styles/Button, I18NText: Shop_Buy}
#pragma once

#include "engine/scene/Component.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/I18NBO.h"

namespace game {

class I18NText : public Component {
 public:
  std::string Key;
  FIELDS(I18NText, Key)

  void OnStart() override;

 private:
  TBindableObject<AI18NBO> m_content;
};

}  // namespace game
