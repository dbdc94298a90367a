#pragma once

#include "ui/UIView.h"

namespace game {

struct FileSaveViewParams {
  Delegate<void(int choice)> OnSolveConflict;
  bool operator==(const FileSaveViewParams&) const = default;
};

// Asks which copy of the player's progress is to stay: that of this device, or that of the cloud.
class FileSaveView : public UIView<FileSaveViewParams> {
 public:
  enum Choice { Local, Cloud };
  void InitOnce() override;

 private:
  void Choose(Choice choice);
  Widget<Button> m_local{this, "Panel/LocalBtn"}, m_cloud{this, "Panel/CloudBtn"};
};

}  // namespace game
