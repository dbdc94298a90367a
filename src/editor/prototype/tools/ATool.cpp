#include "editor/prototype/tools/ATool.h"

#include <map>

#include "core/TSingleton.h"

namespace game::prototype {

namespace {

class ToolEventTable : public TSingleton<ToolEventTable> {
 public:
  std::map<int, std::vector<AnyDelegate>> eventsList;

 private:
  friend class TSingleton<ToolEventTable>;
  ToolEventTable() = default;
};

}  // namespace

void ATool::SetActive(bool isOn) {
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

std::vector<AnyDelegate> ATool::HandlersOf(int number) {
  return ToolEventTable::Instance().eventsList[number];
}

void ATool::AddHandler(int number, AnyDelegate handler) {
  ToolEventTable::Instance().eventsList[number].push_back(std::move(handler));
  events.insert(number);
}

void ATool::RemoveEvent(int number) {
  ToolEventTable::Instance().eventsList.erase(number);
  events.erase(number);
}

}  // namespace game::prototype
