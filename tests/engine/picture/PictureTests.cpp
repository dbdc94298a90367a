#include <gtest/gtest.h>

#include "engine/picture/Camera.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace engine;

TEST(Picture, CamerasProjectThereAndBack) {
  TestHost host;
  Screen::SetSize({1600, 800});
  auto& camera = SceneObject::Create("eye").Add<Camera>();
  camera.GetTransform().SetPositionAndRotation({1, 2, 3}, Quat::Euler(30, 90, 0));
  for (const bool orthographic : {false, true}) {
    camera.orthographic = orthographic;
    const Vec3 point = camera.GetTransform().TransformPoint({2, 1, 10});
    const Vec3 screen = camera.WorldToScreen(point);
    EXPECT_NEAR(screen.z, 10, 1e-4f);
    EXPECT_GT(screen.x, 800);
    EXPECT_GT(screen.y, 400);
    EXPECT_LT(Distance(camera.ScreenToWorld(screen), point), 1e-4f);
    const Ray ray = camera.ScreenRay(screen.XY());
    EXPECT_LT(Cross(ray.direction, (point - ray.origin).Normalized()).Length(), 1e-4f);
  }
  EXPECT_LT(camera.WorldToViewport(camera.GetTransform().TransformPoint({0, 0, -1})).z, 0);
}

TEST(Picture, ParticlesPlayAndDieOnTheClock) {
  TestHost host;
  auto& object = SceneObject::Create("fountain");
  auto& particles = object.Add<ParticleSystem>();
  particles.loop = false;
  particles.duration = 1;
  particles.life = 0.5f;
  particles.variation = 0;
  particles.bursts = {{0.5f, 7}};
  host.Run(0.4);
  EXPECT_EQ(particles.ParticleCount(), 4);
  host.Run(0.2);
  EXPECT_GE(particles.ParticleCount(), 11);
  host.Run(0.8);
  EXPECT_TRUE(particles.IsPlaying());
  host.Run(0.2);
  EXPECT_FALSE(particles.IsAlive());

  particles.Play();
  host.Run(0.3);
  particles.Stop();
  EXPECT_FALSE(particles.IsPlaying());
  EXPECT_TRUE(particles.IsAlive());
  particles.Clear();
  EXPECT_FALSE(particles.IsAlive());
}

TEST(Picture, FramesAreDrawnWithoutADisplay) {
  TestHost host;
  Screen::SetSize({64, 32});
  auto& eye = SceneObject::Create("eye");
  eye.SetTag("MainCamera");
  auto& camera = eye.Add<Camera>();
  camera.background = {1, 0, 0, 1};
  const Bitmap image = Picture::Draw();
  ASSERT_EQ(image.width, 64);
  EXPECT_EQ(image.At(10, 10), (Color{1, 0, 0, 1}));
}
