// Signals: how a timeline tells the game that it has come to a certain place.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/SceneObject.h"
#include "engine/timeline/Timeline.h"

namespace engine {

// A signal as something to load, for code that passes signals around. Tracks and receivers know it by its
// name.
class SignalAsset : public DataAsset {
 public:
  FIELDS(SignalAsset)
};

// What a receiver does on a signal: it calls an operation of an object's components, see Operations.h.
struct SignalReaction {
  std::string signal;
  Ref<SceneObject> target;  // none: the receiver's own object
  std::string call;
  std::string argument;
  FIELDS(SignalReaction, signal, target, call, argument)
};

class SignalReceiver : public Component {
 public:
  std::vector<SignalReaction> reactions;
  FIELDS(SignalReceiver, reactions)

  Event<const std::string&> received;
  void Receive(const std::string& signal);
};

// Sends signals to the receivers of the object that it is bound to, or else of the director's own.
class SignalTrack : public TimelineTrack {
 public:
  struct Signal {
    double time = 0;
    std::string name;
    FIELDS(Signal, time, name)
  };
  std::vector<Signal> signals;
  FIELDS_EXTENDING(SignalTrack, TimelineTrack, signals)

  void OnPassed(Director& director, Object* bound, double from, double to) const override;
  double End() const override;
};

}  // namespace engine
