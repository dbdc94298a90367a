/*
 * Lets the player try picture presets live and go back. m_former holds the earlier settings for as
 * long as the choice is open: Init fills it, Confirm empties it, and Clear applies whatever is
 * still in it. The position of an option under contentRoot is its preset number.
 */
#include "ui/screens/settings/QualityPanelView.h"

#include "core/GlobalInfos.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(QualityPanelView)

void QualityPanelView::InitOnce() {
  for (int preset = 0; Transform * option : contentRoot->Children())
    option->GetComponent<Toggle>()->Changed().Add([this, index = preset++](bool isOn) {
      // A toggle reports being switched off too; only the one switched on chooses.
      if (isOn) Choose(index);
    });
}

bool QualityPanelView::IsOffered() {
  const int measured = QualityManager::Instance().DefaultQuality;
  // A negative value means no measurement, and the choice is offered. With a level of 2, a
  // measured 1 is refused and 2 is accepted.
  return measured < 0 || measured >= activeSelevtQualityLevel;
}

void QualityPanelView::Init() {
  GlobalInfos::Set(GameDataAttribute::Setting_SetDefaultQuality, true);
  // Leaves before m_former is filled, so Clear has nothing to put back.
  if (!IsOffered()) return CloseSelf();
  m_former = PictureSettings::Current();
  const int recommended = QualityManager::Instance().DefaultQuality;
  // Without a measurement, the preset nearest to the present settings is selected and no option
  // carries the mark.
  const int first = recommended < 0 ? QualityManager::PresetLike(*m_former) : recommended;
  for (int preset = 0; Transform * option : contentRoot->Children()) {
    Get<SceneObject>(option, "Recommended")->SetActive(preset == recommended);
    if (preset++ == first) option->GetComponent<Toggle>()->SetIsOn(true, false);
  }
  // Must come after m_former is taken, or the preview itself would count as the former settings.
  Choose(first);
}

void QualityPanelView::Choose(int preset) {
  constexpr const char* noticeList[] = {"Quality_Select_Content_Least", "Quality_Select_Content_Low",
                                        "Quality_Select_Content_Mid", "Quality_Select_Content_High",
                                        "Quality_Select_Content_Highest"};
  // The clamp protects only the index into the texts; the quality manager gets the preset as it
  // is.
  SetTextAndFont(Notice, noticeList[std::clamp(preset, 0, 4)]);
  QualityManager::Instance().SetQualityByBundleLevel(preset);
}

void QualityPanelView::Confirm() {
  // Emptied before closing, otherwise Clear would undo the confirmed preset.
  m_former.reset();
  CloseSelf();
}

void QualityPanelView::Clear() {
  if (m_former) m_former->Apply();
  m_former.reset();
}

// The game may end now, and has saved its settings: these are only being looked at.
void QualityPanelView::OnApplicationPause(bool isPaused) {
  if (!isPaused || !m_former) return;
  const PictureSettings seen = PictureSettings::Current();
  // The former settings are in force just for the save, then the preview returns. m_former stays
  // filled, so the choice is still open when the player comes back.
  m_former->Apply();
  GameDataTool::SaveSettingData();
  seen.Apply();
}

}  // namespace game
