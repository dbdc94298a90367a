/*
 * Finds what lies under the pointer and turns presses into drags and clicks, in this order in each
 * frame. A press picks its thing and locks the camera at once, but Drag is called only past a
 * threshold, and GiveUpDrag ends it. The manager also lays and melts a sheet of ice on the events
 * subscribed to in OnCreate, keeps one terminal for each stage, and passes Init and Clear on
 * through OnInit and OnClear.
 */
#include "level/EnvironmentManager.h"

#include "core/EventIds.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "core/events/EnvironmentEvent.h"
#include "core/roles/IClickable.h"
#include "core/roles/IDragable.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Screen.h"
#include "level/scenery/AnimationTerminal.h"
#include "level/scenery/FrozenSurface.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/Tile.h"
#include "levelmap/tiles/BreakableBlock.h"
#include "story/cameras/CameraController.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"

namespace game {

REGISTER_CLASS(EnvironmentManager)

namespace {
// On a screen 1920 wide the pointer must be 19.2 away from where it was pressed.
constexpr float kDragThreshold = 0.01f;  // of the screen's width

// One hit is asked for, and it decides: if its collider lacks a T, the answer is none, even when
// something behind it has one.
template <class T>
T* InteractiveBelowPointer() {
  const Camera* camera = CameraController::Instance().MainCamera();
  if (!camera) return nullptr;
  const Ray ray = camera->ScreenRay(Input::PointerPosition());
  const RayHit hit =
      Physics::Raycast(ray.origin, ray.direction, Physics::kEndless, Layers::Mask({"Interactive"}));
  return hit ? hit.collider->template GetComponent<T>() : nullptr;
}

// Lawns are walls too, but flat to the eye, and nobody sees the map's boundary: the pointer goes through
// both.
const BreakableBlock* BlockBelowPointer() {
  const Camera* camera = CameraController::Instance().MainCamera();
  if (!camera) return nullptr;
  const Ray ray = camera->ScreenRay(Input::PointerPosition());
  std::array<RayHit, 32> hits;
  const size_t count = Physics::RaycastAll(ray.origin, ray.direction, hits, Physics::kEndless,
                                           Layers::Mask({"Wall", "TrapBox", "Terrain"}));
  for (const RayHit& hit : std::span(hits).first(count)) {
    const SceneObject& thing = hit.collider->Owner();
    // Asked before the layer, since a block may itself be on the layer "Wall" that the next line
    // skips.
    if (const auto* block = thing.Get<BreakableBlock>()) return block;
    if (thing.Layer() == Layers::Find("Wall")) continue;  // it reaches far above the wall that one sees
    const Tile* tile = MapTile(MapCellAt(thing.GetTransform().Position()));
    // Any other tile hides what is behind it. Decorative walls, and things that stand on no tile,
    // let the search go on.
    if (tile && tile->type != TileType::DecorativeWall) return nullptr;
  }
  return nullptr;
}

// Allies lie on the layer of all units. They are small and don't hold still, so near enough will do.
IDragable* AllyBelowPointer() {
  constexpr float kReach = 0.3f, kSight = 200;
  const Camera* camera = CameraController::Instance().MainCamera();
  if (!camera) return nullptr;
  const Ray ray = camera->ScreenRay(Input::PointerPosition());
  std::array<RayHit, 16> hits;
  // A ball of radius 0.3 is swept along the ray, so a pointer that narrowly misses an ally still
  // finds it.
  const size_t count = Physics::SweepAll(Shape::Ball(ray.origin, kReach), ray.direction, hits, kSight,
                                         Layers::Mask({"Player"}));
  for (const RayHit& hit : std::span(hits).first(count))
    if (auto* ally = hit.collider->GetComponent<IDragable>()) return ally;
  return nullptr;
}

void LockCameraMovement(bool isLocked) {
  EventManager::Instance().DispatchUniqueEvent(CameraEvent::LevelCamera_LockMovement, isLocked);
}
}  // namespace

void EnvironmentManager::OnCreate() {
  TSceneSingleton<EnvironmentManager>::OnCreate();
  m_subscriptions.Add<EnvironmentEvent::WaterFreeze>({this, &EnvironmentManager::FreezeWater});
  m_subscriptions.Add<EnvironmentEvent::WaterMelt>({this, &EnvironmentManager::MeltFrozenWater});
}

void EnvironmentManager::Init() { OnInit(); }

void EnvironmentManager::Clear() {
  // Destroyed at once instead of melted, as the scenery is being cleared anyway.
  if (m_frozenWater) m_frozenWater->Destroy();
  m_frozenWater = nullptr;
  OnClear();
}

// The pointer

void EnvironmentManager::OnFrame() {
  UpdateDrag();
  UpdateClick();
}

void EnvironmentManager::UpdateDrag() {
  // Also comes here in each frame without a press, when GiveUpDrag finds no drag and does nothing.
  // A view that covers the world ends a drag even while the button is held.
  if (!Input::IsHeld(0) || UIManager::IsWorldCovered()) return GiveUpDrag();
  if (Input::WentDown(0) && !UIUtilities::IsOverUI()) {
    m_pressDownMousePos = Input::PointerPosition();
    m_curDragable = InteractiveBelowPointer<IDragable>();
    // An interactive thing goes before an ally that is under the same pointer.
    if (!m_curDragable) m_curDragable = AllyBelowPointer();
    m_isDragging = m_curDragable != nullptr;
    // Locked on the press and not at the threshold, or the camera would move along with the first
    // bit of the drag.
    if (m_isDragging) LockCameraMovement(true);
  }
  // Measured from the place of the press, not from the last frame, so a slow drag gets past the
  // threshold too.
  const float moved = Distance(Input::PointerPosition(), m_pressDownMousePos);
  if (!m_isDragging || moved < kDragThreshold * static_cast<float>(Screen::Size().x)) return;
  // Asked anew in each frame: a thing that stops being draggable midway loses the drag, and the
  // camera is free again.
  if (m_curDragable && m_curDragable->IsDragable())
    m_curDragable->Drag();
  else
    GiveUpDrag();
}

void EnvironmentManager::GiveUpDrag() {
  // Clearing the flag first makes the unlocking and EndDrag happen once for each press. A press
  // that never got past the threshold is ended with EndDrag as well.
  if (!std::exchange(m_isDragging, false)) return;
  LockCameraMovement(false);
  if (const auto dragged = std::exchange(m_curDragable, nullptr)) dragged->EndDrag();
}

void EnvironmentManager::UpdateClick() {
  if (!UIUtilities::CheckClick()) return;
  if (auto* clicked = InteractiveBelowPointer<IClickable>()) return clicked->Click();
  if (UIManager::FindOpen(UIViewName::TrapControl)) return;  // the tap is for the trap in hand
  if (const BreakableBlock* block = BlockBelowPointer()) block->Explain();
}

// The water

void EnvironmentManager::FreezeWater() {
  // Each stage brings its own water.
  const SceneObject* water = FindObjectWithTag("Water");
  const Renderer* surface = water ? water->GetInChildren<Renderer>() : nullptr;
  // Ice that already lies there is kept, so a second freeze before the melting adds no second
  // sheet.
  if (m_frozenWater || !surface) return;
  const auto sheet = AssetsManager::Instance().GetAsset<ObjectTemplate>("FrozenSurface");
  if (!sheet) return;
  const Bounds bounds = surface->WorldBounds();
  // Below the map, so that it goes with it.
  SceneObject& ice = sheet->Copy({bounds.center.x, WalkingHeight() - 0.05f, bounds.center.z}, Quat(),
                                 GlobalInfos::Get(TerrainAttribute::TerrainDynamicObjRoot));
  // The sheet takes the water's size as its scale: a surface 20 wide and 12 deep gives 20 and 12.
  ice.GetTransform().SetLocalScale(bounds.Size());
  m_frozenWater = ice.Get<FrozenSurface>();
}

void EnvironmentManager::MeltFrozenWater() {
  // The reference is emptied before the melting, so that the old sheet doesn't keep FreezeWater
  // from laying a new one.
  if (const auto ice = std::exchange(m_frozenWater, nullptr)) ice->Melt();
}

// The candy stands

void EnvironmentManager::RegisterTerminal(AnimationTerminal& terminal, int stage) {
  // The lookup adds an empty entry for a new stage, which is filled right away. An entry whose
  // reference is empty is filled again.
  if (!m_terminals[stage]) m_terminals[stage] = &terminal;
}

void EnvironmentManager::UnRegisterTerminal(AnimationTerminal& terminal) {
  // Compares the terminal and not the stage, so one that came second and was never entered doesn't
  // remove the first. Empty references go along with it.
  std::erase_if(m_terminals, [&](const auto& entry) { return !entry.second || entry.second == &terminal; });
}

AnimationTerminal* EnvironmentManager::GetLastStageTerminal() const {
  // The map is sorted by stage, so its last entry has the highest: of 0, 1 and 2 it is 2. If even
  // that is negative, no stage has a terminal that counts.
  if (m_terminals.empty() || m_terminals.rbegin()->first < 0) return nullptr;
  return m_terminals.rbegin()->second;
}

}  // namespace game
