// The parts of a view, found by their path when the view is made:
//
//   Widget<Button> m_close{this, "Panel/CloseBtn"};
//   Widget<Text> m_title{this, "Panel/Title"}, m_price{this, "Panel/Price"};
//   Widget<SceneObject> m_redPoint{this, "Panel/Red"};
//   Widget<Button> m_buy{this, "Panel/BuyBtn", {this, &BuyCheckView::Buy}};  // what a click does
//
// They are there from InitOnce on. One that the template lacks is told in the log, and by ./test data.
#pragma once

#include <string>
#include <typeinfo>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/SceneObject.h"

namespace game {

class IUIView;

// The type of a widget: how it is found on its object, and its name.
struct WidgetKind {
  Object* (*find)(SceneObject& object);  // the object itself, or a component of it
  const std::type_info& type;
  template <class T>
  static WidgetKind Of();
};

class WidgetBase {
 public:
  WidgetBase(const WidgetBase&) = delete;
  WidgetBase& operator=(const WidgetBase&) = delete;

  // None, and what is wrong, when there is none below the root.
  static Object* LookUp(Transform& root, std::string_view path, WidgetKind kind, std::string& problem);

  bool LookUp(Transform& root, std::string& problem) {
    m_found = LookUp(root, m_path, m_kind, problem);
    return m_found != nullptr;
  }
  void HearClicks() const;

 protected:
  WidgetBase(IUIView* view, const char* path, WidgetKind kind);
  Ref<Object> m_found;
  Delegate<void()> m_clicked;

 private:
  const char* m_path;
  WidgetKind m_kind;
};

template <class T>
class Widget : public WidgetBase {
 public:
  // The empty path is the view's own object.
  Widget(IUIView* view, const char* path) : WidgetBase(view, path, WidgetKind::Of<T>()) {}
  // A component of a button, which a click concerns.
  Widget(IUIView* view, const char* path, Delegate<void()> clicked) : Widget(view, path) {
    m_clicked = std::move(clicked);
  }

  T* Get() const { return static_cast<T*>(m_found.Get()); }
  operator T*() const { return Get(); }
  // These throw when it isn't there.
  operator T&() const { return static_cast<T&>(*m_found); }
  T& operator*() const { return *this; }
  T* operator->() const { return &static_cast<T&>(*m_found); }
};

template <class T>
WidgetKind WidgetKind::Of() {
  const auto find = [](SceneObject& object) -> Object* {
    if constexpr (std::is_same_v<T, SceneObject>)
      return &object;
    else
      return object.Get<T>();
  };
  return {find, typeid(T)};
}
// Made in Widget.cpp, so that whoever opens a view needn't include its widgets.
extern template WidgetKind WidgetKind::Of<Button>();
extern template WidgetKind WidgetKind::Of<Dropdown>();
extern template WidgetKind WidgetKind::Of<Image>();
extern template WidgetKind WidgetKind::Of<InputField>();
extern template WidgetKind WidgetKind::Of<RecyclingList>();
extern template WidgetKind WidgetKind::Of<ScrollView>();
extern template WidgetKind WidgetKind::Of<Slider>();
extern template WidgetKind WidgetKind::Of<Text>();
extern template WidgetKind WidgetKind::Of<Toggle>();
extern template WidgetKind WidgetKind::Of<ToggleGroup>();
extern template WidgetKind WidgetKind::Of<UIRect>();
extern template WidgetKind WidgetKind::Of<WidgetGroup>();

}  // namespace game
