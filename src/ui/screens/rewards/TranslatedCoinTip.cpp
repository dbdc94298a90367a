#include "ui/UIView.h"

namespace game {

// Tells, within a reward, that screwdrivers beyond the limit have become coins. Its template has the words.
class TranslatedCoinTip : public UIView<> {};
REGISTER_CLASS(TranslatedCoinTip)

}  // namespace game
