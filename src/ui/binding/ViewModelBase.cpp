#include "ui/binding/ViewModelBase.h"

namespace game {

void ViewModelBase::OnFrame() {
  if (m_isDirty) {
    OnValueChanged();
    m_isDirty = false;  // what that has changed doesn't count
  }
  UpdateProperties();
}

}  // namespace game
