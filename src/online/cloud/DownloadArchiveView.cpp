/*
 * Runs one download behind a progress bar. Init empties the bar, the opening animation unfolds it,
 * and only then does the transfer begin, with callbacks that count only while this opening lasts.
 * Finish closes the view and passes the outcome on.
 */
#include "online/cloud/DownloadArchiveView.h"

#include "engine/interface/Image.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(DownloadArchiveView)

void DownloadArchiveView::Init() { m_progress->SetFillAmount(0); }

Routine DownloadArchiveView::ShowAnimation() {
  m_bar->SetLocalScale({0, 1, 1});
  co_await DoScale(m_bar, Vec3::One(), 0.3f, TweenMode::Smooth);
}

Routine DownloadArchiveView::HideAnimation() { co_await DoScale(m_bar, {0, 1, 1}, 0.2f, TweenMode::Smooth); }

void DownloadArchiveView::AfterAnimationInit() {
  // What comes after a logout must not count for the next account.
  const auto finish = [this, opened = OpenedView(this)](bool isSuccess) {
    if (opened.IsOpen()) StartRoutine(Finish(isSuccess));
  };
  const auto show = [this, opened = OpenedView(this)](int percent) {
    // Divided as a float: 45 percent gives 0.45, where whole numbers would give 0.
    if (opened.IsOpen()) m_progress->SetFillAmount(percent / 100.f);
  };
  GameDataTool::Download(finish, show);
}

Routine DownloadArchiveView::Finish(bool isSuccess) {
  // Taken before the wait, so that a view closed in that half second ends here without a callback.
  const OpenedView opened = this;
  co_await Seconds(0.5);
  if (!opened.IsOpen()) co_return;
  const auto completed = UIParameters().OnDownloadCompleted;
  CloseSelf();
  if (completed) completed(isSuccess);
}

}  // namespace game
