// A trap's life: placing, moving, upgrading, selling, being hurt and frozen.
#include "traps/TrapBase.h"

#include "config/GlobalSetting.h"
#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "core/TransformExt.h"
#include "core/events/AchievementEvent.h"
#include "core/events/TerrainEvent.h"
#include "core/events/TrapEvent.h"
#include "core/roles/ITrapTarget.h"
#include "engine/base/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"
#include "fx/effects/Coats.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/Tile.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapManager.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/MaterialContainer.h"
#include "traps/powers/TrapNoHurtPowerBuff.h"
#include "traps/triggers/DynamicBoxTrigger.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapBase)

namespace {

constexpr int kUpgradeEffect = 1005, kCoinsEffect = 1125, kCriticalEffect = 1132;

void PlayEffectAt(TrapBase& trap, int effect, float height = 0) {
  EffectManager::Instance().Play(effect, {.pos = trap.Shown().Position() + Vec3(0, height, 0)});
}

// Of a wall that a trap hung on: thieves may have broken it meanwhile.
bool IsGone(const Transform* wall) {
  // A null wall counts as gone. So does one already marked as destroyed, even if its object is
  // still there.
  const auto* trap = wall ? wall->GetComponent<TrapBase>() : nullptr;
  return !wall || (trap && trap->IsDestroy());
}

}  // namespace

void TrapBase::OnCreate() {
  if (SceneObject* box = GameFunction::GetGameObjectInChildrenByLayer(&Owner(), Layers::Find("Prop")))
    m_trapBoundsBox = box->Get<BoxCollider>();
  controller = GetComponent<TrapAnimatorController>();
  // Only what hangs below the first animator is collected; the highlight and the frozen effect go
  // on these renderers.
  if (const auto models = FindParts<Animator>(); !models.empty())
    for (Renderer* renderer : FindParts<Renderer>())
      if (renderer->GetTransform().IsChildOf(models[0]->GetTransform())) Renderers.emplace_back(renderer);
  for (MaterialContainer* container : FindParts<MaterialContainer>()) {
    m_materialContainer.emplace_back(container);
    // Off until Active turns it on, so a trap that is still being placed takes no part in the
    // chemistry.
    container->SetActive(false);
  }
}

// Looks at each node from the part up to the trap, but not at the trap itself. The part must be
// the trap's own or lie below it, as the walk has no other end.
bool TrapBase::IsSwitchedOn(const Component& part) const {
  for (const Transform* node = &part.GetTransform(); node != &GetTransform(); node = node->Parent())
    if (!node->Owner().IsActiveSelf()) return false;
  return true;
}

void TrapBase::OnEnable() {
  m_areCollidersOn = false;
  // The colliders that are on get switched off and remembered here, and Active switches them on
  // again.
  for (Collider* collider : FindParts<Collider>()) AddCollider(*collider);
  m_isActive = false;
  m_isInOverview = false;
}

void TrapBase::AddCollider(Collider& collider) {
  // One that is off already isn't remembered, so Active won't turn on what was meant to be off.
  // Once the trap is active, colliders are left alone.
  if (m_areCollidersOn || !collider.IsEnabled()) return;
  collider.SetEnabled(false);
  m_tempColliders.emplace_back(&collider);
}

void TrapBase::SetInfo(std::shared_ptr<const TrapinfoConfigBase> config) {
  Info = std::move(config);
  // When the way back shares its clip with the way forward, it is played in reverse: a Speed of 2
  // gives a back speed of -2.
  const bool isReversed = IsInverseBackAnimation || controller->IsSameForwardAndBack();
  for (const bool isChild : {false, true}) {
    controller->SetSpeed(Info->Speed, isChild);
    controller->SetBackSpeed(isReversed ? -Info->Speed : Info->Speed, isChild);
  }
  // Has to follow SetSpeed, since it multiplies by the speed set there: Speed 2 and IdleSpeed 0.5
  // give 1.
  controller->SetWaitSpeed(Info->IdleSpeed);
  OnInitInfo();
}

void TrapBase::PlaySound(AudioType sound) { AudioManager::Instance().PlayAudio(sound); }

float TrapBase::CellSize() { return GlobalInfos::Get(TerrainAttribute::Size); }

// Placing

// It also hangs the trap on the wall that would carry it.
PlaceValidType TrapBase::AskForPlace() {
  const auto answer = EventManager_::Instance().DispatchUniqueEvent(
      TerrainEvent::CheckTrapPlacementValid{&GetTransform(), Info->BaseInfo.Occupancy, Info->BaseInfo.Type});
  // If nobody answers, the place counts as outside the map.
  return answer ? answer->placeValidType : PlaceValidType::OutOfMap;
}

PlaceValidType TrapBase::CheckValid() {
  const PlaceValidType validity = AskForPlace();
  ShowAttackArea(validity == PlaceValidType::Success);
  return validity;
}

void TrapBase::ShowAttackArea(bool) {
  EventManager_::Instance().DispatchEvent(
      TerrainEvent::ShowTrapAttackArea{.position = GetTransform().Position(),
                                       .direction = GameFunction::NearestDir(GetTransform().Forward()),
                                       .gridsCount = std::max(GetAttackDistance(), 0),
                                       .autoHide = true,
                                       .overwall = true,
                                       .isReverseDirection = IsReverseAttackTipDirection});
}

// Zero for a trap without such a trigger; otherwise the cast distance rounded to a whole number.
int TrapBase::GetAttackDistance() {
  auto* reach = GetComponentInChildren<DynamicBoxTrigger>();
  return reach ? RoundToInt(reach->CalculateCastDistance()) : 0;
}

void TrapBase::SetTilesInfo(bool isPlace) {
  // A repeated call with the same value does nothing. So a trap destroyed while it is carried
  // doesn't free its cells a second time.
  if (std::exchange(m_holdsTiles, isPlace) == isPlace) return;
  const TrapInfo& row = Info->BaseInfo;
  // On release the held slots go along with the event and m_slots is left empty; on placing, the
  // answer fills it again.
  const auto answer = EventManager_::Instance().DispatchUniqueEvent(TerrainEvent::SetTileInfoByTrap{
      &GetTransform(), row.Occupancy, row.Type, isPlace, std::exchange(m_slots, {})});
  if (!answer) return;
  TrapManager::Instance().SetTrap(answer->slots, *this, isPlace);
  if (isPlace) {
    m_slots = answer->slots;
    // Done only on placing, so m_place still describes the last settled place while the trap is
    // carried. CancelMovement relies on that for the mirroring.
    RememberPlace();
  }
  OnSetTilesInfo(isPlace, answer->canOccupyIndices);
}

// On a moving wall the cell is where that began, as it will when the level does, and the turn is the wall's.
void TrapBase::RememberPlace() {
  Int2 cell = MapCellAt(GetTransform().Position());
  if (Int2 origin; TrapManager::Instance().TryGetTrapMoveTile(*this, origin)) cell = origin;
  const int quarters = RoundToInt(GetTransform().LocalEulerAngles().y / 90);
  // The double remainder brings a turn into 0 to 270 degrees: -90 is -1 quarter and becomes 3, so
  // 270, while 360 is 4 quarters and becomes 0.
  m_place = {.PositionX = cell.x,
             .PositionZ = cell.y,
             .RotateY = static_cast<float>((quarters % 4 + 4) % 4 * 90),
             .IsMirror = m_isMirror};
}

TrapPlaceInfo TrapBase::PlaceInfo() const {
  TrapPlaceInfo info = m_place;
  // The ID and the auto attack are read at the time of the call, not when the trap was set down.
  info.ID = ID();
  info.IsAutoAttack = IsAutoAttack();
  return info;
}

void TrapBase::TakePlace(const TrapPlaceInfo& info) {
  Transform& place = GetTransform();
  place.SetPosition(MapTile({info.PositionX, info.PositionZ})->CraftPos());
  // The position must be set before this, as the wall is sought from there. The local turn comes
  // after it, because it is relative to the wall that the trap now hangs on.
  AskForPlace();
  place.SetLocalEulerAngles(TransformExt::With(place.LocalEulerAngles(), &Vec3::y, info.RotateY));
  // MirrorRotate toggles, so it is called only when the two states differ.
  if (info.IsMirror != m_isMirror) MirrorRotate();
}

void TrapBase::Place(bool isAnimation, bool isPreset) {
  // A newly placed trap starts with a fresh controller, whereas an upgraded one takes over its
  // predecessor's.
  InheritProcessController(std::make_shared<TrapProcessorController>());
  IsPlaced = true;
  IsPreset = isPreset;
  TrapManager& manager = TrapManager::Instance();
  manager.MarkTrapPlace(*this);
  manager.AttachProcessor(*this, BaseID());
  manager.AttachElementAttack(*this, BaseID());
  // The cells are taken before the trap grows in, so they are held during the animation too.
  SetTilesInfo(true);
  SetStateAtBeginPlace();
  // With the animation, Place_ runs about 0.3 seconds later and OnTrapPlaced comes after
  // OnTrapCreate. Without it, OnTrapPlaced comes first.
  if (IsDisplayPlaceAnimation && isAnimation)
    GrowIn();
  else
    Place_();
  EventManager_::Instance().DispatchEvent(TrapEvent::OnTrapCreate{this});
  EventManager_::Instance().DispatchEvent<AchievementEvent::PlaceTrap>();
}

void TrapBase::GrowIn() {
  // Read from the trap rather than assumed to be one, so a mirrored trap keeps its negative x.
  const Vec3 fullScale = GetTransform().LocalScale();
  GetTransform().SetLocalScale(fullScale * 0.3f);
  DoScale(GetTransform(), fullScale, 0.3f, TweenMode::Custom)
      .SetCustomCurve("TrapPlace")
      .SetIsUnscaleTime(true)
      .OnCompleted([self = Ref(this)] {
        // The trap can be sold or lost while it grows, and must not become active after that.
        if (self && !self->IsDestroy()) self->Place_();
      });
}

// The last step of placing, shared by Place and by an upgrade, which comes here directly without
// growing in.
void TrapBase::Place_() {
  EventManager_::Instance().DispatchEvent(TrapEvent::OnTrapPlaced{this});
  Active(true);
  IsPlaced = true;
  if (!IsPreset) {
    PlaySound(AudioType::Placement);
    PlayEffectAt(*this, SharedEffect::kTrapPlaced);
  }
  controller->SetAttackDuration(Info->AttackDuration);
  controller->SetDelayDuration(Info->DelayTime);
  // It may have been frozen or lifted before it got here: that has to stay so.
  if (IsFrozen() || IsMoving) return SetChemistryActive(false);
  controller->Continue();
  SetChemistryActive(true);
}

void TrapBase::Active(bool isPlace) {
  // From here on AddCollider leaves new colliders as they are.
  m_areCollidersOn = true;
  for (const auto& collider : std::exchange(m_tempColliders, {})) {
    if (!collider) continue;
    const auto* element = collider->GetComponent<ElementContainer>();
    // A collider that belongs to an element follows that element's state instead of simply being
    // turned on.
    collider->SetEnabled(!element || element->Active());
  }
  controller->SetIsPlace(isPlace);
  controller->Active(true);
  m_triggerCDTimer = 0;
  // HandOverTo gets here through Place_, so an upgraded trap starts with the full HP of its new
  // level.
  currentHP = Info->HP;
  for (const auto& container : m_materialContainer) {
    container->SetActive(true);
    container->Material().OnAttachElement.Add({this, &TrapBase::OnAttachElement});
  }
  OnInitMaterialContainer();
}

// It passes on what has reached it only while it attacks.
void TrapBase::OnAttachElement(ElementBase& element) {
  if (EnumExt::Contains(Info->BaseInfo.Type, TrapType::ContinuousAttack))
    element.SetLifeTime(GlobalSetting::Get().AttachTrapElementDuration);
  if (!m_isAttack) element.Container->SetActive(false);
}

void TrapBase::SetChemistryActive(bool active) {
  ChemicalSystemUtility::ActiveAllElementWithFlag(GetTransform(), active);
  ChemicalSystemUtility::ActiveAllMaterialWithFlag(GetTransform(), active);
}

// Selecting and moving

void TrapBase::SetSelected() {
  if (!m_highlight) m_highlight = TrapManager::Instance().TrapSelectedMaterial();
  for (const auto& renderer : Renderers) {
    // Particle systems get no highlight.
    if (!renderer || renderer->As<ParticleSystem>()) continue;
    // Selecting a trap twice must not put a second coat on it.
    if (std::ranges::count(renderer->SharedMaterials(), m_highlight) == 0) PutOnCoat(*renderer, m_highlight);
  }
}

void TrapBase::UnSelected() {
  for (const auto& renderer : Renderers)
    if (renderer) TakeOffCoat(*renderer, m_highlight);
}

bool TrapBase::Move() {
  if (IsDestroy() || !CheckMove()) return false;
  // Already lifted: a second pass would overwrite the place to return to.
  if (IsMoving) return true;
  // The shake's offset must be gone before the position is saved, or cancelling would bring the
  // trap back slightly off its place.
  EndShake();
  OnMoveStart();
  SetTilesInfo(false);
  const Transform& place = GetTransform();
  // Stored relative to the parent, so on a wall that moves meanwhile the trap still returns to the
  // same spot of the wall.
  m_beforeMoving = {place.LocalPosition(), place.LocalRotation(), place.Parent()};
  IsMoving = true;
  // PutDown has the matching Continue.
  controller->Stop();
  SetChemistryActive(false);
  if (m_trapBoundsBox) m_trapBoundsBox->SetEnabled(false);
  return true;
}

void TrapBase::PutDown() {
  SetTilesInfo(true);
  // Takes back only the Stop of Move. If the trap was frozen meanwhile, that Stop still counts and
  // the animation stays still.
  controller->Continue();
  SetChemistryActive(!IsFrozen());
  if (m_trapBoundsBox) m_trapBoundsBox->SetEnabled(true);
}

void TrapBase::ConfirmMovement() {
  if (!IsMoving || IsDestroy()) return;
  PutDown();
  OnMoveEnd(false);
  IsMoving = false;
  // Only a confirmed move starts the cooldown; a cancelled one leaves it as it was.
  ReplaceCD = Info->ReplaceCD;
}

void TrapBase::CancelMovement() {
  if (!IsMoving || IsDestroy()) return;
  // With its wall gone the trap has nowhere to return to, so it is sold instead.
  if (IsGone(m_beforeMoving.parent)) return Sell(TrapManager::BulkPrice(*this));
  Transform& place = GetTransform();
  place.SetParent(m_beforeMoving.parent);
  place.SetLocalPosition(m_beforeMoving.position);
  place.SetLocalRotation(m_beforeMoving.rotation);
  // The trap may have been mirrored while it was carried; m_place still has the state from before.
  if (m_isMirror != m_place.IsMirror) MirrorRotate();
  IsMoving = false;
  PutDown();
  OnMoveEnd(true);
}

// The cooldown's share of its full length: 4 left of 10 gives 0.4.
float TrapBase::ReplaceCDShare() const { return InverseLerp(0, Info->ReplaceCD, ReplaceCD); }

// A toggle: a second call restores the first state. It does nothing for a kind whose Info doesn't
// allow mirroring.
void TrapBase::MirrorRotate() {
  if (!Info->IsMirrorRotate) return;
  m_isMirror = !m_isMirror;
  GetTransform().SetLocalScale(GetTransform().LocalScale() * Vec3(-1, 1, 1));
}

// Upgrading and selling

TrapBase* TrapBase::Upgrade(int upgradePrice) {
  LevelLogic* level = LevelManager::Instance().Logic.get();
  const int nextID = Info->BaseInfo.NextLevelID;
  // Each refusal returns null before coins are taken.
  if (IsDestroy() || nextID <= 0 || !level || level->Coins() < upgradePrice) return nullptr;
  // Fetched before paying, so a missing next level costs nothing.
  SceneObject* object = TrapManager::Instance().GetTrap(nextID);
  if (!object) return nullptr;
  level->DecreaseCoin(upgradePrice);
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapUpgrade{this});
  PlayEffectAt(*this, kUpgradeEffect);
  PlaySound(AudioType::ui_click_update);
  TrapBase& next = *object->Get<TrapBase>();
  HandOverTo(next, upgradePrice);
  return &next;
}

void TrapBase::HandOverTo(TrapBase& next, int upgradePrice) {
  EndShake();
  if (IsFrozen()) {
    const float duration = m_frozenData.FrozenDuration;
    // Only the rest of the freeze is passed on: 5 seconds with 2 gone leave 3, and -1 stays
    // without end. This comes before Place_, which then sees the trap as frozen and keeps it
    // still.
    next.Frozen(duration == -1 ? -1 : std::max(duration - m_frozenData.FrozenTimer, 0.0f));
  }
  next.inherit(*this);
  next.GetTransform().SetPositionAndRotation(GetTransform().Position(), GetTransform().Rotation());
  if (m_isMirror) next.MirrorRotate();
  next.ReplaceCD = ReplaceCD;
  next.IsPreset = IsPreset;
  next.OperationMask = OperationMask;
  IsToUpgrade = true;
  TrapManager::Instance().MarkTrapUpgrade(*this, next, upgradePrice);
  TrapManager::Instance().AttachElementAttack(next, next.BaseID());
  // Frees the cells, which the next trap takes in the line below. In the other order both would
  // claim them at once.
  DestroyTrap(false);
  next.SetTilesInfo(true);
  // OnDestroy clears the processors that a trap still holds; moving them out keeps them working
  // for the next one.
  next.InheritProcessController(std::move(m_processController));
  next.Place_();
  next.m_isAutoAttack = m_isAutoAttack;
  OnUpgrade(next);
}

void TrapBase::InheritProcessController(std::shared_ptr<TrapProcessorController> processors) {
  m_processController = std::move(processors);
  // Ties the processors to this trap, whether they are new or come from the trap before it.
  if (m_processController) m_processController->Init(*this);
}

void TrapBase::ShowSale() {
  PlaySound(AudioType::ui_click_recover);
  PlayEffectAt(*this, SharedEffect::kTrapSold);
}

void TrapBase::Sell(int sellPrice) {
  if (IsDestroy()) return;
  ShowSale();
  // Without a running level no coins are paid, but the trap goes all the same.
  if (const auto& level = LevelManager::Instance().Logic) level->IncreaseCoin(sellPrice);
  DestroyTrap(true);
}

// Pays nothing itself. It returns the trap's offset from the middle of the screen in reference
// units: on 1920 by 1080 a trap seen at (1200, 600) gives (240, 60). A destroyed trap or a missing
// main camera gives zero.
Vec3 TrapBase::SellOnSettle() {
  if (IsDestroy()) return {};
  ShowSale();
  PlayEffectAt(*this, kCoinsEffect, 1.2f);
  Vec2 fromMiddle;
  if (const Camera* camera = Camera::Main()) {
    const Vec2 screen = UIManager::GetReferenceResolution(UIViewType::PopupWnd);
    fromMiddle = UIUtilities::WorldPositionToScreenPosition(Shown().Position(), screen, *camera) - screen / 2;
  }
  DestroyTrap(true);
  return fromMiddle;
}

void TrapBase::DestroyTrap(bool) {
  if (IsDestroy()) return;
  // Set first, so that calls coming back from the events below find the trap destroyed and return.
  m_isDestroyed = true;
  for (const auto& container : m_materialContainer)
    if (container) container->ClearEvent();
  SetTilesInfo(false);
  Destroy(&Owner());
}

void TrapBase::OnDestroy() {
  // Needed for a trap whose object is removed without DestroyTrap.
  m_isDestroyed = true;
  if (m_cdEffect) m_cdEffect->Stop();
  m_frozenData.FrozenEffect.Stop();
  // Moved to a local first, so the member is already empty while Clear runs.
  if (const auto processors = std::move(m_processController)) processors->Clear();
  SetChemistryActive(false);
  // The manager may be gone before the trap is, and must not be asked for then.
  if (TrapManager::Exists()) TrapManager::Instance().MarkTrapDestroy(*this);
  EventManager_::Instance().DispatchEvent(TrapEvent::OnTrapGone{this});
}

int TrapBase::GetFinalPrice() const { return TrapManager::Instance().GetFinalPrice(*this); }

// Being hurt

void TrapBase::GetDamage(float damage) {
  if (IsDestroy()) return;
  // Sent even for a trap that can't be damaged; only the shake and the loss of HP are skipped for
  // it.
  EventManager_::Instance().DispatchEvent(TrapEvent::OnTrapGetAttack{this});
  if (!canGetDamage) return;
  Shake(0.2f, 0.03f, 0.08f, true);
  onGetDamage(damage);
  // Read after onGetDamage, which is where the hit has to be taken off.
  if (currentHP > 0) return;
  TrapManager::Instance().OnTrapDestroyedByAttack(*this);
  LoseToThieves();
}

void TrapBase::LoseToThieves() {
  if (IsDestroy()) return;
  UIUtilities::ShowTipText(I18NVM::TextOf("Trap_Lost", I18NVM::TextOf(Info->BaseInfo.Name)));
  // Unlike Sell, this gives no coins back.
  DestroyTrap(false);
}

void TrapBase::UseNoHurtPower() { Owner().Add<TrapNoHurtPowerBuff>().SetTrap(*this); }

void TrapBase::Shake(float duration, float interval, float intensity, bool isFade) {
  // While the trap is carried its position belongs to the move, and an offset would disturb that.
  if (!IsMoving) m_shake.Start(duration, interval, intensity, isFade);
}

// Back to its place, before the trap leaves it or hands it on.
void TrapBase::EndShake() {
  GetTransform().Translate(-m_shake.Offset(), false);
  // Clearing the offset makes a second call harmless.
  m_shake = {};
}

void TrapBase::StepShake() {
  // Taking off the last offset gives the resting place even if a wall has carried the trap on. At
  // x 5.03 with an offset of 0.03 it is 5, and a next offset of -0.02 leads to 4.98.
  const Vec3 rest = GetTransform().Position() - m_shake.Offset();
  if (m_shake.Step()) GetTransform().SetPosition(rest + m_shake.Offset());
}

// Being frozen

void TrapBase::Frozen(float duration) {
  if (IsDestroy()) return;
  TrapFrozenData& frozen = m_frozenData;
  // A new freeze starts from zero, while one on top of another keeps the count and the timer.
  if (!frozen.IsFrozen) frozen = {};
  ++frozen.FrozenAmount;
  // A timed freeze is replaced only by one that outlasts its rest: with 5 seconds of which 3 have
  // passed, a new one of 3 restarts the timer and one of 1 changes nothing but the count.
  if (duration == -1 || duration > frozen.FrozenDuration - frozen.FrozenTimer) {
    frozen.FrozenDuration = duration;
    frozen.FrozenTimer = 0;
  }
  // The trap is stopped once per freeze, however many calls add to it, so that the single Continue
  // on thawing matches.
  if (std::exchange(frozen.IsFrozen, true)) return;
  SetWorking(false);
  frozen.FrozenEffect = EffectManager::Instance().Play(SharedEffect::kFrozen, {.renderers = Renderers});
}

void TrapBase::UnFrozen() {
  // Each Frozen call counts: after two of them the first UnFrozen only lowers the count, and the
  // second thaws the trap.
  if (IsDestroy() || !IsFrozen() || --m_frozenData.FrozenAmount > 0) return;
  m_frozenData.IsFrozen = false;
  SetWorking(true);
  m_frozenData.FrozenEffect.Stop();
}

bool TrapBase::StepFrozen() {
  if (!IsFrozen()) return true;
  // A duration of -1 doesn't run out by itself; it takes an UnFrozen call.
  if (m_frozenData.FrozenDuration == -1) return false;
  m_frozenData.FrozenTimer += Time::Delta();
  if (m_frozenData.FrozenTimer <= m_frozenData.FrozenDuration) return false;
  UnFrozen();
  return true;
}

void TrapBase::SetWorking(bool isWorking) {
  // A trap that thaws while it is carried stays out of the chemistry until PutDown.
  SetChemistryActive(isWorking && !IsMoving);
  for (const auto& trigger : Triggers)
    if (trigger) trigger->Active = isWorking;
  if (isWorking)
    controller->Continue();
  else
    controller->Stop();
}

// Hitting

bool TrapBase::IsTarget(SceneObject& object, bool isDamage) const {
  if (!Layers::Has(isDamage ? damageCheckLayers : triggerCheckLayers, object.Layer())) return false;
  // The target itself may refuse this trap. An object without ITrapTarget is judged by its layer
  // and tag alone.
  if (auto* target = object.Get<ITrapTarget>(); target && !target->IsTarget(ID(), isDamage)) return false;
  return std::ranges::count(isDamage ? damageCheckTags : triggerCheckTags, object.Tag()) > 0;
}

float TrapBase::GetFinalDamage(float originDamage) {
  using enum TrapAdditionalRelative;
  TrapManager& manager = TrapManager::Instance();
  // The factors multiply: 10 with a trap factor of 1.5, a global buff of 1.2 and no skill value
  // gives 18.
  const float damage = m_damageFactor * originDamage * manager.GlobalDamageBuff.Value() *
                       manager.GetAdditionalTrapValue(TrapDamageFactor, BaseID(), 1);
  const float chance = manager.GetAdditionalTrapValue(TrapCriticalFactor, BaseID(), -1);
  // The chance is a percentage: with 25 the roll has to be above 75. Without a skill value it is
  // -1, and no roll is made.
  if (chance <= 0 || Random::Range(0.0f, 100.0f) <= 100 - chance) return damage;
  if (IsAlive()) PlayEffectAt(*this, kCriticalEffect, 2);
  // Without a CriticalRate the factor is 1 and a critical hit does plain damage.
  return damage * manager.GetAdditionalCommonValue_float("CriticalRate", 1);
}

}  // namespace game
