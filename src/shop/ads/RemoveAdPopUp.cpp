#include "shop/ads/RemoveAdPopUp.h"

#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(RemoveAdPopUp)

void RemoveAdPopUp::InitOnce() {
  OnClick(m_cancel, {this, &RemoveAdPopUp::CloseSelf});
  OnClick(m_sure, {this, &RemoveAdPopUp::SureBtnClick});
}

void RemoveAdPopUp::SureBtnClick() {
  if (const Action sure = UIParameters().sureCallback) sure();
}

}  // namespace game
