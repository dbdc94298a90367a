// A button that offers coins for an advert, in the first round and in super rounds.
#pragma once

#include "engine/interface/Sprite.h"
#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// The pictures of two props that an advert offers.
class GamingAdPopUpVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> IMG1, IMG2;

  // Fewer than two change nothing.
  void SetPropIDs(const std::vector<int>& propIDs);
};

class GamingAdWatch : public UIView<> {
 public:
  // Not in the first round, until the next game begins.
  void LoopLock() { tryLoopLock = true; }

  void InitOnce() override;
  void Init() override;

 private:
  void SetShown(bool isShown);

  Widget<WidgetGroup> m_group{this, ""};
  Widget<Button> m_watch{this, "WatchBtn"};
  bool tryLoopLock = false;
};

}  // namespace game
