/*
 * Keeps the messages in one list that lasts until the world is reset, and goes through it in the
 * input phase. A message is due once its time is no later than the clock: a single one then leaves
 * the list, a repeating one gets a new time.
 */
#include "engine/device/Notifications.h"

#include "engine/base/AtStart.h"
#include "engine/device/Device.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

std::vector<Notification> g_scheduled;
AT_START(World::OnReset([] { g_scheduled.clear(); }));

void ShowDue() {
  if (g_scheduled.empty()) return;
  const int64_t now = Time::UnixSeconds();
  std::erase_if(g_scheduled, [now](Notification& notification) {
    if (notification.time > now) return false;
    if (Device::IsConnected()) Device::Start({"notify-send", "--", notification.title, notification.text});
    if (notification.repeat <= 0) return true;
    // Jumps over all missed turns, so that they bring one message and not a row of them: with time
    // 100, repeat 60 and now 250, 150 / 60 + 1 = 3 turns lead to 280.
    notification.time += ((now - notification.time) / notification.repeat + 1) * notification.repeat;
    return false;
  });
}
const bool g_phase = World::AddPhase(World::Phase::Input, ShowDue);

}  // namespace

void Notifications::Schedule(Notification notification) {
  Cancel(notification.id);
  g_scheduled.push_back(std::move(notification));
}
void Notifications::Cancel(int id) {
  std::erase_if(g_scheduled, [id](const Notification& notification) { return notification.id == id; });
}
bool Notifications::IsScheduled(int id) {
  return std::any_of(g_scheduled.begin(), g_scheduled.end(),
                     [id](const Notification& notification) { return notification.id == id; });
}
const std::vector<Notification>& Notifications::Scheduled() { return g_scheduled; }

}  // namespace engine
