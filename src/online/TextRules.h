// What players may type.
#pragma once

#include <string_view>

#include "core/Game.h"

namespace game {

namespace TextRules {

// As wide as it is written: each UTF-16 unit beyond ASCII counts twice.
int GetStrLength(std::string_view text);
// One or more ASCII letters or digits.
bool IsGiftCode(std::string_view text);
// Such as "molly.may@toys.example"; blanks around it don't matter.
bool IsEmailAddress(std::string_view text);

}  // namespace TextRules

}  // namespace game
