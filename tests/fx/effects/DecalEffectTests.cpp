/*
 * Paints a splash on a small map and reads the drawn pixels to see that it appears in the right
 * place, fades with time and is gone after clearing.
 */
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/Picture.h"
#include "engine/picture/RenderTarget.h"
#include "engine/picture/Screen.h"
#include "engine/testing/TestHost.h"
#include "fx/effects/DecalEffect.h"

using namespace game;

TEST(DecalEffect, PaintsSplashesThatFade) {
  TestHost host;
  Screen::SetSize({40, 30});
  // Looks down on a map of 4 x 3 cells: 10 pixels for each.
  auto& eye = SceneObject::Create("Eye");
  eye.SetTag("MainCamera");
  eye.GetTransform().SetPositionAndRotation({2, 10, -1.5f}, Quat::Euler(90, 0, 0));
  auto& camera = eye.Add<Camera>();
  camera.orthographic = true;
  // Half the height of the view: 3 units on 30 pixels.
  camera.orthographicSize = 1.5f;
  camera.clear = CameraClear::Color;
  camera.background = {0, 0, 0, 1};
  Picture::Draw();

  auto& decals = *Assets::Load<ObjectTemplate>("DecalsManager")->Copy().Get<DecalEffect>();
  decals.Init(4, 3, {});
  EXPECT_EQ(decals.Mask()->Width(), 256);
  // Both axes are divided by 4, although the map has 3 rows: 1 / 4 = 0.25 and 1 - 1 / 4 = 0.75.
  EXPECT_EQ(decals.PosToUV({1, 0, -1}), Vec2(0.25f, 0.75f));
  decals.SetDecal({1, 0, -1});
  EXPECT_EQ(decals.Brush().Vector("_Vector2").y, 0.75f);
  const Bitmap fresh = Picture::Draw();
  EXPECT_GT(fresh.At(10, 10).r, 0.3f);
  EXPECT_EQ(fresh.At(10, 25).r, 0);
  EXPECT_EQ(fresh.At(30, 10).r, 0);
  host.Run(11);
  EXPECT_LT(Picture::Draw().At(10, 10).r, 0.05f);

  decals.Clear();
  // After Clear a splash is ignored and brings no mask back until the next Init.
  decals.SetDecal({1, 0, -1});
  EXPECT_FALSE(decals.Mask());
}
