/*
 * Moves a unit through its entrance frame by frame and hands it over through EndShow. The fall,
 * the growth and the jump share ShowFor, which turns elapsed time into a share from 0 to 1, while
 * the timeline show waits for its director. AutoShow works differently: units queue at a prop, and
 * one routine on the prop serves them in turn.
 */
#include "enemies/spawning/EnemyShowItems.h"

#include "core/Completion.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "engine/scene/Time.h"
#include "levelmap/TerrainManager.h"
#include "story/timelines/TimelineManager.h"

namespace game {

namespace {

// Calls show in each frame, with how far the time has come: 0 to 1.
Routine ShowFor(float duration, std::function<void(float)> show) {
  // The clamp makes the last call exactly 1: at 0.7 s and frames of 0.3 s the calls get 0.43, 0.86
  // and 1.
  for (float timer = 0; timer < duration;) {
    timer += Time::Delta();
    show(Clamp01(timer / duration));
    co_await NextFrame();
  }
}

Vec3 CellsAbove(Vec3 pos, float cells) {
  return pos + Vec3::Up() * (TerrainManager::Instance().Size * cells);
}

}  // namespace

void EndShow(EnemyController& enemy, const ShowCallback& callback) {
  enemy.SetEnabled(true);
  if (callback) callback();
}

Routine FallDownShow::Show(Ref<EnemyController> enemy, Vec3 pos, ShowCallback callback) {
  constexpr float duration = 0.7f, height = 10;
  Transform& body = enemy->GetTransform();
  // Squaring makes the fall speed up: at half time a quarter of the way is done, and the unit is
  // still 7.5 cells up.
  const auto fall = [&](float t) { body.SetPosition(Lerp(CellsAbove(pos, height), pos, t * t)); };
  co_await ShowFor(duration, fall);
  body.SetPosition(pos);
  EndShow(*enemy, callback);
}

Routine BiggerShow::Show(Ref<EnemyController> enemy, Vec3, ShowCallback callback) {
  constexpr float duration = 0.8f;
  Transform& body = enemy->GetTransform();
  const Vec3 scale = body.LocalScale();
  const auto grow = [&](float t) { body.SetLocalScale(scale * t); };
  co_await ShowFor(duration, grow);
  EndShow(*enemy, callback);
}

Routine JumpFromGroundShow::Show(Ref<EnemyController> enemy, Vec3 pos, ShowCallback callback) {
  constexpr float duration = 0.8f, height = 2;
  static constexpr Vec3 thinScale{0.7f, 1.2f, 0.7f};
  Transform& body = enemy->GetTransform();
  const Vec3 scale = body.LocalScale();
  const auto jump = [&](float t) {
    // 1 at both ends and 0 in the middle, so the unit starts and lands on the ground in its own
    // scale, and is thinnest at the top.
    const float down = 4 * (t - 0.5f) * (t - 0.5f);
    body.SetPosition(Lerp(CellsAbove(pos, height), pos, down));
    body.SetLocalScale(Lerp(thinScale, scale, down));
  };
  co_await ShowFor(duration, jump);
  body.SetPosition(pos);
  body.SetLocalScale(scale);
  EndShow(*enemy, callback);
}

Routine TimelineShow::Show(Ref<EnemyController> enemy, Vec3 pos, ShowCallback callback) {
  const Completion over;
  enemy->GetTransform().SetPosition(pos);
  TimelineManager::Instance().Play(enemy->ShowTimeline, nullptr, [over](Director*) { over.Finish(); },
                                   {enemy});
  co_await over.Wait();
  enemy->animator().SetActive(true);
  // Puts the unit on its place again, wherever the timeline has left it.
  enemy->GetTransform().SetPosition(pos);
  EndShow(*enemy, callback);
}

AutoShow::AutoShow(Animator& animator) : m_animator(&animator) { animator.Play("back"); }

bool AutoShow::Waiting::IsThere() const { return enemy && enemy->Owner().IsActive(); }

bool AutoShow::Show(EnemyController& enemy, ShowCallback callback) {
  if (!m_animator || !m_animator->Owner().IsActive()) return false;
  m_enemyQueue.push_back({&enemy, std::move(callback)});
  // One Serve runs at a time and picks up later arrivals from the queue. The shared pointer keeps
  // this object alive for it when EnemyShow clears its props.
  if (!m_serving.IsRunning()) m_serving = m_animator->StartRoutine(Serve(shared_from_this()));
  return true;
}

bool AutoShow::IsPlaying(std::string_view state) const {
  const AnimatorStateInfo current = m_animator->CurrentState();
  return current.name == state && current.normalizedTime < 0.99f;
}

Routine AutoShow::Serve(std::shared_ptr<AutoShow> self) {
  Animator& prop = *self->m_animator;
  const Ref<Transform> seat = prop.GetTransform().Find("Enemy");
  while (!self->m_enemyQueue.empty()) {
    const Waiting next = std::move(self->m_enemyQueue.front());
    self->m_enemyQueue.pop_front();
    // A unit that went away while it queued is skipped, and its callback isn't called.
    if (!next.IsThere()) continue;
    Transform& body = next.enemy->GetTransform();
    const Vec3 scale = body.LocalScale();
    prop.Play("show", 0, 0);
    co_await NextFrame();
    while (seat && next.IsThere() && self->IsPlaying("show")) {
      body.SetPositionAndRotation(seat->Position(), seat->Rotation());
      // The seat's scale multiplies the unit's own: 0.5 on the seat and 1.2 on the unit give 0.6.
      body.SetLocalScale(seat->LocalScale() * scale);
      co_await NextFrame();
    }
    if (next.IsThere()) {
      body.SetLocalScale(scale);
      EndShow(*next.enemy, next.callback);
    }
    prop.Play("back", 0, 0);
    // Waits at least one frame, then until the prop is ready for the next unit.
    do co_await NextFrame();
    while (self->IsPlaying("back"));
  }
}

}  // namespace game
