/*
 * Turns a trap's config into the texts, level and price that views bind to. UpdateInfo keeps the
 * config and fills everything from it, while UpdateProperties reads only the price again, so a
 * changed level needs a new UpdateInfo. The free functions map a trap's type flags to one site,
 * and that site to its text key and sign.
 */
#include "ui/ingame/trapinfo/TrapBaseInfoVM.h"

#include "core/MathExt.h"
#include "savedata/GameDataTool.h"
#include "traps/TrapManager.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(TrapBaseInfoVM)

TrapSite SiteOf(TrapType type) {
  // The order decides when several flags are set: a type with both Replace and OnWall gives
  // Replace. Ground is what remains when none matches.
  if (EnumExt::Contains(type, TrapType::Replace)) return TrapSite::Replace;
  if (EnumExt::Contains(type, TrapType::OnWall)) return TrapSite::Wall;
  if (EnumExt::Contains(type, TrapType::Water)) return TrapSite::Water;
  return EnumExt::Contains(type, TrapType::Sky) ? TrapSite::Sky : TrapSite::Ground;
}

std::string NameKeyOf(TrapSite site) { return "TrapInfoView_" + ToText(site); }

std::shared_ptr<Sprite> SignOf(TrapSite site) {
  return UISpriteResources::LoadSprite("TrapType", "Choose_icon_" + ToLower(ToText(site)));
}

void TrapBaseInfoVM::UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo) {
  if (!trapInfo) return;
  m_trapInfo = std::move(trapInfo);
  const TrapInfo& row = m_trapInfo->BaseInfo;
  TrapName = I18NVM::GetPlainText(row.Name);
  TrapQuality =
      I18NVM::GetPlainText(Format("TrapQuality_{0}", static_cast<int>(GameDataTool::GetTrapQuality(row.ID))));
  TrapLevel = GameDataTool::GetTrapLevel(row.ID);
  TrapDescription = I18NVM::GetPlainText(row.Info);
  TrapStory = I18NVM::GetPlainText(row.Story);
  Type = I18NVM::GetPlainText(NameKeyOf(SiteOf(row.Type)));
  // Named with its class, so an override in a derived class isn't called from here.
  TrapBaseInfoVM::UpdateProperties();
}

void TrapBaseInfoVM::UpdateProperties() {
  if (m_trapInfo) Price = TrapManager::Instance().GetTrapPrice(m_trapInfo->BaseInfo.ID);
}

}  // namespace game
