/*
 * Fills the sheet with one trap's title, description, value rows and model. ShowTrapInfo writes
 * the texts and rows on each call but loads the model only for another trap than m_trapID. OnFrame
 * calls it again once the stored quality differs from m_quality, and Clear sets m_trapID to 0,
 * which stops that check.
 */
#include "traplab/oldlab/TrapSheet.h"

#include "config/TrapGrowthTables.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "traplab/preview/TrapModelUIShow.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(TrapSheet)

void TrapSheet::OnStep(Delegate<void(int)> step) {
  for (Button* arrow : {m_left.Get(), m_right.Get()})
    OnClick(*arrow, [step, direction = arrow == m_left ? -1 : 1] {
      step(direction);
      AudioManager::Instance().PlayAudio(AudioType::sys_change);
    });
}

void TrapSheet::ShowTrapInfo(int trapID) {
  const LabTrap trap = LabParts::ConfigOf(trapID);
  m_quality = GameDataTool::GetTrapQuality(trapID);
  // The placeholders are out of order: {3} is the size and {0} the colour, and both wrap only the
  // quality's name {1}. The trap's name {2} keeps the text's own look.
  SetUsingFont(*_qualityAndNameText)
      .SetText(Format("<size={3}><color={0}>[{1}] </color></size>{2}",
                      LabParts::ByQuality(TrapEnhanceGlobalSetting::Get().TrapQualityColor, m_quality),
                      I18NVM::TextOf(Format("TrapQuality_{0}", m_quality)),
                      I18NVM::TextOf(trap->BaseInfo.Name), _qualitySize));
  SetTextAndFont(*m_description, trap->BaseInfo.Info);
  TrapInfoDetailView::OpenRows(_detailViews, *trap, {.textColor = _detailTextColor}, _trapDetailRB,
                               UIViewName::TrapEnhanceInfo);
  // The new ID is stored and the old one compared: from 5 to 5 the model stays, from 5 to 7 it is
  // replaced.
  if (std::exchange(m_trapID, trapID) == trapID) return;
  _showModelView.Close();
  _showModelView.Open(UIViewName::TrapModelShow, _showModelRoot, TrapPreviewParams{trap});
}

// A new level is announced before it is stored, and only then brings its quality.
void TrapSheet::OnFrame() {
  if (m_trapID != 0 && GameDataTool::GetTrapQuality(m_trapID) != m_quality) ShowTrapInfo(m_trapID);
}

void TrapSheet::Clear() {
  m_trapID = 0;
  _detailViews.Close();
  _showModelView.Close();
}

}  // namespace game
