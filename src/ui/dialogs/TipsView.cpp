/*
 * Sets the name and the explanation from the keys that the opener passes.
 */
#include "ui/dialogs/TipsView.h"

#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TipsView)

void TipsView::Init() {
  SetTextAndFont(m_name, UIParameters().nameID);
  SetTextAndFont(m_info, UIParameters().detailID);
}

}  // namespace game
