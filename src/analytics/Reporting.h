// What the handlers of ProfilerManager share.
#pragma once

#include <string>

#include "analytics/ProfilerManager.h"
#include "core/EventManager_.h"

namespace game {

namespace Reporting {

// For the rest of the run.
template <class TEvent>
void Hear(EventHandler<TEvent> handler) {
  EventManager_::Instance().AddEventListener<TEvent>(std::move(handler));
}

template <class... Fields>
void Send(const AnalyticsRecord<Fields...>& record, const std::type_identity_t<Fields>&... values) {
  ProfilerManager::SendKestovaEvent(record, values...);
}

// "3_7_12"
template <class Numbers>
std::string Joined(const Numbers& numbers) {
  std::string text;
  for (const int number : numbers) text += (text.empty() ? "" : "_") + std::to_string(number);
  return text;
}

// An entry of a list of items: "3001_2,"
inline std::string Counted(int id, int count) { return Format("{0}_{1},", id, count); }

// Of the running level.
inline std::string LevelID() { return ProfilerManager::GetLevelID(); }
std::string DiffType();
int CurrentRound();
bool IsInLesson();

// The furthest level of the story that was passed.
struct PassedLevel {
  std::string chapterAndLevel = "0_0";
  std::optional<LevelMode> bestMode;
};
PassedLevel FurthestLevel();

}  // namespace Reporting

}  // namespace game
