#pragma once

#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class TrapinfoConfigBase;
enum class TrapType;

// Where a trap stands, as the player is told.
enum class TrapSite { Ground, Wall, Replace, Sky, Water };
ENUM_NAMES(TrapSite, Ground, Wall, Replace, Sky, Water)
TrapSite SiteOf(TrapType type);
std::string NameKeyOf(TrapSite site);
std::shared_ptr<Sprite> SignOf(TrapSite site);

// A trap's texts, its level in the lab and its price.
class TrapBaseInfoVM : public ViewModelBase {
 public:
  TBindableValue<int> Price, TrapLevel;
  TBindableObject<AI18NBO> TrapName, TrapQuality, TrapDescription, TrapStory, Type;

  // None changes nothing.
  virtual void UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo);
  void UpdateProperties() override;

 protected:
  std::shared_ptr<const TrapinfoConfigBase> m_trapInfo;
};

}  // namespace game
