/*
 * Steers the camera around a pivot on the ground, center. In each frame the hand and the keys only
 * add to the totals of m_turn, m_zoom, m_panX and m_panZ; the eased steps taken from these then
 * move the pivot, the camera or both. Init makes the pivot, and InitOrigin fixes the pose,
 * distance and zoom limits that a reset goes back to, so the refresh does nothing until center
 * exists. Leaving the mode notes the pose that belongs to the pivot, and coming back transfers to
 * it.
 */
#include "story/cameras/LevelCamera.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "core/EventIds.h"
#include "core/GameFunction.h"
#include "core/GlobalInfos.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "savedata/GameDataTool.h"
#include "story/cameras/CameraController.h"
#include "ui/SettingInfoVM.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

namespace {

enum CameraOperation { kMoved, kTurned, kZoomed };

Camera& LevelLens() { return *CameraController::Instance().MainCamera(); }

bool WantsViewFromAbove() { return GlobalInfos::Get(GameDataAttribute::Setting_OpenTrapSelectHelperView); }

}  // namespace

// The origin

void LevelCamera::Init(int levelID, Bounds bounds, bool force) {
  if (!force && !requireInit && center) return ResetCamera(false);
  requireInit = false;
  // A reset or flight begun earlier must end here, or it could go on changing the pose that is
  // about to become the origin.
  m_reset.Stop();
  CameraController::Instance().StopFlights();
  ResetControl();
  isTopDownView = Exiting = lockMovement = false;

  translateRange = bounds;
  planeY = bounds.center.y + 0.5f;
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  if (!level || !level->hasSceneResources) LookOverMap();
  MakeCenter();
  // InitOrigin may refuse the pose and return early. Noting it beforehand gives OnEnable a pose to
  // go to in that case too.
  NotePose();
  InitOrigin();
  FollowSensitivity();

  auto& events = EventManager::Instance();
  // Init can run many times; removing the event first keeps this to one listener.
  events.RemoveEvent(CameraEvent::LevelCamera_SetOrigin);
  events.AddEventListener(CameraEvent::LevelCamera_SetOrigin, {this, &LevelCamera::InitOrigin});
}

// Chooses a pose from the bounds' far corner. With that corner at x 30 and z 40, the camera stands
// 100 units from the centre in the direction (-30, 70, -40), about 54 degrees above it. For
// corners with positive x and z the angle lies between 45 and 55 degrees, well inside what
// InitOrigin accepts.
void LevelCamera::LookOverMap() {
  const Vec3 corner = translateRange.Max();
  const Vec3 direction = Vec3(-corner.x, corner.x + corner.z, -corner.z).Normalized();
  Self().SetPosition(translateRange.center + direction * (2 * std::hypot(corner.x, corner.z)));
  Self().LookAt(translateRange.center);
  LevelLens().fieldOfView = 30;
}

void LevelCamera::MakeCenter() {
  if (center) Destroy(&center->Owner());
  center = &SceneObject::Create("Center").GetTransform();
}

void LevelCamera::NotePose() {
  posTemp = Self().Position();
  rotTemp = Self().Rotation();
}

int LevelCamera::InitOrigin() {
  constexpr float kSinOf10 = 0.17364818f, kSinOf80 = 0.9848077f;
  Transform& camera = Self();
  const Vec3 middle{translateRange.center.x, planeY, translateRange.center.z};
  // This is the sine of the angle at which the camera stands above the middle: 30 units up and 40
  // away give 0.6, about 37 degrees. A refusal below leaves the pivot and the old origin as they
  // were.
  const float rise = (camera.Position() - middle).Normalized().y;
  if (rise < kSinOf10) return 1;
  if (rise > kSinOf80) return 2;
  if (DistanceToCenter() <= scaleMin) return 3;

  // The pivot goes where the line of sight meets the ground. This has to come before the distance
  // and the pitch are taken, since both are measured against it.
  center->SetPosition(GameFunction::RaycastXOZPanel({camera.Position(), camera.Forward()}, planeY));
  camera.LookAt(center->Position());
  // Made level, so that pans along the pivot's axes stay on the ground whatever the camera's
  // pitch.
  center->SetForward(ProjectOnPlane(camera.Forward(), Vec3::Up()));
  angleOffset = 0;
  m_InitDistance = DistanceToCenter();
  // The factor widens the far limit and also raises the near one: with a scaleMin of 3, a factor
  // of 1.5 and an origin 40 units away, the zoom runs from 4.5 to 60.
  scaleRange = Vec2{scaleMin, m_InitDistance} * maxDistanceFactor;

  centerPosBackup = center->Position();
  centerRotBackup = center->Rotation();
  NotePose();
  cameraPosBackup = posTemp;
  cameraRotBackup = rotTemp;
  fieldOfView = LevelLens().fieldOfView;
  m_targetAngle = m_curAngle = m_pitch = camera.EulerAngles().x;
  return 0;
}

void LevelCamera::FollowSensitivity() {
  OnSensitivityChanged(0, GlobalInfos::Get(GameDataAttribute::Setting_ControllerSensitivity));
  auto& setting = ViewModelManager::RegisterViewModel<SettingInfoVM>().ControllerSensitivity;
  setting.RemoveListener(this, &LevelCamera::OnSensitivityChanged);
  setting.OnValueChanged(this, &LevelCamera::OnSensitivityChanged);
}

void LevelCamera::OnSensitivityChanged(int, int now) {
  const std::vector<float>& rates = GlobalSetting::Get().SensitivityRate;
  // As an unsigned number a negative setting becomes huge, so it falls back to a rate of 1 just
  // like one beyond the table's end.
  const auto step = static_cast<size_t>(now);
  m_sensitivityRate = step < rates.size() ? rates[step] : 1;
}

float LevelCamera::DistanceToCenter() const { return Distance(Self().Position(), center->Position()); }
float LevelCamera::GetDistancePercent() const { return center ? DistanceToCenter() / m_InitDistance : 1; }

// Coming and going

void LevelCamera::OnEnable() {
  using Reset = void (LevelCamera::*)(bool);
  auto& events = EventManager::Instance();
  events.AddEventListener(CameraEvent::LevelCamera_GetCenter, {this, &LevelCamera::GetCenter});
  events.AddEventListener(CameraEvent::LevelCamera_Reset,
                          {this, static_cast<Reset>(&LevelCamera::ResetCamera)});
  events.AddEventListener(CameraEvent::LevelCamera_LockMovement, {this, &LevelCamera::LockMovement});
  if (center) TransferTo_Lock(posTemp, rotTemp);
}

void LevelCamera::OnDisable() {
  auto& events = EventManager::Instance();
  events.RemoveEvent(CameraEvent::LevelCamera_GetCenter);
  events.RemoveEvent(CameraEvent::LevelCamera_Reset);
  events.RemoveEvent(CameraEvent::LevelCamera_LockMovement);
  requireInit = true;
  // On its way back from another mode, it doesn't look at the pivot yet: the pose it was heading for holds.
  if (center && Angle(Self().Forward(), center->Position() - Self().Position()) < 1) NotePose();
}

// What the hand aims at meanwhile mustn't slide away.
bool LevelCamera::LockMovement(bool isLocked) {
  if (isLocked) {
    StopViewBornPoints();
    m_panX = m_panZ = {};
  }
  // Tells whether the lock has changed: locking twice in a row gives true, then false.
  return std::exchange(lockMovement, isLocked) != isLocked;
}

// The player's hands

void LevelCamera::Eased::Add(float amount) {
  // Opposite signs make the product negative. With a total of 4 of which 3 are done, adding -1
  // gives a total of -1 with nothing done, so the move turns back at once.
  if (amount * total < 0) *this = {};
  total += amount;
}

float LevelCamera::Eased::Step(float share) {
  // With a total of 10 and a share of 0.25 the steps are 2.5, then 1.875, and so on, without quite
  // arriving. Once a step is too small to matter, both sums are cleared and the tiny rest is
  // dropped.
  const float step = Lerp(done, total, share) - done;
  done += step;
  if (std::abs(step) > 0.00001f) return step;
  *this = {};
  return 0;
}

float LevelCamera::EaseShare() const { return AndroidParams.interpolationSpeed * Time::UnscaledDelta(); }

bool LevelCamera::IsInTouchZoom(Vec2 screenPosition, const TouchZoom& zone) {
  // The pixel becomes a share counted from the middle: 1440 on a screen 1920 wide gives 0.25. A
  // zone left at its defaults admits only the exact middle.
  const float x = screenPosition.x / static_cast<float>(Screen::Size().x) - 0.5f;
  const float y = screenPosition.y / static_cast<float>(Screen::Size().y) - 0.5f;
  return x >= zone.mTouchZoomWidthLeft && x <= zone.mTouchZoomWidthRight &&
         y >= zone.mTouchZoomHeightBottom && y <= zone.mTouchZoomHeightTop;
}

void LevelCamera::OnRefresh() {
  if (!center || !CameraController::Instance().MainCamera()) return;
  // The timer runs only while Exiting is set, and SetSelectTrap clears both, so another trap
  // chosen in time keeps the view from above.
  if (Exiting && (exitTimer += Time::UnscaledDelta()) >= AndroidParams.mExitTime) ExitMode();
  ReadHand();
  ReadTurn();
  Turn(m_turn.Step(EaseShare()));
  Zoom();
  // Keys go before the finger: in a frame in which they move the map, no drag is added.
  if (!ReadKeys() && !lockMovement) Drag();
  EasePan();
  // Comes last because it places the camera anew from the pivot and the distance, which the steps
  // above may just have changed.
  EasePitch();
}

void LevelCamera::ReadHand() {
  if (!m_hand.Begins()) return;
  // Stands before the check for widgets, so a finger put on a button ends the tour as well.
  if (m_hand.Fingers() == 1) StopViewBornPoints();
  if (UIUtilities::IsOverUI() || !IsInTouchZoom(Input::Touches()[0].position, AndroidParams.mTouchZoom))
    return m_hand.Ignore();
  if (m_hand.Fingers() != 1) return;
  m_panX = m_panZ = {};  // what it takes hold of stands still
  extraMoveSpeedFactor = 1;
}

void LevelCamera::ReadTurn() {
  if (m_hand.Turned() == 0) return;
  m_turn.Add(AndroidParams.rotationSpeed * m_sensitivityRate * m_hand.Turned());
  GameDataTool::AddCameraOperation(kTurned);
}

void LevelCamera::Turn(float degrees) {
  if (degrees == 0) return;
  Self().RotateAround(center->Position(), Vec3::Up(), degrees);
  // The pivot turns along, so that its right and forward still match the screen for the next pan.
  // angleOffset keeps the sum for AnimateReset to undo.
  center->Rotate({0, degrees, 0});
  angleOffset = std::fmod(angleOffset + degrees, 360.0f);
}

void LevelCamera::Zoom() {
  if (const float parted = m_hand.Parted(); parted != 0) {
    m_distanceBefore.reset();
    m_zoom.Add(AndroidParams.scaleSpeed * m_sensitivityRate * parted);
  }
  const float step = m_zoom.Step(EaseShare());
  if (step == 0) return;
  const Vec3 forward = Self().Forward();
  const float distance = Dot(center->Position() - Self().Position(), forward);
  // A positive step closes in, and only as far as the limits allow: 5 units away with a nearest
  // distance of 4.5, a step of 3 moves the camera by 0.5.
  Self().Translate(forward * (distance - Clamp(distance - step, scaleRange.x, scaleRange.y)), false);
  GameDataTool::AddCameraOperation(kZoomed);
}

bool LevelCamera::ReadKeys() {
  constexpr float kStepsPerSecond = 60;
  const float right = KeyAxis(Key::D, Key::A), forward = KeyAxis(Key::W, Key::S);
  if ((right == 0 && forward == 0) || UIManager::IsWorldCovered()) return false;
  // A speed of 0.1 makes 6 units a second at any frame rate.
  const float way = PCParams.keyboardMoveSpeed * kStepsPerSecond * Time::UnscaledDelta();
  // Subtracted, because EasePan moves the pivot against these totals.
  m_panX.total -= way * right;
  m_panZ.total -= way * forward;
  GameDataTool::AddCameraOperation(kMoved);
  return true;
}

void LevelCamera::Drag() {
  if (m_hand.Fingers() != 1 || m_hand.Moved() == Vec2()) return;
  StopViewBornPoints();
  const Vec2 pointer = Input::PointerPosition();
  const Vec3 way = GroundWay(LevelLens(), pointer - m_hand.Moved(), pointer, center->Position().y) *
                   (AndroidParams.moveSpeed * m_sensitivityRate);
  // Goes to the total directly and not through Add: a finger that reverses must not lose what is
  // still to be eased, or the ground would no longer end up under it.
  m_panX.total += Dot(way, center->Right());
  m_panZ.total += Dot(way, center->Forward());
  GameDataTool::AddCameraOperation(kMoved);
}

Vec3 LevelCamera::GroundWay(const Camera& lens, Vec2 from, Vec2 to, float height) {
  constexpr float kFlattest = 0.15f;  // towards the horizon, a pixel would be endlessly long
  const auto groundAt = [&](Vec2 point) {
    Ray ray = lens.ScreenRay(point);
    // A level or rising ray is bent down as well, so that it meets the ground below the lens.
    ray.direction.y = std::min(ray.direction.y, -kFlattest);
    return GameFunction::RaycastXOZPanel(ray, height);
  };
  return groundAt(to) - groundAt(from);
}

void LevelCamera::EasePan() {
  const float share = EaseShare() * extraMoveSpeedFactor;
  const float x = m_panX.Step(share), z = m_panZ.Step(share);
  if (x == 0 && z == 0) return;
  // The map follows the finger, so the pivot goes the other way.
  const Vec3 from = center->Position();
  Vec3 to = from - center->Right() * x - center->Forward() * z;
  to.x = Clamp(to.x, translateRange.Min().x, translateRange.Max().x);
  to.z = Clamp(to.z, translateRange.Min().z, translateRange.Max().z);
  center->SetPosition(to);
  // The camera takes the way the pivot really went after clamping, so at the edge of the map their
  // distance and angle stay the same.
  Self().Translate(to - from, false);
}

void LevelCamera::MoveCamera(Vec3 offset, float extraFactor) {
  if (CameraController::Instance().IsOccupied || lockMovement) return;
  extraMoveSpeedFactor = extraFactor;
  // Raising done instead of total leaves a rest of the opposite sign: an offset of 2 leaves -2,
  // which EasePan turns into 2 units along the pivot's right.
  m_panX.done += offset.x;
  m_panZ.done += offset.z;
}

// The view from above

void LevelCamera::EasePitch() {
  if (std::abs(m_curAngle - m_targetAngle) < 0.001f) return;
  m_curAngle = Lerp(m_curAngle, m_targetAngle, AndroidParams.AngleSpeed * Time::UnscaledDelta());
  const Quat view = center->Rotation() * Quat::Euler(m_curAngle, 0, 0);
  Self().SetPositionAndRotation(center->Position() - view.Forward() * DistanceToCenter(), view);
}

void LevelCamera::SetSelectTrap(Vec3) {
  if (!WantsViewFromAbove() || CameraController::Instance().IsOccupied) return;
  // Notes where the zoom under way would have ended: 20 units off with 3 still to close in gives
  // 17. A further trap chosen from above must not overwrite this, nor draw the camera back again.
  if (!isTopDownView) m_distanceBefore = DistanceToCenter() - m_zoom.Left();
  m_zoom = {.total = isTopDownView ? 0 : AndroidParams.mBackScale};
  exitTimer = 0;
  Exiting = false;
  isTopDownView = true;
  CameraController::Instance().StopFlights();
  m_targetAngle = 90;
}

void LevelCamera::ExitSelectTrap() {
  // With the setting on, OnRefresh ends the view once mExitTime has passed. If it was switched off
  // meanwhile, the view ends at once.
  if (WantsViewFromAbove())
    Exiting = true;
  else if (isTopDownView)
    ExitMode();
}

void LevelCamera::ExitMode() {
  // Now 20 units away and 17 before, the total becomes 3, which closes in by the difference.
  if (isTopDownView && m_distanceBefore) m_zoom = {.total = DistanceToCenter() - *m_distanceBefore};
  exitTimer = 0;
  Exiting = isTopDownView = false;
  CameraController::Instance().StopFlights();
  m_targetAngle = m_pitch;
}

// The tour of the born points

void LevelCamera::StartViewBornPoints(std::deque<Ref<IBornPointTip>> tips) {
  StopViewBornPoints();
  // On the pivot, so that it lasts through whatever occupies the camera, and ends with the level.
  if (center) m_tour = center->StartRoutine(ViewBornPoints(std::move(tips)));
}

void LevelCamera::StopViewBornPoints() { m_tour.Stop(); }

// The deque is taken by value because the routine goes on using it after its caller has returned.
Routine LevelCamera::ViewBornPoints(std::deque<Ref<IBornPointTip>> tips) {
  for (const Ref<IBornPointTip>& tip : tips) {
    // Skipped without the second's wait.
    if (!tip || tip->GetmoveOffset().Length() < 0.5f) continue;
    tip->Adjust();
    co_await RealSeconds(1);
  }
}

// Back to the origin

void LevelCamera::ResetControl() { m_turn = m_zoom = m_panX = m_panZ = {}; }

void LevelCamera::ResetCamera(bool useAnimation) {
  if (!center) return;
  m_reset.Stop();
  if (!useAnimation) return ResetCamera();
  ResetControl();
  CameraController::Instance().StopFlights();
  m_reset = CameraController::Instance().StartRoutine(AnimateReset());
}

void LevelCamera::ResetCamera() {
  if (!center) return;
  // ExitMode may ask for a zoom back to the earlier distance, so ResetControl has to follow it;
  // otherwise that zoom would pull the camera off the restored origin.
  ExitMode();
  ResetControl();
  // With both angles equal, EasePitch leaves the restored pose alone.
  m_curAngle = m_pitch;
  CameraBase::ResetCamera();
  NotePose();
  center->SetPositionAndRotation(centerPosBackup, centerRotBackup);
  angleOffset = 0;
  LevelLens().fieldOfView = fieldOfView;
}

Routine LevelCamera::AnimateReset() {
  const Vec3 startPlace = center->Position();
  // Takes the shorter way round: an offset of 350 degrees counts as -10.
  const float startAngle = DeltaAngle(0, angleOffset);
  const float startDistance = DistanceToCenter();
  const float startView = LevelLens().fieldOfView;
  const Hold hold = CameraController::Instance().HoldCamera(false);
  float turned = 0;
  for (float timer = Time::UnscaledDelta(); timer <= autonMoveTime && center;
       timer += Time::UnscaledDelta()) {
    const float eased = Clamp01(autoMoveCurve.Evaluate(InverseLerp(0, autonMoveTime, timer)));
    center->SetPosition(Lerp(startPlace, centerPosBackup, eased));
    // Turn adds to the pose, so it gets only what is new since the last frame: from 90 degrees,
    // easing from 0.4 to 0.5 turns by another -9.
    Turn(-startAngle * eased - turned);
    turned = -startAngle * eased;
    Self().SetPosition(center->Position() - Self().Forward() * Lerp(startDistance, m_InitDistance, eased));
    LevelLens().fieldOfView = Lerp(startView, fieldOfView, eased);
    co_await NextFrame();
  }
  // Lands exactly on the origin, whatever value the curve ended on, and also when the time was too
  // short for a single pass of the loop.
  ResetCamera();
}

}  // namespace game
