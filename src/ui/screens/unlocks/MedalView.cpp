#include "ui/screens/unlocks/MedalView.h"

#include "engine/interface/Image.h"
#include "ui/Medals.h"

namespace game {

REGISTER_CLASS(MedalView)
REGISTER_CLASS(CupView)

void MedalView::Init() { m_image->SetSprite(MedalSprite(UIParameters().Mode, UIParameters().Type != 1)); }
void MedalView::Clear() { m_image->SetSprite(nullptr); }

void CupView::Init() { m_image->SetSprite(CupSprite(UIParameters().CupType)); }
void CupView::Clear() { m_image->SetSprite(nullptr); }

}  // namespace game
