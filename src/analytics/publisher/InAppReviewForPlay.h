#pragma once

#include <functional>
#include <memory>

#include "core/TMonoSingleton.h"
#include "engine/scene/Task.h"
#include "online/ReviewService.h"

namespace game::Pellor {

// Shows the store's dialog in which players rate the game. Each showing needs its own preparation.
class InAppReviewForPlay : public TMonoSingleton<InAppReviewForPlay> {
 public:
  using Action = std::function<void()>;

  void Init();
  bool IsReadyForInAppReview() const { return m_isReady; }
  // A call is dropped while one of its kind runs, and Show without a preparation.
  void Prepare(Action success, Action failure);
  void Show(Action success, Action failure);
  // Both, one after the other.
  void Show();

 private:
  Routine PrepareInAppReview(Action success, Action failure);
  Routine ShowInAppReview(Action success, Action failure);

  std::shared_ptr<game::ReviewService> m_service;
  bool m_isReady = false, m_isPreparing = false, m_isShowing = false;
};

}  // namespace game::Pellor
