// Whenever the thieves grow stronger, all their buffs parade by, a few at a time.
#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/ingame/buffs/BuffIcon.h"

namespace game {

class BuffInfoBar : public UIView<> {
 public:
  int MaxItemCount = 4;        // at a time
  float BuffIconDuration = 2;  // seconds
  FIELDS_EXTENDING(BuffInfoBar, IUIView, MaxItemCount, BuffIconDuration)

  void Refresh() override;
  void Clear() override;

 private:
  using Buffs = std::map<std::string, float>;
  Routine Parade(Buffs buffs);

  Buffs m_buffs;  // as last seen
  ChildViews<BuffIcon> buffIcons;
  RoutineHandle m_parade;
};

}  // namespace game
