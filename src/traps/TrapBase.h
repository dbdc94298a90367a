// What all kinds of trap have in common: the component on the root of a trap's template.
//
// TrapManager makes a trap, the player drags it about, and Place puts it on the map. From then on it goes
// round: it waits for a target, winds up, strikes, goes back and cools down. Its animator tells it how far it
// has come (TrapStates.cpp), its triggers tell it who is there. A kind overrides the hooks that it needs.
#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "core/BuffProperty.h"
#include "core/GameTypes.h"
#include "core/TrapTypes.h"
#include "core/roles/IAttacker.h"
#include "engine/scene/SceneObject.h"
#include "fx/Shaker.h"
#include "fx/effects/EffectHandle.h"
#include "traps/TrapinfoConfigBase.h"
#include "traps/powers/TrapProcessorController.h"

namespace game {

class ElementBase;
class MaterialContainer;
class TrapAnimatorController;
class TriggerBase;
enum class AudioType;
enum class PlaceValidType;

class TrapBase : public Component, public IAttacker {
 public:
  // Who counts in the areas that set it off, and in those that it hits.
  std::vector<std::string> triggerCheckTags{"Untagged", "Player"};
  int triggerCheckLayers = 1024;  // Player
  std::vector<std::string> damageCheckTags{"Untagged", "Player"};
  int damageCheckLayers = 33792;  // Player and Wall
  bool IsDisplayPlaceAnimation = true;
  bool IsInverseBackAnimation = false;  // its clip for the way back is played from the end
  bool IsReverseAttackTipDirection = false;
  FIELDS(TrapBase, triggerCheckTags, triggerCheckLayers, damageCheckTags, damageCheckLayers,
         IsDisplayPlaceAnimation, IsInverseBackAnimation, IsReverseAttackTipDirection)

  // Shared by all traps of its id.
  std::shared_ptr<const TrapinfoConfigBase> Info;
  Ref<TrapAnimatorController> controller;
  std::vector<Ref<TriggerBase>> Triggers;             // they add themselves; some may be gone
  std::vector<Ref<Renderer>> Renderers;               // of its model
  OrderedMap<int, std::string> AdditionalBuffs;       // texts that a kind adds to the upgrade view
  TrapOperation OperationMask = TrapOperation::None;  // what the player may not do
  bool IsPreset = false;                              // placed by the level
  bool IsPlaced = false;
  bool IsMoving = false;
  bool IsToUpgrade = false;  // its next level takes its place
  bool canGetDamage = false;
  float currentHP = 0;
  float ReplaceCD = 0;  // seconds until it may be moved again
  int AttackTimes = 0;  // in one burst

  void SetInfo(std::shared_ptr<const TrapinfoConfigBase> config);
  int ID() const { return Info->BaseInfo.ID; }
  int BaseID() const { return ID() % 100; }
  AttackObjectType attackObject() const override { return m_attackObject; }
  // From DestroyTrap on, though its object stays until the frame ends.
  bool IsDestroy() const { return m_isDestroyed || !IsAlive(); }
  bool IsAttack() const { return m_isAttack; }
  bool IsAutoAttack() const { return (m_isAutoAttack && Info->IsAutoAttack) || m_autoAttack; }
  bool CheckIsMirror() const { return m_isMirror; }
  bool IsFrozen() const { return m_frozenData.IsFrozen; }
  bool IsInOverview() const { return m_isInOverview; }
  // Where the player sees it: a trap that has sent out a soldier is seen in him.
  virtual Transform& Shown() { return GetTransform(); }

  // --- What the player does with it ---

  // Whether it may stand where it is now. Shows its attack area too.
  PlaceValidType CheckValid();
  virtual void ShowAttackArea(bool enable);
  // Where thieves come within its reach.
  virtual Vec3 Facing() const { return GetTransform().Forward(); }
  // Where it is now, it would push nobody: something stands in the way.
  virtual bool IsBlocked() const { return false; }
  // In cells; 0 for one that doesn't reach forward.
  int GetAttackDistance();
  void Place(bool isAnimation = true, bool isPreset = false);
  // What it needs to stand again as it does now. One in the player's hand stands where it was lifted.
  virtual TrapPlaceInfo PlaceInfo() const;
  // A new trap's way back there, before it is placed. The cell has to be on the map.
  virtual void TakePlace(const TrapPlaceInfo& info);
  void SetSelected();
  void UnSelected();
  virtual bool CheckMove() { return !IsFrozen(); }
  // Lifts it off the map, until one of the next two puts it down. False when it can't be moved.
  virtual bool Move();
  void ConfirmMovement();
  void CancelMovement();
  // What is left of the time until it may be moved again, 0 to 1.
  float ReplaceCDShare() const;
  void MirrorRotate();
  void ToggleAutoAttackState() { m_isAutoAttack = !m_isAutoAttack; }
  // Gives the trap that takes its place. None, and nothing has changed, without a next level or the coins.
  TrapBase* Upgrade(int upgradePrice);
  void Sell(int sellPrice);
  // Pays nothing. Gives where its coins begin to fly, from the middle of the screen.
  Vec3 SellOnSettle();
  // Kinds that extend it do nothing for a trap that IsDestroy.
  virtual void DestroyTrap(bool isSold = false);
  // One attack that hurts nobody, for the lab.
  virtual void ShowOverviewAttack();

  // --- What others do to it ---

  void GetDamage(float damage);
  // Thieves have eaten or broken it, and the player hears of it.
  void LoseToThieves();
  // Each freeze needs a thaw of its own. -1: until then.
  void Frozen(float duration);
  void UnFrozen();
  // Slows its cooling down by that share.
  void Decelerate(float rate, float duration);
  // Above 1 it cools down faster. -1: for ever.
  void SetCDScaleFactor(float factor, std::string tag, float duration);
  void RemoveCDScaleFactor(std::string_view tag);
  // False when it isn't cooling down.
  bool GetRemainedCD(float& seconds) const;
  void ChangeCD(float seconds) { m_triggerCDTimer = seconds; }
  void restartCooling();
  void FinishContinuousAttack();
  void Shake(float duration, float interval, float intensity, bool isFade);
  // Its kind has the power that shields from hits. Kinds that shield what they send out override it.
  virtual void UseNoHurtPower();

  // None when it has one of that class, or isn't placed.
  template <class T>
  T* AddProcessor() {
    return m_processController ? m_processController->Add<T>() : nullptr;
  }
  template <class T>
  void RemoveProcessor() {
    if (m_processController) m_processController->Remove<T>();
  }
  void InheritProcessController(std::shared_ptr<TrapProcessorController> processors);

  // --- For its kind, and for what it shoots ---

  bool IsTarget(SceneObject& object, bool isDamage) const;
  // With all factors, and now and then a critical hit.
  float GetFinalDamage(float originDamage);
  int GetFinalPrice() const;
  // Tell its processors, if it still has them and the target is an enemy. They come before the damage.
  void OnAttackEnemy(SceneObject& target);
  void OnContinueAttackEnemy(SceneObject& target);
  // A collider that was made after the trap: it stays off until the trap is placed, like the others.
  void AddCollider(Collider& collider);

  // --- From its triggers: at once on entering, and again in every step. They tell whether its list changed.

  virtual bool OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter);
  virtual bool OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter);
  // other is none when it is gone.
  virtual bool OnTrapTriggerExit(SceneObject* other, SceneObject& triggerObject);
  virtual bool OnTrapDamageExit(SceneObject* other, SceneObject& damageObject);

  // --- From its animator ---

  virtual void WaitStateEnter();
  virtual void PreForwardStateEnter() {}
  virtual void PreForwardStateUpdate() {}
  virtual void ForwardStateEnter();
  virtual void BackStateEnter();
  virtual void BackStateExit();  // once for each return
  virtual void PreviewStateEnter() { m_isPreview = true; }
  virtual void PreviewBackStateExit() { m_isPreview = false; }
  virtual void DestroyStateExit() {}
  virtual void EnterStateEnter() {}
  virtual void EnterStateExit() {}

  void OnCreate() override;
  void OnEnable() override;
  void OnFixedStep() override;
  void OnFrame() override;
  void OnDestroy() override;

 protected:
  using Targets = std::vector<Ref<SceneObject>>;

  // Its life.
  virtual void OnInitInfo() {}
  virtual void SetStateAtBeginPlace() {}  // before it grows in; not for upgrades
  virtual void Place_();                  // when it has grown in, or has taken the place of its lower level
  virtual void Active(bool isPlace);
  virtual void OnInitMaterialContainer() {}
  virtual void OnSetTilesInfo(bool /*isPlace*/, const std::vector<Int2>& /*holdTiles*/) {}
  virtual void inherit(TrapBase& /*oldTrap*/) {}
  virtual void OnUpgrade(TrapBase& /*newTrap*/) {}
  virtual void OnMoveStart() {}
  virtual void OnMoveEnd(bool /*isCancel*/) {}
  virtual void onGetDamage(float /*damage*/) {}  // kinds that can be hurt lower currentHP

  // Its round.
  virtual void OnCDFinish() {}
  virtual bool TriggerCondition() { return true; }  // false holds an attack back
  virtual bool AttackDelay() { return false; }      // true skips the delay
  // In every step of an attack. They empty their list; the triggers fill it again.
  virtual void ExecuteObjectsInTrigger() { m_inTrapTriggerGameObjects.clear(); }
  virtual void ExecuteObjectsInDamage() { m_inTrapDamageGameObjects.clear(); }
  virtual void OnContinuousAttackEnd() {}
  virtual void OnFixedUpdate() {}  // while it works
  virtual void OnUpdate() {}       // each frame while it is active and isn't moved

  // Its configuration as its kind's own class. Throws when the data name another.
  template <class T>
  const T& Config() const {
    return dynamic_cast<const T&>(*Info);
  }
  // Those on its object and below that its template has switched on. Unlike GetAllInChildren it finds them in
  // OnCreate too, before they have woken up.
  template <class T>
  std::vector<T*> FindParts() const {
    std::vector<T*> parts = Owner().GetAllInChildren<T>(true);
    std::erase_if(parts, [this](const T* part) { return !IsSwitchedOn(*part); });
    return parts;
  }
  // Who is in its damage areas and hasn't been hit in this attack. A copy: hits may change the list.
  Targets UnhurtTargets() const;
  // Takes its cells, or frees them.
  void SetTilesInfo(bool isPlace);
  static void PlaySound(AudioType sound);
  // In place of an attack that can't be shown in the lab: its pose, and the particles of its OverviewEffect.
  void ShowOverviewPose();
  static float CellSize();

  Targets m_inTrapTriggerGameObjects;
  Targets m_inTrapDamageGameObjects;
  std::set<int> HurtList;  // instance ids of the objects that this attack has hit
  std::vector<Ref<MaterialContainer>> m_materialContainer;
  std::shared_ptr<TrapProcessorController> m_processController;  // from Place until it is upgraded
  Ref<Collider> m_trapBoundsBox;                                 // what the player taps
  AttackObjectType m_attackObject = AttackObjectType::Normal;
  float m_damageFactor = 1;
  bool m_autoAttack = false;    // its kind needs no targets
  bool m_isAutoAttack = false;  // the player's switch
  bool m_isActive = false;      // its round has begun
  bool m_isPreview = false;
  bool m_isInOverview = false;

  bool m_isWaitTrigger = true;
  bool m_isInAttackDelay = false;
  bool m_isAttack = false;
  bool m_isWaiting = false;           // it cools down
  bool m_isContinuousAttack = false;  // within a burst
  float m_triggerCDTimer = 0;
  float m_delayAttackTimer = 0;
  float m_attackTimer = 0;
  int m_attackTimes = 0;  // done in this burst
  BuffProperty m_cdScaleFactor{BuffProperty::AddType::Mul, true};

 private:
  struct TrapFrozenData {
    bool IsFrozen = false;
    float FrozenDuration = 0;
    float FrozenTimer = 0;
    EffectHandle FrozenEffect;
    int FrozenAmount = 0;
  };
  struct Pose {
    Vec3 position;
    Quat rotation;
    Ref<Transform> parent;
  };

  PlaceValidType AskForPlace();
  void RememberPlace();
  bool IsSwitchedOn(const Component& part) const;
  void OnAttachElement(ElementBase& element);
  void SetChemistryActive(bool active);
  void SetWorking(bool isWorking);
  void GrowIn();
  void PutDown();
  void HandOverTo(TrapBase& next, int upgradePrice);
  void ShowSale();
  void StepShake();
  void EndShake();
  // False while it stays frozen.
  bool StepFrozen();
  void StepCoolDown();
  void StepTrigger();
  void StepDelay();
  void StepAttack();
  void ShowCoolDown();
  Routine HoldOverviewAttack();

  std::vector<Ref<Collider>> m_tempColliders;  // off until it is activated
  bool m_areCollidersOn = false;
  bool m_isDestroyed = false;
  bool m_holdsTiles = false;
  std::vector<TrapSlot> m_slots;  // that it holds
  TrapPlaceInfo m_place;          // where it was put down last
  bool m_isMirror = false;
  std::shared_ptr<Material> m_highlight;
  Pose m_beforeMoving;
  TrapFrozenData m_frozenData;
  Shaker m_shake;
  std::optional<EffectHandle> m_cdEffect;
  RoutineHandle m_overviewRoutine;
};

}  // namespace game
