/*
 * Shows a lesson's words, a dark mask with holes, and a finger that points or drags. Init sets up
 * mask, holes and finger first and places the words last, because PlaceWords reads the finger's
 * way and the hand's offset. Refresh then compares the targets' places with m_pointedAt, and a
 * change lays everything out again through PlaceAnew. A tap sets HasChecked by way of the click
 * mask, the pointer overlay, or a handler that HearTaps puts on the lifted widget. Lifted widgets
 * belong to other views, so Clear has to take back the canvases, hit testers and handlers they
 * were given.
 */
#include "tutorial/views/DialogTipView.h"

#include "core/UIViewName.h"
#include "core/events/TutorialEvent.h"
#include "enemies/EnemyController.h"
#include "engine/animation/Animator.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Toggle.h"
#include "engine/picture/ShapeRenderer.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "level/scenery/AnimationTerminal.h"
#include "levelmap/Tile.h"
#include "levelmap/signs/BornPointController.h"
#include "story/cameras/CameraController.h"
#include "ui/PlaceBeside.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(DialogTipView)

namespace {

// In seconds, canvas units per second, and canvas units.
constexpr float kDialogWaitMinTime = 0.5f, kFingerSpeed = 600, kMargin = 12;
constexpr Vec2 kHand{110, 110}, kCell{90, 90};
constexpr Vec2 kRim{64, 64};  // of a hole, since its corners are round

// Around({100, 100}, {110, 110}) reaches from (45, 45) to (155, 155); an empty size gives a mere
// point.
Rect Around(Vec2 middle, Vec2 size) {
  const Vec2 corner = middle - size / 2;
  return {corner.x, corner.y, size.x, size.y};
}

Vec2 OnTipCanvas(Vec3 position) {
  return UIUtilities::WorldPositionToScreenPosition(position,
                                                    UIManager::GetReferenceResolution(UIViewType::CtrlViews),
                                                    *CameraController::Instance().MainCamera());
}

// What the player sees of a thing in the world.
Rect OnTipCanvas(const Transform& thing) {
  // Starting from the position gives a thing without shapes an empty rect at its place.
  Vec2 low = OnTipCanvas(thing.Position()), high = low;
  for (const ShapeRenderer* shape : thing.Owner().GetAllInChildren<ShapeRenderer>()) {
    const Bounds bounds = shape->WorldBounds();
    // The three low bits of the number choose the side on each axis: 5 is 101 in binary, so x and
    // z are at the far side and y at the near one. All eight corners are projected, since which of
    // them lies outermost on screen depends on the camera.
    for (int corner = 0; corner < 8; ++corner) {
      const Vec3 side(corner & 1 ? 1.0f : -1.0f, corner & 2 ? 1.0f : -1.0f, corner & 4 ? 1.0f : -1.0f);
      const Vec2 place = OnTipCanvas(bounds.center + bounds.extents * side);
      low = {std::min(low.x, place.x), std::min(low.y, place.y)};
      high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

void DialogTipView::InitOnce() {
  m_pointer->OnPenetrated = {this, &DialogTipView::OnCheck};
  // Alpha and rest positions are taken once, before StartMask and ShowAnimation change them.
  // PlaceWords measures from these positions, and AfterAnimationInit returns to them.
  maskOriAlpha_ = m_darkMask->Alpha();
  m_originAvatarLocalPos = m_avatar->LocalPosition();
  m_originLabelLocalPos = m_label->LocalPosition();
}

void DialogTipView::Init() {
  const Params& tip = UIParameters();
  HasChecked = false;
  waitTimer_ = 0;
  m_patience = {};
  UIManager::BringViewToTop(*this);
  m_clickMask->Owner().SetActive(tip.isUseClickMask);
  // Only a forced tap in the dark shuts the mask to taps. This has to come before StartMask, which
  // opens it again when none of the targets is found.
  m_clickMask->SetInteractable(!tip.isForceClick || !tip.useDarkMask);
  m_darkMask->Owner().SetActive(tip.useDarkMask);
  if (tip.useDarkMask) {
    StartMask();
  } else if (tip.hollows.size() == 1 && tip.hollows[0].uiSetting.isNoMaskButUseHand) {
    // Without the dark there is no lifting and no hole, just the finger, and only for a single
    // hollow.
    if (Transform* widget = tip.hollows[0].Find()) ShowForceClickTip(*widget->As<UIRect>());
  }
  m_avatar->Owner().SetActive(!tip.isHideAvatar);
  m_tip->Owner().SetActive(!tip.dialogKey.empty());
  if (!tip.dialogKey.empty()) SetTextAndFont(m_text, tip.dialogKey);
  // Read after StartMask, which may have opened the mask: the hint shows only if a tap anywhere is
  // taken.
  m_continue->Owner().SetActive(tip.isUseClickMask && m_clickMask->Interactable());
  // The label must have its size for the new text before PlaceWords measures it.
  m_tip->RebuildLayout();
  PlaceWords();
  // Taken last, so that the first Follow compares with the places just used.
  m_pointedAt = PlacesPointedAt();
}

void DialogTipView::Refresh() {
  // Unscaled, so the wait also passes while game time is slowed or stopped.
  waitTimer_ += Time::UnscaledDelta();
  // Comes before the return below, so the layout keeps up even while another view lies on top.
  Follow();
  // What has come to lie over it is dealt with first.
  if (!UIManager::CheckIsUIInputActive() || UIManager::IsCovered(*this)) return;
  // Patience is asked only in frames that get this far, so those spent covered or without input
  // aren't reported to it.
  if (m_patience.HasEnded(CanBeDone())) LetGo();
}

bool DialogTipView::CanBeDone() const {
  const Params& tip = UIParameters();
  // Without a forced tap nothing on screen has to be within reach.
  if (!tip.isForceClick) return true;
  if (tip.fingerSetting.isUI2Target) {
    const Rect screen = Screen();
    // A drag needs both its ends on the screen, within the margin.
    if (!m_fingerWay || !screen.Contains(m_fingerWay->first) || !screen.Contains(m_fingerWay->second))
      return false;
    if (UIManager::FindOpen(UIViewName::TrapControl)) return true;  // it is in hand already
  }
  // One forced widget that can be pressed is enough, even if the others can't be. For a drag this
  // is asked after its ends have passed.
  return std::ranges::any_of(tip.hollows, [](const Hollow& hollow) {
    return hollow.uiSetting.isForceClick && hollow.CanBePressed();
  });
}

void DialogTipView::LetGo() {
  Log::Warning("A lesson asks in vain for what '{0}' says.", UIParameters().dialogKey);
  // HasChecked stays as it was, so giving up doesn't look like the player having done it. The
  // event goes out after CloseSelf has been called.
  CloseSelf();
  EventManager_::Instance().DispatchEvent<TutorialEvent::LetGo>();
}

// Where things stand

Rect DialogTipView::Screen() const {
  const Vec2 size = GetComponent<UIRect>()->Size();
  // A canvas of 1920 by 1080 leaves 1896 by 1056, starting at (12, 12).
  return {kMargin, kMargin, size.x - 2 * kMargin, size.y - 2 * kMargin};
}

Rect DialogTipView::WhereIs(const Hollow& hollow, Transform& target) const {
  // A target without a UIRect is measured through the camera, even if the hollow is marked as UI.
  const UIRect* widget = hollow.isForUI ? target.As<UIRect>() : nullptr;
  return widget ? RectWithin(*GetComponent<UIRect>(), *widget) : OnTipCanvas(target);
}

std::vector<Rect> DialogTipView::ThingsInPlay() const {
  std::vector<Rect> things;
  const UIRect& canvas = *GetComponent<UIRect>();
  // The arrow over a cell, and the signs over the entrances
  for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i) {
    const IUIView* view = UIManager::GetOpeningUI(i);
    if (!view || (view->ViewName() != UIViewName::PlaceArrow && view->ViewName() != UIViewName::EnemyTip))
      continue;
    // The first picture in the view is measured, not the view itself; a view without one adds
    // nothing.
    if (const Image* picture = view->Owner().GetInChildren<Image>())
      things.push_back(RectWithin(canvas, *picture->GetComponent<UIRect>()));
  }
  for (const BornPointController* entrance : FindComponents<BornPointController>())
    if (entrance->GetActive()) things.push_back(OnTipCanvas(entrance->GetTransform()));
  for (const AnimationTerminal* candy : FindComponents<AnimationTerminal>())
    things.push_back(OnTipCanvas(candy->GetTransform()));
  for (const EnemyController* thief : FindComponents<EnemyController>())
    things.push_back(OnTipCanvas(thief->GetTransform()));
  return things;
}

// Where thieves walk, and the walls that take traps.
std::vector<Rect> DialogTipView::RoadsAndWalls() const {
  std::vector<Rect> places;
  const TileGrid* tiles = GlobalInfos::Get(TerrainAttribute::Tiles);
  // Without a grid there is simply nothing to keep clear.
  if (!tiles) return places;
  // Each cell counts with a square of 45 by 45 around its projected middle, half of kCell, so
  // words may still touch its edges.
  for (const Int2 cell : tiles->Cells())
    if (const Tile& tile = *(*tiles)[cell]; tile.IsRoad() || tile.IsTrapWall())
      places.push_back(Around(OnTipCanvas(tile.CraftPos()), kCell / 2));
  return places;
}

void DialogTipView::AddReadable(std::vector<Rect>& places, const IUIView& view) const {
  const UIRect& canvas = *GetComponent<UIRect>();
  for (const Button* button : view.Owner().GetAllInChildren<Button>())
    places.push_back(RectWithin(canvas, *button->GetComponent<UIRect>()));
  for (const Text* text : view.Owner().GetAllInChildren<Text>())
    places.push_back(RectWithin(canvas, *text->GetComponent<UIRect>()));
}

std::vector<Rect> DialogTipView::ReadBeside(const UIRect& widget) const {
  std::vector<Rect> places;
  const IUIView* view = widget.GetComponentInParents<IUIView>();
  if (!view) return places;
  // A card or a prop is one of several in the view that has it.
  while (const IUIView* outer = view->GetTransform().Parent()->GetComponentInParents<IUIView>()) view = outer;
  AddReadable(places, *view);
  const Vec2 middle = RectWithin(*GetComponent<UIRect>(), widget).Center();
  // This drops the widget itself and whatever else lies over its middle, such as its own label.
  // Otherwise the hand and the words would have to keep away from the very thing they belong to.
  std::erase_if(places, [&](const Rect& place) { return place.Contains(middle); });
  return places;
}

// Gathers what must stay visible, chooses what to stand beside, measures the words at rest and
// lets PlaceBeside find the spot. They stand beside the end of a moving finger's way, else beside
// the first target found, else low in the middle.
void DialogTipView::PlaceWords() {
  const Rect screen = Screen();
  std::optional<Rect> about;
  const UIRect* used = nullptr;
  std::vector<Rect> mustBeSeen;
  for (const Hollow& hollow : UIParameters().hollows) {
    Transform* target = hollow.Find();
    if (!target) continue;
    const Rect place = WhereIs(hollow, *target);
    // A lifted widget counts with its own outline, anything else with the size of its hole: 100 by
    // 80 becomes 164 by 144.
    mustBeSeen.push_back(hollow.uiSetting.isOverrideCanvas ? place
                                                           : Around(place.Center(), place.Size() + kRim));
    if (!about) about = mustBeSeen.back();
    // With several forced widgets the last one found is used.
    if (hollow.isForUI && hollow.uiSetting.isForceClick) used = target->As<UIRect>();
  }
  if (m_fingerWay) {
    const auto [start, end] = *m_fingerWay;
    // The hand hangs at a fixed offset from the fingertip, so both are kept clear at 13 stops
    // along the way. On a way of 600 the stops are 50 apart, and the squares of the hand, 110
    // wide, overlap without gaps.
    const Vec2 hand = m_fingerPicture->AnchoredPosition();
    constexpr int kStops = 12;
    for (int stop = 0; stop <= kStops; ++stop) {
      const Vec2 finger = Lerp(start, end, static_cast<float>(stop) / kStops);
      mustBeSeen.push_back(Around(finger, kCell / 2));
      mustBeSeen.push_back(Around(finger + hand, kHand));
    }
    // A finger that stays in place has equal ends, and the words remain beside the target itself.
    if (start != end) about = Around(end, kCell);
  }
  for (const Rect& thing : ThingsInPlay()) mustBeSeen.push_back(thing);
  if (const IUIView* trap = UIManager::FindOpen(UIViewName::TrapControl))
    mustBeSeen.push_back(RectWithin(*GetComponent<UIRect>(), *trap->Get<UIRect>("Background")));
  // What lies in the dark needn't be read now.
  if (!UIParameters().useDarkMask || MaskAlpha() == 0) {
    for (const Rect& cell : RoadsAndWalls()) mustBeSeen.push_back(cell);
    if (const IUIView* level = UIManager::FindOpen(UIViewName::GamingPanel)) AddReadable(mustBeSeen, *level);
    if (used)
      for (const Rect& part : ReadBeside(*used)) mustBeSeen.push_back(part);
  }

  // Words alone stand low in the middle.
  if (!about) about = Around({screen.width / 2, screen.height / 4}, {});
  // Measured from the rest positions, because during ShowAnimation the parts stand lower than
  // where they will end.
  const auto atRest = [](const UIRect& part, Vec3 rest) { return part.LocalRect().Min() + rest.XY(); };
  const Vec2 label = atRest(*m_label, m_originLabelLocalPos),
             guide = atRest(*m_avatar, m_originAvatarLocalPos);
  Vec2 low{std::min(label.x, guide.x), std::min(label.y, guide.y)};
  const Vec2 labelEnd = label + m_label->Size(), guideEnd = guide + m_avatar->Size();
  const Vec2 high{std::max(labelEnd.x, guideEnd.x), std::max(labelEnd.y, guideEnd.y)};
  // The hint hangs from the label, so the box has to reach down to its lower edge: label at 0,
  // hint at -60 and 40 high gives -80.
  if (m_continue->Owner().IsActiveSelf())
    low.y =
        std::min(low.y, m_originLabelLocalPos.y + m_continue->LocalPosition().y - m_continue->Size().y / 2);
  // PlaceBeside deals in the middle of the box, while the tip is moved by its own origin, so the
  // box's middle is subtracted. A box from (-300, -100) to (200, 100) has its middle at (-50, 0);
  // for a spot at (400, 300) the tip goes to (450, 300).
  m_tip->SetAnchoredPosition(PlaceBeside(*about, high - low, screen, std::move(mustBeSeen)) -
                             (low + high) / 2);
}

// Things in the world by their middle, since they breathe.
std::vector<Rect> DialogTipView::PlacesPointedAt() const {
  // The screen is the first entry, so a new window shape counts as a change even if no target
  // moves.
  std::vector<Rect> places{Screen()};
  for (const Hollow& hollow : UIParameters().hollows)
    if (Transform* target = hollow.Find())
      places.push_back(hollow.isForUI ? WhereIs(hollow, *target)
                                      : Around(OnTipCanvas(target->Position()), {}));
  const FingerSetting& finger = UIParameters().fingerSetting;
  if (finger.isUI2Target) places.push_back(Around(OnTipCanvas(finger.target), {}));
  if (const IUIView* arrow = UIManager::FindOpen(UIViewName::PlaceArrow))  // it comes a frame later
    places.push_back(RectWithin(*GetComponent<UIRect>(), *arrow->GetComponent<UIRect>()));
  return places;
}

// The window may get another shape, and a button may still be on its way.
void DialogTipView::Follow() {
  // Smaller shifts are ignored, but m_pointedAt isn't renewed then, so a slow drift adds up: at 2
  // units a frame the third frame reaches 6 and everything is placed anew.
  constexpr float kSlack = 5;
  const auto isSame = [](const Rect& a, const Rect& b) {
    return Distance(a.Min(), b.Min()) < kSlack && Distance(a.Max(), b.Max()) < kSlack;
  };
  std::vector<Rect> places = PlacesPointedAt();
  // Lists of different length are unequal too, so a target that appears or vanishes is noticed.
  if (std::ranges::equal(places, m_pointedAt, isSame)) return;
  m_pointedAt = std::move(places);
  PlaceAnew();
}

void DialogTipView::PlaceAnew() {
  const std::vector<Hollow>& hollows = UIParameters().hollows;
  // Holes and hollows share their index, as in StartMask. Without the dark no holes are added, so
  // there may be fewer of them than hollows.
  for (size_t i = 0; i < std::min(hollows.size(), m_holes->Children().size()); ++i) {
    UIRect& hole = *m_holes->Children()[i]->As<UIRect>();
    // A hole that isn't shown belongs to a lifted widget or to a target that wasn't found, and
    // stays hidden.
    if (Transform* target = hole.Owner().IsActiveSelf() ? hollows[i].Find() : nullptr)
      SetHollowPlace(hole, hollows[i], *target);
  }
  if (m_forced) PlacePointer(*m_forced);
  // This renews m_fingerWay and the hand's offset, so the words have to come after it.
  if (m_fingered) ShowForceClickTip(*m_fingered);
  PlaceWords();
}

// Taps in the first half second don't count, and a later tap can't undo one that did.
void DialogTipView::OnMaskClick() { HasChecked |= waitTimer_ > kDialogWaitMinTime; }

// The dark and its holes

float DialogTipView::MaskAlpha() const {
  // A transparent mask still turns dark when m_circle is shown, since a hole can't be seen in
  // nothing. The answer is therefore right only once the holes are set.
  return UIParameters().isDrakMaskTransparent && !m_circle->Owner().IsActiveSelf() ? 0 : maskOriAlpha_;
}

void DialogTipView::StartMask() {
  const std::vector<Hollow>& hollows = UIParameters().hollows;
  // A lesson without hollows counts as found, so its dark stays.
  bool isAnyFound = hollows.empty();
  m_holes->Owner().SetActive(!hollows.empty());
  while (m_holes->Children().size() < hollows.size()) Copy(m_circle->Owner(), m_holes.Get());
  // Lifting a widget may close this view, and then the rest must not be touched.
  for (size_t i = 0; i < hollows.size() && !IsClosed(); ++i) {
    const Hollow& hollow = hollows[i];
    Transform* target = hollow.Find();
    if (!target) continue;
    isAnyFound = true;
    const bool isLifted = hollow.isForUI && hollow.uiSetting.isOverrideCanvas;
    // A lifted widget is seen above the dark anyway, so it gets a hole only on request.
    if (!isLifted || hollow.uiSetting.isOverrideAndShowHollow)
      SetHollowPlace(*m_holes->Children()[i]->As<UIRect>(), hollow, *target);
    if (isLifted) AddOverrideMaskForHighlightUI(*target->As<UIRect>(), hollow.uiSetting);
  }
  // Comes after the loop, because MaskAlpha asks whether m_circle is shown.
  m_darkMask->SetAlpha(MaskAlpha());
  if (isAnyFound) return;
  // The player mustn't be locked out.
  m_clickMask->SetInteractable(true);
  m_darkMask->Owner().SetActive(false);
}

void DialogTipView::SetHollowPlace(UIRect& hole, const Hollow& hollow, Transform& target) {
  const Rect place = WhereIs(hollow, target);
  hole.SetAnchoredPosition(place.Center());
  hole.SetSize(place.Size() + kRim);
  hole.Owner().SetActive(true);
}

// Widgets above the dark

void DialogTipView::AddOverrideMaskForHighlightUI(UIRect& widget,
                                                  const Hollow::HollowSettingForUIElement& setting) {
  SceneObject& object = widget.Owner();
  // Wakes a hidden widget and its parents, up to the first that is active already.
  for (Transform* at = &widget; at && !at->Owner().IsActive(); at = at->Parent()) at->Owner().SetActive(true);
  Canvas* canvas = Canvas::AddTo(object);
  if (!canvas) {
    // A widget that can't be lifted counts as done, so that nobody waits for a tap on it.
    HasChecked = true;
    return CloseSelf();
  }
  canvas->SetOverridesSorting(true);
  canvas->SetSortingLayer(ToText(UIViewType::Mask));
  // Kept for SortLifted, which changes the layer, and for Clear, which destroys the canvas.
  overrideCanvas_.emplace_back(canvas);
  if (!setting.isForceClick) return;

  // Either the overlay takes the click on behalf of the widget, or the widget gets a hit tester
  // and is listened to directly. The list of testers is also how Clear finds the widgets to stop
  // listening to.
  if (setting.isUsePenetrateNotOverride) {
    m_pointer->Target = &object;
    m_pointer->CallbackEvent = PointerEvents::Click;
  } else {
    forceClickRaycasters_.emplace_back(&object.Add<HitTester>());
    HearTaps(object, true);
  }
  if (!setting.isHideHandWhenForceClick) ShowForceClickTip(widget);
  m_forced = &widget;
  PlacePointer(widget);
}

void DialogTipView::PlacePointer(const UIRect& widget) {
  UIRect& area = *m_pointer->GetComponent<UIRect>();
  const Rect place = RectWithin(*GetComponent<UIRect>(), widget);
  area.SetSize(place.Size());
  area.SetAnchoredPosition(place.Center());
  area.Owner().SetActive(true);
}

// A view that is lifted as a whole may have its button further down.
void DialogTipView::HearTaps(SceneObject& widget, bool hears) {
  // These are built anew on every call, so removal relies on a delegate being equal to another
  // with the same object and method.
  const Action check{this, &DialogTipView::OnCheck};
  const Delegate<void(bool)> checkToggle{this, &DialogTipView::OnCheckWhenToggle};
  // A control on the widget itself goes before those further down, and only one is hooked. Clear
  // calls this again with false and must arrive at the same control, so the choice depends on
  // nothing but the widget.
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
  // The lifted canvases sit in other views and aren't hidden with this one, so they are sent down
  // from the mask's layer until Show raises them again.
  SortLifted(UIViewType::CtrlViews);
}

// The finger

void DialogTipView::ShowForceClickTip(UIRect& widget) {
  // Remembered because PlaceAnew calls this again when things move; the old tweens are stopped
  // first, so that two loops never pull at one finger.
  m_fingered = &widget;
  StopAllTweenImmediately(m_finger);
  StopAllTweenImmediately(m_directionBar);
  const FingerSetting& finger = UIParameters().fingerSetting;
  const Vec2 home = RectWithin(*GetComponent<UIRect>(), widget).Center();
  // A drag goes from the widget to the target, a moving finger from the offset to the widget, and
  // a still one has both ends at the widget. With the widget at (500, 300) and an offset of (0,
  // 80), the finger goes from (500, 380) to (500, 300).
  const Vec2 start = finger.isFingerMove && !finger.isUI2Target ? home + finger.offset : home;
  const Vec2 end = finger.isUI2Target ? OnTipCanvas(finger.target) : home;
  m_fingerWay = {start, end};
  m_finger->SetAnchoredPosition(start);
  m_finger->Owner().SetActive(true);
  // The tapping animation runs only while the finger doesn't travel.
  if (auto* tapping = m_finger->Owner().GetInChildren<Animator>()) tapping->SetEnabled(!finger.isFingerMove);
  PlaceHand(widget, start, end);
  if (!finger.isFingerMove) return;

  const Vec2 way = end - start;
  // A way of 900 takes 1.5 seconds; without a target in the world the tween lasts a quarter
  // longer, 1.875.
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
  // The bar grows to the full way in the same time and mode as the finger travels, so both arrive
  // together and start over together.
  DoWidth(m_directionBar, way.Length(), seconds, TweenMode::Smooth).SetIsUnscaleTime(true).SetLoopTimes(-1);
}

// It points from where it hides nothing, neither at the beginning of its way nor at the end.
void DialogTipView::PlaceHand(const UIRect& widget, Vec2 start, Vec2 end) {
  const Vec2 way = end - start;
  // The hand's place is sought for the end of the way, yet it must be on screen at the start too,
  // so the room shrinks on the side it comes from. On a canvas 1920 wide, a way of 300 to the
  // right leaves x from 312 to 1908; one to the left leaves 12 to 1608.
  Rect room = Screen();
  room.x += std::max(0.0f, way.x);
  room.y += std::max(0.0f, way.y);
  room.width -= std::abs(way.x);
  room.height -= std::abs(way.y);
  const Rect target = way == Vec2() ? RectWithin(*GetComponent<UIRect>(), widget) : Around(end, kCell);
  std::vector<Rect> mustBeSeen = ThingsInPlay();
  // At the start the hand stands back by the whole way, so it covers a button there just when its
  // final place covers that button moved by the way. With a way of (300, 0), a button at x 200 is
  // kept clear at x 500.
  for (const Rect& button : ReadBeside(widget))
    mustBeSeen.push_back(Around(button.Center() + way, button.Size()));  // where the hand sets out
  Vec2 place = PlaceBeside(target, kHand, room, std::move(mustBeSeen));
  // Among many cards it has to hide one, rather than point from afar.
  if ((place - target.Center()).Length() > (target.Size().Length() + kHand.Length()) / 2 + kMargin)
    place = PlaceBeside(target, kHand, room);
  const Vec2 back = end - place;
  // Stored relative to the fingertip, so the hand travels along with m_finger. It is turned
  // towards the end: from the left the angle is 0, from below 90.
  m_fingerPicture->SetAnchoredPosition(place - end);
  m_fingerPicture->SetLocalEulerAngles({0, 0, std::atan2(back.y, back.x) * kRadiansToDegrees});
}

// Coming and going

Routine DialogTipView::ShowAnimation() {
  // The key is swapped and compared in one step, so a tip with the same words as the last one
  // appears without the animation. Clear leaves the key alone for this reason.
  if (std::exchange(lastDialogKey_, UIParameters().dialogKey) == UIParameters().dialogKey) co_return;
  const std::pair<Transform*, Vec3> parts[] = {{m_avatar.Get(), m_originAvatarLocalPos},
                                               {m_label.Get(), m_originLabelLocalPos}};
  for (const auto& [part, home] : parts) {
    part->SetLocalScale({0, 0, 0});
    part->SetLocalPosition(home - Vec3(0, 200, 0));
  }
  // With a hole the dark fades in while the hole shrinks to its size, and the words wait until
  // that is over.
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
  // Both parts move at once for 0.3 seconds, so waiting for the last growth covers them all.
  co_await growth;
}

// Sets the final state outright, however far the tweens have come. The alpha comes from MaskAlpha,
// since a transparent mask must not end up dark.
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
    // The widget may have gone along with its view, and its tester with it.
    if (!tester) continue;
    // Must come before the tester is destroyed, which is the only link to its widget.
    HearTaps(tester->Owner(), false);
    Destroy(tester.Get());
  }
  for (const Ref<Canvas>& canvas : std::exchange(overrideCanvas_, {})) Destroy(canvas.Get());
  m_pointer->Target = nullptr;
  // PlaceWords and CanBeDone take a way that is set for a finger on screen, so it must not outlast
  // this tip.
  m_fingerWay.reset();
  m_fingered = m_forced = nullptr;
  StopAllTween(*m_darkMask, false);
  StopAllTweenImmediately(m_finger);
  StopAllTweenImmediately(m_directionBar);
  for (SceneObject* part : {&m_pointer->Owner(), &m_finger->Owner(), &m_direction->Owner()})
    part->SetActive(false);
}

}  // namespace game
