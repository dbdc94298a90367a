#include "core/EventDispatcher.h"

#include "engine/base/Log.h"

namespace game::detail {

// An event that nobody has ever listened to is no news.
void ReportUnheard(HandlerTable& table, HandlerTable::Key key) {
  if (table.Contains(key)) Log::Info("执行出错: {0}", key);
}

void ReportForm(HandlerTable::Key key) { Log::Error("执行出错: {0}", key); }

}  // namespace game::detail
