/*
 * Fills a pack card and keeps at most one of its traps selected. ShowPack resets the card, loads
 * the row and opens an icon in each used slot; taps on the icons come back as events to SetSelect,
 * which updates the marks and has SetDesc swap the text. The selection is shared through
 * selectTrapIndex, where -1 stands for the pack itself.
 */
#include "shop/traps/TrapPackCard.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "config/TrapTables.h"
#include "core/UIViewName.h"
#include "core/events/ui/TrapShop.h"
#include "shop/ShopHelper.h"
#include "shop/traps/PackTrapItem.h"
#include "shop/traps/TrapPacks.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"

namespace game {

void TrapPackCard::ShowPack(int id) {
  // A card can be given another pack while it is open; without this the old subscription and icons
  // would remain beside the new ones.
  Clear();
  packID = id;
  PackInfo = CfgManager::GetTable<TrapLabSellPackConfigTable>().GetRecord(id);
  // Comes before the null check so that an unknown id also wipes the texts of the pack shown
  // before.
  SetDesc(-1);
  if (!PackInfo) return;
  SetBackground(Format("traplab_packbg_{0}", id));
  m_subscriptions.Add<UIEvent::OnTrapLabPackItemClick>({this, &TrapPackCard::SetSelect});
  // With 5 slots and 3 traps, slots 3 and 4 are hidden; traps beyond the last slot get no icon.
  for (size_t i = 0; i < m_ItemRoots->ChildCount(); ++i) {
    Transform* slot = m_ItemRoots->Child(i);
    slot->Owner().SetActive(i < PackInfo->Trap.size());
    if (i < PackInfo->Trap.size())
      m_trapItems.Open(UIViewName::PackTrapItem, slot,
                       PackTrapItem::Params{id, static_cast<int>(i), PackInfo->Trap[i]});
  }
}

void TrapPackCard::Clear() {
  m_subscriptions.Clear();
  m_trapItems.Close();  // a card that stands in a host's template is never closed as a view
  selectTrapIndex = -1;
  PackInfo = nullptr;
}

void TrapPackCard::SetBackground(const std::string& sprite) {
  m_background->SetSprite(UISpriteResources::LoadSprite("TrapLab_Packbg", sprite));
}

// A second tap lets go of the trap.
void TrapPackCard::SetSelect(const UIEvent::OnTrapLabPackItemClick& click) {
  // Each filled card listens to the same event, so taps on the icons of other packs must be
  // dropped here.
  if (click.packIndex != packID) return;
  selectTrapIndex = click.trapIndex == selectTrapIndex ? -1 : click.trapIndex;
  for (PackTrapItem* item : m_trapItems.All())
    item->SetSelect(item->UIParameters().ItemIndex == selectTrapIndex);
  SetDesc(selectTrapIndex);
}

void TrapPackCard::Deselect() {
  if (selectTrapIndex != -1) SetSelect({.trapIndex = -1, .packIndex = packID});
}

void TrapPackCard::SetDesc(int trapIndex) {
  if (!PackInfo) return Describe("", "");
  // Turns away -1 and places past the end; these, like a trap that the table lacks, fall back to
  // the pack's own text.
  const bool isInPack = trapIndex >= 0 && trapIndex < std::ssize(PackInfo->Trap);
  const TrapInfo* trap =
      isInPack ? CfgManager::GetTable<TrapInfoTable>().GetRecord(PackInfo->Trap[trapIndex]) : nullptr;
  Describe(I18NVM::TextOf(PackInfo->Name), I18NVM::TextOf(trap ? trap->Info : PackInfo->Info));
  if (!trap) return;
  m_type->SetActive(true);
  m_trapName->Owner().SetActive(true);
  ShopHelper::Say(m_trapName, trap->Name);
  TrapPacks::ShowType(*trap, m_typeIcon, m_typeText);
}

// Hides the trap's parts on every call, so SetDesc has to switch them on after it, not before.
void TrapPackCard::Describe(std::string name, std::string info) {
  m_type->SetActive(false);
  m_trapName->Owner().SetActive(false);
  ShopHelper::Write(m_name, std::move(name));
  ShopHelper::Write(m_info, std::move(info));
}

}  // namespace game
