/*
 * Fills one card of the trap grid. Init sets the name and icon, then splits on whether the player
 * has the trap: ShowGrowth draws level and break-up progress, ShowSource tells how to get it. A
 * press hands the card's index to the owner.
 */
#include "traplab/lab/TrapCard_LabNew.h"

#include "engine/animation/Animator.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "traplab/GrowthRules.h"
#include "traplab/LabCatalogue.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UIAnimation.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(TrapCard_LabNew)

void TrapCard_LabNew::InitOnce() {
  OnClick(m_button, [this] {
    // The parameters are read at the press, so a card that has been given another trap reports its
    // present index.
    if (const auto clicked = UIParameters().btnClickCallback) clicked(UIParameters().trapIndex);
  });
}

void TrapCard_LabNew::Init() {
  const TrapInfo& trap = UIParameters().trapInfo->BaseInfo;
  const bool _isHold = GameDataTool::HasTrap(trap.ID);
  m_icon->SetSprite(UISpriteResources::TrapIcon(trap.ID));
  SetTextAndFont(m_name, trap.Name);
  m_held->SetActive(_isHold);
  m_notHeld->SetActive(!_isHold);
  // The two branches write below separate parents, and the other parent is hidden, so its
  // leftovers need no clearing.
  _isHold ? ShowGrowth(trap.ID) : ShowSource(trap.ID);
}

void TrapCard_LabNew::SetBackground(int quality) {
  m_background->SetSprite(UISpriteResources::LoadSprite("TrapQualityBg", Format("sys_pic_bg_{0}", quality)));
}

void TrapCard_LabNew::ShowGrowth(int trapID) {
  SetBackground(GameDataTool::GetTrapQuality(trapID));
  m_level->SetText(TrapGrowth::LevelText(GameDataTool::GetTrapLevel(trapID)));
  m_levelUp->SetActive(TrapGrowth::CanLevelUp(trapID));
  m_break->SetActive(!GameDataTool::CheckIsMaxBreakLevel(trapID));
  const int held = GameDataTool::GetTrapBreakUpToolCount(trapID);
  // One comparison decides both the text and the animation: enough tools show the break-up label
  // and let it move, too few show the progress text and keep it still.
  const bool areEnough = held >= GrowthRules::ToolsForNextSkill(trapID);
  m_tools->SetFillAmount(GrowthRules::ShareOfTools(trapID, held));
  SetUsingFont(m_toolCount)
      .SetText(areEnough ? I18NVM::TextOf("EnhanceBtnA_Break") : GrowthRules::TextOfTools(trapID, held));
  m_toolCount->GetComponent<Animator>()->SetEnabled(areEnough);
}

void TrapCard_LabNew::ShowSource(int trapID) {
  using enum LabCatalogue::Source;
  const LabCatalogue::Source source = LabCatalogue::SourceOf(trapID);
  // A trap that isn't held gets its background from its source: 3 for Coin or Pack, 0 otherwise.
  SetBackground(source == Coin || source == Pack ? 3 : 0);
  m_price->Owner().SetActive(source == Coin);
  m_pack->Owner().SetActive(source == Pack);
  m_unlockLevel->Owner().SetActive(source == Level);
  // The three texts are filled whatever the source; the switches above decide which one is seen.
  SetUsingFont(m_price).SetText(LabCatalogue::ListedPriceText(trapID));
  SetUsingFont(m_pack).SetText(LabCatalogue::PackName(trapID));
  m_unlockLevel->SetText(UIParameters().trapInfo->BaseInfo.Source);
}

Routine TrapCard_LabNew::ShowAnimation() {
  // Without the flag the routine ends at once and the card simply stands there.
  if (UIParameters().IsShowOpenAnimation)
    co_await UIAnimation::PopIn(GetTransform(), 0.2f, TweenMode::Parabola);
}

}  // namespace game
