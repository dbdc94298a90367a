/*
 * Gives a test a fresh world with fixed clocks, seed and folder, and steps it by hand. Captured
 * log lines gather in a list of the host's own, so that taking some by level or text leaves the
 * others for later. Errors still in it at the end become test failures.
 */
#include "engine/testing/TestHost.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/device/Application.h"
#include "engine/scene/Background.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace engine {

TestHost::TestHost() {
  World::Get().Reset();
  Log::Print(false);
  Log::Capture(true);
  Time::SetUnixTime(1'700'000'000);
  Time::SetZoneOffset(0);
  Random::Replace(nullptr);
  Random::Seed(1);
  m_folder = (std::filesystem::temp_directory_path() / "test-XXXXXX").string();
  // Writes the folder's real name over the X's in place, so m_folder is right afterwards.
  if (!mkdtemp(m_folder.data())) ADD_FAILURE() << "no temporary folder";
  Application::SetDataFolder(m_folder);
  Assets::SetSteppedByHand(true);
}

TestHost::~TestHost() {
  // Comes before the log is read, so that errors from taking the world down count too.
  World::Get().Reset();
  for (const std::string& line : TakeLog(LogLevel::Error))
    ADD_FAILURE() << "unexpected error in the log: " << line;
  Log::Capture(false);
  Log::Print(true);
  std::filesystem::remove_all(m_folder);
}

void TestHost::Step(double seconds) {
  // Finished work is then there for this frame, however fast the threads ran.
  Background::WaitForAll();
  World::Get().Step(seconds);
}

void TestHost::Run(double seconds) {
  // Rounds, since 1.5 / 0.02 may come out just below 75.
  const int frames = static_cast<int>(seconds / 0.02 + 0.5);
  for (int i = 0; i < frames; ++i) Step();
}

void TestHost::PressKey(Key key) {
  Input::SetKey(key, true);
  // One frame sees the key down, the next sees it let go.
  Step();
  Input::SetKey(key, false);
  Step();
}

void TestHost::Collect() {
  for (LogLine& line : Log::Take()) m_log.push_back(std::move(line));
}

std::vector<std::string> TestHost::TakeLog() {
  Collect();
  std::vector<std::string> lines;
  for (LogLine& line : std::exchange(m_log, {})) lines.push_back(std::move(line.text));
  return lines;
}

std::vector<std::string> TestHost::TakeLog(LogLevel level) {
  Collect();
  std::vector<std::string> lines;
  for (const LogLine& line : m_log)
    if (line.level == level) lines.push_back(line.text);
  std::erase_if(m_log, [level](const LogLine& line) { return line.level == level; });
  return lines;
}

bool TestHost::Logged(std::string_view text) {
  Collect();
  for (auto line = m_log.begin(); line != m_log.end(); ++line) {
    if (line->text.find(text) == std::string::npos) continue;
    // Takes one line, so a message logged twice can be asked for twice.
    m_log.erase(line);
    return true;
  }
  return false;
}

}  // namespace engine
