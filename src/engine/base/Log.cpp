#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace engine {

namespace {
std::mutex g_mutex;
std::vector<LogLine> g_captured;
bool g_capturing = false;
bool g_printing = true;
}  // namespace

void Log::Write(LogLevel level, std::string text) {
  const std::lock_guard lock(g_mutex);
  if (g_printing) {
    constexpr const char* kMarks[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", kMarks[static_cast<int>(level)], text.c_str());
  }
  if (g_capturing) g_captured.push_back({level, std::move(text)});
}

void Log::Capture(bool on) {
  const std::lock_guard lock(g_mutex);
  g_capturing = on;
  if (!on) g_captured.clear();
}

std::vector<LogLine> Log::Take() {
  const std::lock_guard lock(g_mutex);
  return std::exchange(g_captured, {});
}

void Log::Print(bool on) {
  const std::lock_guard lock(g_mutex);
  g_printing = on;
}

}  // namespace engine
