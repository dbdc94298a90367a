// Base of the prototype's tools, and the table of events through which they and the views talk:
//
//   Serve(ToolEvent::MapTool_GetMapSize, [this] { return terrain->MapSize(); });
//   const std::optional<Int2> size = ATool::DispatchEvent(ToolEvent::MapTool_GetMapSize);
#pragma once

#include <optional>
#include <set>
#include <vector>

#include "editor/prototype/tools/ToolEvent.h"
#include "engine/base/Delegate.h"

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
  static Answer<R> DispatchEvent(ToolEvent::Id<R, Args...> event, std::type_identity_t<Args>... args) {
    const std::vector<AnyDelegate> handlers = HandlersOf(event.number);
    return handlers.size() == 1 ? EventHandler<R, Args...>(handlers[0])(args...) : Answer<R>();
  }
  // Calls all, in the order in which they came, and gives their answers.
  template <class R>
  static auto DispatchEvents(ToolEvent::Id<R> event) {
    const std::vector<AnyDelegate> handlers = HandlersOf(event.number);
    if constexpr (std::is_void_v<R>) {
      for (const AnyDelegate& handler : handlers) EventHandler<R>{handler}();
    } else {
      std::vector<Answer<R>> answers;
      for (const AnyDelegate& handler : handlers) answers.push_back(EventHandler<R>(handler)());
      return answers;
    }
  }

 protected:
  virtual void InitOnce_() {}
  virtual void BeforeRefresh_() {}
  virtual void Refresh_() {}
  virtual void OnEnable() {}
  virtual void OnDisable() {}
  virtual void Clear_() {}

  template <class R, class... Args>
  void RegisterEvent(ToolEvent::Id<R, Args...> event, EventHandler<R, Args...> handler) {
    AddHandler(event.number, std::move(handler));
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
  void Serve(ToolEvent::Id<R, Args...> event, EventHandler<R, Args...> handler) {
    RegisterEvent(event, LifecycleEventHandler<R, Args...>(std::move(handler)));
  }

 private:
  enum class Status { Inactive, Due, Refreshed };

  static std::vector<AnyDelegate> HandlersOf(int number);
  void AddHandler(int number, AnyDelegate handler);

  Status status = Status::Inactive;
  std::set<int> events;  // that it has registered
};

}  // namespace game::prototype
