/*
 * Waits one frame and then reports an empty id, the same way a real one would come in.
 */
#include "analytics/publisher/GAIDHelper.h"

#include "analytics/publisher/PellorLog.h"
#include "analytics/publisher/SharedData.h"

namespace game::Pellor {

REGISTER_CLASS(GAIDHelper)

void GAIDHelper::Init() { StartRoutine(AskPlatform()); }

// Computers have none.
Routine GAIDHelper::AskPlatform() {
  co_await NextFrame();
  OnGetGAIDFinish("");
}

void GAIDHelper::OnGetGAIDFinish(const std::string& id) {
  PellorLog::I("GAIDHelper:OnGetGAIDFinish:" + id);
  // An empty id is dropped, so one stored earlier stays.
  if (!id.empty()) SharedData::SetStringValue(SharedData::DataKey::AdvertisingId, id);
}

}  // namespace game::Pellor
