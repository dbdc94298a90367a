/*
 * Turns plain functions into nodes. An action calls its start function on entry and keeps the poll
 * it gets back, which is then asked until it is true. A receiver subscribes its sources on entry,
 * drops them on exit, and in between runs the callbacks stored by OnNext.
 */
#include "tutorial/nodes/NodeKinds.h"

#include "core/events/TrapEvent.h"
#include "levelmap/TerrainManager.h"

namespace game::TarnwickTutorial {

namespace {

class PolledAction : public IAction {
 public:
  explicit PolledAction(std::function<Poll()> start) : m_start(std::move(start)) {}
  void OnEnter() override { m_poll = m_start(); }
  bool IsCompleted() override { return !m_poll || m_poll(); }

 private:
  std::function<Poll()> m_start;
  Poll m_poll;
};

class PlainCondition : public ConditionBase {
 public:
  explicit PlainCondition(Poll test) : m_test(std::move(test)) {}

 private:
  bool OnCondition() override { return m_test(); }
  Poll m_test;
};

}  // namespace

Node Do(std::function<void()> work) {
  return Await([work = std::move(work)] {
    work();
    // An empty poll counts as completed, so the action is over as soon as it is asked.
    return Poll();
  });
}

Node Await(std::function<Poll()> start) { return std::make_shared<PolledAction>(std::move(start)); }

ConditionNode Test(Poll test) { return std::make_shared<PlainCondition>(std::move(test)); }

Receiver::Self Receiver::Replacing() {
  m_replaces = true;
  return Me();
}

Receiver::Self Receiver::Unique() {
  m_isUnique = true;
  return Me();
}

void Receiver::OnEnter() {
  for (const auto& listen : m_sources) listen();
}

void Receiver::OnExit() { m_subscriptions.Clear(); }

void Receiver::OnNext(std::function<void()> callback) {
  if (m_replaces) m_onNext.clear();
  m_onNext.push_back(std::move(callback));
}

void Receiver::Fire() const {
  // Goes over a copy, since a callback may change m_onNext through OnNext while the loop is
  // running.
  for (const auto& callback : std::vector(m_onNext)) callback();
}

TrapBase* TrapInHand() {
  const auto answer = EventManager_::Instance().DispatchUniqueEvent<TrapEvent::GetOperationTrap>();
  return answer ? answer->trap : nullptr;
}

// A cell outside the map counts as not free.
bool IsFreeTile(Int2 cell, const char* error) {
  const Tile* tile = TerrainManager::Instance().GetTile(cell);
  if (!tile) Log::Error("{0}", error);
  return tile && tile->isHold == HoldType::Empty;
}

}  // namespace game::TarnwickTutorial
