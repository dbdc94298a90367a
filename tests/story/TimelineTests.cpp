/*
 * Plays timelines by name and checks what they do to a scene and what they leave behind. A helper
 * starts each one through the manager and notes its start, the steps between stages and its end in
 * the order they come, while the tests step a stage and compare notes, poses, materials and time.
 * Objects that a timeline works on have to be built, bound or passed before it is played.
 */
#include "core/TimeManager.h"
#include "core/events/LevelLogicEvent.h"
#include "enemies/EnemyAnimator.h"
#include "engine/picture/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/timeline/CameraTrack.h"
#include "engine/timeline/Director.h"
#include "story/timelines/TimelineManager.h"
#include "tests/story/StoryStage.h"
#include "tests/traps/TrapStage.h"

namespace game {

namespace {

// Plays a timeline, and notes its callbacks and the steps between stages.
struct Screening {
  explicit Screening(const std::string& name, TimelineArgs args = {}) {
    auto& events = EventManager_::Instance();
    events.AddEventListener<LevelLogicEvent::NextStageClear>([notes = notes] { *notes += "clear "; });
    events.AddEventListener<LevelLogicEvent::PreStageInit>([notes = notes] { *notes += "prepare "; });
    events.AddEventListener<LevelLogicEvent::NextStageInit>([notes = notes] { *notes += "init "; });
    // Captures the object itself, as it has to set the director, so the object must still be there
    // when the timeline starts. The other callbacks hold only the shared notes.
    const auto start = [this](Director* started) {
      director = started;
      *notes += "start ";
    };
    TimelineManager::Instance().Play(
        name, start, [notes = notes](Director*) { *notes += "stop"; }, std::move(args));
  }
  bool IsOver() const { return notes->ends_with("stop"); }

  // Shared with the listeners and the stop callback, which may still be called after this object
  // is gone.
  std::shared_ptr<std::string> notes = std::make_shared<std::string>();
  Ref<Director> director;
};

SceneObject& BuildShow(const char* address) { return Assets::Load<ObjectTemplate>(address)->Copy(); }

}  // namespace

TEST(Timelines, AStageSwitchTakesItsStepsAlsoWhenItIsMissing) {
  for (const bool isThere : {true, false}) {
    StoryStage stage;
    if (isThere) BuildShow("Shows/StageSwitch");
    const Screening show(isThere ? "LevelSwitch_302-1302" : "LevelSwitch_1-2");
    stage.Run(3);
    // Without its timeline a switch still takes every step and reports its end, or the next stage
    // would never come. Only the start is left out, as there is no director to hand over.
    EXPECT_EQ(*show.notes, isThere ? "start clear prepare init stop" : "clear prepare init stop");
    EXPECT_EQ(stage.Logged("can't be played"), !isThere);
    stage.TakeLog();
    TimelineManager::Instance().StopAll();
    // Stopping everything after the end must not report that end again.
    EXPECT_FALSE(show.notes->ends_with("stopstop"));
  }
}

TEST(Timelines, AFailureRunsThoughTheGameIsPausedAndLeavesNothingChanged) {
  StoryStage stage;
  Transform& scene = BuildShow("Shows/Getaway").GetTransform();
  // This is the asset itself, not a copy, so a colour that isn't put back would stay for whatever
  // else uses it.
  const auto loot = Assets::Load<Material>("Shows/Loot");
  const Color colour = loot->GetColor("_Color");
  // Game time is at 0 for the whole test, so the show has to advance on real time.
  TimeManager::Instance().SetBaseTimeScale(0);
  stage.Step();
  const Screening show("LevelFail_303");
  stage.Run(2);
  EXPECT_NE(loot->GetColor("_Color"), colour);
  EXPECT_GT(scene.Find("Props/Boat")->Position().x, 0);
  // The loot rides along: it sits exactly on the deck while the boat moves.
  EXPECT_EQ(scene.Find("Props/Loot")->Position(), scene.Find("Props/Boat/Deck")->Position());
  EXPECT_TRUE(FindObject("Pennant(Clone)"));
  stage.Run(1.5);
  EXPECT_TRUE(show.IsOver());
  EXPECT_EQ(loot->GetColor("_Color"), colour);
  EXPECT_FALSE(FindObject("Pennant(Clone)"));
  EXPECT_EQ(Time::Scale(), 0);
}

TEST(Timelines, EntrancesLeaveTheUnitAsItWasAndBearItsEnd) {
  for (const char* name : {"Normal21", "Elite01", "Elite02", "Elite03", "Elite06", "Elite11", "Elite13"}) {
    SCOPED_TRACE(name);
    EnemyStage stage({"S..C"});
    EnemyController& unit = stage.Stand({0, 1});
    unit.SetActive(false);
    const Transform& model = unit.animator().animator->GetTransform();
    const Vec3 place = model.Position(), scale = model.WorldScale();
    const auto materials = unit.GetRenderers()[0]->SharedMaterials();
    const Screening show(name, {&unit});
    // The model has to leave its noted pose first, or finding it there at the end would prove
    // nothing.
    EXPECT_TRUE(stage.RunUntil([&] { return model.Position() != place || model.WorldScale() != scale; }, 1));
    ASSERT_TRUE(stage.RunUntil([&] { return show.IsOver(); }, 4));
    EXPECT_LT(Distance(model.Position(), place) + Distance(model.WorldScale(), scale), 0.01f);
    EXPECT_EQ(unit.GetRenderers()[0]->SharedMaterials(), materials);

    const Screening cut(name, {&unit});
    stage.Run(0.5);
    // Takes the unit away in the middle of its entrance. The notes must then hold exactly one
    // stop, whether the show ends by itself or by StopAll.
    Destroy(&unit.Owner());
    stage.Run(0.2);
    TimelineManager::Instance().StopAll();
    EXPECT_EQ(*cut.notes, "start stop");
  }
}

TEST(Timelines, ALoopPlaysTwiceAndAPauseHolds) {
  TrapStage stage({"S..C"});
  const Screening loop("Elite02", {&stage.Stand({0, 0})});
  // The end is pinned between 2.1 and 2.4 seconds: a single pass would be over sooner, and an
  // endless loop would still run.
  stage.Run(2.1);
  EXPECT_FALSE(loop.IsOver());
  stage.Run(0.3);
  EXPECT_TRUE(loop.IsOver());

  const Transform& trap =
      stage.Put(TrapStage::kSpike, {0, 2}).GetComponentInChildren<Animator>()->GetTransform();
  const float height = trap.Position().y;
  const Screening pause("TrapShow");
  stage.Run(3);
  // After 3 seconds the trap hangs 0.6 above its start, held by the pause. It takes the Resume
  // below to get to the end.
  EXPECT_NEAR(trap.Position().y - height, 0.6, 0.05);
  pause.director->Resume();
  stage.Run(1);
  EXPECT_TRUE(pause.IsOver());
}

TEST(Timelines, ABossShowFilmsAndWaitsForItsDialogue) {
  StoryStage stage;
  // Bound by the names of timeline and track before the show is played, so that the track finds
  // the camera it moves.
  TimelineManager::Instance().RegistryBindingInfo("Timeline_Boss03_StartLevel", "Camera",
                                                  &stage.eye->Owner().Add<CameraDriver>());
  Animator& root = SceneObject::Create("Boss").Add<Animator>();
  // There is no unit here, so its place stays null and the boss's animator comes second.
  const Screening show("Timeline_Boss03_StartLevel", {nullptr, &root});
  stage.Run(6);
  // Six seconds in, it still waits for the dialogue, with the camera far below its origin's height
  // of 15. The key lets it go on, and it ends within 1.2 seconds.
  EXPECT_FALSE(show.IsOver());
  EXPECT_LT(stage.eye->Position().y, 4);
  stage.PressKey(Key::Space);
  stage.Run(0.1);
  // The clip is looked at only for a source that is playing, so one without a clip does no harm.
  for (const AudioSource* source : FindComponents<AudioSource>())
    EXPECT_FALSE(source->IsPlaying() && source->clip->Name() == "monster_state_shout");
  stage.Run(1.1);
  EXPECT_TRUE(show.IsOver());
  EXPECT_TRUE(stage.IsAtOrigin());
}

}  // namespace game
