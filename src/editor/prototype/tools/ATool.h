// Base of the prototype's tools, and their way to talk with each other and the views on the game's bus:
//
//   Serve(ToolEvent::MapTool_GetMapSize, [this] { return terrain->MapSize(); });
//   const std::optional<Int2> size = ATool::DispatchEvent(ToolEvent::MapTool_GetMapSize);
#pragma once

#include <optional>
#include <set>
#include <vector>

#include "core/EventManager.h"
#include "editor/prototype/tools/ToolEvent.h"

namespace game::prototype {

class ATool {
 public:
  // None when nobody answers.
  template <class R>
  using Answer = std::conditional_t<std::is_void_v<R>, void, std::optional<R>>;
  template <class R, class... Args>
  using EventHandler = std::type_identity_t<Delegate<Answer<R>(Args...)>>;

  virtual ~ATool() = default;

  void InitOnce() { InitOnce_(); }
  bool IsActive() const { return status != Status::Inactive; }
  void SetActive(bool isOn);
  // The two steps of a frame. The second runs once, however often it is called.
  void BeforeRefresh();
  void Refresh();
  // For good: its events go too.
  void Clear();

  // Calls the only handler; nobody when there are several.
  template <class R, class... Args>
  static Answer<R> DispatchEvent(EventId<R(Args...)> event, std::type_identity_t<Args>... args) {
    auto answer = EventManager::Instance().DispatchUniqueEvent(Answering(event), std::move(args)...);
    if constexpr (!std::is_void_v<R>) return answer.value_or(std::nullopt);
  }
  // Calls all, and gives their answers in the order in which they came.
  template <class R>
  static std::vector<std::optional<R>> DispatchEvents(EventId<R()> event) {
    return EventManager::Instance().DispatchEventToAll(Answering(event));
  }

 protected:
  virtual void InitOnce_() {}
  virtual void BeforeRefresh_() {}
  virtual void Refresh_() {}
  virtual void OnEnable() {}
  virtual void OnDisable() {}
  virtual void Clear_() {}

  template <class R, class... Args>
  void RegisterEvent(EventId<R(Args...)> event, EventHandler<R, Args...> handler) {
    EventManager::Instance().AddEventListener(Answering(event), std::move(handler));
    events.insert(event.number);
  }
  // Drops the handlers of all tools.
  void RemoveEvent(int number);

  // Answers only while the tool is active, and then from this frame's state, also before its turn has come.
  template <class R, class... Args>
  EventHandler<R, Args...> LifecycleEventHandler(EventHandler<R, Args...> handler) {
    return [this, handler](Args... args) -> Answer<R> {
      if (!IsActive()) return Answer<R>();
      Refresh();
      return handler(args...);
    };
  }
  template <class R, class... Args>
  void Serve(EventId<R(Args...)> event, EventHandler<R, Args...> handler) {
    RegisterEvent(event, LifecycleEventHandler<R, Args...>(std::move(handler)));
  }

 private:
  enum class Status { Inactive, Due, Refreshed };

  template <class R, class... Args>
  static constexpr EventId<Answer<R>(Args...)> Answering(EventId<R(Args...)> event) {
    return {event.number};
  }

  Status status = Status::Inactive;
  std::set<int> events;  // that it has registered
};

}  // namespace game::prototype
