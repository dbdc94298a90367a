/*
 * Gives the view a function that places one card box and makes it a legendary one. The box comes
 * from that function and not from Use.
 */
#include "level/props/CardBoxProp.h"

#include "core/UIViewName.h"
#include "level/LevelGround.h"
#include "level/cards/CardBox.h"
#include "level/props/PropProcessorFactory.h"

namespace game {

REGISTER_PROP(CardBoxProp)

IPropEffect* CardBoxProp::GetEffect() {
  return OpenEffect(UIViewName::ApplyPropItem_ExtraCardBox,
                    PlacingPropParams{[](int) { return PlaceCardBox(); }, 1});
}

std::optional<Vec3> CardBoxProp::PlaceCardBox() {
  // The loop body runs once at most: without a free place or a box, the result is empty.
  for (const Vec3 place : LevelGround::FreePlacesNearCenter(1)) {
    CardBox* box = CardBox::CreatePlaceCardBox(place);
    if (!box) break;
    box->BeLegendCardBox();
    return box->GetTransform().Position();
  }
  return std::nullopt;
}

}  // namespace game
