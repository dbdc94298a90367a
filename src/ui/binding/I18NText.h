// Shows a text of the game on the text of its object, in the player's language:
//
//   Title:
//     Text: {fontSize: 48}
//     I18NText: {Key: Shop_Title}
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
