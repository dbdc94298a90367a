/*
 * Fills the title and the content from their keys, then puts the arguments into the content.
 */
#include "ui/dialogs/RuleNotice.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(RuleNotice)

void RuleNotice::Init() {
  const Params& rule = UIParameters();
  SetTextAndFont(_title, rule.TitleKey);
  SetTextAndFont(_contentText, rule.ContentKey);
  // Comes after the key's text is set, as the arguments are formatted into what the widget shows
  // by then.
  if (rule.ContentArgs.size() >= 2)
    _contentText->SetText(FormatTexts(_contentText->GetText(), rule.ContentArgs));
}

}  // namespace game
