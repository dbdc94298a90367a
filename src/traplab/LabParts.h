// What the screens of both labs open in the same way.
#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <utility>

#include "core/Subscriptions.h"
#include "core/events/ui/Shop.h"
#include "traplab/TrapSkillItemView.h"
#include "ui/ChildViews.h"

namespace game {

class TrapinfoConfigBase;
enum class ShopPage;

// The trap that a page shows. One that is opened without any tells so.
struct LabTrap : std::shared_ptr<const TrapinfoConfigBase> {
  LabTrap() = default;
  template <class T>
  LabTrap(std::shared_ptr<T> trap) : shared_ptr(std::move(trap)) {}
  const TrapinfoConfigBase& operator*() const {
    if (!get()) throw std::invalid_argument("this page needs a trap to show");
    return *get();
  }
  const TrapinfoConfigBase* operator->() const { return &**this; }
};

// Of the views that need nothing but their trap.
struct LabTrapParams {
  LabTrap trapInfo;
};

namespace LabParts {

// With what the player has raised.
LabTrap ConfigOf(int trapID);
// None for an empty slot.
std::shared_ptr<const AdditionalPowerConfigBase> SkillAt(int trapID, int slot);
// One of a list by the trap's quality; the last one for those beyond it.
template <class T>
T ByQuality(const std::vector<T>& values, int quality) {
  return values.empty() ? T() : values[std::min(static_cast<size_t>(quality), values.size() - 1)];
}

// The coins and the material, below the children "CoinRoot" and "EnhanceItemRoot". onAdd: after the plus of
// either has opened the shop.
void OpenCounters(ChildViews<>& counters, Transform& roots, ShopPage materialPage, Action onAdd = nullptr);
// Says that something is lacking, and offers the shop.
void OfferShop(ShopPage page, Action declined = nullptr);
void TellUnlockLevel(int trapID);
// The sound of a new level or of a break-up.
void PlayGrowthSound(bool isBreakUp);

// Breaks the trap up and lets the player choose its new skill, or offers the shop for more screwdrivers.
// uncovered: when what it has opened has closed. chosen: after that, if there is a new skill.
enum class BreakUpResult { Choosing, Lacking, NothingToOffer };
BreakUpResult BreakUp(int trapID, Action uncovered, Action chosen = nullptr);
// A choice that the end of the game has interrupted. False when there is none.
bool ResumeSkillChoice(Action chosen);

}  // namespace LabParts

// A screen's skill slots. Their glitter would be seen through what covers the screen, so it goes meanwhile.
class SkillSlots : public ChildViews<TrapSkillItemView> {
 public:
  using ChildViews::ChildViews;
  // Those of a trap, in place of the ones there are. place: of each below the root, such as "Skill{0}".
  void ShowSkillsOf(int trapID, Transform& root, std::string_view place, TrapSkillItemParams slot);
  void ShowBorderEffects() const;
  void HideBorderEffects() const;
  // The same around every visit of the shop.
  void FollowShop(Subscriptions& ofTheScreen);

 private:
  void OnShopOpened(const UIEvent::OnOpenShopView&) { HideBorderEffects(); }
  void OnShopClosed(const UIEvent::OnCloseShopView&) { ShowBorderEffects(); }
};

}  // namespace game
