/*
 * Supplies the card with the state of its trap in the running level. UpdateInfo sets what depends
 * on the kind of trap, then UpdateProperties reads price, cooldown, remainder and coins from the
 * managers. Outside a level the latter changes nothing.
 */
#include "ui/ingame/placing/TrapCardVM.h"

#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "level/LevelManager.h"
#include "level/TrapActions.h"
#include "traps/TrapManager.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(TrapCardVM)
REGISTER_CLASS(TrapCard2VM)

void TrapCardVM::UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo) {
  if (!trapInfo) return;
  TrapCardVMBase::UpdateInfo(trapInfo);
  // Indexed by the value of TrapSite, so the order must match that enum.
  constexpr const char* kBackgrounds[] = {"ingame_grass", "ingame_wall", "ingame_replace", "ingame_sky",
                                          "ingame_water"};
  const TrapSite placement = SiteOf(trapInfo->BaseInfo.Type);
  TypeBackgroud = UISpriteResources::LoadSprite("TrapType", kBackgrounds[static_cast<int>(placement)]);
  IsWallType = placement == TrapSite::Wall || placement == TrapSite::Replace;
  total = TrapManager::Instance().GetTrapLimitation(ID);
  HasLimited = total != -1;
  // Rises are measured from here, not from the price of a trap shown earlier.
  m_curPrice = Price.Value();
  UpdateProperties();
}

void TrapCardVM::UpdateProperties() {
  if (!m_trapInfo || !LevelManager::Instance().IsInGame) return;
  TrapManager& traps = TrapManager::Instance();
  Price = traps.GetTrapPrice(ID);
  // With a PlaceCD of 10 and 4 left this is 0.4.
  PlaceCDProgress = InverseLerp(0, m_trapInfo->PlaceCD, traps.GetPlaceCDRemainderTime(ID));
  if (HasLimited) LimitCount = Format("{0}/{1}", traps.GetTrapRemainder(ID), total);
  Active = TrapActions::CheckTake(ID) == TrapRefusal::None;
  IsTooDear = GlobalInfos::Get(LevelLogicAttribute::Coins) < Price.Value();
  // From 100 to 120, the exchange returns 100 and stores 120, so this is true; an equal or lower
  // price gives false.
  IsIncreasedPrice = std::exchange(m_curPrice, Price.Value()) < Price.Value();
  // Reset at once, so that the next rise is a change again and reaches those who listen.
  IsIncreasedPrice = false;
}

void TrapCard2VM::ChangeBackground(bool isActive) {
  Background = UISpriteResources::LoadSprite("TrapCards", isActive ? "Selected" : "Normal");
}

}  // namespace game
