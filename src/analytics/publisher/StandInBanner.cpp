#include "ui/UIView.h"

namespace game::Pellor {

// The strip that StandInAds shows at the screen's edge until it is told to hide it.
class StandInBanner : public UIView<> {};
REGISTER_CLASS(StandInBanner)

}  // namespace game::Pellor
