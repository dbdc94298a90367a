/*
 * Runs the download of the player's data behind a progress bar, then waits half a second, closes
 * the view and reports the result.
 */
#include "online/DownloadArchiveView.h"

#include "engine/interface/Image.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(DownloadArchiveView)

void DownloadArchiveView::Init() { m_progress->SetFillAmount(0); }

void DownloadArchiveView::AfterAnimationInit() {
  const Ref<DownloadArchiveView> self = this;
  GameDataTool::Download([self](bool isSuccess) { self->StartRoutine(self->Finish(isSuccess)); },
                         [self](int percent) { self->m_progress->SetFillAmount(percent / 100.f); });
}

Routine DownloadArchiveView::Finish(bool isSuccess) {
  co_await Seconds(0.5);
  // Copied before CloseSelf, so that the callback doesn't depend on the parameters of a closed
  // view.
  const auto completed = UIParameters().OnDownloadCompleted;
  CloseSelf();
  if (completed) completed(isSuccess);
}

}  // namespace game
