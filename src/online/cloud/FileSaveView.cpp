/*
 * Shows the summaries of the local and the cloud copy side by side and lets the player pick the
 * one to keep. Init clears an earlier choice, fills the local side at once and the cloud side when
 * its answer arrives. The confirm button opens OverrideView, where the player types a word; only
 * then does Replace hand m_choice to the caller and close this view.
 */
#include "online/cloud/FileSaveView.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/UIViewName.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "online/cloud/OverrideView.h"
#include "savedata/ArchiveSampleInfo.h"
#include "savedata/GameDataTool.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(FileSaveView)

namespace {

constexpr const char* kUnknownValue = "--";

// The last one of those that were passed in a row.
std::string NameOfLevel(int passed) {
  const LevelInfo* level =
      CfgManager::GetTable<LevelInfoTable>().GetRecord(LevelInfoTableExtension::GetMasterLevel(passed));
  return level ? UIUtilities::LevelNumber(*level) : kUnknownValue;
}

std::string DateAndTime(int64_t unixSeconds) {
  const LocalTime time = LocalTime::Of(unixSeconds);
  // Pads each part with zeros: 9:05:03 on 7 March 2026 becomes 2026-03-07 09:05:03.
  return Format("{0:0000}-{1:00}-{2:00} {3:00}:{4:00}:{5:00}", time.year, time.month, time.day, time.hour,
                time.minute, time.second);
}

}  // namespace

void FileSaveView::InitOnce() {
  for (const Choice side : {Local, Cloud})
    BindValueFrom(*Get<Text>(&PanelOf(side), "SaveType"), m_saveType[side]);
  OnClick(m_local, [this] { Choose(Local); });
  OnClick(m_cloud, [this] { Choose(Cloud); });
  OnClick(m_setting, [] { UIManager::OpenView(UIViewName::SettingPanel); });
}

void FileSaveView::Init() {
  Choose(std::nullopt);
  ShowSummary(Local, GameDataTool::GetLocalArchiveSampleInfo());
  // An empty summary has no MD5, so this side shows dashes until the answer comes and keeps
  // nothing from an earlier opening.
  ShowSummary(Cloud, {});
  FetchCloudSummary(this);
}

// Static, with the opening passed in: the view may be closed during the wait, and it is touched
// only if that opening still lasts.
Task<> FileSaveView::FetchCloudSummary(OpenedView opened) {
  ArchiveSampleInfo info;
  try {
    info = co_await GameDataTool::GetCloudArchiveSampleInfo();
  } catch (const std::exception&) {
    co_return;  // the storage has logged why; the panel keeps its dashes
  }
  if (opened.IsOpen()) opened.As<FileSaveView>()->ShowSummary(Cloud, info);
}

void FileSaveView::ShowSummary(Choice side, const ArchiveSampleInfo& info) {
  // The MD5 tells whether there is a copy; without one the values become dashes and the save type
  // is hidden.
  const bool isThere = !info.MD5.empty();
  const auto show = [&](const char* name, const std::string& text) {
    Get<Text>(&PanelOf(side), name)->SetText(isThere ? text : kUnknownValue);
  };
  show("Level/Value", NameOfLevel(info.Level));
  show("Candy/Value", Format("{0}/{1}", info.Candy,
                             LevelInfoTableExtension::GetTotalCandy(CfgManager::GetTable<LevelInfoTable>())));
  show("Coin/Value", ToText(info.Coin));
  show("Date", DateAndTime(info.ModifyDate));
  Get<SceneObject>(&PanelOf(side), "SaveType")->SetActive(isThere);
  m_saveType[side] = I18NVM::GetPlainText(info.SaveType == 1 ? "FileSave_Manual" : "FileSave_Auto");
}

// Without a choice neither side matches, so both panels go back to plain size and the confirm
// button is switched off.
void FileSaveView::Choose(std::optional<Choice> choice) {
  m_choice = choice;
  for (const Choice side : {Local, Cloud}) {
    Transform& panel = PanelOf(side);
    const bool isChosen = choice == side;
    Get<SceneObject>(&panel, "Select")->SetActive(isChosen);
    DoScale(panel, Vec3::One() * (isChosen ? 1.1f : 1), 0.2f,
            isChosen ? TweenMode::Parabola : TweenMode::Accelerated)
        .SetIsUnscaleTime(true);
  }
  m_confirm->SetInteractable(choice.has_value());
  m_confirmText->SetColor(choice ? EnableTextColor : DisableTextColor);
}

// The word to type names the copy that will be lost.
void FileSaveView::OnConfirm() {
  if (!m_choice) return;
  // Only taking the cloud copy outside the main scene brings the extra tip; an empty key makes
  // OverrideView hide that line.
  const bool leavesScene =
      m_choice == Cloud && SceneManager::Instance().SceneIndex() != SceneIndex::MainScene;
  UIManager::OpenView<OverrideView>({.TitleKey = "FileOverride_Title",
                                     .ConfirmKey = "FileSave_Confirm",
                                     .ContentKey = "FileSave_Condition",
                                     .WriteKey = m_choice == Local ? "FileSave_Cloud" : "FileSave_Local",
                                     .AdditionalTipKey = leavesScene ? "Override_Archive_Tip" : "",
                                     .OnConfirm = {this, &FileSaveView::Replace}});
}

void FileSaveView::Replace() {
  if (IsClosed() || !m_choice) return;  // a logout has closed it: the answer was for another account
  // The callback gets the enum as a number: 0 for Local, 1 for Cloud.
  if (const auto solve = UIParameters().OnSolveConflict) solve(*m_choice);
  CloseSelf();
}

}  // namespace game
