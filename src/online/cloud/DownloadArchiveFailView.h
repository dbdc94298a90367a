#pragma once

#include "ui/UIView.h"

namespace game {

struct DownloadArchiveFailViewParam {
  Action OnRetry, OnOffline;
};

// The cloud's copy of the player's progress couldn't be had: try again, or play on without it.
class DownloadArchiveFailView : public UIView<DownloadArchiveFailViewParam> {
 public:
  void InitOnce() override;

 private:
  void Choose(Action choice);
  Widget<Button> m_retry{this, "Panel/RetryBtn"}, m_offline{this, "Panel/OfflineBtn"};
};

}  // namespace game
