// Opens and closes all views by name:
//
//   UIManager::OpenView(UIViewName::AddEnergyView);
//   UIManager::OpenView<MessageBox>({.TitleKey = "Exit_Game"});
//
//   m_coins = UIManager::OpenView(UIViewName::CoinView, {.parent = m_coinRoot});
//   UIManager::CloseView(m_coins);
//
// A view's template says what it is: unique or pooled, the type that decides where it lies and what it does
// to others, and whether the player's way back closes it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Hold.h"
#include "core/TMonoSingleton.h"
#include "ui/IUIView.h"
#include "ui/PopupQueues.h"

namespace game {

class UIViewPool;

struct ViewOptions {
  Transform* parent = nullptr;  // none: the canvas of the view's type
  Action opened;                // when its show animation has ended
  Action closed;                // when it has closed
};

class UIManager : public TMonoSingleton<UIManager> {
 public:
  UIManager();
  ~UIManager() override;

  // Builds the canvases. Once.
  static void Init();

  // Without parameters, a unique view keeps those it had last. An open unique view is closed first, with its
  // callbacks. None, with an error in the log, when the template is no such view; a name without a template
  // or parameters that the view doesn't take throw.
  static OpenedView OpenView(std::string_view viewName, std::any parameters = {}, ViewOptions options = {});
  static OpenedView OpenView(std::string_view viewName, ViewOptions options);
  // One that is called like its class.
  template <class T>
  static OpenedView OpenView(typename T::Params parameters, ViewOptions options = {}) {
    return OpenView(engine::detail::RecordName(typeid(T)), std::move(parameters), std::move(options));
  }

  // Closing one that isn't open does nothing, and doesn't call back.
  static void CloseView(IUIView* view, Action cb = nullptr);
  // Of a view that isn't unique, this destroys the copies that nobody uses.
  static void CloseView(std::string_view viewName, Action cb = nullptr);
  // Only when it is the uppermost of its stack. showLast: the one below is shown again.
  static void CloseCurrent(UIViewType type, std::string_view viewName, bool showLast, Action cb = nullptr);
  static void ClearStack(UIViewType type);
  // All but those that were opened below a parent of their own.
  static void ClearAllView();
  static void ClearAllViewBesidesMask();
  static void CloseTrapOperatView();

  static constexpr const char* kGlobeQueue = "LevelSelectScene";  // is shown when the globe comes into sight

  // Popups that wait for a screen. Flush opens them one after another, as long as the condition holds.
  static void EnqueuePopupWindow(const std::string& queueName, std::string viewName, bool push2Top = false);
  // The record has an operator==.
  template <class TParams>
  static void EnqueueDataPopupWindow(const std::string& queueName, std::string viewName, TParams parameters,
                                     bool push2Top = false) {
    const auto areEqual = [](const std::any& a, const std::any& b) {
      return *std::any_cast<TParams>(&a) == *std::any_cast<TParams>(&b);
    };
    Instance().m_popups.Enqueue(queueName, {std::move(viewName), std::move(parameters), areEqual}, push2Top);
  }
  static RoutineHandle FlushPopupWindowQueue(const std::string& queueName,
                                             std::function<bool()> flushCondition = nullptr);

  // Hides all that can be seen, and shows it again.
  static void HideAllView();
  static void ShowAllHidenView();

  // A unique view that has been made, open or not; else none.
  static IUIView* GetUniqueOpeningView(std::string_view viewName);
  // The same, but only while it is open, be it hidden.
  template <class T = IUIView>
  static T* FindOpen(std::string_view viewName) {
    IUIView* view = GetUniqueOpeningView(viewName);
    return view && !view->IsClosed() ? view->As<T>() : nullptr;
  }
  // The same, but only while it is open and seen.
  static IUIView* FindSeen(std::string_view viewName) {
    IUIView* view = GetUniqueOpeningView(viewName);
    return view && view->IsActived() ? view : nullptr;
  }
  // In the order of opening, those below a parent too. ClearAllView leaves them in.
  static int GetOpeningUIViewCount();
  static IUIView* GetOpeningUI(int index);
  // The size of the type's canvas in its own units.
  static Vec2 GetReferenceResolution(UIViewType type);
  static void BringViewToTop(IUIView& view);

  // Widgets hear the pointer while nobody holds it, or while somebody insists: for what only the player can
  // close.
  [[nodiscard]] static Hold HoldInput();
  [[nodiscard]] static Hold InsistOnInput();
  // Holds it and lets it go in separate steps.
  static void ActiveInput(bool active);
  static bool CheckIsUIInputActive();
  // For a new level.
  static void ForgetHolds();

  // Whether something lies above the world that the player has to deal with first: a menu, a card, the
  // curtain; or nothing hears him at all. Keys that are meant for the world ask this; so do presses, which
  // UIUtilities compares with what lies below the finger.
  static bool IsWorldCovered();
  // The same for what is meant for a view.
  static bool IsCovered(const IUIView& view);
  static Camera& UICamera();

  void OnFrame() override;

 private:
  friend class IUIView;
  using Views = std::vector<Ref<IUIView>>;

  void BuildRoots();
  void SetCanvasScaler();
  UIRect& Root(UIViewType type) const;
  void OnReloadArchive() { m_popups.Clear(); }
  // None when its template holds no view.
  UIViewPool* FindPool(std::string_view viewName);
  void MakeRoom(IUIView& view);
  void AddToLists(IUIView& view, bool isByType);
  void Forget(IUIView& view);
  void TakeBack(IUIView& view);  // one that has closed
  void CloseAllBut(std::string_view viewName);
  void CancelTopView();
  void UpdateInput();
  // The uppermost widget that keeps the player from the world; none while there is none.
  const Transform* Cover() const;
  // The canvas, and the place on it of the view that the node belongs to: larger ones lie above.
  std::pair<UIViewType, size_t> PlaceOf(const Transform& node) const;

  std::vector<Ref<UIRect>> m_roots;  // by type
  Ref<Camera> m_camera;
  Ref<PointerModule> m_eventSystem;
  Holds m_deaf, m_insisting;
  Int2 m_screenSize;

  std::unordered_map<std::string, std::unique_ptr<UIViewPool>> m_pools;
  Views m_openingView;                // in the order of opening
  Views m_openingViewWithoutChildUI;  // those that lie on the canvas of their type
  Ref<IUIView> m_singleView;          // the InfoPanel
  Views m_viewStack;                  // the CtrlPanels, the uppermost last
  Views m_cancelReactViewStack;
  std::vector<OpenedView> m_hidingViews;
  PopupQueues m_popups;
};

}  // namespace game
