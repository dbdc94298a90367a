/*
 * Makes a tool Due when it is switched on or a frame begins, and Refreshed at the first Refresh(),
 * so that further calls in that frame return at once.
 */
#include "editor/prototype/tools/ATool.h"

namespace game::prototype {

void ATool::SetActive(bool isOn) {
  // Both hooks run before the status changes, so IsActive() still gives the old answer inside
  // them.
  if (isOn && !IsActive()) OnEnable();
  if (!isOn && IsActive()) OnDisable();
  status = isOn ? Status::Due : Status::Inactive;
}

void ATool::BeforeRefresh() {
  if (!IsActive()) return;
  status = Status::Due;
  BeforeRefresh_();
}

void ATool::Refresh() {
  if (status != Status::Due) return;
  status = Status::Refreshed;  // first, since what it asks may ask it back
  Refresh_();
}

void ATool::Clear() {
  SetActive(false);
  while (!events.empty()) RemoveEvent(*events.begin());
  Clear_();
}

void ATool::RemoveEvent(int number) {
  EventManager::Instance().RemoveEvent(number);
  events.erase(number);
}

}  // namespace game::prototype
