// Base of all screens, popups and parts that are opened by name. Write views on UIView.h.
#pragma once

#include <any>

#include "core/Subscriptions.h"
#include "engine/base/Delegate.h"
#include "ui/UIViewType.h"
#include "ui/Widget.h"

namespace game {

using Action = Delegate<void()>;

class OpenedParts;
class PoppingPart;

class IUIView : public Component {
 public:
  // What a view does, in the order it is asked to. Overrides are public.

  // Once, when the view is made. Its widgets are there.
  virtual void InitOnce() {}
  // In the first frame after that.
  virtual void InitOnceLate() {}
  // At each opening. The view may close itself here. PreInit is for classes that views share.
  virtual void PreInit() {}
  virtual void Init() {}
  // Runs on, in real time, while the game is paused. Only a class's own animations are played, not those of
  // the class it extends.
  virtual Routine ShowAnimation() { return {}; }
  virtual void AfterAnimationInit() {}
  // In every frame while it is open and seen.
  virtual void Refresh() {}
  virtual void PreClear() {}
  virtual Routine HideAnimation() { return {}; }
  // When it has closed, and its ChildViews before it: lets go of what else Init took. What it listens to ends
  // by itself.
  virtual void Clear() {}

  // Of an open view, without closing it.
  virtual void Show();
  virtual void Hide();
  // The player wants to go back.
  virtual void Cancel();

  void CloseSelf();
  // For the buttons of a question. Only the first counts: the view is still seen while it is animated away.
  void CloseWith(Action answer);
  // Runs Init again, with new parameters if there are some.
  void ResetView(std::any parameters = {});

  const std::string& ViewName() const { return m_viewName; }
  bool IsActived() const { return m_isActived; }  // open and seen
  bool IsHide() const { return m_isHide; }
  bool IsClosed() const { return m_isClosed; }  // also while it is still being animated away
  bool IsAnimating() const { return m_animation.IsRunning(); }

  // A child, or a component of it; none, with an error in the log, when there is none. For paths that are
  // worked out; others are Widgets.
  template <class T>
  T* Get(std::string_view path) const {
    return Get<T>(&GetTransform(), path);
  }
  template <class T>
  T* Get(Transform* parent, std::string_view path) const {
    return static_cast<T*>(Find(parent, path, WidgetKind::Of<T>()));
  }

  // Set in the template.
  bool isUnique = false;  // there is only one, which is kept; of others there are as many as are open
  UIViewType viewType = UIViewType::None;
  bool isReactWithCancel = false;  // closes when the player wants to go back
  bool IsModifyName = true;        // its object is named like its class
  FIELDS(IUIView, isUnique, viewType, isReactWithCancel, IsModifyName)

  // The record that it takes.
  virtual const std::type_info& ParametersType() const = 0;
  // What its widgets lack below this object.
  std::vector<std::string> LookUpWidgets(Transform& root);

  void OnCreate() override;
  void OnStart() override { InitOnceLate(); }
  void OnFrame() override;
  void OnDestroy() override;

  template <class T>
  static uint32_t OwnHooksOf() {
    using Animation = Routine (T::*)();
    return (std::is_same_v<decltype(&T::ShowAnimation), Animation> ? kShowAnimation : 0) |
           (std::is_same_v<decltype(&T::HideAnimation), Animation> ? kHideAnimation : 0);
  }

 protected:
  const std::any& Parameters() const { return m_parameters; }
  // Counted from the view's opening, in real time, while it is seen.
  void CloseAfter(float seconds) { m_secondsLeft = seconds; }
  // The two halves of Hide, for a view that takes its time to go.
  void MarkHidden() { m_isActived = false, m_isHide = true; }
  void SetDrawn(bool isDrawn);

  Subscriptions m_subscriptions{this};  // end when it closes

 private:
  friend class OpenedParts;
  friend class OpenedView;
  friend class PoppingPart;
  friend class UIManager;
  friend class UIViewPool;
  friend class WidgetBase;
  static constexpr uint32_t kShowAnimation = kOwnHooks, kHideAnimation = kOwnHooks * 2;
  bool Has(uint32_t hook) const { return Class().hooks & hook; }

  // Gives the number of the opening.
  int Open(std::any parameters, Action opened, Action closed);
  void Close(Action closed, bool isAnimated = true);
  // At once, if it is open or being animated away.
  void End();
  Routine PlayShowAnimation(int opening, Action opened);
  Routine PlayHideAnimation(int opening);
  void Opened(int opening, const Action& opened);
  void FinishClose();
  void CloseParts();
  bool IsStillOpen(int opening) const { return !m_isClosed && opening == m_opening; }
  bool IsStillClosing(int opening) const { return m_isClosing && opening == m_opening; }
  void HearPointer(bool hears);
  Object* Find(Transform* parent, std::string_view path, WidgetKind kind) const;

  std::string m_viewName;
  std::vector<WidgetBase*> m_widgets;
  std::vector<OpenedParts*> m_parts;
  const PoppingPart* m_poppingPart = nullptr;
  Ref<Canvas> m_canvas;  // its own, if it has one
  bool m_isActived = false, m_isHide = false, m_isClosed = true;
  bool m_isClosing = false;  // Clear is still to come
  int m_opening = 0;         // counts them
  std::any m_parameters;
  float m_secondsLeft = 0;
  Action m_closeCallback;  // of the one who opened it
  Action m_closeRequest;   // of the one who closes it
  RoutineHandle m_animation;
};

// Names a view as it was opened, for whoever comes back to it later. Pooled views go from hand to hand: when
// this one has closed and is opened for somebody else, the handle is none. A unique view stays the same.
class OpenedView {
 public:
  OpenedView() = default;
  OpenedView(IUIView* view) : OpenedView(view, view ? view->m_opening : 0) {}

  IUIView* Get() const {
    return m_view && (m_view->isUnique || m_view->m_opening == m_opening) ? m_view.Get() : nullptr;
  }
  operator IUIView*() const { return Get(); }
  IUIView* operator->() const { return Ref(Get()).operator->(); }  // throws for none
  template <class T>
  T* As() const {
    IUIView* view = Get();
    return view ? view->As<T>() : nullptr;
  }
  // Whether that opening still lasts: worth a look after waiting for something.
  bool IsOpen() const { return m_view && m_view->IsStillOpen(m_opening); }

 private:
  friend class UIManager;
  OpenedView(IUIView* view, int opening) : m_view(view), m_opening(opening) {}
  Ref<IUIView> m_view;
  int m_opening = 0;
};

}  // namespace game
