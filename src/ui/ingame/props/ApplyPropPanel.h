#pragma once

#include "core/events/UIEvent.h"
#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"

namespace game {

class IPropEffect;

struct ApplyPropParams {
  std::vector<int> PropIDs;
  Action OnCompleted;
};

// At a level's start: shows the props that were chosen for it in a row, and plays them one after the other.
class ApplyPropPanel : public UIView<ApplyPropParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  void ShowEffect();
  void PlayNext();
  UIEvent::GetCoinViewPos::Result GetCoinPos(const UIEvent::GetCoinViewPos&);
  void OnCoinChanged(int oldVal, int newVal);
  Routine ShowGain(int oldVal, int newVal);

  Widget<UIRect> m_root{this, "Root"};
  Widget<Transform> m_coinTrans{this, "Coins"};
  Widget<Text> m_curCoin{this, "Coins/Text (TMP)-Coins"}, m_deltaCoin{this, "Coins/Text (TMP)-Delta"};

  TBindableValue<int> Coin;
  Vec3 m_deltaCoinOriginPos;
  std::vector<Ref<IPropEffect>> m_effects;
  size_t m_curIndex = 0;
};

}  // namespace game
