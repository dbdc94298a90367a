#pragma once

#include <optional>

#include "engine/interface/Button.h"
#include "engine/scene/Task.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/I18NBO.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct ArchiveSampleInfo;

struct FileSaveViewParams {
  Delegate<void(int choice)> OnSolveConflict;
  bool operator==(const FileSaveViewParams&) const = default;
};

// Asks which copy of the player's progress is to stay: that of this device, or that of the cloud.
class FileSaveView : public BlurBackgroundViewBase<FileSaveViewParams> {
 public:
  enum Choice { Local, Cloud };
  Color EnableTextColor, DisableTextColor;
  FIELDS_EXTENDING(FileSaveView, DimmingView, EnableTextColor, DisableTextColor)

  void InitOnce() override;
  void Init() override;

 private:
  static Task<> FetchCloudSummary(OpenedView opened);
  void ShowSummary(Choice side, const ArchiveSampleInfo& info);
  Transform& PanelOf(Choice side) const { return (side == Local ? m_local : m_cloud)->GetTransform(); }
  void Choose(std::optional<Choice> choice);
  void OnConfirm();
  void Replace();

  PoppingPart m_root{this, "Root", 0.2f, 0.2f};
  Widget<Button> m_local{this, "Root/Local"}, m_cloud{this, "Root/Cloud"};
  Widget<Button> m_confirm{this, "Root/ConfirmBtn", {this, &FileSaveView::OnConfirm}},
      m_setting{this, "Root/SettingBtn"};
  Widget<Text> m_confirmText{this, "Root/ConfirmBtn/Text (TMP)"};
  TBindableObject<AI18NBO> m_saveType[2];  // by side; bound, since the settings open from here
  std::optional<Choice> m_choice;
};

}  // namespace game
