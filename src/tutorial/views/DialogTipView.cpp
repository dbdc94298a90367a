#include "tutorial/views/DialogTipView.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Toggle.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "story/cameras/CameraController.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(DialogTipView)

namespace {

constexpr float kDialogWaitMinTime = 0.5f, kFingerSpeed = 600, kFingerRoom = 180;

Vec2 OnTipCanvas(Vec3 position, const Camera& camera) {
  return UIUtilities::WorldPositionToScreenPosition(
      position, UIManager::GetReferenceResolution(UIViewType::CtrlViews), camera);
}

Vec2 MiddleOnTipCanvas(const UIRect& widget) {
  return OnTipCanvas(widget.TransformPoint(widget.LocalRect().Center()), UIManager::UICamera());
}

Vec2 MiddleOf(const Hollow& hollow, Transform& target) {
  return hollow.isForUI ? MiddleOnTipCanvas(*target.As<UIRect>())
                        : OnTipCanvas(target.Position(), *CameraController::Instance().MainCamera());
}

}  // namespace

Vec2 DialogTipView::TipPosFitScreen(Vec2 inPos) {
  const Vec2 screen = UIManager::GetReferenceResolution(UIViewType::PopupWnd);
  return {inPos.x / 1920 * screen.x, inPos.y / 1080 * screen.y};
}

void DialogTipView::InitOnce() {
  OnClick(*m_clickMask, {this, &DialogTipView::OnMaskClick});
  m_pointer->OnPenetrated = {this, &DialogTipView::OnCheck};
  maskOriAlpha_ = m_darkMask->Alpha();
  m_originAvatarLocalPos = m_avatar->LocalPosition();
  m_originLabelLocalPos = m_label->LocalPosition();
}

void DialogTipView::Init() {
  const Params& tip = UIParameters();
  HasChecked = false;
  waitTimer_ = 0;
  UIManager::BringViewToTop(*this);
  m_clickMask->Owner().SetActive(tip.isUseClickMask);
  m_clickMask->SetInteractable(!tip.isForceClick || !tip.useDarkMask);
  m_darkMask->Owner().SetActive(tip.useDarkMask);
  if (tip.useDarkMask) {
    StartMask();
  } else if (tip.hollows.size() == 1 && tip.hollows[0].uiSetting.isNoMaskButUseHand) {
    if (Transform* widget = tip.hollows[0].Find()) ShowForceClickTip(*widget->As<UIRect>());
  }
  m_avatar->Owner().SetActive(!tip.isHideAvatar);
  m_tip->Owner().SetActive(!tip.dialogKey.empty());
  if (!tip.dialogKey.empty()) SetTextAndFont(m_text, tip.dialogKey);
  m_tip->SetAnchoredPosition(ClearOfHollows(TipPosFitScreen(tip.offset)));
  m_tip->RebuildLayout();
}

// The words step up or down where they would hide what they are about.
Vec2 DialogTipView::ClearOfHollows(Vec2 place) const {
  constexpr float kAvatarWidth = 134, kRoom = 150;  // around a target's middle
  const Vec2 box = m_label->As<UIRect>()->Size();
  const float step = kRoom + box.y / 2, top = GetComponent<UIRect>()->Size().y - box.y / 2;
  for (const Hollow& hollow : UIParameters().hollows) {
    Transform* target = hollow.Find();
    if (!target) continue;
    const Vec2 middle = MiddleOf(hollow, *target);
    const bool isBeside = middle.x + kRoom < place.x - kAvatarWidth || middle.x - kRoom > place.x + box.x;
    if (!isBeside && std::abs(middle.y - place.y) < step)
      place.y = middle.y + (middle.y + step < top ? step : -step);
  }
  return place;
}

void DialogTipView::OnMaskClick() { HasChecked |= waitTimer_ > kDialogWaitMinTime; }

// The dark and its holes

float DialogTipView::MaskAlpha() const {
  return UIParameters().isDrakMaskTransparent && !m_circle->Owner().IsActiveSelf() ? 0 : maskOriAlpha_;
}

void DialogTipView::StartMask() {
  const std::vector<Hollow>& hollows = UIParameters().hollows;
  bool isAnyFound = hollows.empty();
  m_holes->Owner().SetActive(!hollows.empty());
  while (m_holes->Children().size() < hollows.size()) Copy(m_circle->Owner(), m_holes.Get());
  for (size_t i = 0; i < hollows.size() && !IsClosed(); ++i) {
    const Hollow& hollow = hollows[i];
    Transform* target = hollow.Find();
    if (!target) continue;
    isAnyFound = true;
    const bool isLifted = hollow.isForUI && hollow.uiSetting.isOverrideCanvas;
    if (!isLifted || hollow.uiSetting.isOverrideAndShowHollow)
      SetHollowPlace(*m_holes->Children()[i]->As<UIRect>(), hollow, *target);
    if (isLifted) AddOverrideMaskForHighlightUI(*target->As<UIRect>(), hollow.uiSetting);
  }
  m_darkMask->SetAlpha(MaskAlpha());
  if (isAnyFound) return;
  // The player mustn't be locked out.
  m_clickMask->SetInteractable(true);
  m_darkMask->Owner().SetActive(false);
}

void DialogTipView::SetHollowPlace(UIRect& hole, const Hollow& hollow, Transform& target) {
  const UIRect* widget = hollow.isForUI ? target.As<UIRect>() : nullptr;
  hole.SetAnchoredPosition(MiddleOf(hollow, target) + hollow.offset);
  hole.SetSize(widget && hollow.size == Vec2() ? widget->Size() : hollow.size);
  hole.Owner().SetActive(true);
}

// Widgets above the dark

void DialogTipView::AddOverrideMaskForHighlightUI(UIRect& widget,
                                                  const Hollow::HollowSettingForUIElement& setting) {
  SceneObject& object = widget.Owner();
  for (Transform* at = &widget; at && !at->Owner().IsActive(); at = at->Parent()) at->Owner().SetActive(true);
  Canvas* canvas = Canvas::AddTo(object);
  if (!canvas) {
    HasChecked = true;
    return CloseSelf();
  }
  canvas->SetOverridesSorting(true);
  canvas->SetSortingLayer(ToText(UIViewType::Mask));
  overrideCanvas_.emplace_back(canvas);
  if (!setting.isForceClick) return;

  if (setting.isUsePenetrateNotOverride) {
    m_pointer->Target = &object;
    m_pointer->CallbackEvent = PointerEvents::Click;
  } else {
    forceClickRaycasters_.emplace_back(&object.Add<HitTester>());
    HearTaps(object, true);
  }
  if (!setting.isHideHandWhenForceClick) ShowForceClickTip(widget);
  UIRect& area = *m_pointer->GetComponent<UIRect>();
  area.SetSize(widget.Size());
  area.SetAnchoredPosition(MiddleOnTipCanvas(widget) + UIParameters().hollows[0].offset);
  area.Owner().SetActive(true);
}

// A view that is lifted as a whole may have its button further down.
void DialogTipView::HearTaps(SceneObject& widget, bool hears) {
  const Action check{this, &DialogTipView::OnCheck};
  const Delegate<void(bool)> checkToggle{this, &DialogTipView::OnCheckWhenToggle};
  const bool hasOwn = widget.Get<PointerEventTrigger>() || widget.Get<Button>() || widget.Get<Toggle>();
  if (auto* trigger =
          hasOwn ? widget.Get<PointerEventTrigger>() : widget.GetInChildren<PointerEventTrigger>())
    hears ? trigger->OnPointerDown(check) : trigger->RemovePointerDown(check);
  else if (auto* button = hasOwn ? widget.Get<Button>() : widget.GetInChildren<Button>())
    hears ? void(button->Clicked().Add(check)) : void(button->Clicked().Remove(check));
  else if (auto* toggle = widget.GetInChildren<Toggle>())
    hears ? void(toggle->Changed().Add(checkToggle)) : void(toggle->Changed().Remove(checkToggle));
}

void DialogTipView::SortLifted(UIViewType layer) {
  for (const Ref<Canvas>& canvas : overrideCanvas_)
    if (canvas) canvas->SetSortingLayer(ToText(layer));
}

void DialogTipView::Show() {
  IUIView::Show();
  SortLifted(UIViewType::Mask);
}

void DialogTipView::Hide() {
  IUIView::Hide();
  SortLifted(UIViewType::CtrlViews);
}

// The finger

void DialogTipView::ShowForceClickTip(const UIRect& widget) {
  const FingerSetting& finger = UIParameters().fingerSetting;
  const Vec2 home = MiddleOnTipCanvas(widget) + UIParameters().hollows[0].offset;
  const Vec2 start = finger.isFingerMove && !finger.isUI2Target ? home + finger.offset : home;
  const Vec2 end = finger.isUI2Target ? finger.target : home;
  m_fingerWay = {start, end};
  m_finger->SetAnchoredPosition(start);
  m_finger->Owner().SetActive(true);
  if (auto* tapping = m_finger->Owner().GetInChildren<Animator>()) tapping->SetEnabled(!finger.isFingerMove);
  // At the screen's edge it comes from the side that has room.
  const bool isFlip =
      end.x < kFingerRoom || (finger.isFlip && end.x < GetComponent<UIRect>()->Size().x - kFingerRoom);
  m_fingerPicture->SetLocalEulerAngles({0, 0, isFlip ? 180.0f : 0.0f});
  m_fingerPicture->SetAnchoredPosition(isFlip ? Vec2(110, -50) : Vec2(-120, 30));
  if (!finger.isFingerMove) return;

  const Vec2 way = end - start;
  const float seconds = way.Length() / kFingerSpeed;
  Tween travel =
      DoAnchoredTranslate(m_finger, end, finger.isUI2Target ? seconds : 1.25f * seconds, TweenMode::Smooth);
  travel.SetIsUnscaleTime(true).SetLoopTimes(-1);
  if (!finger.isUI2Target) {
    travel.SetCustomCurve("FingerClick");
    return;
  }
  m_direction->Owner().SetActive(true);
  m_direction->SetAnchoredPosition(home);
  m_direction->SetLocalEulerAngles({0, 0, std::atan2(way.y, way.x) * kRadiansToDegrees});
  m_directionBar->SetSizeDelta({42, m_directionBar->SizeDelta().y});
  DoWidth(m_directionBar, way.Length(), seconds, TweenMode::Smooth).SetIsUnscaleTime(true).SetLoopTimes(-1);
}

// Coming and going

Routine DialogTipView::ShowAnimation() {
  if (std::exchange(lastDialogKey_, UIParameters().dialogKey) == UIParameters().dialogKey) co_return;
  const std::pair<Transform*, Vec3> parts[] = {{m_avatar.Get(), m_originAvatarLocalPos},
                                               {m_label.Get(), m_originLabelLocalPos}};
  for (const auto& [part, home] : parts) {
    part->SetLocalScale({0, 0, 0});
    part->SetLocalPosition(home - Vec3(0, 200, 0));
  }
  if (m_circle->Owner().IsActiveSelf()) {
    m_darkMask->SetAlpha(0);
    m_circle->SetLocalScale({1.5f, 1.5f, 1.5f});
    ViewMotions::ScaleTo(m_circle, 1, 0.15f);
    co_await DoAlpha(*m_darkMask, maskOriAlpha_, 0.15f, TweenMode::Smooth).SetIsUnscaleTime(true);
  }
  Tween growth;
  for (const auto& [part, home] : parts) {
    DoLocalTranslateY(*part, home.y, 0.3f).SetCustomCurve("Resilience").SetIsUnscaleTime(true);
    growth = ViewMotions::ScaleTo(*part, 1, 0.3f);
  }
  DoLocalRotation(m_avatar, 45, {0, 0, 1}, 0.3f).SetCustomCurve("Pingpong2").SetIsUnscaleTime(true);
  co_await growth;
}

void DialogTipView::AfterAnimationInit() {
  for (Transform* part : std::initializer_list<Transform*>{m_circle.Get(), m_avatar.Get(), m_label.Get()}) {
    StopAllTweenImmediately(*part);
    part->SetLocalScale({1, 1, 1});
    part->SetLocalEulerAngles({});
  }
  m_avatar->SetLocalPosition(m_originAvatarLocalPos);
  m_label->SetLocalPosition(m_originLabelLocalPos);
  m_darkMask->SetAlpha(MaskAlpha());
}

void DialogTipView::Clear() {
  for (Transform* hole : m_holes->Children()) hole->Owner().SetActive(false);
  for (const Ref<Component>& tester : std::exchange(forceClickRaycasters_, {})) {
    if (!tester) continue;
    HearTaps(tester->Owner(), false);
    Destroy(tester.Get());
  }
  for (const Ref<Canvas>& canvas : std::exchange(overrideCanvas_, {})) Destroy(canvas.Get());
  m_pointer->Target = nullptr;
  m_fingerWay.reset();
  StopAllTween(*m_darkMask, false);
  StopAllTweenImmediately(m_finger);
  StopAllTweenImmediately(m_directionBar);
  for (SceneObject* part : {&m_pointer->Owner(), &m_finger->Owner(), &m_direction->Owner()})
    part->SetActive(false);
}

}  // namespace game
