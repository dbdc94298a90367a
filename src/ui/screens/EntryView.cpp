/*
 * Opens the view named in opens on a click; the name is read at click time.
 */
#include "ui/screens/EntryView.h"

#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(EntryView)

void EntryView::InitOnce() {
  OnClick(button ? *button : *GetComponent<Button>(), [this] { UIManager::OpenView(opens); });
}

}  // namespace game
