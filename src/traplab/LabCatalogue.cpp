/*
 * Answers the lab screens' questions about traps from the config tables and the player's save, and
 * keeps no state of its own. List picks and orders the ids; IsIn and Step narrow and walk such an
 * order, and ScrollPosition turns a place in it into a scroll value. Price texts, the question and
 * the purchase all go through PriceOf, so that they agree.
 */
#include "traplab/LabCatalogue.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "config/TrapTables.h"
#include "core/EventManager_.h"
#include "core/MathExt.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "shop/traps/TrapPacks.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/MessageBox.h"

namespace game::LabCatalogue {

namespace {

const TrapLabSellConfig* OfferOf(int trapID) {
  for (const TrapLabSellConfig& row : CfgManager::GetTable<TrapLabSellConfigTable>())
    if (row.Key == trapID) return &row;
  return nullptr;
}

void EndLessonOnBuying() {
  GameDataTool::ViewTutorial(TutorialRecord::INTERFACE_LeaveSettlementToLab2);
  GameDataTool::ViewTutorial(TutorialRecord::INTERFACE_InLab2);
}

}  // namespace

Source SourceOf(int trapID) {
  // The source comes as text. Whatever is neither empty, "coin" nor "pack" counts as Level.
  const std::string source = TrapManager::CheckTrapSource(trapID);
  return source.empty()     ? Source::None
         : source == "coin" ? Source::Coin
         : source == "pack" ? Source::Pack
                            : Source::Level;
}

bool IsListed(const TrapInfo& trap) { return trap.IsDisplay && trap.IsRelease && trap.Level == 1; }

bool IsWithinReach(const TrapInfo& trap) {
  return IsListed(trap) && (!trap.IsCantGet || GameDataTool::HasTrap(trap.ID));
}

int PriceOf(int trapID) {
  const TrapLabSellConfig* offer = OfferOf(trapID);
  return offer ? offer->price : 0;
}

std::string PriceText(int trapID) {
  const int price = PriceOf(trapID);
  // A price of 0 shows a text in place of the number, whether the row says 0 or there is no row.
  return price == 0 ? I18NVM::TextOf("TurnTable_StartByAd") : ToText(price);
}

std::string ListedPriceText(int trapID) { return OfferOf(trapID) ? PriceText(trapID) : "---"; }

std::string PackName(int trapID) {
  for (const TrapLabSellPackConfig& pack : CfgManager::GetTable<TrapLabSellPackConfigTable>())
    if (std::ranges::count(pack.Trap, trapID) > 0) return I18NVM::TextOf(pack.Name);
  return "---";
}

std::vector<int> List(bool byPromise) {
  using Tool = GameDataTool;
  std::vector<int> traps;
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>())
    if (IsWithinReach(trap)) traps.push_back(trap.ID);
  std::ranges::stable_sort(traps, {}, [byPromise](int id) {
    // Tuples compare from the left and false comes before true, hence the negations: owned traps
    // lead, and higher numbers come first. An owned trap of level 3 has -3 there and precedes one
    // with -1. Without byPromise the second and third keys are the same for all, so they decide
    // nothing. Full ties keep the order of the table.
    return std::tuple(!Tool::HasTrap(id), byPromise && !Tool::IsTrapCanBreak(id),
                      byPromise ? -Tool::GetTrapQuality(id) : 0, -Tool::GetTrapLevel(id), SourceOf(id),
                      TrapManager::CheckTrapSource(id));
  });
  return traps;
}

bool IsIn(Group group, int trapID) {
  // The record is read at once, so the id must have a row in the table, as those from List do.
  const TrapType type = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID)->Type;
  const bool isOnWall = EnumExt::Contains(type, TrapType::OnWall),
             replaces = EnumExt::Contains(type, TrapType::Replace);
  // Ground is what has neither flag. A trap with both flags is in Wall and in Replace.
  if (group == Group::Ground) return !isOnWall && !replaces;
  return group == Group::Total || (group == Group::Wall ? isOnWall : replaces);
}

size_t Step(const std::vector<int>& order, size_t from, int direction,
            const std::function<bool(int)>& passes) {
  const size_t count = order.size();
  for (size_t tried = 0; tried < count; ++tried) {
    // Adding count - 1 steps back without taking the unsigned index below 0: from 0 of 5 it gives
    // 4. The starting place is tried last, so a lone trap that passes is found again.
    from = (from + (direction > 0 ? 1 : count - 1)) % count;
    if (passes(order[from])) return from;
  }
  return direction > 0 || count == 0 ? 0 : count - 1;
}

float ScrollPosition(size_t index, size_t count, size_t columns) {
  // Both divisions round down: for index 7 of 10 cards in 3 columns, row 2 of 3 gives about 0.33.
  // Less than one full row stays at the top. columns must not be 0.
  const size_t row = index / columns, rows = count / columns;
  return rows == 0 ? 1 : 1 - Clamp01(static_cast<float>(row) / static_cast<float>(rows));
}

std::string BuyQuestion(int trapID) {
  const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  return I18NVM::TextOf("TrapLab_BuyTrapContent", trap ? I18NVM::TextOf(trap->Name) : "", PriceOf(trapID));
}

void Buy(int trapID, Delegate<void()> bought) {
  const int price = PriceOf(trapID);
  // Captures copies, because the message box may call it after Buy has returned. The price is thus
  // the one that the player was asked about.
  const Action buy = [=] {
    TrapPacks::BuyTrap(trapID, price, &EndLessonOnBuying);
    bought();
  };
  if (price == 0) return buy();
  UIManager::OpenView<MessageBox>({.TitleKey = "TrapLab_BuyTrapTitle",
                                   .Content = BuyQuestion(trapID),
                                   .ConfirmButtonKey = "TrapLab_BuyTrapConfirm",
                                   .CoinNum = price,
                                   .OnBuy = buy});
}

}  // namespace game::LabCatalogue
