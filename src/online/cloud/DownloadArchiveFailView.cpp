#include "online/cloud/DownloadArchiveFailView.h"

#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(DownloadArchiveFailView)

void DownloadArchiveFailView::InitOnce() {
  OnClick(m_retry, [this] { Choose(UIParameters().OnRetry); });
  OnClick(m_offline, [this] { Choose(UIParameters().OnOffline); });
}

void DownloadArchiveFailView::Choose(Action choice) {
  CloseSelf();
  if (choice) choice();
}

}  // namespace game
