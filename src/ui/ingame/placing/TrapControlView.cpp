/*
 * Guides a trap from the hand to its place on the map, whether it is new or being moved. Each
 * Refresh first moves the trap by pointer, then turns and checks it for its cell, and last sets
 * the ring and buttons around it. Confirm and Cancel both end in CloseSelf, and PreClear reports
 * the outcome. Withdraw undoes what wasn't confirmed, so m_isOperationCompleted must be set before
 * closing.
 */
#include "ui/ingame/placing/TrapControlView.h"

#include "core/EditInfo.h"
#include "core/EventIds.h"
#include "core/Operation.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "core/events/TerrainEvent.h"
#include "core/events/TrapEvent.h"
#include "core/events/TutorialEvent.h"
#include "core/events/ui/Placing.h"
#include "editor/terrain/Editor_CameraController.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/InputField.h"
#include "engine/interface/PointerModule.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "fx/VibrationManager.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/TrapActions.h"
#include "levelmap/TerrainManager.h"
#include "story/cameras/CameraController.h"
#include "traps/PlaceValidTypeExt.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/CommonGamingPanel.h"

namespace game {

REGISTER_CLASS(TrapControlView)

namespace {

constexpr Color kUnconfirmable{0.62f, 0.62f, 0.66f, 1};
constexpr Vec3 kOutOfSight{-1000, 0, -1000};

bool IsOfType(const TrapBase& trap, std::initializer_list<TrapType> types) {
  return std::ranges::any_of(
      types, [&](TrapType type) { return EnumExt::Contains(trap.Info->BaseInfo.Type, type); });
}

Ray PointerRay() { return Camera::Main()->ScreenRay(Input::PointerPosition()); }

// The map may reach below them.
bool IsPointerOverBars() {
  // Counts only what belongs to a CommonGamingPanel, so the buttons of this view don't hide the
  // trap.
  return std::ranges::any_of(PointerModule::HitTest(Input::PointerPosition()), [](const Graphic* hit) {
    return hit->GetComponentInParents<CommonGamingPanel>() != nullptr;
  });
}

}  // namespace

void TrapControlView::InitOnce() {
  OnClick(*m_leftRotateBtn, [this] { Turn(-90); });
  OnClick(*m_rightRotateBtn, [this] { Turn(90); });
  OnClick(*m_confirmBtn, {this, &TrapControlView::Confirm});
  OnClick(*m_cancelBtn, {this, &TrapControlView::Cancel});
  OnClick(*m_mirrorRotate, [this] {
    if (operatingTrap) operatingTrap->MirrorRotate();
  });
  // ShowValidity overwrites the colour, so the original is kept here.
  m_confirmColor = m_confirmImg->GetColor();
  for (Button* button : Owner().GetAllInChildren<Button>()) {
    UIRect& rect = *button->GetComponent<UIRect>();
    // PlaceButtons adds its shift to these homes; adding it to the current places would let the
    // buttons creep away frame by frame.
    m_buttonHomes.emplace_back(&rect, rect.AnchoredPosition());
  }
  m_reasonHome = m_validInfoRoot->AnchoredPosition();
}

void TrapControlView::Init() {
  operatingTrap = UIParameters().OperatingTrap;
  m_isDragCreate = UIParameters().IsDragCreate;
  // A dragged trap is where the player wants it. One from a clicked card counts as chosen only
  // after a tap, a drag, a turn or a refused confirmation.
  m_isPlaceChosen = m_isDragCreate;
  // Left over from an earlier opening, m_isWithdrawn would keep Withdraw from undoing anything.
  isDrag = m_isOverBars = m_isOperationCompleted = m_isWithdrawn = m_isTurned = false;
  m_rightPress.reset();
  if (!operatingTrap) return CloseSelf();
  TrapBase& trap = *operatingTrap;
  target = &trap.GetTransform();
  EventManager_::Instance().DispatchUniqueEvent(
      TerrainEvent::ShowTrapPlaceableSign{trap.Info->BaseInfo.Type, trap.Info->BaseInfo.Occupancy});
  UIManager::CloseView(UIViewName::TrapOperationView);
  // That of the trap which the menu was about.
  EventManager_::Instance().DispatchUniqueEvent<TerrainEvent::HideTrapAttackArea>();
  UIManager::BringViewToTop(*this);
  CameraController::Instance().levelCamera.SetSelectTrap(target->Position());
  const bool isForWall = IsOfType(trap, {TrapType::OnWall, TrapType::Replace});
  m_Bg->SetSprite(UISpriteResources::LoadSprite("TrapSelectBg", isForWall ? "jn_pic_quan1" : "jn_pic_quan"));
  // While the trap is dragged out of its card, the same pointer movement must not pull the camera
  // along.
  LockCamera(m_isDragCreate);
  ShowFootprint();
  Follow();
}

void TrapControlView::AfterAnimationInit() {
  // Without a drag there is no release to wait for, so it is reported now; otherwise FollowPointer
  // reports it.
  if (!UIParameters().IsDragCreate) EventManager_::Instance().DispatchEvent<UIEvent::OnReleaseTrapDrag>();
}

void TrapControlView::Refresh() {
  if (!operatingTrap || !Camera::Main()) return CloseSelf();
  if (IsRightClicked() && !UIManager::IsCovered(*this)) return Cancel();
  // Over the bars neither way of following runs, or the trap would be fetched back from out of
  // sight.
  if (!FollowOverBars()) m_isDragCreate ? FollowPointer() : FollowDrag();
  // The steps above may have cancelled and closed the view.
  if (!IsActived()) return;
  StepPosition();
  // After StepPosition, which may turn and lift the trap: the ring shows its facing.
  Follow();
  ConfirmOnEnter();
}

// Who drags with that button turns the view, and so does a second finger.
bool TrapControlView::IsRightClicked() {
  constexpr float kReach = 0.01f;
  const auto isSecondFinger = [](const Touch& touch) { return touch.finger == 1 && !touch.isGesture; };
  if (Input::WentDown(1) && std::ranges::none_of(Input::Touches(), isSecondFinger))
    m_rightPress = PressBegin::Now();
  // The release uses up the press whether or not it was a tap, so a long drag leaves nothing
  // behind.
  return m_rightPress && Input::WentUp(1) && std::exchange(m_rightPress, {})->IsTap(kReach);
}

void TrapControlView::ConfirmOnEnter() {
  // Runs before any return to stay up to date. The value of the last frame counts, because the
  // Enter that ends typing may already have taken the focus from the field.
  const bool wasTyping = std::exchange(m_isTyping, InputField::Focused() != nullptr);  // a field takes it too
  const bool isEnter = Input::WentDown(Key::Return) || Input::WentDown(Key::KeypadEnter);
  if (!isEnter || wasTyping || isDrag || m_isDragCreate || IsPlaceOpen()) return;
  if (!UIManager::IsCovered(*this) || IsConfirmLifted()) Confirm();
}

// A lesson that covers all else lifts the button that it waits for.
bool TrapControlView::IsConfirmLifted() const {
  // The button counts as lifted when the topmost hit at its centre is the button itself or a child
  // of it.
  const UIRect& button = m_confirmImg->GetRect();
  const auto hits = PointerModule::HitTest(Canvas::LocalToScreen(button, button.LocalRect().Center()));
  return !hits.empty() && hits.front()->GetTransform().IsChildOf(button);
}

// Moving the trap

// Over the bars nothing of it is seen on the map: letting go there puts its card back, or the trap itself to
// where it stood.
bool TrapControlView::FollowOverBars() {
  const bool wasOverBars = m_isOverBars;
  // Counts only while something is dragged; otherwise a pointer resting on the bars leaves the
  // trap where it stands.
  m_isOverBars = (isDrag || m_isDragCreate) && IsPointerOverBars();
  if (m_isOverBars) {
    target->SetPosition(kOutOfSight);
    // Cancel chooses between the two outcomes by whether the trap is new or moving.
    if (!Input::IsHeld(0)) Cancel();
  } else if (wasOverBars) {
    PutBelowPointer();  // which may be let go just now, or have left the window
  }
  return m_isOverBars;
}

void TrapControlView::FollowPointer() {
  const Vec3 place = PointedPlace();
  target->SetPosition(place);
  if (Input::IsHeld(0)) return;
  // Let go beside the map, a new trap is given up.
  if (!TerrainManager::Instance().GetTileAt(place)) return Cancel();
  // From the next frame on FollowDrag takes over, and the trap waits for a confirmation.
  m_isDragCreate = false;
  LockCamera(false);
  AdjustBtnShow();
  EventManager_::Instance().DispatchEvent<UIEvent::OnReleaseTrapDrag>();
}

void TrapControlView::FollowDrag() {
  // The mask lists what is forbidden, so containing MovePosition means that the trap must stay.
  if (EnumExt::Contains(operatingTrap->OperationMask, TrapOperation::MovePosition)) return;
  // While the place is open, the trap goes with the pointer without a press, but not over the
  // interface or off the map.
  if (IsPlaceOpen() && !UIUtilities::IsPointerOverUIObject(Input::PointerPosition()) &&
      TerrainManager::Instance().GetTileAt(PointedPlace()))
    PutBelowPointer();
  if (!isDrag)
    BeginDrag();
  else if (!Input::IsHeld(0))
    EndDrag();
  const bool isTap = UIUtilities::CheckClick();
  // In the frame of the release isDrag is already false, so the trap stays where the drag last put
  // it.
  if (!isDrag && !isTap) return;
  const LevelCamera& camera = CameraController::Instance().levelCamera;
  if (!LevelCamera::IsInTouchZoom(Input::PointerPosition(), camera.AndroidParams.mClickLimitZoom)) return;
  m_isPlaceChosen = true;
  PutBelowPointer();
  EventManager_::Instance().DispatchEvent<UIEvent::OnClickMoveTrap>();
  if (!isTap) return;
  // The view may close within that frame, so the step holds a handle and asks it first.
  Operation::StartChain(RepeatType::Frame).WaitFrame(1).Append([view = OpenedView(this)] {
    if (view.IsOpen()) view.As<TrapControlView>()->AdjustBtnShow();
  });
}

void TrapControlView::BeginDrag() {
  if (IsPlaceOpen()) return;  // it always lies below the pointer, which may want to drag the map
  if (!Input::WentDown(0) || UIUtilities::IsPointerOverUIObject(Input::PointerPosition())) return;
  // Only a press on the box of the trap itself starts a drag; elsewhere the camera keeps the
  // gesture.
  const Ray ray = PointerRay();
  if (!Physics::Raycast(ray.origin, ray.direction, Physics::kEndless, Layers::Mask({"TrapBox"}))) return;
  isDrag = true;
  LockCamera(true);
}

void TrapControlView::EndDrag() {
  StopDrag();
  AdjustBtnShow();
  EventManager_::Instance().DispatchEvent<UIEvent::OnReleaseTrapMoveDrag>();
}

void TrapControlView::StopDrag() {
  isDrag = false;
  LockCamera(false);
}

void TrapControlView::PutBelowPointer() {
  const TerrainManager& map = TerrainManager::Instance();
  // To a cell and back to a position, which puts the trap on the grid.
  target->SetPosition(map.GridIndex2Position(map.Position2GridIndex(PointedPlace(), true)));
}

Vec3 TrapControlView::PointedPlace() const {
  // These types ask the raycast for walls, the others for the ground.
  const bool isWall = IsOfType(*operatingTrap, {TrapType::OnWall, TrapType::Replace, TrapType::IceWall});
  return TerrainManager::Instance().GetRaycastGridPosition(PointerRay(), true, isWall);
}

void TrapControlView::LockCamera(bool isLocked) {
  // Repeated calls with the same value send nothing, so callers needn't know the present state.
  if (std::exchange(m_isLockedCamera, isLocked) == isLocked) return;
  if (EditInfo::Instance().IsTrapTestMode)
    Editor_CameraController::Instance().isLockTranslate = isLocked;
  else
    EventManager::Instance().DispatchUniqueEvent(CameraEvent::LevelCamera_LockMovement, isLocked);
}

void TrapControlView::AdjustBtnShow() {
  if (target && GlobalInfos::Get(GameDataAttribute::Setting_AutoAdjustCameraOpen))
    ScreenMargins::MoveCamera(margins.OffsetFor(target->Position()));
}

void TrapControlView::StepPosition() {
  const Int2 cell = TerrainManager::Instance().Position2GridIndex(target->Position());
  // Stores the new state and returns the old one, so leaving the map clears the temporary wall
  // state once, not in every frame.
  const bool wasOnMap = std::exchange(m_isValid, Vector2IntExt::IsValid(cell));
  if (wasOnMap && !m_isValid)
    EventManager_::Instance().DispatchEvent<TerrainEvent::ClearTempReplaceWallState>();
  // The last cell is kept while the trap is off the map: from 4 4 out and back to 4 4 it isn't
  // turned again. After Clear there is none, so the first valid cell counts as new.
  if (m_isValid && std::exchange(m_lastIndex, cell) != cell) TurnForCell();
  ShowFootprint();
}

// On a new cell it turns by itself: to where it is of most use, or until it fits or has gone all the way
// round.
void TrapControlView::TurnForCell() {
  TrapBase& trap = *operatingTrap;
  // Takes back the turn made for the last cell. If a trap at 0 degrees was turned to 90 there, the
  // new cell starts from 0 again.
  if (m_turnElsewhere) target->SetRotation(*std::exchange(m_turnElsewhere, std::nullopt));
  const Quat turn = target->Rotation();
  // A trap that is being moved, or that the player has turned, isn't turned for use, only as far
  // as it needs to fit.
  if (!trap.IsMoving && !m_isTurned && TrapActions::TurnToUse(trap))
    m_turnElsewhere = turn;
  else
    TrapActions::TurnUntilItFits(trap);
}

void TrapControlView::KeepTurn() {
  m_isTurned = true;
  // Otherwise the next cell would bring back the turn from before the player's own.
  m_turnElsewhere.reset();
}

void TrapControlView::Turn(float degrees) {
  if (!operatingTrap) return;
  AudioManager::Instance().PlayClickCommonAudio();
  TrapActions::Turn(*operatingTrap, degrees);
  // After the turn, which is now the player's and stays from cell to cell.
  KeepTurn();
  m_isPlaceChosen = true;
  ShowFootprint();
}

// What is shown

void TrapControlView::ShowFootprint() {
  // Asked once, so that box, text, buttons and height agree within a frame.
  const PlaceValidType validity = operatingTrap->CheckValid();
  EventManager_::Instance().DispatchUniqueEvent(
      TerrainEvent::ShowTrapBox{.trapTransfrom = target,
                                .occupancies = operatingTrap->Info->BaseInfo.Occupancy,
                                .isWallTrap = IsOfType(*operatingTrap, {TrapType::OnWall}),
                                .isValid = validity == PlaceValidType::Success});
  TerrainManager& map = TerrainManager::Instance();
  const Int2 cell = map.Position2GridIndex(target->Position(), true);
  CoverWall(cell);
  ShowValidity(validity);
  if (const Tile* tile = map.GetTile(cell)) LiftOver(*tile, validity);
}

// A wall's frames make room for the trap, and come back as it moves on.
void TrapControlView::CoverWall(std::optional<Int2> cell) {
  // Called in each frame, but works only when the cell changes.
  if (m_coveredWall == cell) return;
  TerrainManager& map = TerrainManager::Instance();
  const auto wallWithRoom = [&](std::optional<Int2> index) -> const Tile* {
    const Tile* wall = index ? map.GetTile(*index) : nullptr;
    if (!wall || !wall->IsReplaceWall() || wall->isHold != HoldType::Empty) return nullptr;
    const bool isFull =
        IsOfType(*operatingTrap, {TrapType::OnWall}) ? wall->IsHoldAllWall() : wall->IsHoldOneWall();
    return isFull ? nullptr : wall;
  };
  // The frames return only if the old wall still has room; one that has been filled meanwhile
  // stays without them. An empty cell just uncovers the old wall.
  if (const Tile* left = wallWithRoom(std::exchange(m_coveredWall, cell))) map.ShowReplaceSign(*left);
  if (const Tile* wall = wallWithRoom(cell)) map.HideReplaceSign(*wall);
}

// Where it can't stand, it lies on top: lawns and walls would hide it.
void TrapControlView::LiftOver(const Tile& tile, PlaceValidType validity) {
  constexpr float kAbove = 3;
  const bool isForWall = IsOfType(*operatingTrap, {TrapType::OnWall, TrapType::Replace, TrapType::IceWall});
  Vec3 place = target->Position();
  // Starts from the tile's own height each time, so lifting doesn't add up over the frames.
  place.y = tile.CraftPos().y;
  if (validity != PlaceValidType::Success && !(isForWall && tile.IsTrapWall())) {
    // Looks down from 3 above to that height. With the tile at 0 and a terrain top at 0.9, the
    // trap lies at 0.9; without a hit it stays at 0.
    const RayHit top =
        Physics::Raycast(place + Vec3::Up() * kAbove, -Vec3::Up(), kAbove, Layers::Mask({"Terrain"}));
    if (top) place.y = top.point.y;
  }
  target->SetPosition(place);
}

void TrapControlView::ShowValidity(PlaceValidType validity) {
  const bool fits = validity == PlaceValidType::Success;
  m_confirmImg->SetColor(fits ? m_confirmColor : kUnconfirmable);
  // Blocked isn't a refusal: the place fits and can be confirmed, but the ring's pointer gives way
  // to a warning.
  const bool isBlocked = fits && operatingTrap->IsBlocked();
  const bool canTurn = !EnumExt::Contains(operatingTrap->OperationMask, TrapOperation::MoveRotate);
  m_pointer->SetActive(canTurn && !isBlocked);
  m_blocked->SetActive(isBlocked);
  m_validInfoRoot->Owner().SetActive((!fits || isBlocked) && m_isPlaceChosen);
  // Where a clicked card has put it by chance, they would only lie over the place that is meant.
  const bool isOffered = !IsPlaceOpen() && (fits || m_isPlaceChosen);
  // A lesson that wants the trap to stay covers the view.
  m_cancelBtn->Owner().SetActive(!IsPlaceOpen() && !UIManager::IsCovered(*this));
  m_confirmBtn->Owner().SetActive(isOffered);
  for (const Widget<Button>* button : {&m_leftRotateBtn, &m_rightRotateBtn})
    (*button)->Owner().SetActive(isOffered && canTurn);
  m_mirrorRotate->Owner().SetActive(isOffered && operatingTrap->Info->IsMirrorRotate);
  if (isBlocked) SetTextAndFont(m_placeText, "Trap_Blocked");
  // At most one of the two texts is set, as blocked implies that it fits. With neither, the old
  // text stays but its root is hidden.
  if (!fits) SetTextAndFont(m_placeText, PlaceValidTypeExt::ToErrorStringKey(validity));
}

// The ring points to where the trap takes thieves. While the trap is dragged, the buttons let the map show
// through.
void TrapControlView::Follow() {
  UpdateViewPosition();
  // Needs the view's new position, and sets m_lift, which PlaceReason uses next.
  PlaceButtons();
  PlaceReason();
  m_group->SetAlpha(m_isOverBars ? 0 : isDrag || m_isDragCreate ? 0.55f : 1);
  if (const Camera* camera = Camera::Main()) {
    // In the camera's space x is right and y is up, so a trap that faces right on the screen gives
    // 0 degrees and one that faces up gives 90.
    const Vec3 seen = camera->GetTransform().InverseTransformDirection(operatingTrap->Facing());
    m_Bg->GetRect().SetLocalEulerAngles({0, 0, std::atan2(seen.y, seen.x) * kRadiansToDegrees});
  }
}

// Around the trap, but off the cards and the buttons above: so the map needn't move for them.
void TrapControlView::PlaceButtons() {
  constexpr float kAbove = 120, kBelow = 194;  // how far they reach
  const IUIView* hud = UIManager::FindSeen(UIViewName::GamingPanel);
  const float cards = hud && hud->Owner().IsActive() ? kLowerBar : 0;
  const float height = UIManager::UICamera().Reach(1).y;
  const float place = GetTransform().Position().y - UIManager::UICamera().GetTransform().Position().y;
  // With height 540, cards 200 and place -300, the buttons reach down to -494 but may only reach
  // -340, so they rise by 154. Too close to the upper bar, the second term lowers them instead.
  m_lift = std::max(0.0f, cards - height - (place - kBelow)) -
           std::max(0.0f, place + kAbove - (height - kUpperBar));
  for (const auto& [button, home] : m_buttonHomes) button->SetAnchoredPosition(home + Vec2{0, m_lift});
}

// Above the ring, or below it where there is no room.
void TrapControlView::PlaceReason() {
  constexpr float kEdge = 16;
  // The shake moves the same widget, and placing it now would wipe that out.
  if (m_shake.IsRunning()) return;
  const Vec2 above = m_reasonHome + Vec2{0, m_lift},
             below{0, m_lift - m_reasonHome.y - m_validInfoRoot->Size().y};
  m_validInfoRoot->SetAnchoredPosition(above);
  // Noted before KeepOnScreen: if that has to push the text down, there is no room above. A home
  // of 150 and a height of 40 without lift then give -190.
  const Vec3 wanted = m_validInfoRoot->Position();
  ViewMotions::KeepOnScreen(m_validInfoRoot, kEdge, kUpperBar - kEdge);
  if (m_validInfoRoot->Position().y >= wanted.y) return;
  m_validInfoRoot->SetAnchoredPosition(below);
  ViewMotions::KeepOnScreen(m_validInfoRoot, kEdge);
}

// The end

void TrapControlView::Confirm() {
  // A second click, or Enter in the same moment, must not place the trap twice.
  if (!operatingTrap || IsClosed()) return;
  TrapBase& trap = *operatingTrap;
  const TrapRefusal refusal = TrapActions::CheckPlace(trap);
  // Only a bad place has a reason to show; other refusals just make the view twitch.
  if (refusal == TrapRefusal::DoesNotFit) return RefusePlace();
  if (refusal != TrapRefusal::None) return Bump();
  auto& bus = EventManager_::Instance();
  bus.DispatchEvent(TrapEvent::TrapCreateEndData{.trap = &trap});
  AudioManager::Instance().PlayAudio(AudioType::ui_click_start);
  bus.DispatchUniqueEvent(TrapEvent::CheckTrapPlaceValid{.trap = &trap});
  if (IsClosed()) return;  // a lesson has ended it
  // Read before Place, which may change it.
  const bool isNew = !trap.IsMoving;
  // If placing fails, the view stays open and the trap in hand.
  if (!TrapActions::Place(trap)) return;
  if (isNew) VibrationManager::Vibrate(VibrateType::Medium);
  // Before CloseSelf, or Withdraw would cancel the move or destroy the trap just placed.
  m_isOperationCompleted = true;
  CloseSelf();
}

void TrapControlView::RefusePlace() {
  // Makes ShowFootprint reveal the reason, even for a trap that a clicked card has put there.
  m_isPlaceChosen = true;
  ShowFootprint();
  // Ends a shake that is still running, so that PlaceReason can put the text back; else repeated
  // refusals would start from a shifted place.
  StopAllTween(m_validInfoRoot, false);
  PlaceReason();
  m_shake = DoLocalTranslateX(m_validInfoRoot, m_validInfoRoot->LocalPosition().x + 20, 0.3f)
                .SetCustomCurve("HeadShake")
                .SetIsUnscaleTime(true);
  EventManager_::Instance().DispatchEvent(
      TrapEvent::TrapErrPlace{.trap = operatingTrap, .ValidType = operatingTrap->CheckValid()});
}

// For want of coins.
void TrapControlView::Bump() {
  // Shrinks to 0.3 and grows back, in 0.06 seconds each.
  ViewMotions::ScaleTo(GetTransform(), 0.3f, 0.06f, TweenMode::Normal).OnCompleted([this] {
    ViewMotions::ScaleTo(GetTransform(), 1, 0.06f, TweenMode::Normal);
  });
}

void TrapControlView::Cancel() {
  if (IsClosed()) return;
  // Before closing; when PreClear calls it again, it returns at once.
  Withdraw();
  CloseSelf();
}

// Once, however the view ends. There is nothing to undo after a confirmation.
void TrapControlView::Withdraw() {
  if (std::exchange(m_isWithdrawn, true)) return;
  // Needs the trap's type to judge the wall, so it comes before the trap may be destroyed.
  if (operatingTrap) CoverWall({});
  if (TrapBase* trap = m_isOperationCompleted ? nullptr : operatingTrap.Get()) {
    auto& bus = EventManager_::Instance();
    bus.DispatchEvent(TrapEvent::OnCancelTrapOperation{.TrapID = trap->ID(), .IsMove = trap->IsMoving});
    // A moved trap goes back, a new one is destroyed, and one that is placed and not moving is
    // left alone.
    if (trap->IsMoving) {
      trap->CancelMovement();
    } else if (!trap->IsPlaced) {
      bus.DispatchEvent(TutorialEvent::OnCancelCreateTrap{.trapInfo = &trap->Info->BaseInfo});
      AssetsManager::Instance().DestroyGameobject(&trap->Owner());
    }
  }
  AudioManager::Instance().PlayClickCloseAudio();
}

void TrapControlView::PreClear() {
  // Tells the owner true only after a successful Place; every other way of closing gives false.
  if (const auto tell = UIParameters().OnPlaceCompleted) tell(m_isOperationCompleted);
  auto& bus = EventManager_::Instance();
  bus.DispatchUniqueEvent<TerrainEvent::HideTrapBox>();
  bus.DispatchUniqueEvent<TerrainEvent::HideTrapPlaceableSign>();
  bus.DispatchUniqueEvent<TerrainEvent::HideTrapAttackArea>();
  bus.DispatchEvent(TrapEvent::TrapCreateEnd{.trap = operatingTrap});
  // Catches a view that is closed from outside, without Cancel. It comes last, so the trap isn't
  // destroyed here before TrapCreateEnd has named it.
  Withdraw();
}

void TrapControlView::Clear() {
  // These belong to one trap; kept, they would make the next one skip its first turn or take over
  // a foreign rotation.
  m_lastIndex.reset();
  m_coveredWall.reset();
  m_turnElsewhere.reset();
  CameraController::Instance().levelCamera.ExitSelectTrap();
  // Frees the camera even if the view closes in the middle of a drag.
  LockCamera(false);
}

}  // namespace game
