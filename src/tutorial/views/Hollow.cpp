/*
 * Finds what a lesson points at, and tells whether a press on it would land. Find searches the
 * open views or the world afresh on each call, so its result holds only as long as the view or
 * object does. The builder methods return changed copies, which lets them be chained from Part or
 * Thing without touching the original.
 */
#include "tutorial/views/Hollow.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/PointerModule.h"
#include "engine/picture/Screen.h"
#include "ui/UIManager.h"
#include "ui/widgets/PenetrateEvent.h"

namespace game {

namespace {

Transform* FindUIElement(const Hollow& hollow) {
  for (int i = UIManager::GetOpeningUIViewCount() - 1; i >= 0; --i) {
    IUIView* view = UIManager::GetOpeningUI(i);
    if (!view || view->IsClosed() || view->ViewName() != hollow.targetName) continue;
    if (hollow.check && !hollow.check(*view)) continue;
    Transform* widget = view->GetTransform().Find(hollow.uiSetting.relativePath);
    // The first view that fits ends the search, even if the path leads nowhere in it; older views
    // of the same name aren't tried.
    return widget ? widget->As<UIRect>() : nullptr;
  }
  return nullptr;
}

Transform* FindWorldObj(const Hollow& hollow) {
  // A check takes the place of the name. With neither of them, the first component of the kind is
  // taken.
  const SceneObject* named =
      hollow.check || hollow.targetName.empty() ? nullptr : FindObject(hollow.targetName);
  for (Component* thing : hollow.worldObjSetting.type())
    if (hollow.check ? hollow.check(*thing) : !named || named == &thing->Owner())
      return &thing->GetTransform();
  return nullptr;
}

}  // namespace

bool Hollow::CanBePressed() const {
  Transform* target = Find();
  const UIRect* widget = target ? target->As<UIRect>() : nullptr;
  if (!widget) return false;
  const Vec2 place = Canvas::LocalToScreen(*widget, widget->LocalRect().Center());
  const Int2 window = Screen::Size();
  // A middle outside the window can't be pressed, whatever lies there.
  if (!Rect{0, 0, static_cast<float>(window.x), static_cast<float>(window.y)}.Contains(place)) return false;
  const std::vector<Graphic*> hits = PointerModule::HitTest(place);
  if (hits.empty()) return false;
  SceneObject* pressed = &hits.front()->Owner();
  // The tip's overlay lies over the widget and passes taps on, so its Target is judged in its
  // stead.
  if (const auto* overlay = pressed->Get<PenetrateEvent>()) pressed = overlay->Target;
  // Something else on top, or an overlay without a target, would get the press instead.
  if (!pressed || !pressed->GetTransform().IsChildOf(*widget)) return false;
  const Control* control = pressed->GetInParents<Control>();
  // A widget without any control still counts, as there is nothing that could be switched off.
  return !control || control->IsWorking();
}

Transform* Hollow::Find() const { return isForUI ? FindUIElement(*this) : FindWorldObj(*this); }

Hollow Hollow::Lifted() const {
  Hollow hollow = *this;
  hollow.uiSetting.isOverrideCanvas = true;
  return hollow;
}

Hollow Hollow::Forced() const {
  // Built on Lifted, because DialogTipView looks at isForceClick in the dark only for lifted
  // widgets.
  Hollow hollow = Lifted();
  hollow.uiSetting.isForceClick = true;
  return hollow;
}

Hollow Hollow::WithHole() const {
  Hollow hollow = *this;
  hollow.uiSetting.isOverrideAndShowHollow = true;
  return hollow;
}

Hollow Hollow::PassingTaps() const {
  Hollow hollow = *this;
  hollow.uiSetting.isUsePenetrateNotOverride = true;
  return hollow;
}

Hollow Hollow::WithHand() const {
  Hollow hollow = *this;
  hollow.uiSetting.isNoMaskButUseHand = true;
  return hollow;
}

Hollow Hollow::WithoutHand() const {
  Hollow hollow = *this;
  hollow.uiSetting.isHideHandWhenForceClick = true;
  return hollow;
}

Hollow Part(std::string viewName, std::string relativePath, Selector check) {
  return {.isForUI = true,
          .targetName = std::move(viewName),
          .check = std::move(check),
          .uiSetting = {.relativePath = std::move(relativePath)}};
}

}  // namespace game
