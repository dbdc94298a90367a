/*
 * Builds objects from prefab text, steps a test host by fixed times and compares what the tween
 * player components have done to them. The first test follows one position player through its
 * delay, its repeats, being switched off and on and its way back. The second puts several kinds on
 * one object to show that each changes its own property and applies its start value when its delay
 * is over.
 */
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Image.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/testing/TestHost.h"
#include "fx/tweens/TransformTweenPlayers.h"
#include "fx/tweens/WidgetTweenPlayers.h"

using namespace game;

namespace {

// A power of two, so that adding up frames is exact: a delay or duration of 0.125 is 4 frames.
constexpr float kFrame = 1.0f / 32;

SceneObject& Make(const std::string& components) {
  Assets::Write("Moving.prefab", "class: ObjectTemplate\n" + components);
  return Assets::Load<ObjectTemplate>("Moving.prefab")->Copy();
}

}  // namespace

TEST(TweenPlayer, PlaysWheneverTheObjectIsActive) {
  TestHost host;
  SceneObject& object = Make(R"(
position: [1, 0, 0]
PositionTweenPlayer: {delayTime: 0.125, duration: 0.125, targetPos: [5, 0, 0], loopTime: 2}
)");
  auto& player = *object.Get<PositionTweenPlayer>();
  int starts = 0;
  player.OnStartTween([&] { ++starts; });
  const auto play = [&] {
    std::string places;
    for (int i = 0; i < 20; ++i) {
      host.Step(kFrame);
      places += ToText(object.GetTransform().Position().x);
    }
    return places;
  };
  // One round takes 9 frames: five at the start x of 1 during the delay, then four steps of (5 -
  // 1) / 4. After two rounds it rests at 5.
  EXPECT_EQ(play(), "11111234511111234555");
  EXPECT_EQ(starts, 2);
  object.SetActive(false);
  object.SetActive(true);
  host.Step(kFrame);
  // Playing again starts from the object's first place, not from the 5 where the last round ended.
  EXPECT_EQ(object.GetTransform().Position().x, 1);
  object.SetActive(false);  // within its delay
  // A start is counted when the delay is over, so the playing that was cut short adds none.
  EXPECT_EQ(starts, 2);
  object.SetActive(true);
  EXPECT_EQ(play(), "11111234511111234555");
  player.RevertTween(0.125f, false);
  host.Run(0.2);
  EXPECT_EQ(object.GetTransform().Position().x, 1);
}

TEST(TweenPlayer, KindsMoveWhatTheyAreNamedAfter) {
  TestHost host;
  SceneObject& object = Make(R"(
UIRect: {}
Image: {color: [1, 1, 1, 1]}
WidgetGroup: {}
RotationTweenPlayer: {duration: 0.1, spaceMode: Self, rotationAxis: [0, 0, 1], targetAngle: 30}
ScaleTweenPlayer: {duration: 0.1, startScale: 0, targetScale: 2, customCurveName: Bounce}
ImageColorTweenPlayer: {delayTime: 0.1, duration: 0.1, startColor: [1, 0, 0, 1], targetColor: [0, 1, 0, 1]}
CanvasGroupAlphaTweenPlayer: {delayTime: 0.1, duration: 0.1, startAlpha: 0, targetAlpha: 0.5, isUnscaleTime: true}
)");
  // Without a delay the start value is there at once; the colour, which has one, still shows what
  // the prefab gave it.
  EXPECT_EQ(object.GetTransform().LocalScale().x, 0);
  EXPECT_EQ(object.Get<Image>()->GetColor(), Color());
  host.Run(0.4);
  EXPECT_NEAR(object.GetTransform().LocalEulerAngles().z, 30, 0.01f);
  EXPECT_EQ(object.GetTransform().LocalScale().x, 2);
  EXPECT_EQ(object.Get<Image>()->GetColor(), (Color{0, 1, 0, 1}));
  EXPECT_EQ(object.Get<WidgetGroup>()->Alpha(), 0.5f);
}
