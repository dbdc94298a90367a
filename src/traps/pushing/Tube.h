// Straight Straw and Bent Straw: they suck thieves in, pass them on to the straws that are joined to them,
// and spit them out of the last one. The more straws, the further and harder. A wall at the end sends them
// back. Where both ends are shut, and after a full round, they are spat out beside the straw.
#pragma once

#include <deque>
#include <map>

#include "fx/sound/LastingSound.h"
#include "traps/TrapBase.h"

namespace game {

// Its Damage and Displacement are for each straw passed.
struct TrapInfo_Tube : TrapinfoConfigBase {
  float TransportDuration = 0.3f;  // through one straw
  float ShootVelocity = 2;
  float BaseDamageRange = 1;     // of the blast where a thief lands
  float UnitDamageRange = 1.5f;  // what each further straw adds to it
  int EnterTimesLimit = 2;       // for each thief
  FIELDS_EXTENDING(TrapInfo_Tube, TrapinfoConfigBase, TransportDuration, ShootVelocity, BaseDamageRange,
                   UnitDamageRange, EnterTimesLimit)
};
struct TrapInfo_TubeI : TrapInfo_Tube {};
struct TrapInfo_TubeL : TrapInfo_Tube {};

class Tube : public TrapBase {
 public:
  Ref<SceneObject> DurationEffect;       // shown while it is ready
  Ref<Transform> enterPoint, exitPoint;  // both face outwards
  Ref<SceneObject> trigger;
  Ref<Transform> bulge;  // shows where its passenger is
  FIELDS_EXTENDING(Tube, TrapBase, DurationEffect, enterPoint, exitPoint, trigger, bulge)

  // As it stands now, another straw leads into it, or it into that one.
  bool IsJoined() const;
  Tube* NextTube() const { return m_nextTube; }
  Tube* LastTube() const { return m_lastTube; }

  Vec3 Facing() const override { return enterPoint->Forward(); }
  bool IsBlocked() const override { return checkExitWall(Facing()) && !getDirTube(true); }
  bool CheckMove() override { return TrapBase::CheckMove() && m_inTubeObject.empty(); }
  void DestroyTrap(bool isSold) override;
  void ShowOverviewAttack() override;
  bool OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void OnDestroy() override;

 private:
  struct TransferInfo {
    Ref<SceneObject> Object;
    float EnterTimeStamp = 0;
    std::vector<Ref<Tube>> Passed;  // in this direction, with the one it is in
    Vec3 OriginScale;
    bool IsForward = true;
    bool HasTurned = false;  // at a wall

    // The first straw of a journey takes longer, by the time of being sucked in.
    float StartTime() const;
  };

  void OnSetTilesInfo(bool isPlace, const std::vector<Int2>& holdTiles) override;
  void OnCDFinish() override { DurationEffect->SetActive(true); }
  void ExecuteObjectsInTrigger() override;
  void OnFixedUpdate() override;
  void OnUpdate() override;

  Tube* getDirTube(bool isEnter) const;
  bool checkExitWall(Vec3 dir) const;
  void Inhale(SceneObject& object);
  TransferInfo TakeFirst();
  void transfer(TransferInfo info);
  void processTransfer(TransferInfo info);
  void Release(const TransferInfo& info, Vec3 place, Vec3 direction);
  void ReleaseInOwnCell(const TransferInfo& info);
  // From 0 at its entrance to 1 at its exit; nothing is shown beyond.
  void ShowProgress(float progress);

  std::deque<TransferInfo> m_inTubeObject;
  Ref<Tube> m_nextTube, m_lastTube;
  std::map<int, int> m_limitRecord;  // how often it has sucked in whom
  LastingSound m_moveSfx;
  int m_inhaleCount = 0;  // in this attack
  float m_overViewTempTimestamp = 0;
};

}  // namespace game
