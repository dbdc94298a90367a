#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

struct DownloadArchiveFailViewParam {
  Action OnRetry, OnOffline;
};

// The cloud's copy of the player's progress couldn't be had: try again, or play on without it.
class DownloadArchiveFailView : public BlurBackgroundViewBase<DownloadArchiveFailViewParam> {
 public:
  void InitOnce() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Widget<Transform> m_Root{this, "Panel"}, m_emoji{this, "Panel/Emoji"};
  Widget<Button> m_retry{this, "Panel/RetryBtn"}, m_offline{this, "Panel/OfflineBtn"};
};

}  // namespace game
