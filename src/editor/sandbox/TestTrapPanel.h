// The sandbox's bar of traps. Cards are added by the trap's id, and each has a field for its damage.
#pragma once

#include <map>
#include <string>

#include "core/Subscriptions.h"
#include "core/TMonoSingleton.h"
#include "core/events/TrapEvent.h"

namespace game {

class TrapCard;

class TestTrapPanel : public TSceneSingleton<TestTrapPanel> {
 public:
  void Init();
  // Withdraws the trap in hand. The cards stay, also after Clear.
  void Reset();
  void Clear();

  void AddTrap(int id);
  void RemoveTrap(int id);
  void ClearTraps();

  void OnCreate() override;
  void OnFrame() override;

 private:
  void onTrapIDChange(std::string text);
  void ShowName(const std::string& typedID) const;
  void CreateTrap(int trapID, bool isDrag);
  // A new one, or one that is moved.
  void TakeInHand(TrapBase* trap, bool isDrag);
  void SetCreating(bool isCreating);

  std::map<int, Ref<TrapCard>> m_traps;
  Subscriptions m_subscriptions{this};
  bool m_isInit = false;
  bool isCreatingTrap = false;
  int m_curTrapID = 1;
};

}  // namespace game
