/*
 * Each placed fan stands in one shared queue, and the length of its wind is worked out anew
 * whenever a fan is placed, turned or removed. recutWind collapses the active zones and lets
 * fillWind stretch them again from the newest fan to the oldest, so an older wind finds the newer
 * ones already in its way. A change of the zone comes back through onWindZoneChanged, which fits
 * the streaks to it.
 */
#include "traps/pushing/Fan.h"

#include "core/TSingleton.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Layers.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/triggers/DynamicBoxTrigger.h"

namespace game {

REGISTER_CLASS(Fan)
REGISTER_ASSET(TrapInfo_Fan)

namespace {

struct PlacedFans : TSingleton<PlacedFans> {
  std::vector<Ref<Fan>> TrapQueue;  // in the order they were placed

 private:
  friend class TSingleton<PlacedFans>;
  PlacedFans() = default;
};

}  // namespace

Wind& Fan::GetWind() const { return *windZone->Element().As<Wind>(); }

void Fan::OnCreate() {
  TrapBase::OnCreate();
  windZone->SetActive(false);
  GetWind().OnWindZoneChanged.Add({this, &Fan::onWindZoneChanged});
}

void Fan::OnInitInfo() { controller->SetBackSpeed(Info->Speed); }

void Fan::OnStart() {
  m_autoAttack = true;
  controller->HasPreview();
}

void Fan::Place_() {
  TrapBase::Place_();
  auto& queue = PlacedFans::Instance().TrapQueue;
  // A fan that is placed again moves to the end: with A, B, C in the queue, placing A gives B, C,
  // A, and A is filled first from then on. Dead references go at the same time.
  std::erase_if(queue, [this](const auto& fan) { return !fan || fan == this; });
  queue.emplace_back(this);
  GetWind().velocity = GetTransform().Forward() * Info->Offset;
  recutWind();
}

void Fan::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  controller->SetLoop(false, true);
  windZone->SetActive(IsPlaced);
  // A fan without a place shows its streaks but has no wind.
  if (windZone->Active()) fillWind();
  WindEffect->Play();
  m_sound = LastingSound(AudioType::trap_hit_wind);
}

// While a lesson or the player has paused the level, the streaks would stay behind.
void Fan::OnMoveStart() {
  WindEffect->Stop();
  WindEffect->Clear();
}

void Fan::OnMoveEnd(bool isCancel) {
  if (IsAttack()) WindEffect->Play();
  if (isCancel) return;
  // Only the direction is new; the speed is that of the old velocity.
  GetWind().velocity = GetTransform().Forward() * GetWind().velocity.Length();
  recutWind();
}

void Fan::ExecuteObjectsInDamage() {
  for (const auto& target : UnhurtTargets()) {
    OnContinueAttackEnemy(*target);
    OnAttackEnemy(*target);
  }
  TrapBase::ExecuteObjectsInDamage();
}

bool Fan::IsBlocked() const { return IsWallAhead(GetTransform()); }

void Fan::DestroyTrap(bool isSold) {
  if (IsDestroy()) return;
  TrapBase::DestroyTrap(isSold);
  std::erase(PlacedFans::Instance().TrapQueue, this);
  // Must come before the recut: the fan has left the queue, so nothing would collapse its zone any
  // more, and the rays of the others would still end at it.
  windZone->SetActive(false);
  recutWind();
  m_sound.Stop();
}

void Fan::OnDestroy() {
  TrapBase::OnDestroy();
  m_sound.Stop();
}

void Fan::ClearFans() { PlacedFans::Instance().TrapQueue.clear(); }

// Contacts are found only from the final shapes, so nobody leaves a zone while it is collapsed.
void Fan::recutWind() {
  const auto& queue = PlacedFans::Instance().TrapQueue;
  const auto blows = [](const Ref<Fan>& fan) { return fan && fan->windZone->Active(); };
  // The zones shrink to 0 before the first is filled, or a newer wind would be stopped by the old
  // length of an older one.
  for (const auto& fan : queue)
    if (blows(fan)) ChemicalSystemUtility::SetWindZoneDistance(fan->GetWind(), 0, false);
  for (size_t i = queue.size(); i-- > 0;)
    if (blows(queue[i])) queue[i]->fillWind();
}

void Fan::fillWind() {
  constexpr float kBackOff = 0.5f;
  static const int elements = Layers::Mask({"Element"});
  Wind& wind = GetWind();
  const Vec3 along = wind.velocity.Normalized();
  const float length = reach->CalculateCastDistance();
  ChemicalSystemUtility::SetWindZoneDistance(wind, length, true);
  // Without a velocity there is no direction to feel in, and the zone keeps its full length.
  if (along == Vec3()) return;

  std::array<RayHit, 15> hits;
  // The ray starts 0.5 behind the mouth, so that a zone which begins right at the mouth still lies
  // ahead of it. The 0.5 is taken off again below: a hit at 2 leaves a wind of 1.5.
  const Vec3 start = ChemicalSystemUtility::GetWindZoneStartPosition(wind) - along * kBackOff;
  for (const RayHit& hit :
       std::span(hits).first(Physics::RaycastAll(start, along, hits, length + kBackOff, elements))) {
    const auto* other = hit.collider->GetComponent<ElementContainer>();
    if (other && other != windZone && other->Type == ElementType::Wind)
      return ChemicalSystemUtility::SetWindZoneDistance(wind, hit.distance - kBackOff, true);
  }
}

// The streaks fly at a speed of 5, so that they end with the zone.
void Fan::onWindZoneChanged() {
  // A zone 2.5 long gives a share of 0.5, and so a life of 0.5, a stretch of 0.1 and a rate of 20.
  const float share = ChemicalSystemUtility::GetWindZoneLength(GetWind()) / 5;
  WindEffect->life = Lerp(0.0f, 1.0f, share);
  WindEffect->stretch = Lerp(0.0f, 0.2f, share);
  WindEffect->rate = Lerp(30.0f, 10.0f, share);
}

}  // namespace game
