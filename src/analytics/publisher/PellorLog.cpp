/*
 * Puts "PellorSDK:" before each text and passes it on only while EnableLog is set, which a world
 * reset clears.
 */
#include "analytics/publisher/PellorLog.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace game::Pellor {

AT_START(World::OnReset([] { PellorLog::EnableLog = false; }));

void PellorLog::I(std::string_view text) {
  if (EnableLog) Log::Info("PellorSDK:{0}", text);
}

void PellorLog::E(std::string_view text) {
  if (EnableLog) Log::Error("PellorSDK:{0}", text);
}

}  // namespace game::Pellor
