/*
 * Carries signals from a timeline to the game. As the head passes a signal, the track hands its
 * name to the active receivers on the target object, and each runs its matching reactions and then
 * raises its event.
 */
#include "engine/timeline/SignalReceiver.h"

#include "engine/base/Log.h"
#include "engine/scene/Operations.h"
#include "engine/timeline/Director.h"

namespace engine {

REGISTER_ASSET(SignalAsset)
REGISTER_CLASS(SignalReceiver)
REGISTER_VARIANT(TimelineTrack, SignalTrack)

void SignalReceiver::Receive(const std::string& signal) {
  // Works on a copy, as a called operation may change the list. It may also destroy this receiver,
  // which ends the reactions.
  for (const SignalReaction& reaction : std::vector(reactions)) {
    if (reaction.signal != signal || !IsAlive()) continue;
    SceneObject& target = reaction.target ? *reaction.target : Owner();
    if (!CallOperation(target, reaction.call, reaction.argument))
      Log::Warning("The signal {0} calls {1}, which no component of {2} has", signal, reaction.call,
                   target.Name());
  }
  received(signal);
}

void SignalTrack::OnPassed(Director& director, Object* bound, double from, double to) const {
  const Ref<SceneObject> target = bound ? ObjectAs<SceneObject>(bound) : &director.Owner();
  for (const Signal& signal : signals) {
    // Frames from 0.9 to 1.0 and from 1.0 to 1.1 send a signal at 1.0 once, in the first. The
    // target is checked each time, since a reaction may have destroyed it.
    if (signal.time <= from || signal.time > to || !target) continue;
    for (SignalReceiver* receiver : target->GetAll<SignalReceiver>())
      if (receiver->IsActiveAndEnabled()) receiver->Receive(signal.name);
  }
}

double SignalTrack::End() const {
  double end = TimelineTrack::End();
  // With clips up to 3 and a signal at 5, the track ends at 5.
  for (const Signal& signal : signals) end = std::max(end, signal.time);
  return end;
}

}  // namespace engine
