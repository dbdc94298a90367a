#pragma once

#include "core/events/ui/Props.h"
#include "level/LevelViews.h"
#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class IPropEffect;

class ApplyPropVM : public ViewModelBase {
 public:
  TBindableValue<int> Coin;  // the level's

  void UpdateProperties() override;
};

// At a level's start: shows the props that were chosen for it in a row, and plays them one after the other.
class ApplyPropPanel : public UIView<ApplyPropParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  void ShowEffect();
  void PlayNext();
  UIEvent::GetCoinViewPos::Result GetCoinPos(const UIEvent::GetCoinViewPos&);
  void OnCoinChanged(int oldVal, int newVal);
  Routine ShowGain(int oldVal, int newVal);

  Widget<ApplyPropVM> m_vm{this, ""};
  Widget<UIRect> m_root{this, "Root"};
  Widget<Transform> m_coinTrans{this, "Coins"};
  Widget<Text> m_curCoin{this, "Coins/Text (TMP)-Coins"}, m_deltaCoin{this, "Coins/Text (TMP)-Delta"};

  Vec3 m_deltaCoinOriginPos;
  std::vector<Ref<IPropEffect>> m_effects;
  size_t m_curIndex = 0;
};

}  // namespace game
