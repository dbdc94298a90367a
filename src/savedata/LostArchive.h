// The progress on a device whose account is gone: the device has forgotten it, or the server has.
#pragma once

namespace game {

// Both give false when the disk doesn't take it: the account must not be played yet, or it would begin with
// nothing, or in another one's archive.
struct LostArchive {
  // Gives an account that has just been made a copy of the progress of the account that was here last. An
  // interrupted level goes with it.
  static bool TakeOver(int uid);
  // An archive that lies there already is another account's, of an earlier server. It moves aside.
  static bool MakeRoom(int uid);
};

}  // namespace game
