/*
 * Flies a pooled cloud from its launch to its return. Launch takes one and gives it its data, and
 * Init resets it and switches it on. OnFrame then moves it, while winds reach it through its
 * material's OnMove and turn it, reverse it or set it going. Time, walls, quick reversals and the
 * loss of its element all lead to Clear, which shrinks it and hands it back. m_isActive marks a
 * running flight, and clearing it makes each flight end once.
 */
#include "traps/elemental/ElementCloud.h"

#include "config/GlobalSetting.h"
#include "core/Walls.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

REGISTER_CLASS(ElementCloud)

void ElementCloud::Launch(const std::string& key, Vec3 place, std::shared_ptr<const IElementBuffData> data,
                          Vec3 velocity, float size, float duration) {
  auto* cloud = PopWidget<ElementCloud>(key);
  // Without a widget for the key, nothing is launched.
  if (!cloud) return;
  cloud->GetTransform().SetPosition(place);
  // The data goes in before Init, which switches the element on. The key is captured by value,
  // since the callback runs long after this call.
  cloud->SetElementData(std::move(data));
  cloud->Init(velocity, size, duration,
              [key](ElementCloud& used) { TrapManager::Recycle(key, used.Owner()); });
}

void ElementCloud::OnCreate() {
  m_elementContainer = GetComponentInChildren<ElementContainer>(true);
  m_materialContainer = GetComponent<MaterialContainer>();
  m_elementContainer->Element().OnDestroy.Add({this, &ElementCloud::onElementDestory});
  m_materialContainer->Material().OnMove.Add({this, &ElementCloud::OnWind});
}

void ElementCloud::SetElementData(std::shared_ptr<const IElementBuffData> data) {
  // Without data the element keeps what it has.
  if (data && m_elementContainer->Type != ElementType::Empty)
    m_elementContainer->Element().BuffDataPack = std::move(data);
}

void ElementCloud::Init(Vec3 velocity, float size, float duration, Delegate<void(ElementCloud&)> recycleCb) {
  m_isActive = true;
  m_isRotating = false;
  m_velocity = velocity;
  m_duration = duration;
  m_timer = 0;
  // A reversal in the last flight must not count against the first one in this flight.
  m_reverseTimeStamp.reset();
  m_recycleCallback = std::move(recycleCb);
  GetTransform().SetForward(velocity);
  GetTransform().SetLocalScale(Vec3::One() * size);
  Owner().SetActive(true);
  // Clear switched both containers off at the end of the last flight.
  m_elementContainer->SetActive(true);
  m_materialContainer->SetActive(true);
  if (m_elementContainer->Type == ElementType::Poison) m_hiss = LastingSound(AudioType::trap_effect_gas);
}

void ElementCloud::OnFrame() {
  if (!m_isActive) return;
  m_timer += Time::Delta();
  if (m_timer > m_duration) return Clear();
  GetTransform().Translate(m_velocity * Time::Delta(), false);
}

void ElementCloud::OnContactStay(Collider&, Collider& other) {
  // During a turn walls are ignored.
  if (!m_isRotating && IsWall(other)) Clear();
}

void ElementCloud::OnWind(TriggerState triggerState, Wind& wind) {
  // The same wind can report again before the turn is done, and would otherwise start another.
  if (m_isRotating || !m_isActive) return;
  // A cloud at rest has no direction to turn, so it just takes on the wind's velocity.
  if (m_velocity == Vec3()) {
    m_velocity = wind.velocity;
    return;
  }
  WindCalculate::Calculate(
      wind, triggerState, m_velocity, GetTransform().Position(), [this] { onReverseDirection(); },
      [this](Vec3 direction, Vec3 position) { onTurnDirection(direction, position); });
}

void ElementCloud::Face(Vec3 direction) {
  DoForwardAxis(GetTransform(), direction, 0.2f).OnCompleted([this] { m_isRotating = false; });
}

void ElementCloud::onTurnDirection(Vec3 newDir, Vec3 newPosition) {
  // The speed is kept: at 3 units a second, a new direction of (0, 0, 1) gives (0, 0, 3).
  m_velocity = newDir * m_velocity.Length();
  m_isRotating = true;
  Face(newDir);
  GetTransform().SetPosition(newPosition);
}

void ElementCloud::onReverseDirection() {
  m_velocity = -m_velocity;
  Face(m_velocity.Normalized());
  // Two reversals close together end the cloud. With a ReverseDuration of 1, turning at 5.0 and
  // 5.8 seconds ends it, while 5.0 and 6.5 doesn't; the later time is kept for the next
  // comparison.
  const std::optional<float> last = std::exchange(m_reverseTimeStamp, Time::Now());
  if (last && Time::Now() - *last <= GlobalSetting::Get().ReverseDuration) Clear();
}

// The old container goes by itself; the next launch needs a live one.
void ElementCloud::onElementDestory() {
  const ElementBase& old = m_elementContainer->Element();
  ElementBase& fresh = ChemicalSystem::CreateElement(old, &GetTransform());
  fresh.BuffDataPack = old.BuffDataPack;
  fresh.OnDestroy.Add({this, &ElementCloud::onElementDestory});
  // This has to come before Clear, which then switches off the new container instead of the old
  // one.
  m_elementContainer = fresh.Container;
  Clear();
}

bool ElementCloud::End() {
  // Only the first call after Init returns true, so neither the shrinking nor the callback can run
  // twice.
  if (!std::exchange(m_isActive, false)) return false;
  m_hiss.Stop();
  return true;
}

void ElementCloud::Clear() {
  if (!End()) return;
  // Both go off at once, so that a shrinking cloud no longer acts or is moved by winds.
  m_elementContainer->SetActive(false);
  m_materialContainer->SetActive(false);
  DoScale(GetTransform(), {}, 0.25f).OnCompleted([this] {
    Owner().SetActive(false);
    GetTransform().SetLocalScale(Vec3::One());
    // Handing it back comes last, when it is switched off and has its full scale again.
    if (m_recycleCallback) m_recycleCallback(*this);
  });
}

}  // namespace game
