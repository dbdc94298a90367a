/*
 * Takes a view from opening to closing and calls its hooks on the way. Open shows it, runs PreInit
 * and Init, and reaches Opened at once or after an animation; Close runs PreClear and reaches
 * FinishClose in the same two ways. Hooks may close the view or open it again, so m_opening
 * numbers the openings, and the code compares its own number before it goes on. m_isClosed is set
 * as soon as closing begins, while m_isClosing lasts until FinishClose.
 */
#include "ui/IUIView.h"

#include "engine/base/Log.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Time.h"
#include "ui/ChildViews.h"
#include "ui/PoppingPart.h"
#include "ui/UIManager.h"

namespace game {

void IUIView::OnCreate() {
  if (IsModifyName) Owner().SetName(Class().shortName);
  m_canvas = GetComponent<Canvas>();
  for (const std::string& problem : LookUpWidgets(GetTransform())) Log::Write(LogLevel::Error, problem);
  // Needs the widgets that were just looked up, and comes before InitOnce, which may use them.
  for (const WidgetBase* widget : m_widgets) widget->HearClicks();
  InitOnce();
}

std::vector<std::string> IUIView::LookUpWidgets(Transform& root) {
  std::vector<std::string> problems;
  for (WidgetBase* widget : m_widgets)
    if (std::string problem; !widget->LookUp(root, problem)) problems.push_back(std::move(problem));
  return problems;
}

void IUIView::OnFrame() {
  if (!m_isActived) return;
  Refresh();
  // Refresh may have closed or hidden the view, hence the second look at m_isActived. Open sets
  // the seconds to infinity, which no subtraction lessens, so only CloseAfter makes them run out.
  if (m_isActived && (m_secondsLeft -= Time::UnscaledDelta()) <= 0) CloseSelf();
}

void IUIView::OnDestroy() {
  m_animation.Stop();
  // From here on IsStillOpen and IsStillClosing are false, so a routine that still wakes up does
  // nothing more.
  m_isClosed = true;
  m_isClosing = false;
  if (UIManager::Exists()) UIManager::Instance().Forget(*this);
}

// Opening

int IUIView::Open(std::any parameters, Action opened, Action closed) {
  if (!m_isClosed) {  // the end of its last opening has begun a new one
    Log::Warning("[{0}] {1} is already active.", "IUIView", Class().shortName);
    return m_opening;
  }
  // Without new parameters, those of the previous opening stay in force.
  if (parameters.has_value()) m_parameters = std::move(parameters);
  m_closeCallback = std::move(closed);
  m_secondsLeft = std::numeric_limits<float>::infinity();
  m_isClosed = false;
  // A routine left over from opening 4 finds 5 here and stops.
  const int opening = ++m_opening;
  // Undoes what Close did before the hide animation.
  HearPointer(true);
  m_subscriptions.Clear();  // of an opening that has begun this one as it ended
  CloseParts();
  Show();
  if (IsStillOpen(opening)) PreInit();
  if (IsStillOpen(opening)) Init();
  if (!IsStillOpen(opening)) return opening;
  // Without an animation, the opened callback runs before the caller has received the number of
  // the opening.
  if (!Has(kShowAnimation) && !m_poppingPart) {
    Opened(opening, opened);
    return opening;
  }
  RoutineHandle animation = UIManager::Instance().StartRoutine(PlayShowAnimation(opening, std::move(opened)));
  // If the view has closed meanwhile, m_animation may already hold the handle of another
  // animation, which must not be overwritten.
  if (IsStillOpen(opening))
    m_animation = animation;
  else
    animation.Stop();  // its first step has closed the view
  return opening;
}

Routine IUIView::PlayShowAnimation(int opening, Action opened) {
  if (Has(kShowAnimation))
    co_await ShowAnimation();
  else
    co_await m_poppingPart->Grow();
  if (!IsStillOpen(opening)) co_return;
  // Cleared first, because Opened may lead to Close, which would otherwise stop the very routine
  // that is running here.
  m_animation = {};
  Opened(opening, opened);
}

void IUIView::Opened(int opening, const Action& opened) {
  AfterAnimationInit();
  if (opened && IsStillOpen(opening)) opened();
}

// Closing. Each of the view's hooks may open it again.

void IUIView::Close(Action closed, bool isAnimated) {
  // A second request is dropped together with its callback.
  if (m_isClosed) return;
  m_isActived = m_isHide = false;
  // Set before PreClear, so that a Close from within that hook returns at once.
  m_isClosed = m_isClosing = true;
  m_closeRequest = std::move(closed);
  m_animation.Stop();
  const int opening = m_opening;
  engine::detail::Guarded(*this, "PreClear", [this] { PreClear(); });
  if (!IsStillClosing(opening)) return;
  const bool takesTime = Has(kHideAnimation) || (m_poppingPart && m_poppingPart->Shrinks());
  if (!isAnimated || !takesTime) return FinishClose();
  HearPointer(false);
  RoutineHandle animation = UIManager::Instance().StartRoutine(PlayHideAnimation(opening));
  if (IsStillClosing(opening))
    m_animation = animation;
  else
    animation.Stop();
}

Routine IUIView::PlayHideAnimation(int opening) {
  if (Has(kHideAnimation))
    co_await HideAnimation();
  else
    co_await m_poppingPart->Shrink();
  if (!IsStillClosing(opening)) co_return;
  m_animation = {};
  FinishClose();
}

void IUIView::FinishClose() {
  // Cleared before any hook runs, so that an End called from Clear doesn't finish the closing a
  // second time.
  m_isClosing = false;
  const int opening = m_opening;
  // Both callbacks are taken out before the hooks run. If Clear opens the view again, Open stores
  // a new m_closeCallback, which must wait for the end of that opening.
  const Action request = std::exchange(m_closeRequest, nullptr);
  const Action callback = std::exchange(m_closeCallback, nullptr);
  CloseParts();
  engine::detail::Guarded(*this, "Clear", [this] { Clear(); });
  // If the view was opened again meanwhile, say as 8 after 7, cleaning up would end the new
  // opening's subscriptions, hide it and give it back while in use. The callbacks of the old one
  // still run.
  if (opening == m_opening) {
    m_subscriptions.Clear();
    Hide();
    UIManager::Instance().TakeBack(*this);
  }
  if (request) request();
  if (callback) callback();
}

void IUIView::CloseParts() {
  for (OpenedParts* parts : m_parts) parts->Close();
}

// An open view closes without animation, one being animated away skips the rest of it, and one
// that has closed completely is left alone.
void IUIView::End() {
  if (!m_isClosed) return Close(nullptr, false);
  if (!m_isClosing) return;
  m_animation.Stop();
  FinishClose();
}

void IUIView::CloseSelf() { UIManager::CloseView(this); }

void IUIView::CloseWith(Action answer) {
  if (m_isClosed) return;
  CloseSelf();
  if (answer) answer();
}

// Operations of an open view

void IUIView::Show() {
  if (m_isClosed) return;  // somebody wants it back who hasn't heard of its end
  m_isActived = true;
  m_isHide = false;
  SetDrawn(true);
}

void IUIView::Hide() {
  if (m_isHide) return;
  MarkHidden();
  SetDrawn(false);
}

void IUIView::SetDrawn(bool isDrawn) {
  // With a canvas the object itself stays active and only its picture goes; OnFrame then relies on
  // m_isActived to hold Refresh back.
  if (m_canvas)
    m_canvas->SetEnabled(isDrawn);
  else
    Owner().SetActive(isDrawn);
}

void IUIView::Cancel() {
  if (isReactWithCancel && !m_isHide && m_isActived) CloseSelf();
}

void IUIView::ResetView(std::any parameters) {
  // The opening goes on: m_opening keeps its number, and neither PreClear nor Clear runs before
  // Init does so again.
  if (parameters.has_value()) m_parameters = std::move(parameters);
  CloseParts();
  PreInit();
  Init();
}

void IUIView::HearPointer(bool hears) {
  WidgetGroup* group = GetComponent<WidgetGroup>();
  // A view without a group hears the pointer anyway, so one is added only to make it deaf.
  if (!group && !hears) group = &Owner().Add<WidgetGroup>();
  if (group) group->SetHearsPointer(hears);
}

Object* IUIView::Find(Transform* parent, std::string_view path, WidgetKind kind) const {
  if (!parent) {
    Log::Error("[UI] parent is null");
    return nullptr;
  }
  std::string problem;
  Object* found = WidgetBase::LookUp(*parent, path, kind, problem);
  if (!found) Log::Write(LogLevel::Error, problem);
  return found;
}

}  // namespace game
