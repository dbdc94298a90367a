/*
 * Hands each line in turn to stderr, to one hook and to a buffer, all under one mutex, so that
 * lines from several threads stay whole and reach every sink in the same order.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace engine {

namespace {
std::mutex g_mutex;
std::vector<LogLine> g_captured;
std::function<void(const LogLine&)> g_hook;
bool g_capturing = false;
bool g_printing = true;
}  // namespace

void Log::Write(LogLevel level, std::string text, bool isException) {
  const std::lock_guard lock(g_mutex);
  if (g_printing) {
    constexpr const char* kMarks[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", kMarks[static_cast<int>(level)], text.c_str());
  }
  LogLine line{level, std::move(text), isException};
  // The hook runs with g_mutex held, so calling back into Log from it would lock the mutex twice.
  // It goes before the push, which moves the line away.
  if (g_hook) g_hook(line);
  if (g_capturing) g_captured.push_back(std::move(line));
}

void Log::SetHook(std::function<void(const LogLine&)> hook) {
  const std::lock_guard lock(g_mutex);
  g_hook = std::move(hook);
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
