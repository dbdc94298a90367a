// Popups that wait for the player to reach a screen, and are then opened one after another.
#pragma once

#include <any>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/scene/Routine.h"

namespace game {

class PopupQueues {
 public:
  struct Popup {
    std::string viewName;
    std::any parameters;
    bool (*areEqual)(const std::any& a, const std::any& b) = nullptr;  // none without parameters
  };
  // One that waits already moves to its new place.
  void Enqueue(const std::string& queueName, Popup popup, bool push2Top);
  // Opens them while the condition holds. Nothing when there are none, or the queue is being flushed.
  RoutineHandle Flush(const std::string& queueName, std::function<bool()> flushCondition);
  // One that is being flushed goes on.
  void Clear() { m_queues.clear(); }

 private:
  using Queue = std::deque<Popup>;
  Routine OpenAll(std::string queueName, std::shared_ptr<Queue> queue, std::function<bool()> flushCondition);

  std::map<std::string, std::shared_ptr<Queue>> m_queues;
  std::vector<std::string> m_flushing;
};

}  // namespace game
