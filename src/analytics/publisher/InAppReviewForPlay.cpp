/*
 * Runs the review dialog in two routines, preparation and showing, each of which starts a task of
 * the service and waits until it is done. Flags shared by both decide which calls go through. Init
 * has to come first, since without a service each preparation fails at once.
 */
#include "analytics/publisher/InAppReviewForPlay.h"

#include "analytics/publisher/PellorLog.h"

namespace game::Pellor {

REGISTER_CLASS(InAppReviewForPlay)

namespace {

void TellReviewStep(const char* step, int code, const InAppReviewForPlay::Action& success,
                    const InAppReviewForPlay::Action& failure) {
  const bool isSuccess = code == ReviewService::kNoError;
  PellorLog::I(Format("InAppReviewForPlay {0} {1}:{2}", step, isSuccess ? "Success" : "Fail", code));
  if (const auto& action = isSuccess ? success : failure) action();
}

}  // namespace

void InAppReviewForPlay::Init() { m_service = ReviewService::Get(); }

void InAppReviewForPlay::Prepare(Action success, Action failure) {
  if (m_isPreparing) return;
  if (m_service)
    StartRoutine(PrepareInAppReview(std::move(success), std::move(failure)));
  else if (failure)
    failure();
}

void InAppReviewForPlay::Show(Action success, Action failure) {
  if (m_isReady && !m_isShowing) StartRoutine(ShowInAppReview(std::move(success), std::move(failure)));
}

void InAppReviewForPlay::Show() {
  // If a preparation is already running, this one is dropped together with its callback, and no
  // dialog follows from this call.
  Prepare([this] { Show(nullptr, nullptr); }, nullptr);
}

Routine InAppReviewForPlay::PrepareInAppReview(Action success, Action failure) {
  m_isReady = false;
  m_isPreparing = true;
  const Task<int> request = m_service->RequestReviewFlow();
  co_await Until([request] { return request.IsDone(); });
  m_isPreparing = false;
  // Has to be set before the callback runs, because the success action of the combined Show checks
  // it straight away.
  m_isReady = request.Result() == ReviewService::kNoError;
  TellReviewStep("PrepareInAppReview", request.Result(), success, failure);
}

Routine InAppReviewForPlay::ShowInAppReview(Action success, Action failure) {
  m_isShowing = true;
  const Task<int> dialog = m_service->LaunchReviewFlow();
  co_await Until([dialog] { return dialog.IsDone(); });
  // Readiness is used up whatever the result code, so the next showing needs a new Prepare.
  m_isShowing = m_isReady = false;
  TellReviewStep("ShowInAppReview", dialog.Result(), success, failure);
}

}  // namespace game::Pellor
