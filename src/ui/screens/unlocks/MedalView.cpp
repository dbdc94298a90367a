/*
 * Shows a single medal or cup as a picture with a name, both chosen from the parameters in Init;
 * Clear lets go of the sprite.
 */
#include "ui/screens/unlocks/MedalView.h"

#include "engine/interface/Image.h"
#include "ui/Medals.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(MedalView)
REGISTER_CLASS(CupView)

void MedalView::Init() {
  const auto [mode, type] = UIParameters();
  m_image->SetSprite(MedalSprite(mode, type != 1));
  // Normal mode has one name for both types. In other modes type 1 gives "NewMedal_Won" and type 2
  // "NewMedal_AllCandies".
  SetTextAndFont(m_name, mode == LevelMode::Normal ? "Mode_Flawless"
                         : type == 1               ? "NewMedal_Won"
                                                   : "NewMedal_AllCandies");
}
void MedalView::Clear() { m_image->SetSprite(nullptr); }

void CupView::Init() {
  m_image->SetSprite(CupSprite(UIParameters().CupType));
  SetTextAndFont(m_name, "NewMedal_Cup");
}
void CupView::Clear() { m_image->SetSprite(nullptr); }

}  // namespace game
