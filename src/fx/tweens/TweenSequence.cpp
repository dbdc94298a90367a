/*
 * Plays steps one after the other and begins inserted tweens by a clock, which is itself a tween.
 * Advance runs callback steps at once and returns when it has set a tween going; that tween's
 * onEnded leads through OnTweenEnded back to Advance. BeginInserted follows the clock beside this.
 * Both ways come to EndIfDone, which ends the sequence when neither has anything left. Handles
 * share one State, and it plays only once.
 */
#include "fx/tweens/TweenSequence.h"

#include "engine/scene/Guarded.h"
#include "fx/tweens/EasyTween.h"

namespace game {

struct TweenSequence::State : std::enable_shared_from_this<State> {
  // One of both.
  struct Step {
    Tween tween;
    TweenCallback callback;
  };
  struct Inserted {
    Tween tween;
    float position;
  };

  void Take(const Tween& tween);
  void SetTimeMode(Tween tween) const;
  void PlayInserted();
  void BeginInserted(float time);
  // Goes on to the next tween.
  void Advance();
  void OnTweenEnded();
  void EndIfDone();
  void End(bool isInvokeCallback);
  bool IsOrphan() const { return hasOwner && !owner; }

  Ref<Component> owner;
  // Tells a sequence that never had an owner from one whose owner is gone, as owner is empty in
  // both.
  bool hasOwner = false;
  std::vector<Step> steps;
  // The first step not yet taken; the one before it may still be running as current.
  size_t next = 0;
  // Empty unless a step's tween has been started and its end not yet handled.
  Tween current;
  std::vector<Inserted> inserted;  // by rising position
  size_t nextInserted = 0;
  Tween clock;         // begins the inserted ones
  Tween lastInserted;  // the one that ends last
  std::optional<bool> isUnscale;
  Event<> onCompleted;
  TweenCallback onPause, onContinue;
  bool isPlaying = false, isPaused = false, hasEnded = false;
};

TweenSequence::TweenSequence(Component* owner) : m_state(std::make_shared<State>()) {
  m_state->owner = owner;
  m_state->hasOwner = owner != nullptr;
}

TweenSequence TweenSequence::Append(Tween tween) {
  if (!tween.IsRunning()) return *this;
  // Before the move below, which would leave an empty handle.
  m_state->Take(tween);
  m_state->steps.push_back({std::move(tween), nullptr});
  return *this;
}

TweenSequence TweenSequence::Wait(float duration) {
  if (duration <= 0) return *this;
  // A pause is a tween that writes nothing, so it is paused, timed and ended like the others.
  return Append(EasyTween::StartTween(
      nullptr, TweenValue::Value, [](float) {}, duration, TweenMode::Normal));
}

TweenSequence TweenSequence::AddCallback(TweenCallback callback) {
  if (callback) m_state->steps.push_back({{}, std::move(callback)});
  return *this;
}

TweenSequence TweenSequence::AddPreCallback(TweenCallback callback) {
  auto& steps = m_state->steps;
  const auto lastTween =
      std::find_if(steps.rbegin(), steps.rend(), [](const auto& step) { return !step.callback; });
  // The base of a reverse iterator lies one past its element, so one less is the tween itself.
  // Several callbacks added for one tween therefore run in the order they were added. Without a
  // tween the callback goes to the end; a Wait counts as a tween.
  const auto place = lastTween == steps.rend() ? steps.end() : lastTween.base() - 1;
  if (callback) steps.insert(place, {{}, std::move(callback)});
  return *this;
}

TweenSequence TweenSequence::Insert(float position, Tween tween) {
  if (!tween.IsRunning()) return *this;
  m_state->Take(tween);
  auto& inserted = m_state->inserted;
  // BeginInserted needs rising positions. Equal ones keep the order in which they were inserted.
  const auto place = std::find_if(inserted.begin(), inserted.end(),
                                  [position](const auto& other) { return other.position > position; });
  inserted.insert(place, {std::move(tween), position});
  return *this;
}

TweenSequence TweenSequence::SetIsUnscaleMode(bool isUnscale) {
  m_state->isUnscale = isUnscale;
  return *this;
}

TweenSequence TweenSequence::OnPause(TweenCallback callback) {
  // Holds one callback, the newest, while OnCompleted gathers them.
  m_state->onPause = std::move(callback);
  return *this;
}

TweenSequence TweenSequence::OnContinue(TweenCallback callback) {
  m_state->onContinue = std::move(callback);
  return *this;
}

TweenSequence TweenSequence::OnCompleted(TweenCallback callback) {
  m_state->onCompleted.Add(std::move(callback));
  return *this;
}

TweenSequence TweenSequence::Play() {
  // Keeps the state alive, as a callback step may let go of this handle.
  const auto state = m_state;
  if (state->isPlaying || state->hasEnded) return *this;
  state->isPlaying = true;
  state->PlayInserted();
  state->Advance();
  return *this;
}

bool TweenSequence::IsPlaying() const { return m_state && m_state->isPlaying; }

void TweenSequence::Pause() {
  if (!IsPlaying() || std::exchange(m_state->isPaused, true)) return;
  m_state->current.Pause();
  m_state->clock.Pause();
  if (m_state->onPause) m_state->onPause();
}

void TweenSequence::Continue() {
  if (!IsPlaying() || !std::exchange(m_state->isPaused, false)) return;
  m_state->current.Continue();
  m_state->clock.Continue();
  if (m_state->onContinue) m_state->onContinue();
}

void TweenSequence::Stop() {
  if (IsPlaying()) m_state->End(true);
}

void TweenSequence::StopImmediately() {
  // Unlike Stop, this also ends a sequence that hasn't been played yet.
  if (m_state) m_state->End(false);
}

TweenSequence::operator engine::Wait() const {
  return While([sequence = *this] { return sequence.IsPlaying(); });
}

// The tween stands still until its turn comes.
void TweenSequence::State::Take(const Tween& tween) {
  // Pause isn't const, so it is called on a copy, which names the same tween.
  Tween(tween).Pause();
  // The hook holds the sequence, so it plays on when no handle is left.
  tween.m_state->onEnded = [self = shared_from_this()] { self->OnTweenEnded(); };
}

void TweenSequence::State::SetTimeMode(Tween tween) const {
  if (isUnscale) tween.SetIsUnscaleTime(*isUnscale);
}

void TweenSequence::State::PlayInserted() {
  if (inserted.empty()) return;
  float start = 0, lastEnd = -1;
  for (auto& [tween, position] : inserted) {
    SetTimeMode(tween);
    // The one that begins last need not end last: 2 seconds from 0 outlast 0.5 seconds from 1.
    if (const float end = position + tween.Duration(); end > lastEnd) {
      lastInserted = tween;
      lastEnd = end;
    }
    // Those that begin at nearly the same time begin together.
    if (position - start > 0.02f) start = position;
    // Positions 0.30, 0.31 and 0.33 become 0.30, 0.30 and 0.33. Anything up to 0.02, negative ones
    // too, becomes 0. After the loop, start is the last beginning and so the length of the clock.
    position = start;
  }
  // The clock stays here after its end, and would keep the sequence for ever.
  const auto begin = [sequence = weak_from_this(), start](float progress) {
    // Progress is even, so this is the time in seconds: 0.4 of a clock of 1.5 seconds gives 0.6.
    if (const auto self = sequence.lock()) self->BeginInserted(progress * start);
  };
  clock = EasyTween::StartTween(nullptr, TweenValue::Value, begin, start, TweenMode::Normal);
  SetTimeMode(clock);
  // Those at 0 begin now, without waiting for the clock's first step.
  BeginInserted(0);
}

void TweenSequence::State::BeginInserted(float time) {
  while (nextInserted < inserted.size() && inserted[nextInserted].position <= time)
    inserted[nextInserted++].tween.Continue();
  EndIfDone();
}

void TweenSequence::State::Advance() {
  // A callback may stop the sequence, so isPlaying is asked again before each step.
  while (isPlaying && next < steps.size()) {
    // Checked before each step, so that no callback runs for an owner that is gone.
    if (IsOrphan()) return End(false);
    // A copy, since a callback may append steps or end the sequence, and either changes the vector
    // while it runs.
    const Step step = steps[next++];
    if (step.callback) {
      engine::detail::Guarded(EasyTween::Instance(), "Sequence", [&] { step.callback(); });
    } else if (step.tween.IsRunning()) {
      current = step.tween;
      SetTimeMode(current);
      // After a pause made by a callback step, the tween waits as current until Continue starts
      // it.
      if (!isPaused) current.Continue();
      return;
    }
  }
  EndIfDone();
}

void TweenSequence::State::OnTweenEnded() {
  // End stops the remaining tweens after clearing isPlaying, so their hooks return here.
  if (!isPlaying) return;
  // Relies on a tween no longer counting as running when its onEnded is called; otherwise the end
  // of current would be taken for that of an inserted one.
  if (!current.m_state || current.IsRunning()) return EndIfDone();  // an inserted one
  // Cleared first, because EndIfDone takes a filled current for unfinished work.
  current = {};
  Advance();
}

void TweenSequence::State::EndIfDone() {
  // No step left, none under way, no inserted one still to begin, and the one reckoned to end last
  // has ended.
  const bool isDone = next == steps.size() && !current.m_state && nextInserted == inserted.size() &&
                      !lastInserted.IsRunning();
  if (isPlaying && isDone) End(true);
}

void TweenSequence::State::End(bool isInvokeCallback) {
  // Callbacks and the stops below may lead back here; only the first call goes on.
  if (std::exchange(hasEnded, true)) return;
  // Dropping the tweens may drop the last holders of this state.
  const auto self = shared_from_this();
  isPlaying = false;
  std::exchange(clock, {}).StopImmediately();
  const Event<> callbacks = std::exchange(onCompleted, {});
  // Runs before the remaining tweens jump to their end values.
  if (isInvokeCallback && !IsOrphan()) callbacks();
  // Callback steps have an empty tween, which ignores this. The tweens' own callbacks don't run,
  // even when those of the sequence do.
  for (Step& step : std::exchange(steps, {})) step.tween.Stop(false);
  for (size_t i = nextInserted; i < inserted.size(); ++i) inserted[i].tween.Stop(false);
  inserted.clear();
}

}  // namespace game
