/*
 * Works out the camera move that brings a place of the world into the wanted part of the screen,
 * by way of viewport shares, pixels and distances on the ground.
 */
#include "ui/ingame/ScreenMargins.h"

#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "story/cameras/CameraController.h"

namespace game {

Vec3 ScreenMargins::OffsetFor(Vec3 place) const {
  const Camera* camera = Camera::Main();
  if (!camera) return {};
  // Viewport shares run from 0 to 1, the margins from the middle. A place at 0.95 becomes 0.45, is
  // clamped to 0.3, and 0.15 of the width remains to go; inside the margins nothing remains.
  const Vec2 seen = camera->WorldToViewport(place).XY() - Vec2{0.5f, 0.5f};
  const Vec2 within{Clamp(seen.x, leftPercent, rightPercent), Clamp(seen.y, downPercent, topPercent)};
  const Vec2 screen{static_cast<float>(Screen::Size().x), static_cast<float>(Screen::Size().y)};
  const Vec2 way = GetPixelToWorldDistance((seen - within) * screen);
  return {way.x, 0, way.y};
}

Vec2 ScreenMargins::GetPixelToWorldDistance(Vec2 pixels) {
  const Camera* camera = Camera::Main();
  if (!camera) return {};
  // The ground that half the screen's height covers, with the ground at y = 0: at 60 degrees and
  // height 10 it is about 5.8.
  const float reach =
      std::tan(camera->fieldOfView / 2 * kDegreesToRadians) * camera->GetTransform().Position().y;
  return pixels * (reach / (static_cast<float>(Screen::Size().y) / 2));
}

void ScreenMargins::MoveCamera(Vec3 offset) {
  const float length = offset.Length();
  // Up to 2 the factor is 1; a length of 3 gives 0.55, and from about 3.3 on it stays at 0.5.
  CameraController::Instance().levelCamera.MoveCamera(offset,
                                                      length <= 2 ? 1 : Clamp(1 - 0.15f * length, 0.5f, 1));
}

}  // namespace game
