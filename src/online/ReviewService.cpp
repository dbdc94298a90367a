/*
 * Shares one service among its callers: Get makes the default on first demand, Use puts another in
 * its place, and a reset of the world drops either.
 */
#include "online/ReviewService.h"

#include "engine/scene/World.h"

namespace game {

namespace {
std::shared_ptr<ReviewService> g_reviewService;
AT_START(World::OnReset([] { g_reviewService = nullptr; }));
}  // namespace

std::shared_ptr<ReviewService> ReviewService::Get() {
  if (!g_reviewService) g_reviewService = std::make_shared<ReviewService>();
  return g_reviewService;
}

void ReviewService::Use(std::shared_ptr<ReviewService> service) { g_reviewService = std::move(service); }

}  // namespace game
