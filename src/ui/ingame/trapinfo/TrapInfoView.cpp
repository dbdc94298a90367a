/*
 * Fills the panel that describes a trap: its texts, property rows, skills and level plate.
 * InitOnce binds the texts and remembers where the background lies, and Init fills the rest from
 * the trap in the parameters. OnLateFrame then keeps the background on the screen, and PreClear
 * announces that the panel is going.
 */
#include "ui/ingame/trapinfo/TrapInfoView.h"

#include "core/UIViewName.h"
#include "core/events/ui/Placing.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "traplab/TrapSkillItemView.h"
#include "traps/TrapManager.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/ingame/trapinfo/TrapEnhanceInfoVM.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(TrapInfoView)

void TrapInfoView::InitOnce() {
  BindValueFrom(m_upgradeText, I18NVM::GetBindableText("TrapInfoView_UpgradeText"));
  BindValueFrom(m_name, trapBaseInfoVM->TrapName);
  BindValueFrom(m_type, trapBaseInfoVM->Type);
  BindValueFrom(m_info, trapBaseInfoVM->TrapDescription);
  // Read once, before OnLateFrame has moved the background for the first time.
  backgroundOriginPos = background->AnchoredPosition();
}

void TrapInfoView::Init() {
  const auto& trap = UIParameters().trapInfo;
  // Without a trap there is nothing to show, and everything below dereferences it.
  if (!trap) return CloseSelf();
  trapBaseInfoVM->UpdateInfo(trap);
  TrapInfoDetailView::OpenRows(detailViews, *trap,
                               {.textColor = detailDataTextColor,
                                .isTypeTextColorDifferent = true,
                                .typeTextColor = detailTypeTextColor},
                               details);
  // Counted after OpenRows, so a trap without properties loses the whole lower part and its line.
  bottom->SetActive(detailViews.Count() > 0);
  line->SetActive(detailViews.Count() > 0);
  m_whyDearer->SetActive(TrapManager::Instance().IsPriceRaised(trap->BaseInfo.ID));
  SetTrapSkillinfo(trap->BaseInfo.ID);
  ShowLevel(trap->BaseInfo.ID);
}

void TrapInfoView::SetTrapSkillinfo(int trapID) {
  auto skills = GameDataTool::GetTrapSkillMsg(trapID);
  // Always three slots: missing skills are filled up with default ones and surplus ones are cut
  // off. The slots are ranked from 0 to 2.
  skills.resize(SKILL_SLOT_NUM);
  for (int rank = 0; const auto& skill : skills)
    trapSkillItemView.Open(
        UIViewName::TrapSkillItemViewSmall, mSkillIconRoot,
        TrapSkillItemView::Params{
            .trapID = trapID, .skillRank = rank++, .skill = skill, .isSkipInitSelect = true, .showBg = true});
}

void TrapInfoView::ShowLevel(int trapID) {
  mLevelTxt->SetText(TrapGrowth::LevelText(GameDataTool::GetTrapLevel(trapID), ""));
  mLevelBg->SetSprite(TrapEnhanceInfoVM::LevelPlateOf(trapID));
  const size_t quality = GameDataTool::GetTrapQuality(trapID);
  if (quality >= fontMatList.size())
    Log::Warning("[TrapInfoView] there is no style for the quality {0}", quality);
  // A quality beyond the list takes the last style: with three styles, quality 4 uses index 2. An
  // empty list leaves the text's style alone.
  if (!fontMatList.empty()) mLevelTxt->SetStyle(fontMatList[std::min(quality, fontMatList.size() - 1)]);
}

void TrapInfoView::OnLateFrame() {
  // Starts from the original place in each frame, so that the shifts of earlier frames don't add
  // up.
  background->SetAnchoredPosition(backgroundOriginPos);
  ViewMotions::KeepOnScreen(background, 12);
}

void TrapInfoView::PreClear() {
  EventManager_::Instance().DispatchEvent(UIEvent::OnTrapCardInfoShow{.isShow = false});
}

}  // namespace game
