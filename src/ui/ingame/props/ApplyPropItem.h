// The props in the row of ApplyPropPanel, each with its own way of going to work.
#pragma once

#include "level/props/APropBase.h"
#include "ui/UIView.h"

namespace game {

class ApplyPropItem : public IUIView, public IPropEffect {
 public:
  void Set(std::shared_ptr<APropBase> processor, Delegate<void()> callback) override;
  void Play() override { StartRoutine(PlayAndClose()); }
  void Stop() override { CloseSelf(); }

  void Init() override;
  void Clear() override;

 protected:
  virtual Routine Work() = 0;
  std::shared_ptr<APropBase> m_processor;
  Widget<WidgetGroup> m_cg{this, ""};

 private:
  Routine PlayAndClose();
  Delegate<void()> m_callback;
};

// Flies to the coins.
class ApplyPropItem_CoinIncreaseBuff : public UIView<CoinPropParams, ApplyPropItem> {
  Routine Work() override;
};

// Bursts, and its things land on the map one by one.
class ApplyPropItem_CreateTrapBuff : public UIView<PlacingPropParams, ApplyPropItem> {
  Routine Work() override;
  void PlaceTrap(int index) const;
};
class ApplyPropItem_ExtraCardBox : public ApplyPropItem_CreateTrapBuff {};

// Dives down into the level.
class ApplyPropItem_ReduceCDBuff : public UIView<NoParams, ApplyPropItem> {
  Routine Work() override;
};

// A gleam over the whole screen, which goes by itself.
class ReduceCDEffectView : public UIView<> {
 public:
  float duration = 1.5f;
  FIELDS_EXTENDING(ReduceCDEffectView, IUIView, duration)

  void Init() override { CloseAfter(duration); }
};

}  // namespace game
