/*
 * Plays timelines written as YAML and checks what they do to the scene and in which order clips
 * and signals report. Read turns the text into a Timeline, MakeDirector puts it on a new object,
 * and Probe clips write their comings and goings to a shared list. Reading that list empties it.
 * Bind ties a track to its object by the track's name and comes before the director plays or
 * evaluates.
 */
#include "engine/timeline/Director.h"

#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/base/Yaml.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Operations.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"
#include "engine/timeline/CameraTrack.h"
#include "engine/timeline/SignalReceiver.h"

using namespace engine;

namespace {

std::vector<std::string> g_heard;
std::vector<std::string> Heard() { return std::exchange(g_heard, {}); }
using Lines = std::vector<std::string>;

std::shared_ptr<Timeline> Read(const char* text) {
  auto timeline = std::make_shared<Timeline>();
  YamlReader("Test").Read(Yaml::Parse(text, "Test"), *timeline);
  return timeline;
}

// Its fixed steps show whether game time runs: at scale 0 the count stands still. OPERATIONS lets
// signal reactions call Hold and GoOn by name, with the argument given as text.
class Level : public Component {
 public:
  void OnFixedStep() override { ++steps; }
  void Hold() { Time::SetScale(0); }
  void GoOn(float scale) { Time::SetScale(scale); }
  int steps = 0;
  OPERATIONS(Level, Hold, GoOn)
};

// Tells when the play head comes and goes, and then does what it should to the director.
class Probe : public TimelineClip, public std::enable_shared_from_this<Probe> {
 public:
  std::string name, atEnd;
  FIELDS_EXTENDING(Probe, TimelineClip, name, atEnd)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director&) override;
};
// Lets the YAML below name this type with "class: Probe".
REGISTER_VARIANT(TimelineClip, Probe)

class ProbeBehaviour : public ClipBehaviour {
 public:
  std::string name, atEnd;
  // Being listed in FIELDS, it can be driven by a curve of the same name in the clip.
  float volume = 1;
  FIELDS(ProbeBehaviour, volume)
  const TypeInfo* Fields() const override { return &TypeOf<ProbeBehaviour>(); }

  void OnPlay() override { g_heard.push_back(name + " plays"); }
  // Static, because the director makes the behaviours and the tests have no hold of them. With
  // several clips it keeps the values of the one that came last in the frame.
  void OnFrame(Object*) override { last = {volume, Weight()}; }
  void OnPause() override {
    // OnPause is called for both cases. A head beyond the clip's duration means that it ran out;
    // otherwise something interrupted it.
    const bool ended = LocalTime() > Duration();
    g_heard.push_back(name + (ended ? " ends" : " pauses"));
    if (!ended) return;
    if (atEnd == "pause") GetDirector().Pause();
    if (atEnd == "stop") GetDirector().Stop();
    // Going back by the clip's own time puts the head on its start.
    if (atEnd == "repeat") GetDirector().SetTime(GetDirector().Time() - LocalTime());
    // Acts once, or "repeat" would go round forever. The clip keeps its text, as this is the
    // behaviour's copy.
    atEnd.clear();
  }
  void OnDestroy() override { g_heard.push_back(name + " is gone"); }

  static inline std::pair<float, float> last;
};
std::shared_ptr<ClipBehaviour> Probe::MakeBehaviour(Director&) {
  auto behaviour = std::make_shared<ProbeBehaviour>();
  behaviour->name = name;
  behaviour->atEnd = atEnd;
  return behaviour;
}

Director& MakeDirector(const char* text) {
  // Drops what an earlier test or case has left in the list.
  Heard();
  auto& director = SceneObject::Create("Director").Add<Director>();
  director.timeline = Read(text);
  director.stopped.Add([](Director&) { g_heard.push_back("stopped"); });
  return director;
}

}  // namespace

TEST(Director, ShowsActorsWhileTheLevelWaits) {
  TestHost host;
  auto& level = SceneObject::Create("Level").Add<Level>();
  auto& hero = SceneObject::Create("Hero");
  auto& villain = SceneObject::Create("Villain");
  hero.GetTransform().SetPosition({5, 0, 0});
  hero.GetTransform().SetEulerAngles({0, 90, 0});
  villain.SetActive(false);
  auto& director = MakeDirector(R"(
tracks:
  - {class: SignalTrack, signals: [{time: 0, name: ShowBegins}, {time: 2, name: ShowEnds}]}
  - class: AnimationTrack
    name: Hero
    relative: true
    clips:
      - class: AnimationTrackClip
        duration: 1
        animation: {channels: [{property: position, ease: Linear, keys: [[0, 0, 0, 0], [1, 0, 0, 4]]}]}
  - {class: ActivationTrack, name: Villain, clips: [{start: 0.5, duration: 1}]}
)");
  // The first signal sets the time scale to 0, so on scaled time the director would stop itself
  // there.
  director.unscaled = true;
  director.Bind("Hero", &hero.Add<Animator>());
  director.Bind("Villain", &villain);
  auto& receiver = director.Owner().Add<SignalReceiver>();
  receiver.reactions = {{"ShowBegins", &level.Owner(), "Hold"},
                        {"ShowEnds", &level.Owner(), "Level.GoOn", "2"}};

  host.Run(0.5);
  EXPECT_EQ(level.steps, 25);
  director.Play();
  host.Run(0.54);
  // The head is one frame of 0.02 s behind, at 0.52 s. With four steps in a second that is 5 + 4 *
  // 0.52 = 7.08, along x because the hero is turned by 90 degrees.
  EXPECT_NEAR(hero.GetTransform().Position().x, 7.08, 0.01);  // half of four steps ahead, as it faces
  EXPECT_TRUE(villain.IsActive());
  host.Run(1.1);
  EXPECT_EQ(hero.GetTransform().Position(), Vec3(9, 0, 0));
  // The villain's clip lasts from 0.5 to 1.5 s, and 1.64 s have passed.
  EXPECT_FALSE(villain.IsActive());
  const int before = level.steps;
  // One step beyond the 25 may still fall into the frame in which the signal stops the clock.
  EXPECT_LE(before, 26);
  EXPECT_EQ(director.GetState(), Director::State::Playing);
  // Reaches the last signal at 2 s, which lies after the clips and so sets where the timeline
  // ends. Its reaction sets the scale to 2.
  host.Run(0.42);
  EXPECT_EQ(director.GetState(), Director::State::Stopped);
  EXPECT_EQ(Heard(), (Lines{"stopped"}));
  host.Run(0.5);
  // At scale 2 half a second holds 1 s of game time, or 50 steps. The margin covers those between
  // the signal and the count before this run.
  EXPECT_NEAR(level.steps - before, 50, 4);
}

TEST(Director, ClipsMaySteerIt) {
  struct Case {
    const char* atEnd;
    Lines heard;
    Director::State state;
  };
  for (const Case& test : {
           Case{"",
                {"a plays", "b plays", "a ends", "b ends", "b is gone", "a is gone", "stopped"},
                Director::State::Stopped},
           Case{"pause", {"a plays", "b plays", "a ends", "b pauses"}, Director::State::Paused},
           Case{"stop",
                {"a plays", "b plays", "a ends", "b pauses", "b is gone", "a is gone", "stopped"},
                Director::State::Stopped},
           Case{"repeat",
                {"a plays", "b plays", "a ends", "b pauses", "a plays", "b plays", "a ends", "b ends",
                 "b is gone", "a is gone", "stopped"},
                Director::State::Stopped},
       }) {
    SCOPED_TRACE(test.atEnd);
    TestHost host;
    auto& director = MakeDirector(R"(
tracks:
  - {clips: [{class: Probe, name: b, start: 0.5, duration: 1}]}
  - {clips: [{class: Probe, name: a, duration: 1}]}
)");
    // Set before Play, since a behaviour copies the text when it is made. The second track holds
    // a.
    std::static_pointer_cast<Probe>(director.timeline->tracks[1]->clips[0])->atEnd = test.atEnd;
    director.Play();
    // Long enough for the longest case: 1 s up to the jump and 1.5 s from the start again.
    host.Run(4);
    EXPECT_EQ(Heard(), test.heard);
    EXPECT_EQ(director.GetState(), test.state);
  }
}

TEST(Director, StopsAndPausesWithinTheCall) {
  TestHost host;
  auto& director = MakeDirector("{duration: 3, tracks: [{clips: [{class: Probe, name: a, duration: 2}]}]}");
  // Neither call has an effect before the first Play, not even a "stopped".
  director.Stop();
  director.Resume();
  EXPECT_EQ(Heard(), Lines());
  director.Play();
  host.Run(0.5);
  director.Pause();
  host.Run(5);
  EXPECT_EQ(Heard(), (Lines{"a plays", "a pauses"}));
  director.Resume();
  host.Run(0.5);
  EXPECT_EQ(Heard(), (Lines{"a plays"}));
  // The 5 s of the pause don't count, and the head is one frame of 0.02 s behind the full second.
  EXPECT_NEAR(director.Time(), 0.98, 1e-4);
  director.Stop();
  // Stopping twice reports once.
  director.Stop();
  EXPECT_EQ(Heard(), (Lines{"a pauses", "a is gone", "stopped"}));
  EXPECT_EQ(director.Time(), 0);
  director.Play();
  // No frame has passed since Play, so the clip never began: its behaviour goes without "plays" or
  // "pauses".
  director.Owner().SetActive(false);
  EXPECT_EQ(Heard(), (Lines{"a is gone", "stopped"}));
}

TEST(Director, EvaluatesAnyPlaceWithoutSignals) {
  TestHost host;
  auto& door = SceneObject::Create("Door");
  auto& director = MakeDirector(R"(
tracks:
  - {class: SignalTrack, signals: [{time: 1, name: Bang}]}
  - class: AnimationTrack
    name: Door
    clips: [{class: AnimationTrackClip, animation: {channels: [{property: scale, keys: [[0, 1], [1, 3]]}]}}]
)");
  director.Bind("Door", &door);
  director.Owner().Add<SignalReceiver>().received.Add(
      [](const std::string& signal) { g_heard.push_back(signal); });
  // The clip gives no duration, so it lasts as long as its keys, 1 s, where the scale is 3.
  director.SetTime(director.Duration());
  director.Evaluate();
  EXPECT_EQ(door.GetTransform().LocalScale(), Vec3(3, 3, 3));
  director.SetTime(0);
  director.Evaluate();
  EXPECT_EQ(door.GetTransform().LocalScale(), Vec3::One());
  director.Stop();
  // The place of the signal was evaluated, yet it isn't sent, and a director that never played has
  // nothing to stop.
  EXPECT_EQ(Heard(), Lines());
  director.atEnd = Director::AtEnd::Hold;
  director.Play();
  host.Run(2);
  EXPECT_EQ(Heard(), (Lines{"Bang"}));
  // With Hold the head stays at the end and the director counts as playing.
  EXPECT_EQ(director.Time(), 1);
  EXPECT_EQ(director.GetState(), Director::State::Playing);
}

TEST(Director, CurvesDriveFieldsAndClipsBlend) {
  TestHost host;
  auto& director = MakeDirector(R"(
tracks:
  - clips:
      - {class: Probe, name: a, duration: 2, curves: {volume: [[0, 0], [2, 1]]}}
      - {class: Probe, name: b, start: 1, duration: 2, easeOut: 0.5}
)");
  director.SetTime(0.5);
  director.Evaluate();
  // The curve rises from 0 to 1 in 2 s, so at 0.5 s it gives 0.25, at full weight.
  EXPECT_EQ(ProbeBehaviour::last, std::pair(0.25f, 1.0f));
  director.SetTime(1.25);
  director.Evaluate();
  // The clips overlap from 1 to 2 s, and b is a quarter into that. It has no curve, so its volume
  // stays 1.
  EXPECT_EQ(ProbeBehaviour::last, std::pair(1.0f, 0.25f));
  director.SetTime(2.75);
  director.Evaluate();
  // b ends at 3 s and eases out over the last 0.5 s, of which half is left.
  EXPECT_EQ(ProbeBehaviour::last, std::pair(1.0f, 0.5f));
}

TEST(Director, FilmsWithTheCameraAndGivesItBack) {
  TestHost host;
  auto& eye = SceneObject::Create("Eye");
  auto& camera = eye.Add<Camera>();
  eye.GetTransform().SetPosition({0, 20, 0});
  auto& hero = SceneObject::Create("Hero");
  hero.GetTransform().SetPosition({5, 0, 0});
  auto& director = MakeDirector(
      "tracks: [{class: CameraTrack, name: Eye, subject: Hero, clips: [{class: CameraShot, duration: 2, "
      "from: [0, 0, -3], "
      "fieldOfView: 30}]}]");
  director.Bind("Eye", &eye.Add<CameraDriver>());
  director.Bind("Hero", &hero);
  director.Play();
  host.Run(1);
  // The shot's "from" is added to the subject's place: (5, 0, 0) + (0, 0, -3).
  EXPECT_EQ(eye.GetTransform().Position(), Vec3(5, 0, -3));
  EXPECT_EQ(camera.fieldOfView, 30);
  director.Stop();
  EXPECT_EQ(eye.GetTransform().Position(), Vec3(0, 20, 0));
  // The director gives back the pose and the angle from before the shot; 60 is what the camera had
  // without being set here.
  EXPECT_EQ(camera.fieldOfView, 60);
}
