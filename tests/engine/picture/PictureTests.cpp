/*
 * Checks drawn pictures by the colours of single pixels, and along with them screen sizes, camera
 * projection and the clock of particles. The drawing tests build a Stage, put shapes or canvases
 * into it, call Picture::Draw and read the bitmap. Heights run upward in the world and on canvases
 * but downward in bitmaps, so they are flipped before a pixel is read. The host is made before the
 * Stage, which sets the screen size and creates the main camera in it.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/device/Application.h"
#include "engine/picture/Camera.h"
#include "engine/picture/CanvasPicture.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/picture/Picture.h"
#include "engine/picture/PostProcessing.h"
#include "engine/picture/RenderTarget.h"
#include "engine/picture/Screen.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/picture/Sun.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace engine;

TEST(Picture, TheResolutionFollowsTheWindow) {
  TestHost host;
  Screen::SetSize({1000, 600});
  EXPECT_EQ(Screen::Resolution(), (Int2{1000, 600}));
  Screen::SetResolution({500, 300});
  Screen::SetSize({1920, 1080});
  // What is kept is the share of the window and not the number of pixels: 500 of 1000 is a half,
  // so 1920 gives 960.
  EXPECT_EQ(Screen::Resolution(), (Int2{960, 540}));
}

TEST(Picture, CamerasProjectThereAndBack) {
  TestHost host;
  Screen::SetSize({1600, 800});
  auto& camera = SceneObject::Create("eye").Add<Camera>();
  camera.GetTransform().SetPositionAndRotation({1, 2, 3}, Quat::Euler(30, 90, 0));
  for (const bool orthographic : {false, true}) {
    camera.orthographic = orthographic;
    // 2 to the right, 1 up and 10 ahead as the camera sees it, so on the screen it must lie beyond
    // the middle at (800, 400), with its depth in z.
    const Vec3 point = camera.GetTransform().TransformPoint({2, 1, 10});
    const Vec3 screen = camera.WorldToScreen(point);
    EXPECT_NEAR(screen.z, 10, 1e-4f);
    EXPECT_GT(screen.x, 800);
    EXPECT_GT(screen.y, 400);
    EXPECT_LT(Distance(camera.ScreenToWorld(screen), point), 1e-4f);
    const Ray ray = camera.ScreenRay(screen.XY());
    // The cross product of two directions vanishes if they are parallel, so the ray through the
    // pixel passes through the point.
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
  // No rate is set here; the default gives ten a second.
  EXPECT_EQ(particles.ParticleCount(), 4);
  host.Run(0.2);
  // By 0.6 seconds the 7 of the burst have joined, while the first particles reach the end of
  // their half second. At least 4 of the steady ones are left.
  EXPECT_GE(particles.ParticleCount(), 11);
  host.Run(0.8);
  // Nothing new comes after 1 second, but the last particles live on until about 1.5, and the
  // system counts as playing until they are gone.
  EXPECT_TRUE(particles.IsPlaying());
  host.Run(0.2);
  EXPECT_FALSE(particles.IsRunning());

  particles.Play();
  host.Run(0.3);
  particles.Stop();
  EXPECT_FALSE(particles.IsPlaying());
  // Stop ends the supply only; what is in the air keeps the system running until it dies or is
  // cleared.
  EXPECT_TRUE(particles.IsRunning());
  particles.Clear();
  EXPECT_FALSE(particles.IsRunning());
}

namespace {

// A small stage, seen from the front at a distance at which one unit is 10 pixels.
struct Stage {
  Stage() {
    Screen::SetSize({80, 60});
    auto& eye = SceneObject::Create("eye");
    eye.SetTag("MainCamera");
    eye.GetTransform().SetPosition({0, 0, -10});
    camera = &eye.Add<Camera>();
    camera->orthographic = true;
    // Half the height of the view: 6 units over 60 pixels make the 10 pixels for a unit.
    camera->orthographicSize = 3;
    camera->clear = CameraClear::Color;
    camera->background = {0, 0, 0, 1};
  }
  ShapeRenderer& Put(ShapeKind shape, Vec3 position, Vec3 size, Color color) {
    auto& renderer = SceneObject::Create("shape").Add<ShapeRenderer>();
    renderer.GetTransform().SetPosition(position);
    renderer.shape = shape;
    renderer.size = size;
    renderer.color = color;
    return renderer;
  }
  // The colour at a place of the stage.
  Color At(const Bitmap& image, float x, float y) const {
    // The middle of the stage is pixel (40, 30) and rows count downward: (-3.5, 2.5) is read at
    // (5, 5).
    return image.At(static_cast<int>(40 + x * 10), static_cast<int>(30 - y * 10));
  }
  Camera* camera;
};
// From 0 for black to 3 for white. Alpha is left out, so the opaque black background counts as 0.
float Light(Color color) { return color.r + color.g + color.b; }

}  // namespace

TEST(Picture, ShapesAreLitAndCastShadows) {
  TestHost host;
  Stage stage;
  auto& sun = SceneObject::Create("sun").Add<Sun>();
  sun.GetTransform().SetEulerAngles({30, 0, 0});  // from above, behind the camera
  stage.Put(ShapeKind::Box, {0, -1, 2}, {6, 4, 0.2f}, {1, 1, 1, 1});
  auto& ball = stage.Put(ShapeKind::Ball, {0, 1, 0}, {1, 1, 1}, {1, 0, 0, 1});
  const Bitmap image = Picture::Draw();
  // Beside the wall, which ends at x = -3, there is only background.
  EXPECT_EQ(Light(stage.At(image, -3.5f, 2.5f)), 0);
  const Color red = stage.At(image, 0, 1);
  EXPECT_GT(red.r, 0.6f);
  EXPECT_LT(red.g, 0.3f);
  // The shadow falls 30 degrees down over 2 units.
  const float shaded = Light(stage.At(image, 0, -0.1f)), lit = Light(stage.At(image, 2, -0.1f));
  EXPECT_GT(lit, 2.4f);
  EXPECT_LT(shaded, lit * 0.85f);
  // Through the holes of a texture the sun shines.
  ball.texture = std::make_shared<Texture>(1, 1);
  EXPECT_GT(Light(stage.At(Picture::Draw(), 0, -0.1f)), lit * 0.97f);
}

TEST(Picture, APairIsThereLeftAndRight) {
  TestHost host;
  Stage stage;
  auto& horns = stage.Put(ShapeKind::Box, {}, {2, 0.4f, 0.4f}, {});
  horns.offset = {2, 0, 0};
  horns.turn = {0, 0, 45};
  horns.glow = {1, 1, 1, 1};
  horns.paired = true;
  const Bitmap image = Picture::Draw();
  // The right bar rises outward through (2.5, 0.5). Its twin has to be mirrored, rising through
  // (-2.5, 0.5); one that was merely shifted would pass through (-2.5, -0.5).
  for (const float side : {-2.5f, 2.5f}) {
    EXPECT_GT(Light(stage.At(image, side, 0.5f)), 1);
    EXPECT_EQ(Light(stage.At(image, side, -0.5f)), 0);
  }
  // The bounds cover both halves, so their centre is between them and not at the offset.
  EXPECT_EQ(horns.WorldBounds().center, Vec3());
}

TEST(Picture, OnlyWhatIsBrightBlooms) {
  TestHost host;
  Stage stage;
  auto& lamp = stage.Put(ShapeKind::Box, {-2, 1, 0}, {1, 1, 1}, {1, 0, 0, 1});
  lamp.glow = {2, 0, 0, 1};
  stage.Put(ShapeKind::Box, {2, -1, 0}, {1, 1, 1}, {0, 0.6f, 0, 1});
  Bloom& bloom = SceneObject::Create("look").Add<PostProcessing>().bloom.emplace();
  bloom.intensity = 1;
  bloom.maxIterations = 3;
  const Bitmap image = Picture::Draw();
  // The lamp ends at x = -1.5, so these places lie 0.1 and 0.6 outside of it and get their red
  // from the bloom alone.
  EXPECT_GT(stage.At(image, -1.4f, 1).r, 0.1f);
  EXPECT_GT(stage.At(image, -0.9f, 1).r, 0.01f);
  // Just as close to the green box, which isn't bright enough to spread any light.
  EXPECT_EQ(stage.At(image, 2.6f, -1).g, 0);

  // Fewer iterations carry the light less far: the near place keeps its glow and the far one loses
  // it.
  bloom.maxIterations = 1;
  const Bitmap tight = Picture::Draw();
  EXPECT_GT(stage.At(tight, -1.4f, 1).r, 0.1f);
  EXPECT_EQ(stage.At(tight, -0.9f, 1).r, 0);
  bloom.active = false;
  EXPECT_EQ(stage.At(Picture::Draw(), -1.4f, 1).r, 0);
}

TEST(Picture, MaterialsAndTheirOverridesShow) {
  TestHost host;
  Stage stage;
  const auto material = std::make_shared<Material>("Flat");
  material->SetColor("_BaseColor", {0, 0, 1, 1});
  auto& left = stage.Put(ShapeKind::Box, {-2, 0, 0}, {1, 1, 1}, Color());
  auto& right = stage.Put(ShapeKind::Box, {2, 0, 0}, {1, 1, 1}, Color());
  for (auto* renderer : {&left, &right}) renderer->SetSharedMaterial(material);
  MaterialProperties own;
  // The material was given "_BaseColor" and the override "_Color", yet it wins: both names lead to
  // the same colour.
  own.SetColor("_Color", {0, 1, 0, 1});
  left.SetProperties(own);
  Bitmap image = Picture::Draw();
  EXPECT_EQ(stage.At(image, -2, 0), (Color{0, 1, 0, 1}));
  EXPECT_EQ(stage.At(image, 2, 0), (Color{0, 0, 1, 1}));

  left.SetProperties({});
  // OwnMaterial parts this renderer from the shared material, so the right box stays blue. With
  // alpha 0 the left one lets the background through.
  left.OwnMaterial()->SetColor("_Color", {1, 1, 1, 0});
  image = Picture::Draw();
  EXPECT_EQ(stage.At(image, -2, 0), (Color{0, 0, 0, 1}));
  EXPECT_EQ(stage.At(image, 2, 0), (Color{0, 0, 1, 1}));
}

TEST(Picture, CanvasesLieOverTheWorldAndAreClipped) {
  TestHost host;
  Stage stage;
  const auto texture = std::make_shared<Texture>(2, 2);
  const uint8_t upperLeft[] = {255, 0, 0, 255};
  texture->Update(0, 0, 1, 1, upperLeft);
  // Otherwise the four pixels would blend into each other and no place would have a pure colour.
  texture->smooth = false;
  CanvasPicture canvas;
  canvas.Batch(texture, {10, 0, 70, 60});
  // Covers columns 0 to 40 and, counted from the bottom, heights 20 to 60, so the bitmap's rows 0
  // to 40. The red pixel takes its upper left quarter, and the clip cuts off the first 10 columns.
  canvas.AddQuad({0, 20, 40, 40}, {0, 0, 1, 1}, Color());
  canvas.MarkChanged();
  const Bitmap image = Picture::Draw();
  EXPECT_EQ(image.At(15, 5), (Color{1, 0, 0, 1}));
  // In turn: cut off by the clip, below the red quarter, and to the right of it. The texture's
  // other pixels are transparent.
  EXPECT_EQ(image.At(5, 5), (Color{0, 0, 0, 1}));
  EXPECT_EQ(image.At(15, 35), (Color{0, 0, 0, 1}));
  EXPECT_EQ(image.At(30, 5), (Color{0, 0, 0, 1}));
}

TEST(Picture, CamerasStackAndDrawIntoTargets) {
  TestHost host;
  Stage stage;
  stage.Put(ShapeKind::Box, {0, 0, 0}, {2, 2, 2}, {1, 1, 1, 1});
  auto& near = stage.Put(ShapeKind::Quad, {0, 0, 5}, {1, 1, 1}, Color());
  near.Owner().SetLayer(5);
  near.OwnMaterial()->shader = "Flat";
  near.color = {0, 1, 0, 1};
  auto& overlay = SceneObject::Create("overlay").Add<Camera>();
  overlay.GetTransform().SetPosition({0, 0, -10});
  overlay.kind = CameraKind::Overlay;
  overlay.orthographic = true;
  overlay.orthographicSize = 3;
  overlay.layers = 1 << 5;
  // Each camera sees what the other doesn't, so a colour tells which of them has drawn.
  stage.camera->layers = ~overlay.layers;
  // An overlay that is in no stack draws nothing.
  EXPECT_GT(stage.At(Picture::Draw(), 0, 0).r, 0.5f);
  stage.camera->stack = {&overlay};
  EXPECT_EQ(stage.At(Picture::Draw(), 0, 0), (Color{0, 1, 0, 1}));  // though it lies behind
  // Covers the world for as long as the handle is held. Overlays in the stack are still drawn, but
  // beside the green quad the white box gives way to the same colour as empty space.
  auto cover = Picture::CoverWorld();
  EXPECT_EQ(stage.At(Picture::Draw(), 0, 0), (Color{0, 1, 0, 1}));
  EXPECT_EQ(stage.At(Picture::Draw(), 0.8f, 0), stage.At(Picture::Draw(), 2, 2));
  stage.camera->stack.clear();  // now it carries the cover itself
  EXPECT_GT(stage.At(Picture::Draw(), 0.8f, 0).r, 0.5f);
  stage.camera->stack = {&overlay};
  cover.reset();
  EXPECT_GT(stage.At(Picture::Draw(), 0.8f, 0).r, 0.5f);

  const auto target = std::make_shared<RenderTarget>(60, 60);
  overlay.kind = CameraKind::Base;
  overlay.background = {1, 0, 0, 1};
  overlay.clear = CameraClear::Color;
  overlay.target = target;
  CanvasPicture screen;
  screen.Batch(target);
  // The target's 60 pixels are shown one to one in the left part of the screen, so its middle is
  // found at (30, 30). The quad of 1 unit fills 10 pixels around it, and the rest is the camera's
  // own red.
  screen.AddQuad({0, 0, 60, 60}, {0, 0, 1, 1}, Color());
  const Bitmap image = Picture::Draw();
  EXPECT_EQ(image.At(30, 30), (Color{0, 1, 0, 1}));
  EXPECT_EQ(image.At(5, 5), (Color{1, 0, 0, 1}));
}

// One unit of the interface is a pixel of the screen, also where its camera draws alone.
TEST(Picture, TheInterfaceIsSharpOverACoarseWorld) {
  for (const bool isAlone : {false, true}) {
    SCOPED_TRACE(isAlone);
    TestHost host;
    Stage stage;
    // A quarter of the window each way: the world gets one pixel where the interface has 4 by 4.
    Screen::SetResolution({20, 15});
    stage.Put(ShapeKind::Box, {-2, 1.5f, 0}, {2, 2, 1}, Color());
    auto& eye = SceneObject::Create("interface").Add<Camera>();
    // Looks at the middle of 80 by 60 units and sees 30 up and down from there, so a unit is a
    // pixel and the lower left corner is the origin.
    eye.GetTransform().SetPosition({40, 30, -10});
    eye.orthographic = true;
    eye.orthographicSize = 30;
    eye.clear = CameraClear::Depth;
    eye.layers = 1 << 5;
    eye.kind = isAlone ? CameraKind::Base : CameraKind::Overlay;
    stage.camera->stack = {&eye};
    stage.camera->SetEnabled(!isAlone);
    CanvasPicture canvas;
    canvas.place = CanvasPicture::Place::Camera;
    canvas.camera = &eye;
    canvas.Batch(nullptr);
    // Height 20 from the bottom is row 59 - 20 = 39 of the bitmap.
    canvas.AddQuad({50, 20, 1, 1}, {}, {1, 0, 0, 1});
    const auto expectDots = [&](const Bitmap& image, int count) {
      // Goes through the whole neighbourhood, as a dot drawn at the coarse resolution or slightly
      // off would colour the pixels next to it.
      for (int x = 45; x < 60; ++x)
        for (int y = 35; y < 45; ++y) {
          const bool isDot = y == 39 && (x == 50 || (x == 54 && count == 2));
          EXPECT_EQ(image.At(x, y), (isDot ? Color{1, 0, 0, 1} : Color{0, 0, 0, 1})) << x << " " << y;
        }
      EXPECT_EQ(Light(stage.At(image, -2, 1.5f)) > 1, !isAlone);
      // The box's mirror place, which would light up if the coarse world were put on the screen
      // upside down.
      EXPECT_EQ(Light(stage.At(image, -2, -1.5f)), 0);
    };
    expectDots(Picture::Draw(), 1);
    // A thing of the world on the interface's layer, centred on pixel 54 of the same row, has to
    // come out as sharp as the canvas.
    auto& model = stage.Put(ShapeKind::Quad, {54.5f, 20.5f, 0}, {1, 1, 1}, {1, 0, 0, 1});
    model.Owner().SetLayer(5);
    model.OwnMaterial()->shader = "Flat";
    expectDots(Picture::Draw(), 2);
  }
}

TEST(Picture, MaterialsPaintAndBlitWithShadersOfTheirOwn) {
  TestHost host;
  // Both files have to exist before the material is loaded: it names its shader by the path below
  // Shaders, without the ending.
  ASSERT_TRUE(
      WriteFile(Application::DataFolder() + "/assets/Resources/Shaders/Test/Fade.glsl",
                "uniform float _Share;\n"
                "vec4 Paint(vec4 color, vec2 uv) { return mix(color, vec4(0, 1, 0, 1), _Share); }\n"));
  ASSERT_TRUE(WriteFile(Application::DataFolder() + "/assets/Fade.yaml",
                        "class: Material\nshader: Test/Fade\nnumbers: {_Share: 1}"));
  Stage stage;
  const auto material = Assets::Load<Material>("Fade");
  ASSERT_TRUE(material);
  CanvasPicture canvas;
  // A default batch lends its clip, since the material comes after it in the list of arguments.
  canvas.Batch(nullptr, CanvasBatch().clip, material);
  canvas.AddQuad({0, 0, 10, 10}, {}, {1, 0, 0, 1});
  stage.Put(ShapeKind::Box, {0, 0, 0}, {1, 1, 1}, {1, 0, 0, 1}).SetSharedMaterial(material);
  Bitmap image = Picture::Draw();
  // _Share is 1, so Paint replaces the red of the quad entirely with green.
  EXPECT_EQ(image.At(5, 55), (Color{0, 1, 0, 1}));
  EXPECT_GT(stage.At(image, 0, 0).g, stage.At(image, 0, 0).r * 2);

  const auto mask = std::make_shared<RenderTarget>(4, 4, true);
  material->SetFloat("_Share", 0.5f);
  // Each pass mixes half green into what the target already holds: 0 becomes 0.5, then 0.75. A
  // blit that began from an empty target would stay at 0.5.
  for (int i = 0; i < 2; ++i) Picture::Blit(mask, *material);
  canvas.Clear();
  canvas.Batch(mask);
  canvas.AddQuad({0, 0, 10, 10}, {0, 0, 1, 1}, Color());
  // The canvas has been drawn once with its old contents, so it has to be told of the new ones.
  canvas.MarkChanged();
  EXPECT_NEAR(Picture::Draw().At(5, 55).g, 0.75f, 0.01f);
}
