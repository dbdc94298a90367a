/*
 * Offers two ways out of a failed download: each button closes the view with its own callback from
 * the parameters.
 */
#include "online/cloud/DownloadArchiveFailView.h"

#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(DownloadArchiveFailView)

void DownloadArchiveFailView::InitOnce() {
  OnClick(m_retry, [this] { CloseWith(UIParameters().OnRetry); });
  OnClick(m_offline, [this] { CloseWith(UIParameters().OnOffline); });
}

// The emoji sits inside the panel, so it is shrunk to nothing first; otherwise it would show with
// the panel before its own turn.
Routine DownloadArchiveFailView::ShowAnimation() {
  m_emoji->SetLocalScale({});
  co_await UIAnimation::PopIn(m_Root, 0.2f, TweenMode::Smooth);
  co_await UIAnimation::PopIn(m_emoji, 0.2f, TweenMode::Resilience);
}

Routine DownloadArchiveFailView::HideAnimation() {
  co_await UIAnimation::PopOut(m_emoji, 0.2f, TweenMode::Accelerated);
  co_await UIAnimation::PopOut(m_Root, 0.2f, TweenMode::Smooth);
}

}  // namespace game
