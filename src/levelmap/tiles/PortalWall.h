// A wall that swallows what touches it, and the one that spits it out again. A tap shows where it leads.
#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "core/roles/IClickable.h"
#include "core/roles/IPortable.h"
#include "engine/picture/Material.h"
#include "engine/scene/Transform.h"
#include "fx/tweens/Tween.h"

namespace game {

class PortalWall : public Component, public IClickable {
 public:
  static constexpr float PORTAL_DURATION = 0.3f, ANIMAT_DURATION = 0.2f;

  // Somebody on the way.
  struct TransferInfo {
    Ref<IPortable> Portable;
    float EnterTimeStamp = 0;
    float Height = 0;
    Vec3 OriginScale, EnterForward;
  };

  void Init(int localID);
  // To its exit; none makes it one.
  void Link(PortalWall* portal);
  // One that is off turns to stone.
  void SetEnable(bool enable);
  bool Active() const { return m_enable; }
  void Transfer(TransferInfo info) { m_transferQueue.push_back(std::move(info)); }
  void Click() override;

  float GetWallMaterialStoneProgress() const;
  void SetWallMaterialStoneProgress(float progress);

  float EffectDuration = 0.4f;  // of the glow
  std::shared_ptr<Material> InMaterial, OutMaterial;
  int LinkLinePrecision = 100;
  float LinkLineHeight = 2, LineDuration = 4;
  int LocalID = 0;
  FIELDS(PortalWall, EffectDuration, InMaterial, OutMaterial, LinkLinePrecision, LinkLineHeight, LineDuration,
         LocalID)

  void OnCreate() override;
  void OnFixedStep() override;
  void OnContactEnter(Collider& own, Collider& other) override;

 private:
  void Release(const TransferInfo& info);
  void Glow();
  void MakeLinkLine();

  Ref<Collider> m_trigger;
  Ref<PortalWall> m_linkedPortal;
  std::vector<Ref<PortalWall>> m_lastPortals;  // that lead to it
  std::deque<TransferInfo> m_transferQueue;
  Ref<Transform> m_exitPort;
  std::shared_ptr<Material> m_effectMat, m_wallMat;
  Tween m_effectTween, m_stoneTween, m_lineTween;
  Ref<LineRenderer> m_linkEffect;
  bool m_enable = true, m_isEnableLine = false;
  float m_lineDurationTimer = 0;
};

}  // namespace game
