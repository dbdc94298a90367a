// The store's dialog in which players rate the game. Without a store, as here, both steps just return.
#pragma once

#include <memory>

#include "core/Game.h"
#include "engine/scene/Task.h"

namespace game {

class ReviewService {
 public:
  static constexpr int kNoError = 0;
  virtual ~ReviewService() = default;

  // Both end with the store's error code. The second shows what the first has prepared.
  virtual Task<int> RequestReviewFlow() { co_return kNoError; }
  virtual Task<int> LaunchReviewFlow() { co_return kNoError; }

  static std::shared_ptr<ReviewService> Get();
  // Until the world is reset.
  static void Use(std::shared_ptr<ReviewService> service);
};

}  // namespace game
