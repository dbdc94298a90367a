#pragma once

namespace game {

// The build's number. A level left in the middle is taken up only by the build that saved it.
struct VersionCode {
  static int Code();
};

}  // namespace game
