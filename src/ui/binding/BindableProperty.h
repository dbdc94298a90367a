// Values that tell of their changes. View models show the game's state in them, and widgets follow them:
//
//   TBindableValue<int> Coin;
//   Coin = GameDataTool::GetCoin();                       // tells only when it has changed
//   Coin.OnValueChanged(this, &CoinView::OnCoinChanged);  // void OnCoinChanged(int old, int now)
//   BindValueFrom(m_value, Coin);                         // see Bindings.h
#pragma once

#include "core/ComparerFactory.h"
#include "ui/binding/BindableObject.h"
#include "ui/binding/Listeners.h"

namespace game {

template <class T>
class ABindableProperty {
 public:
  ABindableProperty(const ABindableProperty&) = delete;
  ABindableProperty& operator=(const ABindableProperty&) = delete;

  const T& Value() const { return m_value; }

  // The listener is a member function of the owner, or a lambda. It gets the old and the new value, or
  // nothing. It goes with its owner when that is a component or an object of the scene.
  template <class C, class F>
  void OnValueChanged(C* owner, F listener) {
    m_changed.Add(owner, std::move(listener));
  }
  // Every registration of it.
  template <class C, class F>
  void RemoveListener(C* owner, F member) {
    m_changed.Remove(owner, member);
  }

 protected:
  ABindableProperty() = default;
  explicit ABindableProperty(T value) : m_value(std::move(value)) {}
  ~ABindableProperty() = default;

  T m_value{};
  Listeners<T, T> m_changed;
};

// A number, text, flag, colour, sprite and the like.
template <class T>
class TBindableValue : public ABindableProperty<T> {
 public:
  TBindableValue() = default;
  explicit TBindableValue(T value) : ABindableProperty<T>(std::move(value)) {}

  void operator=(T value) {
    if (ComparerFactory::GetComparer<T>()(this->m_value, value) == 0) return;
    const T old = std::exchange(this->m_value, value);
    this->m_changed(old, value);
  }
};

// An object that tells of its own changes, such as a text, or none. What the object tells is told on, with
// the object as old and new value.
template <class T>
class TBindableObject : public ABindableProperty<std::shared_ptr<T>> {
  using Pointer = std::shared_ptr<T>;

 public:
  TBindableObject() = default;
  explicit TBindableObject(Pointer value) : ABindableProperty<Pointer>(std::move(value)) { Follow(); }
  ~TBindableObject() { Unfollow(); }

  void operator=(Pointer value) {
    if (this->m_value == value) return;
    Unfollow();
    const Pointer old = std::exchange(this->m_value, value);
    this->m_changed(old, value);
    Follow();
  }

 private:
  // A listener may have set another object by now, which is followed already.
  void Follow() {
    if (!m_isFollowing && this->m_value) this->m_value->OnValueChanged(this, &TBindableObject::TellOn);
    m_isFollowing = this->m_value != nullptr;
  }
  void Unfollow() {
    if (m_isFollowing) this->m_value->RemoveHandler(this, &TBindableObject::TellOn);
    m_isFollowing = false;
  }
  void TellOn() {
    const Pointer object = this->m_value;
    this->m_changed(object, object);
  }

  bool m_isFollowing = false;
};

}  // namespace game
