/*
 * Opens, hides and closes views by name, and settles whether widgets hear the pointer and which
 * view gets the way back. Init builds a canvas for each type but None; FindPool makes a pool for a
 * name on first use. OpenView takes a view from its pool, lets the type's rule close or hide
 * others, then lists, places and opens it. CloseView and CloseCurrent take a view out of the lists
 * before they call its Close, and TakeBack returns a closed one to its pool. The holds on input
 * meet in UpdateInput, which switches the pointer module.
 */
#include "ui/UIManager.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "core/events/ArchiveEvent.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/PointerModule.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/scene/Layers.h"
#include "ui/UIViewPool.h"
#include "ui/UIViewRegistry.h"

namespace game {

REGISTER_CLASS(UIManager)

namespace {

// A callback of a closing view may open the next one, which has to go as well. One that always comes back
// stays after so many times.
constexpr int kMostRounds = 4;

bool Contains(const std::vector<Ref<IUIView>>& views, const IUIView& view) {
  return std::find(views.begin(), views.end(), &view) != views.end();
}

}  // namespace

// Both sets report to the same method and the reported value goes unused, because the pointer's
// state depends on the two together.
UIManager::UIManager()
    : m_deaf([this](bool) { UpdateInput(); }), m_insisting([this](bool) { UpdateInput(); }) {}
// Defined here because m_pools owns UIViewPool objects, and the header only declares that class.
UIManager::~UIManager() = default;

// Canvases

void UIManager::Init() {
  UIManager& self = Instance();
  // Filled roots are the sign that this has run, so a second call adds neither a listener nor
  // canvases.
  if (!self.m_roots.empty()) return;
  EventManager_::Instance().AddEventListener<ArchiveEvent::Load>({&self, &UIManager::OnReloadArchive});
  self.BuildRoots();
  Log::Info("Init the UI Manager");
}

void UIManager::BuildRoots() {
  const int layer = Layers::Find("UI");
  const auto make = [layer](std::string name, Transform& parent, const ClassInfo& transform) -> SceneObject& {
    SceneObject& object = SceneObject::Create(std::move(name), &parent, transform);
    object.SetLayer(layer);
    return object;
  };
  Transform& group = make("UIGroup", GetTransform(), ClassOf<Transform>()).GetTransform();

  Camera& camera = make("UICamera", group, ClassOf<Transform>()).Add<Camera>();
  camera.depth = 100;
  camera.clear = CameraClear::Depth;
  camera.orthographic = true;
  camera.orthographicSize = 540;
  camera.nearPlane = -1000;
  camera.farPlane = 1000;
  camera.layers = Layers::Mask(layer);
  camera.shadows = camera.postProcessing = false;
  m_camera = &camera;

  // An object of this name has to go before ours is made, since the search afterwards could find
  // the new one.
  if (SceneObject* other = FindObject("EventSystem")) DestroyNow(other);
  m_eventSystem = &make("EventSystem", group, ClassOf<Transform>()).Add<PointerModule>();

  m_roots.resize(1);  // the type None has no canvas
  // The order of this loop makes a root's index equal to its type's number, on which Root and
  // PlaceOf rely. Type 1 gets the distance -140, type 2 gets -280.
  for (int type = 1; type <= static_cast<int>(UIViewType::UIViewPool); ++type) {
    const std::string name = ToText(static_cast<UIViewType>(type));
    SceneObject& root = make(name + "Root", group, ClassOf<UIRect>());
    m_roots.emplace_back(root.GetTransform().As<UIRect>());
    root.Add<HitTester>();
    Canvas& canvas = root.Add<Canvas>();
    canvas.SetSortingLayer(name);
    // Models that a view shows stand before it, but behind those above it.
    canvas.SetCamera(&camera, -140.0f * static_cast<float>(type));
  }
  // Nothing runs while it waits.
  Root(UIViewType::UIViewPool).Owner().SetActive(false);
  SetCanvasScaler();
}

// Narrow screens are as many units wide as the reference, wide ones as many high.
void UIManager::SetCanvasScaler() {
  // The size is kept so that OnFrame calls this again only after a change. An aspect of 14:9 gives
  // a match of 0, 16:9 gives 0.5 and 18:9 gives 1.
  m_screenSize = Screen::Size();
  const float aspect = static_cast<float>(m_screenSize.x) / static_cast<float>(m_screenSize.y);
  for (UIRect* root : m_roots)
    if (root) root->GetComponent<Canvas>()->SetMatch((aspect - 1.5555556f) / 0.44444445f);
}

// Not for None, whose slot is null. OpenView turns away a view of that type without a parent
// before it gets here.
UIRect& UIManager::Root(UIViewType type) const {
  if (m_roots.empty()) throw std::logic_error("[UI] UIManager::Init hasn't run");
  return *m_roots[static_cast<size_t>(type)];
}

Vec2 UIManager::GetReferenceResolution(UIViewType type) { return Instance().Root(type).Size(); }
Camera& UIManager::UICamera() { return *Instance().m_camera; }

void UIManager::OnFrame() {
  if (m_roots.empty()) return;
  if (m_screenSize != Screen::Size()) SetCanvasScaler();
  if (Input::WentDown(Key::Escape)) CancelTopView();
}

// The view that was opened last, unless another one has come to lie over it: then that one, if it takes the
// way back at all.
void UIManager::CancelTopView() {
  if (m_cancelReactViewStack.empty()) return;
  IUIView* view = m_cancelReactViewStack.back();
  if (view && IsCovered(*view)) {
    // A cover that belongs to no view in this list swallows the key: nothing is cancelled, not
    // even the view below it. The search starts at the end, so that the view opened later wins.
    const Transform* cover = Cover();
    const auto owner =
        std::find_if(m_cancelReactViewStack.rbegin(), m_cancelReactViewStack.rend(),
                     [&](const auto& other) { return cover->IsChildOf(other->GetTransform()); });
    view = owner == m_cancelReactViewStack.rend() ? nullptr : owner->Get();
  }
  if (view) view->Cancel();
}

// What lies above the world

// Whatever keeps the player from the world fills the screen, and so takes the pointer in its corners too.
const Transform* UIManager::Cover() const {
  // The comparison relies on the order of the enum: types below CtrlPanel don't count as a cover,
  // nor do widgets outside the canvases, for which PlaceOf gives None.
  for (const Graphic* hit : PointerModule::HitTest({1, 1}))
    if (PlaceOf(hit->GetTransform()).first >= UIViewType::CtrlPanel) return &hit->GetTransform();
  return nullptr;
}

bool UIManager::IsWorldCovered() { return !CheckIsUIInputActive() || Instance().Cover(); }

bool UIManager::IsCovered(const IUIView& view) {
  const UIManager& self = Instance();
  const Transform* cover = self.Cover();
  // Pairs compare by canvas first and by place on it second: {3, 0} lies above {2, 5}, and {3, 1}
  // above {3, 0}. A view whose own widget is the cover has an equal place, so it isn't covered by
  // itself.
  return cover && self.PlaceOf(*cover) > self.PlaceOf(view.GetTransform());
}

std::pair<UIViewType, size_t> UIManager::PlaceOf(const Transform& node) const {
  // Climbs to the node directly below a canvas, so a view that was opened inside another one takes
  // the place of the outer view.
  for (const Transform* at = &node; at->Parent(); at = at->Parent())
    for (size_t type = 1; type < m_roots.size(); ++type)
      if (m_roots[type] == at->Parent()) return {static_cast<UIViewType>(type), at->SiblingIndex()};
  return {UIViewType::None, 0};
}

// The pointer

Hold UIManager::HoldInput() { return Instance().m_deaf.Take(); }
Hold UIManager::InsistOnInput() { return Instance().m_insisting.Take(); }

void UIManager::ActiveInput(bool active) {
  // One fixed name ties the two calls together, as no Hold object passes between them.
  constexpr const char* kSwitch = "ActiveInput";
  active ? Instance().m_deaf.Drop(kSwitch) : Instance().m_deaf.Keep(kSwitch);
}

void UIManager::ForgetHolds() {
  Instance().m_deaf.Forget();
  Instance().m_insisting.Forget();
  Instance().UpdateInput();
}

void UIManager::UpdateInput() {
  // Insisting outweighs any number of holds: with one hold the module is off, with one hold and
  // one that insists it is on. Before BuildRoots there is no module to switch.
  if (m_eventSystem) m_eventSystem->SetEnabled(!m_deaf.IsHeld() || m_insisting.IsHeld());
}

bool UIManager::CheckIsUIInputActive() {
  const auto& module = Instance().m_eventSystem;
  return !module || module->IsEnabled();
}

// Opening

OpenedView UIManager::OpenView(std::string_view viewName, ViewOptions options) {
  return OpenView(viewName, std::any(), std::move(options));
}

OpenedView UIManager::OpenView(std::string_view viewName, std::any parameters, ViewOptions options) {
  UIManager& self = Instance();
  UIViewPool* pool = self.FindPool(viewName);
  if (!pool) return {};
  // The checks below read the template's view, so that a refusal happens before a view is taken
  // from the pool or any other is closed.
  const IUIView& original = pool->Original();
  if (!options.parent && original.viewType == UIViewType::None) {
    Log::Error("[UI]: UIViewType.None view '{0}' must sent parent explicitly.", viewName);
    return {};
  }
  // The type has to match exactly, without conversions; empty parameters pass.
  if (parameters.has_value() && parameters.type() != original.ParametersType())
    throw std::invalid_argument(Format("[UI] the view '{0}' takes other parameters", viewName));

  Transform& parent = options.parent ? *options.parent : self.Root(original.viewType);
  IUIView& view = pool->Pop(self.Root(UIViewType::InfoPanel));
  // Callbacks of the earlier opening may run here and change the lists, so this comes before the
  // view is entered in them.
  view.End();
  // A view with a parent of its own is part of something else, so it neither closes the single
  // view nor joins the stack.
  if (!options.parent) self.MakeRoom(view);
  self.AddToLists(view, !options.parent);
  view.GetTransform().SetParent(&parent, false);
  if (view.viewType == UIViewType::PopupWnd) BringViewToTop(view);
  // Comes last, so that whatever runs on opening finds the view listed and in its place.
  const int opening = view.Open(std::move(parameters), std::move(options.opened), std::move(options.closed));
  return {&view, opening};
}

UIViewPool* UIManager::FindPool(std::string_view viewName) {
  const std::string name(viewName);
  if (const auto known = m_pools.find(name); known != m_pools.end()) return known->second.get();
  const std::string path = UIViewRegistry::Instance().GetPath(name);
  const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>(path);
  IUIView* original = source ? source->Root().Get<IUIView>() : nullptr;
  // A failure leaves no entry in m_pools, so the next call with this name looks for the template
  // again.
  if (!original) {
    Log::Error("[UI]: the template of '{0}' holds no IUIView component", name);
    return nullptr;
  }
  return (m_pools[name] = std::make_unique<UIViewPool>(name, source, *original)).get();
}

// What its type does to the views that are open.
void UIManager::MakeRoom(IUIView& view) {
  const UIControlType rule = UIViewTypeInfo::GetControlType(view.viewType);
  if (rule == UIControlType::Single) {
    // CloseView clears m_singleView before callbacks run, so a value found here in the next round
    // is a view that such a callback opened. If closing A opens B, the second round closes B.
    for (int round = 0; round < kMostRounds && m_singleView && m_singleView != &view; ++round)
      CloseView(m_singleView);
    m_singleView = &view;
  } else if (rule == UIControlType::Stack) {
    // Hidden rather than closed: CloseCurrent shows it again once the view above it goes.
    if (!m_viewStack.empty()) m_viewStack.back()->Hide();
    if (!Contains(m_viewStack, view)) m_viewStack.emplace_back(&view);
  }
}

void UIManager::AddToLists(IUIView& view, bool isByType) {
  if (isByType) {
    std::erase(m_openingViewWithoutChildUI, &view);
    m_openingViewWithoutChildUI.emplace_back(&view);
  }
  // The view may still be listed from an earlier opening, as CloseAllBut leaves it in; it then
  // keeps its old position.
  if (!Contains(m_openingView, view)) m_openingView.emplace_back(&view);
  if (view.isReactWithCancel && !Contains(m_cancelReactViewStack, view))
    m_cancelReactViewStack.emplace_back(&view);
}

void UIManager::BringViewToTop(IUIView& view) {
  Transform& transform = view.GetTransform();
  // A view below a parent of its own keeps its order among that parent's children.
  if (Instance().m_roots[static_cast<size_t>(view.viewType)] == transform.Parent())
    transform.SetAsLastSibling();
}

// Closing. A view leaves all lists before its hooks run, since they may open it again.

void UIManager::Forget(IUIView& view) {
  // Destroyed views are dropped along the way, so CloseCurrent can use the new end of the stack
  // without a check for null.
  const auto isGone = [&](const Ref<IUIView>& other) { return !other || other == &view; };
  for (Views* views : {&m_openingView, &m_openingViewWithoutChildUI, &m_viewStack, &m_cancelReactViewStack})
    std::erase_if(*views, isGone);
  if (m_singleView == &view) m_singleView = nullptr;
}

void UIManager::TakeBack(IUIView& view) {
  // The pool's canvas is inactive, so the view rests there until it is popped again.
  if (const auto pool = m_pools.find(view.ViewName()); pool != m_pools.end())
    pool->second->Push(view, Root(UIViewType::UIViewPool));
}

void UIManager::CloseView(IUIView* view, Action cb) {
  if (!view) return;
  UIManager& self = Instance();
  // Only the uppermost view uncovers another. With A, B and C stacked, closing C shows B, while
  // closing B just takes it out and leaves C as it is.
  if (!self.m_viewStack.empty() && self.m_viewStack.back() == view)
    return CloseCurrent(view->viewType, view->ViewName(), true, std::move(cb));
  self.Forget(*view);
  view->Close(std::move(cb));
}

void UIManager::CloseView(std::string_view viewName, Action cb) {
  const auto found = Instance().m_pools.find(std::string(viewName));
  if (found == Instance().m_pools.end()) return;
  UIViewPool& pool = *found->second;
  pool.Clear();
  // Unique gives null when there is no such view; then nothing closes and cb isn't called.
  CloseView(pool.Unique(), std::move(cb));
}

void UIManager::CloseCurrent(UIViewType type, std::string_view viewName, bool showLast, Action cb) {
  UIManager& self = Instance();
  Views& stack = self.m_viewStack;
  if (stack.empty() || stack.back()->viewType != type || stack.back()->ViewName() != viewName) return;
  // Taken before Forget, which removes this entry and makes the view below the new end of the
  // stack.
  IUIView& view = *stack.back();
  self.Forget(view);
  if (showLast && !stack.empty()) stack.back()->Show();
  view.Close(std::move(cb));
}

void UIManager::ClearStack(UIViewType type) {
  // Works on a copy, because Forget and the callbacks change the stack. Nothing below is shown in
  // between, and views that callbacks push meanwhile stay.
  const Views stack = Instance().m_viewStack;
  for (size_t i = stack.size(); i-- > 0;) {
    IUIView* view = stack[i];
    if (!view || view->viewType != type) continue;
    Instance().Forget(*view);
    view->Close(nullptr);
  }
}

void UIManager::ClearAllView() { Instance().CloseAllBut(""); }
void UIManager::ClearAllViewBesidesMask() { Instance().CloseAllBut(UIViewName::Mask); }

// They stay in the list of opened views.
void UIManager::CloseAllBut(std::string_view viewName) {
  m_singleView = nullptr;
  m_viewStack.clear();
  m_cancelReactViewStack.clear();
  for (int round = 0; round < kMostRounds; ++round) {
    // The list is emptied before anything closes, so it collects what callbacks open. If closing A
    // opens B, the next round finds B there and closes it. The view that is spared is entered
    // again first.
    const Views views = std::exchange(m_openingViewWithoutChildUI, {});
    for (IUIView* view : views)
      if (view && view->ViewName() == viewName) m_openingViewWithoutChildUI.emplace_back(view);
    for (size_t i = views.size(); i-- > 0;)
      if (views[i] && views[i]->ViewName() != viewName) views[i]->Close(nullptr);
  }
}

void UIManager::CloseTrapOperatView() {
  CloseView(UIViewName::TrapControl);
  CloseView(UIViewName::TrapOperationView);
}

// Hiding

void UIManager::HideAllView() {
  UIManager& self = Instance();
  const Views views = self.m_openingView;
  for (size_t i = views.size(); i-- > 0;) {
    // The parts of a closed view stay open with it. They would be missing if nobody showed them again.
    if (!views[i] || !views[i]->IsActived() || !views[i]->Owner().IsActive()) continue;
    // Only views seen now are noted, so one that the stack had hidden before stays hidden later.
    // Opened as A, B, C, they are noted as C, B, A, and ShowAllHidenView, which also walks
    // backwards, shows A first.
    self.m_hidingViews.emplace_back(views[i]);
    views[i]->Hide();
  }
}

void UIManager::ShowAllHidenView() {
  // Emptying the list makes a second call do nothing. Views that were closed or shown in the
  // meantime are passed over.
  const auto views = std::exchange(Instance().m_hidingViews, {});
  for (size_t i = views.size(); i-- > 0;)
    if (views[i].IsOpen() && views[i]->IsHide()) views[i]->Show();
}

// Questions

IUIView* UIManager::GetUniqueOpeningView(std::string_view viewName) {
  const auto pool = Instance().m_pools.find(std::string(viewName));
  return pool == Instance().m_pools.end() ? nullptr : pool->second->Unique();
}

int UIManager::GetOpeningUIViewCount() { return static_cast<int>(Instance().m_openingView.size()); }

IUIView* UIManager::GetOpeningUI(int index) {
  const Views& views = Instance().m_openingView;
  // An index outside the list gives null, which helps callers that close views while they count
  // through them.
  return index >= 0 && index < static_cast<int>(views.size()) ? views[static_cast<size_t>(index)].Get()
                                                              : nullptr;
}

// Popups

void UIManager::EnqueuePopupWindow(const std::string& queueName, std::string viewName, bool push2Top) {
  Instance().m_popups.Enqueue(queueName, {std::move(viewName), {}, nullptr}, push2Top);
}

RoutineHandle UIManager::FlushPopupWindowQueue(const std::string& queueName,
                                               std::function<bool()> flushCondition) {
  return Instance().m_popups.Flush(queueName, std::move(flushCondition));
}

}  // namespace game
