/*
 * Sells energy for coins in two amounts: a fixed step, or what is missing up to the maximum.
 * Prices and amounts are worked out from the config and the current energy whenever they are shown
 * or bought. A purchase closes the view, and so does a Refresh that finds enough energy.
 */
#include "shop/dialogs/AddEnergyView.h"

#include "config/AudioType.h"
#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/counters/CoinView.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(AddEnergyView)

namespace {

int LittleEnergy() { return ROIGlobalConfig::Get().PerEnergyAdd; }
// With a maximum of 30 and 12 left, 18 are missing; at 10 coins each they cost 180.
int MissingEnergy() { return ROIGlobalConfig::Get().MaxEnergy - GameDataTool::GetEnergy(); }
int PriceOfEnergy(int amount) { return amount * ROIGlobalConfig::Get().PerEnergyAddCost; }

}  // namespace

void AddEnergyView::InitOnce() {
  m_addLittle->OnPress([this] { AddEnergy(LittleEnergy()); });
  // The amount is read on the press, so energy gained since Init is taken into account.
  m_addFull->OnPress([this] { AddEnergy(MissingEnergy()); });
}

void AddEnergyView::Init() {
  m_view.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{});
  ShowOffers();
}

// A harder mode costs more than the cheapest one, and the player may have been sent here for that.
void AddEnergyView::Refresh() {
  const bool isEnough = GameDataTool::GetEnergy() >= ROIGlobalConfig::Get().EasyLevelEnergyCost;
  // Both checks must pass: the cheapest level's cost and CheckEnergyEnough.
  if (isEnough && GameDataTool::CheckEnergyEnough()) return CloseSelf();
  ShowOffers();
}

void AddEnergyView::ShowOffers() {
  m_addLittle->SetCoins(PriceOfEnergy(LittleEnergy()));
  m_littleNumber->SetText(UIUtilities::GetFormatXNumberStr(LittleEnergy()));
  m_addFull->SetCoins(PriceOfEnergy(MissingEnergy()));
  m_fullNumber->SetText(UIUtilities::GetFormatXNumberStr(MissingEnergy()));
}

void AddEnergyView::AddEnergy(int amount) {
  const Purchase purchase{
      .coins = PriceOfEnergy(amount), .purpose = PropCostForType::BuyEnergy, .settle = [amount] {
        // Energy isn't listed among the goods, so this step adds it.
        GameDataTool::AddEnergy(amount, PropComeFromType::BuyEnergy);
      }};
  // After a failed purchase the view stays open.
  if (!purchase.Do()) return UIUtilities::CoinNotEnoughTip("energy", ShopPage::SalePack);
  ShopHelper::Play(AudioType::ui_pay_diamond);
  CloseSelf();
}

}  // namespace game
