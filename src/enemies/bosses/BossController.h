// A level's boss. It waits on the scene's "Stage" until its round comes, and has a life for each entry of its
// row's Health. After each but the last it leaps back to the stage, rests, and drops onto the map again with
// more skills.
#pragma once

#include "core/roles/IRebirthable.h"
#include "enemies/EnemyController.h"

namespace game {

struct BossCommonConfig;

class BossController : public EnemyController, public IRebirthable {
 public:
  // Puts it on its stage, to wait there.
  void OnLevelStartShowEnd();
  // Puts it on the map, and lets it walk.
  void OnStartMove();

  // True only at the end of its last life.
  bool GetDamage(float damage, IAttacker* attacker) override;
  bool Rebirth() override;

  bool Locked(float, Delegate<void()>) override { return false; }
  bool Grabbed(Transform*, IAttacker*) override { return false; }
  using EnemyController::Shoot;
  void Shoot(IAttacker*, Vec3, float, float, float, float) override {}
  void Deform(Vec3, float) override {}
  bool Inhale() override { return false; }
  bool Enter() override { return false; }

 protected:
  static constexpr const char* kPauseFlag = "BossShow";  // holds the level

  void OnAwake() override;
  void OnInit() override;
  void OnInitBlackboard() override;
  Routine OnLevelStartTimeline() override;
  Routine OnDisplayTimeline() override;
  BT::NodePtr CreateBehaviorTree() override;
  BT::NodePtr CreatePathfindingWalkingTree() override;

  // Where the kinds' shows differ.
  virtual void OnLevelStartShowStopped() {}
  virtual void OnNoDisplayShow() {}
  // What its entrance moves beside its figure and itself; may be none.
  virtual Object* PrepareDisplayShow() { return nullptr; }

  // For the kinds that make do without.
  void EnsureStage();

  const BossCommonConfig* m_BossConfig = nullptr;

 private:
  static BT::NodePtr CreateSpecialTree();
  bool IsInLastLife() const;
  void BeginLife(size_t life);
  void LeapToStage();
  Routine PlayShow(std::string timeline, Object* extra, void (*onStart)(), void (BossController::*onStop)());
  void EndLevelStartShow();
  void EndDisplayShow();

  int m_deadTimes = 0;
  Ref<SceneObject> stage;
};

}  // namespace game
