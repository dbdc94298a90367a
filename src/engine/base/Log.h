// The engine log: three levels, and sinks that tests and tools read.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Text.h"

namespace engine {

enum class LogLevel { Info, Warning, Error };

struct LogLine {
  LogLevel level;
  std::string text;
  bool isException = false;  // an error that tells of an exception which nobody expected
};

class Log {
 public:
  template <class... Args>
  static void Info(std::string_view format, const Args&... args) {
    Write(LogLevel::Info, Format(format, args...));
  }
  template <class... Args>
  static void Warning(std::string_view format, const Args&... args) {
    Write(LogLevel::Warning, Format(format, args...));
  }
  template <class... Args>
  static void Error(std::string_view format, const Args&... args) {
    Write(LogLevel::Error, Format(format, args...));
  }
  template <class... Args>
  static void Exception(std::string_view format, const Args&... args) {
    Write(LogLevel::Error, Format(format, args...), true);
  }
  // Any thread may write.
  static void Write(LogLevel level, std::string text, bool isException = false);
  // The one hook hears each line on the thread that writes it, and must not log itself.
  static void SetHook(std::function<void(const LogLine&)> hook);

  // From now on lines are kept as well, until Take. Printing can be switched off.
  static void Capture(bool on);
  static std::vector<LogLine> Take();
  static void Print(bool on);
};

}  // namespace engine
