// The progress on a device that has forgotten whose it is, as when the account's record is gone.
#pragma once

namespace game {

struct LostArchive {
  // Gives the account a copy of the archive that was saved last on this device, unless it has one itself.
  static void TakeOver(int uid);
};

}  // namespace game
