/*
 * Keeps popups in named queues and shows each queue one popup at a time. Enqueue places them, and
 * Flush starts OpenAll, which takes from the front and waits frame by frame until the opened view
 * is gone. The routine shares the queue with the map, so popups added meanwhile join the same run,
 * and clearing the map doesn't end it.
 */
#include "ui/PopupQueues.h"

#include "engine/base/Log.h"
#include "ui/UIManager.h"

namespace game {

void PopupQueues::Enqueue(const std::string& queueName, Popup popup, bool push2Top) {
  std::shared_ptr<Queue>& queue = m_queues[queueName];
  if (!queue) queue = std::make_shared<Queue>();
  // Without a comparison, the same view name is enough to count as the same popup. The new one
  // replaces the old, parameters included.
  const auto same = std::find_if(queue->begin(), queue->end(), [&](const Popup& other) {
    return other.viewName == popup.viewName && other.areEqual == popup.areEqual &&
           (!popup.areEqual || popup.areEqual(other.parameters, popup.parameters));
  });
  if (same != queue->end()) queue->erase(same);
  queue->insert(push2Top ? queue->begin() : queue->end(), std::move(popup));
}

RoutineHandle PopupQueues::Flush(const std::string& queueName, std::function<bool()> flushCondition) {
  const auto queue = m_queues.find(queueName);
  const bool isFlushing = std::find(m_flushing.begin(), m_flushing.end(), queueName) != m_flushing.end();
  if (queue == m_queues.end() || queue->second->empty() || isFlushing) return {};
  // Noted before the routine starts, so a second call can't start another run on this queue.
  m_flushing.push_back(queueName);
  return UIManager::Instance().StartRoutine(OpenAll(queueName, queue->second, std::move(flushCondition)));
}

Routine PopupQueues::OpenAll(std::string queueName, std::shared_ptr<Queue> queue,
                             std::function<bool()> flushCondition) {
  // However this ends, the queue can be flushed again.
  const struct Release {
    ~Release() { std::erase(flushing, name); }
    std::vector<std::string>& flushing;
    const std::string& name;
  } release{m_flushing, queueName};
  const Hold input = UIManager::InsistOnInput();  // only the player can close them
  while (!queue->empty()) {
    // Taken out before it opens, so one that fails to open is dropped and the loop goes on with
    // the next.
    const Popup popup = std::move(queue->front());
    queue->pop_front();
    OpenedView view;
    try {
      view = UIManager::OpenView(popup.viewName, popup.parameters);
    } catch (const std::exception& error) {
      Log::Error("[UI] the popup '{0}' can't be opened: {1}", popup.viewName, error.what());
    }
    if (flushCondition && !flushCondition()) co_return;
    while (view && view->IsActived()) {
      co_await NextFrame();
      // The popups still waiting stay in the queue for a later flush.
      if (flushCondition && !flushCondition()) co_return;
    }
  }
}

}  // namespace game
