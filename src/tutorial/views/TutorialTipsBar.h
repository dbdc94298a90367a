#pragma once

#include "ui/UIView.h"

namespace game {

// The column beside the map in which reminders of lessons will wait. So far it only holds the bag of coins.
class TutorialTipsBar : public UIView<> {};

}  // namespace game
