/*
 * Fills and animates the cells that show the contents of a chest. Init sets the picture, the texts
 * and the count, after which ChestView hides a cell and brings it back with Present, alone or
 * among the others. m_shownCount remembers the number on display so that RollCountBy can go on
 * from it. The cell for a trap's tool replaces the item's picture and name with those of the trap.
 */
#include "ui/ingame/chests/ChestPanelItem.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/TrapTables.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/UITweenExtension.h"
#include "shop/ShopHelper.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(ChestPanelItem)
REGISTER_CLASS(ChestPanelBreakTool)
REGISTER_CLASS(ChestExtraItem)

void ChestPanelItem::Init() {
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(UIParameters().itemID);
  icon->SetSprite(UISpriteResources::ItemIcon(UIParameters().itemID));
  // An item without a record keeps the name that the cell had; its use text is emptied below.
  if (item) SetTextAndFont(*itemName, item->NameKey);
  SetUsingFont(m_use).SetText(
      item && !item->ShortDescKey.empty() ? I18NVM::TextOf(item->ShortDescKey, item->Param) : "");
  ShowCount();
}

void ChestPanelItem::ShowCount() {
  m_shownCount = UIParameters().count;
  // A negative count leaves the label empty, as for the extra box with its -1; zero is shown as a
  // number.
  numCount->SetText(m_shownCount < 0 ? "" : ToText(m_shownCount));
  sparkEffect->Owner().SetActive(false);
}

void ChestPanelItem::Present(bool isAlone) {
  if (auto* animator = GetComponent<Animator>()) animator->SetEnabled(isAlone);
  m_use->Owner().SetActive(isAlone);
  // Follows the switch of the animator, so a cell that was animated before stands among the others
  // at full size.
  GetTransform().SetLocalScale(Vec3::One());
  Show();
}

void ChestPanelItem::PlaySparkEffect() {
  AudioManager::Instance().PlayAudio(AudioType::getchestitem);
  sparkEffect->Owner().SetActive(true);
  sparkEffect->Play();
}

void ChestPanelItem::RollCountBy(int more) {
  DoNumberRoll(*numCount, m_shownCount, m_shownCount + more, 0.4f, TweenMode::Smooth).SetIsUnscaleTime(true);
  // The total moves on at once, not when the roll ends. From 5, adding 3 and then 2 rolls from 5
  // to 8 and from 8 to 10, even if the second comes early.
  m_shownCount += more;
}

void ChestPanelBreakTool::Init() {
  const int trapID = ShopHelper::TrapOfTool(UIParameters().itemID);
  const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  // Leaves the cell untouched if the item is no such tool or its trap has no record.
  if (!UIUtilities::CheckIsBreakUpTool(UIParameters().itemID) || !trap) return;
  icon->SetSprite(UISpriteResources::TrapIcon(trapID));
  SetUsingFont(*itemName).SetText(I18NVM::TextOf("BreakTools_DescV2", I18NVM::TextOf(trap->Name)));
  ShowCount();
}

void ChestExtraItem::InitOnce() {
  OnClick(*btn, [this] {
    // Calls a copy, so the action outlives a change to the cell's parameters while it runs.
    if (const Action onClick = UIParameters().OnClick) onClick();
  });
}

}  // namespace game
