// The progress on a device whose account is gone: the device has forgotten it, or the server has.
#pragma once

namespace game {

struct LostArchive {
  // Gives an account that has just been made a copy of the progress of the account that was here last. An
  // interrupted level goes with it.
  static void TakeOver(int uid);
  // An archive that lies there already is another account's, of an earlier server. It moves aside.
  static void MakeRoom(int uid);
};

}  // namespace game
