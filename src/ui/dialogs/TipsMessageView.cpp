/*
 * Shows the text of a key, or the given text if there is no key, and has itself closed after
 * DURATION.
 */
#include "ui/dialogs/TipsMessageView.h"

#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TipsMessageView)

void TipsMessageView::Init() {
  const Params& tip = UIParameters();
  if (tip.ContentKey)
    SetTextAndFont(m_content, *tip.ContentKey);
  else
    SetUsingFont(m_content).SetText(tip.Content);
  CloseAfter(DURATION);
}

}  // namespace game
