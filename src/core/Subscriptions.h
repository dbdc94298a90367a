// What somebody listens to, on both buses, until it is cleared or its owner goes:
//
//   Subscriptions m_subscriptions{this};  // in a component; others need no "this"
//   m_subscriptions.Add<UIEvent::NumDown>({this, &TrapCard::OnNumDown});
//   m_subscriptions.Add(EnemyEvent::EnemyDeath, {this, &TrapManager::OnEnemyDeath});
//
// Views have one that ends whenever they close.
#pragma once

#include "core/EventManager.h"
#include "core/EventManager_.h"
#include "engine/scene/Component.h"

namespace game {

class Subscriptions : public Belonging {
 public:
  explicit Subscriptions(Component* owner = nullptr) : Belonging(owner) {}
  ~Subscriptions() { Clear(); }

  template <class TEvent>
  void Add(EventHandler<TEvent> handler) {
    m_typed.push_back(EventManager_::Instance().AddEventListener<TEvent>(std::move(handler)));
  }
  // For an event that only one answers.
  template <class TEvent>
  void AddUnique(EventHandler<TEvent> handler) {
    m_typed.push_back(EventManager_::Instance().AddUniqueEventListener<TEvent>(std::move(handler)));
  }
  template <class R, class... Args>
  void Add(EventId<R(Args...)> event, EventManager::HandlerOf<R, Args...> handler) {
    Add(event.number, NumberedHandler(std::move(handler)));
  }
  void Add(int event, NumberedHandler handler);

  void Clear();

 private:
  void LetGo() override { Clear(); }

  std::vector<RegisteredHandler> m_typed;
  EventManager::Group m_numbered;
};

}  // namespace game
