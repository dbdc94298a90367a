/*
 * Fills one card of the old lab's grid from the trap's config and the save data. Init sets the
 * icon, then SetCardState draws the level, the background and the source, and SetLevelUpTip picks
 * the bubble and the state that GetState returns. A press sends an event with the trap and plays a
 * sound; what opens is up to the listener.
 */
#include "traplab/oldlab/TrapCard_Lab.h"

#include "config/TrapGrowthTables.h"
#include "core/EventManager_.h"
#include "core/events/ui/TrapSelecting.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "traplab/LabCatalogue.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UIAnimation.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/trapinfo/TrapEnhanceInfoVM.h"

namespace game {

REGISTER_CLASS(TrapCard_Lab)

void TrapCard_Lab::Init() {
  const TrapInfo& trap = UIParameters().trapInfo->BaseInfo;
  SetFrame(false);
  m_icon->SetSprite(UISpriteResources::TrapIcon(trap.ID));
  SetCardState(trap);
  SetLevelUpTip(trap.ID);
}

void TrapCard_Lab::SetCardState(const TrapInfo& trap) {
  using enum LabCatalogue::Source;
  const TrapEnhanceGlobalSetting& setting = TrapEnhanceGlobalSetting::Get();
  const bool isHold = GameDataTool::HasTrap(trap.ID);
  const int level = GameDataTool::GetTrapLevel(trap.ID), quality = GameDataTool::GetTrapQuality(trap.ID);
  _level->Owner().SetActive(isHold && level > 0);
  _level->SetSprite(TrapEnhanceInfoVM::LevelPlateOf(trap.ID));
  _levelText->SetText(level < setting.TrapMaxLevel ? Format("lv.{0}", level)
                                                   : "<size=32>" + setting.MaxLevelString + "</size>");
  _levelText->SetColor(LabParts::ByQuality(levelFontColor, quality));
  // None for an owned trap, so it gets neither the mask nor the background for Coin and Pack.
  const LabCatalogue::Source source = isHold ? None : LabCatalogue::SourceOf(trap.ID);
  // An owned trap of quality 2 gets sys_pic_2 and one of quality 5 gets sys_pic_3; one not owned
  // gets sys_pic_3 from Coin or Pack and otherwise sys_pic_0.
  const int background = source == Coin || source == Pack ? 3 : isHold ? std::min(quality, 3) : 0;
  _bg->SetSprite(UISpriteResources::LoadSprite("TrapQualityBg", Format("sys_pic_{0}", background)));
  _iconMask->SetActive(source == Level);
  _passLevelText->SetText(trap.Source);
}

void TrapCard_Lab::SetLevelUpTip(int trapID) {
  const bool canBreak = GameDataTool::IsTrapCanBreak(trapID), canLevel = TrapGrowth::CanLevelUp(trapID);
  const bool hasPoints =
      TrapGrowth::PointsToPlace(trapID) > 0 || GameDataTool::GetTrapExtractPoint(trapID) > 0;
  // One bubble shows at most: breaking goes before levelling, and levelling before points. A trap
  // that can level and also has points shows only _enhanceTip.
  _breakTip->SetActive(canBreak);
  _enhanceTip->SetActive(canLevel && !canBreak);
  _addPointTip->SetActive(hasPoints && !canLevel && !canBreak);
  _redTip->SetActive(canBreak || canLevel || hasPoints);
  // Points alone light the red tip but leave the state at NoImprove.
  _enhanceState = canBreak   ? TrapEnhanceState::BreakAble
                  : canLevel ? TrapEnhanceState::EnhanceAble
                             : TrapEnhanceState::NoImprove;
}

void TrapCard_Lab::OnClick() {
  // The event carries a plain pointer, which does not keep the config alive.
  EventManager_::Instance().DispatchEvent(
      UIEvent::TrapSelectingView_ShowTrapInfo{UIParameters().trapInfo.get()});
  AudioManager::Instance().PlayAudio(AudioType::sys_change);
}

Routine TrapCard_Lab::ShowAnimation() {
  if (UIParameters().IsShowOpenAnimation)
    co_await UIAnimation::PopIn(GetTransform(), 0.2f, TweenMode::Parabola);
}

}  // namespace game
