#pragma once

#include "ui/UIView.h"

namespace game {

struct DownloadArchiveViewParam {
  Delegate<void(bool isSuccess)> OnDownloadCompleted;
};

// Puts the cloud's copy of the player's progress in the place of the local one, and shows how far it is.
class DownloadArchiveView : public UIView<DownloadArchiveViewParam> {
 public:
  void Init() override;
  Routine ShowAnimation() override;
  void AfterAnimationInit() override;
  Routine HideAnimation() override;

 private:
  Routine Finish(bool isSuccess);
  Widget<Transform> m_bar{this, "Bar"};
  Widget<Image> m_progress{this, "Bar/Fill"};
};

}  // namespace game
