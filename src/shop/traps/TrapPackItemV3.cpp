/*
 * Presents one trap pack as a shop section and sells it. Init looks up the row and fills in
 * pictures and texts, Refresh sets what depends on ownership, and Grant, called back by the store,
 * draws the tools and passes them with the pack to TrapPacks.
 */
#include "shop/traps/TrapPackItemV3.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "engine/interface/Image.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "shop/StrengthHelper.h"
#include "shop/traps/TrapPackInfo.h"
#include "shop/traps/TrapPacks.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapPackItemV3)

void TrapPackItemV3::Init() {
  PackInfo = CfgManager::GetTable<TrapLabSellPackConfigTable>().GetRecord(UIParameters().packId);
  const bool isSpecial = PackInfo && PackInfo->NeedHighLight;
  m_highlight->SetActive(isSpecial);
  ShopHelper::Say(m_title, isSpecial ? "Shop_SpecialTrapPack_Tile" : "ShopTab_3");
  // Comes before the null check, so the button and the mark for new packs are brought up to date
  // for a missing row too.
  Refresh();
  if (!PackInfo) return;
  m_background->SetSprite(
      UISpriteResources::LoadSprite("TrapLab_Packbg", Format("traplab_packbgV3_{0}", PackInfo->ID)));
  ShopHelper::Say(m_name, PackInfo->Name);
  ShopHelper::Say(m_tools, PackInfo->BreakToolCount > 0 ? "Shop_PackTools" : "", PackInfo->BreakToolCount);
  for (size_t i = 0; i < m_traps->ChildCount(); ++i) {
    // Every child of m_traps must carry an Image, as the component is used at once.
    Image& icon = *m_traps->Child(i)->GetComponent<Image>();
    icon.Owner().SetActive(i < PackInfo->Trap.size());
    if (i < PackInfo->Trap.size()) icon.SetSprite(UISpriteResources::TrapIcon(PackInfo->Trap[i]));
  }
}

void TrapPackItemV3::Refresh() {
  const bool isBought = TrapPacks::IsBought(PackInfo);
  m_buy->Offer(PackInfo ? PackInfo->Key : "", isBought);
  // The mark goes out as soon as the player has all the traps, even if they were had one by one
  // and not as this pack.
  m_new->SetActive(PackInfo && PackInfo->IsNew && !isBought);
}

void TrapPackItemV3::OnDetailBtnClick() {
  if (PackInfo) UIManager::OpenView<TrapPackInfo>({PackInfo, 0});
}

void TrapPackItemV3::OnBuyBtnClick() {
  if (!PackInfo) return UIUtilities::ShowTip("ShopPanel_NoData");
  // Captures the row and not the section, which may therefore close while the store is busy; the
  // row has to stay loaded until the callback.
  Store::Buy(PackInfo->Key, [pack = PackInfo] { Grant(*pack); });
}

void TrapPackItemV3::Grant(const TrapLabSellPackConfig& pack) {
  // Holds one tool id for each trap, so a pack of 3 traps hands 3 entries to the draw. GivePack
  // puts the result into the same purchase as the traps.
  std::vector<int> tools;
  std::ranges::transform(pack.Trap, std::back_inserter(tools), GameDataTool::GetTrapBreakUpToolID);
  TrapPacks::GivePack(pack, StrengthHelper::DrawCounted(pack.BreakToolCount, tools));
}

}  // namespace game
