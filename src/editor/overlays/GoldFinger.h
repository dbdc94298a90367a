// Opens the whole game for a tester. A play script calls it with `goldfinger`.
#pragma once

namespace game::GoldFinger {

void Unlock();

}  // namespace game::GoldFinger
