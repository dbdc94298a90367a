// Whenever the thieves grow stronger, all their buffs parade by, a few at a time.
#pragma once

#include "core/Operation.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/ingame/buffs/BuffIcon.h"

namespace game {

class BuffInfoVM : public ViewModelBase {
 public:
  ArrayBindableObject<std::string> BuffType;
  ArrayBindableObject<float> BuffValue;  // in the same order

  void UpdateProperties() override;
};

class BuffInfoBar : public UIView<> {
 public:
  int MaxItemCount = 4;        // at a time
  float BuffIconDuration = 2;  // seconds
  FIELDS_EXTENDING(BuffInfoBar, IUIView, MaxItemCount, BuffIconDuration)

  void InitOnce() override;
  void Clear() override;

 private:
  void UpdateBuffInfo();
  void ShowNext();
  void CloseAllBuff() { buffIcons.Close(); }

  Widget<BuffInfoVM> buffInfoVM{this, ""};
  ChildViews<BuffIcon> buffIcons;
  int m_curIndex = 0;  // of the next buff to be shown
  IChainOperation m_showBuffOperation;
};

}  // namespace game
