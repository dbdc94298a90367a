// What every panel over a running level has: the trap cards, the trap in the player's hand, pause and speed.
#pragma once

#include <functional>
#include <optional>
#include <set>
#include <vector>

#include "core/Hold.h"
#include "core/events/TrapEvent.h"
#include "level/LevelViews.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

class TrapCard;

class CommonGamingPanel : public UIView<GamingPanelParams> {
 public:
  // Makes a trap in the middle of the view and lets the player place it.
  void CreateTrap(int trapID, bool isDrag, std::function<void(bool)> OnPlaceCompleted = nullptr);
  void OnPauseBtnClick();
  virtual void OnAccelerateBtnClick();

  void Init() override;
  void PreClear() override;

 protected:
  void OpenTrapCards(const std::vector<int>& trapIDs, Transform* root, Transform* maskRoot);
  void OpenTrapCards(const std::vector<int>& trapIDs, Transform* root, Transform* maskRoot,
                     bool isUseUnlockEffect);

  ChildViews<TrapCard> trapCards{this};
  bool isPause = false;       // by the panel's own button
  float timeScaleFactor = 1;  // the speed while no trap is in hand

 private:
  void OpenTrapCard(int trapID, Transform* root, Transform* maskRoot, bool isUseUnlockEffect);
  void SetBanTrap();
  static std::optional<Vec3> GetCenterTilePosition();
  void SlowDown() const;
  void SetOperating(bool isOperating);

  void OnCreateTrapEvent(const TrapEvent::CreateTrap& event);
  void OnTrapMoving(const TrapEvent::TrapMoving& event);
  void OnTrapCreateEnd(const TrapEvent::TrapCreateEnd& event);
  TrapEvent::GetOperationTrap::Result getOperationTrap();

  Ref<TrapBase> operatingTrap;
  bool isOperatingTrap = false;
  Hold m_hidden;  // the panel, while a trap of its own card is placed
  bool isAcc = false;
};

}  // namespace game
