#pragma once

#include "core/Hold.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "savedata/OperationTipType.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct OperationTipParams {
  OperationTipType operationType{};
  bool isReappear = false;  // the player has seen it before
};

// Explains one thing that can be done with traps. The level waits meanwhile.
class OperationTipView : public BlurBackgroundViewBase<OperationTipParams> {
 public:
  // As the analytics count them: from 1, and 0 for an unknown one.
  static int GetTypeID(OperationTipType type);
  static std::string SetTutorTipTitleText(OperationTipType operationType);

  void Init() override;
  void Cancel() override { OnConfirm(); }
  void OnClose() override { OnConfirm(); }
  void PreClear() override { m_pause.Release(); }

 private:
  void OnConfirm();

  Hold m_pause;
  Widget<Transform> m_window{this, "Background"}, m_pictures{this, "Background/MainContent"};
  Widget<Text> m_title{this, "Background/Title/Text"}, m_body{this, "Background/TextContent/Wrap/Tip"};
  Widget<Button> m_confirm{this, "Background/ConfirmBtn", {this, &OperationTipView::OnConfirm}};
};

}  // namespace game
