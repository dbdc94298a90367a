/*
 * Steers the level camera over the story stage's map by mouse, keys and events, and checks where
 * it settles. The camera keeps looking at a pivot: panning moves the pivot, while turning and
 * zooming move the camera around it. Input counts only while the camera isn't occupied. Resets and
 * other cameras occupy it for a time, and have to leave it free at its origin.
 */
#include "core/EventIds.h"
#include "core/GameFunction.h"
#include "core/GlobalInfos.h"
#include "core/events/ui/EnemyShow.h"
#include "engine/picture/Screen.h"
#include "tests/story/StoryStage.h"

namespace game {

namespace {

// Dereferences the answer unchecked, so a level camera has to be set up to give one.
Vec3 Pivot() {
  return (*EventManager::Instance().DispatchUniqueEvent(CameraEvent::LevelCamera_GetCenter))->Position();
}

}  // namespace

TEST(LevelCamera, TheMousePansTurnsAndZoomsWithinLimitsAndAResetLeadsBack) {
  StoryStage stage;
  stage.Press({0, 0});
  // Asks for far more than the map allows. The bounds reach 7 to each side of the middle, so the
  // pivot stops at x = -7.
  stage.MoveTo({3000, 0});
  stage.Release();
  stage.Run(2);
  EXPECT_NEAR(Pivot().x, -7, 0.01);  // the map follows the hand, up to its edge
  EXPECT_NEAR(stage.eye->Position().x, -7, 0.01);

  stage.MoveTo({0, 0});
  Input::SetButton(1, true);
  stage.Step();
  // 360 pixels make about 90 degrees, a quarter of a degree for each.
  stage.MoveTo({360, 0});
  Input::SetButton(1, false);
  stage.Run(2);
  EXPECT_NEAR(stage.eye->EulerAngles().y, 90, 5);

  // Both scrolls overshoot the range, so they end on its limits. The far one is 1.5 times the
  // starting distance: 15 up and 15 back give 21.21, hence 31.82.
  for (const auto& [notches, distance] :
       {std::pair{50.0f, 4.5f}, {-90.0f, StoryStage::kOrigin.Length() * 1.5f}}) {
    Input::Scroll({0, notches});
    stage.Run(2);
    EXPECT_NEAR(Distance(stage.eye->Position(), Pivot()), distance, 0.01);
  }

  EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, true);
  EXPECT_TRUE(stage.Cameras().IsOccupied);
  stage.Run(1);
  EXPECT_TRUE(stage.IsAtOrigin());
}

TEST(LevelCamera, TheMapStaysBelowTheHandThatDragsIt) {
  struct Case {
    Int2 screen;
    float notches, turned;
  };
  // The first two cases vary the screen, the next two the zoom in either direction, and the last
  // one joins a turn with a little zoom.
  for (const auto& [screen, notches, turned] : std::initializer_list<Case>{{{1280, 720}, 0, 0},
                                                                           {{3840, 2160}, 0, 0},
                                                                           {{1920, 1080}, 20, 0},
                                                                           {{1920, 1080}, -20, 0},
                                                                           {{1920, 1080}, 5, 500}}) {
    StoryStage stage;
    Screen::SetSize(screen);
    // Places are shares of the screen, so one drag covers the same part of any size: 0.4 is pixel
    // 512 of 1280, but 1536 of 3840.
    const auto pixel = [size = screen](Vec2 place) {
      return Vec2{place.x * static_cast<float>(size.x), place.y * static_cast<float>(size.y)};
    };
    const auto groundAt = [&](Vec2 place) {
      return GameFunction::RaycastXOZPanel(Camera::Main()->ScreenRay(pixel(place)), 0);
    };
    const auto drag = [&](int button, std::initializer_list<Vec2> places) {
      for (const Vec2 place : places) {
        // The pointer moves before the button goes down, so the jump to the first place is no part
        // of the drag. For later places the button is down already.
        Input::MovePointer(pixel(place));
        stage.Step();
        Input::SetButton(button, true);
        stage.Step();
      }
      Input::SetButton(button, false);
      stage.Run(3);
    };
    Input::Scroll({0, notches});
    stage.Run(3);
    // The turn is given in pixels of a screen 1920 wide, so 500 becomes 0.26 of the width. With 0
    // the camera keeps its direction.
    drag(1, {{0, 0}, {turned / 1920, 0}});

    constexpr Vec2 kFrom{0.4f, 0.3f}, kTo{0.5f, 0.45f};
    const Vec3 held = groundAt(kFrom);
    // The hand goes beyond its goal and comes back, so errors that add up along the way would show
    // at the end.
    drag(0, {kFrom, {0.55f, 0.55f}, {0.45f, 0.4f}, kTo});
    EXPECT_LT(Distance(groundAt(kTo), held), 0.02f) << screen.x << ", " << notches << ", " << turned;
  }
}

TEST(LevelCamera, LooksFromAboveWhileATrapIsPlaced) {
  StoryStage stage;
  GlobalInfos::Set(GameDataAttribute::Setting_OpenTrapSelectHelperView, true);
  stage.Cameras().levelCamera.SetSelectTrap();
  stage.Run(2);
  EXPECT_NEAR(stage.eye->Forward().y, -1, 0.001);
  stage.Cameras().levelCamera.ExitSelectTrap();
  stage.Run(1.5);
  // Leaving takes effect late: 1.5 seconds after the exit it still looks straight down, and by 4.5
  // seconds it has the 45 degrees of its origin again.
  EXPECT_NEAR(stage.eye->Forward().y, -1, 0.001);
  stage.Run(3);
  EXPECT_NEAR(stage.eye->EulerAngles().x, 45, 0.1);
  EXPECT_NEAR(stage.Cameras().levelCamera.GetDistancePercent(), 1, 0.01);
}

TEST(LevelCamera, KeysMoveItAsFastWithFewFrames) {
  const auto moveFor = [](int frames, double length) {
    StoryStage stage;
    Input::SetKey(Key::D, true);
    for (int i = 0; i < frames; ++i) stage.Step(length);
    Input::SetKey(Key::D, false);
    stage.Run(2);
    return Pivot().x;
  };
  // 20 frames of 0.02 and 10 of 0.04 seconds both hold the key for 0.4 seconds, so the way has to
  // be the same.
  const float way = moveFor(20, 0.02);
  EXPECT_GT(way, 1);
  EXPECT_NEAR(moveFor(10, 0.04), way, 0.01f);
}

TEST(LevelCamera, AHandThatIsDownAsItComesFreeSteersNothing) {
  for (const int button : {0, 1}) {
    StoryStage stage;
    const auto press = [&](float x) {
      stage.MoveTo({x, 0});
      Input::SetButton(button, true);
      stage.Step();
    };
    press(-600);
    EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, true);
    Input::SetButton(button, false);
    stage.Step();
    // This press falls in the occupied time and is still held when the camera comes free. Neither
    // it nor the older one at -600 may serve as the start of a drag to 700.
    press(600);
    EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, false);
    stage.Run(0.5);
    stage.MoveTo({700, 0});
    stage.Run(1);
    EXPECT_TRUE(stage.IsAtOrigin()) << button;
  }
}

TEST(LevelCamera, IsThePlayersAgainHoweverItsWayBackIsCut) {
  // The way back is left alone, ended at once, replaced by a new start of the level, or broken off
  // by another focus flight with its own way back.
  const std::function<void(StoryStage&)> cuts[] = {
      [](StoryStage&) {},
      [](StoryStage&) { EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, false); },
      [](StoryStage& stage) { stage.BeginLevel(); },
      [](StoryStage& stage) {
        stage.Cameras().Init<FocusCamera>(Vec3(9, 2, 0), Quat(), 0.5f);
        stage.Cameras().Use<FocusCamera>();
        stage.Run(1);
        stage.Cameras().Use<LevelCamera>();
      }};
  for (const auto& cut : cuts) {
    StoryStage stage;
    int arrivals = 0;
    EventManager_::Instance().AddEventListener<UIEvent::EnemyShowCameraDone>([&] { ++arrivals; });
    // Game time stands still from here, so the flights have to run on real time to arrive at all.
    Time::SetScale(0);
    stage.Cameras().Init<FocusCamera>(Vec3(5, 1, 0), Quat(), 0.5f);
    stage.Cameras().Use<FocusCamera>();
    stage.Run(0.6);
    EXPECT_EQ(arrivals, 1);
    stage.Cameras().Use<LevelCamera>();
    stage.Run(0.3);
    EXPECT_TRUE(stage.Cameras().IsOccupied);
    cut(stage);
    stage.Run(1);
    EXPECT_TRUE(stage.IsAtOrigin());
  }
}

TEST(FinalKillCamera, ClosesInAndKeepsAiming) {
  StoryStage stage;
  const Vec3 kill{3, 0, 2};
  stage.Cameras().Init<FinalKillCamera>(kill, 0.5f);
  stage.Cameras().Use<FinalKillCamera>();
  stage.Run(0.6);
  // 0.6 seconds outlast the approach of 0.5, so the place must match exactly, while the direction
  // may be off by a trace.
  EXPECT_EQ(stage.eye->Position(), kill + stage.Cameras().finalKillCamera.Offset);
  EXPECT_LT(Angle(stage.eye->Forward(), kill - stage.eye->Position()), 0.1f);
}

}  // namespace game
