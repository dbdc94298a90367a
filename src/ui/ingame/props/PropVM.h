// What the views of props show.
#pragma once

#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

struct ROIItemConfig;

class PropVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> Icon;
  TBindableValue<int> Count;
  TBindableValue<bool> IsLocked{true};
  TBindableValue<std::string> Desc;
  TBindableValue<int> BuyGiveCount;  // how many a purchase gives

  void UpdateInfo(int id);
  void UpdateProperties() override;

 private:
  const ROIItemConfig* m_config = nullptr;
  std::shared_ptr<Sprite> icon_normal, icon_grey;
};

// What a prop is called, and what it does.
class PropConfigVM : public ViewModelBase {
 public:
  TBindableObject<AI18NBO> Name, Description;

  void UpdateInfo(int id);
};

// How often a prop can still be used in this level.
class PropLimitVM : public ViewModelBase {
 public:
  TBindableValue<bool> IsRunOut;
  TBindableValue<std::string> LimitCount;

  void UpdateInfo(int id);
  void UpdateProperties() override;

 private:
  int m_id = 0;
  int propRemainder = -1;  // as shown
};

}  // namespace game
