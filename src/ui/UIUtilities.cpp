/*
 * Answers questions about pointer and screen positions and formats numbers for display. CheckClick
 * follows one shared press from its start beside the interface to its release, and keeps the
 * answer for the rest of the frame.
 */
#include "ui/UIUtilities.h"

#include "config/LevelTables.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/interface/Image.h"
#include "engine/interface/PointerModule.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/Screen.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "ui/PressBegin.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"

namespace game::UIUtilities {

namespace {

struct Press {
  std::optional<PressBegin> begin;  // of one that may become a tap
  int frame = -1;
  bool isTap = false;  // in that frame
};
Press g_press;
// A press that began before a reset of the world must not end as a tap after it.
AT_START(World::OnReset([] { g_press = {}; }));

bool WatchPress(Press& press) {
  if (Input::WentDown(0) && !IsPointerOverUIObject(Input::PointerPosition())) press.begin = PressBegin::Now();
  if (!press.begin || !Input::WentUp(0)) return false;
  // The release uses up the press, whether or not it was a tap.
  return std::exchange(press.begin, {})->IsTap() && !IsPointerOverUIObject(Input::PointerPosition());
}

}  // namespace

bool IsPointerOverUIObject(Vec2 screenPosition) {
  return !UIManager::CheckIsUIInputActive() || PointerModule::IsOverInterface(screenPosition);
}

bool IsOverUI() {
  const auto& touches = Input::Touches();
  return std::any_of(touches.begin(), touches.end(),
                     [](const Touch& touch) { return IsPointerOverUIObject(touch.position); });
}

bool CheckClick() {
  // Only the first caller in a frame advances the press; the others get its answer. Somebody has
  // to ask in the frame in which the finger goes down, or the press is missed.
  if (g_press.frame != Time::FrameCount()) {
    g_press.frame = Time::FrameCount();
    g_press.isTap = WatchPress(g_press);
  }
  return g_press.isTap;
}

// With the current frame entered, CheckClick answers false for the rest of it, and a later release
// finds no beginning.
void ForgetPress() { g_press = {.frame = Time::FrameCount()}; }

Vec2 WorldPositionToScreenPosition(Vec3 worldPosition, Vec2 resolution, const Camera& camera) {
  return camera.WorldToViewport(worldPosition).XY() * resolution;
}

Vec3 ScreenPositionPercentage(Vec3 screenPosition) {
  const Int2 size = Screen::Size();
  // At a width of 1920, x = 960 gives 50.
  return {std::nearbyint(screenPosition.x / static_cast<float>(size.x) * 100),
          std::nearbyint(screenPosition.y / static_cast<float>(size.y) * 100)};
}

void SetImageGray(Image& image, bool isGray) {
  image.SetMaterial(isGray ? Assets::LoadBuiltIn<Material>("Materials/SpriteGray") : nullptr);
}

std::string LevelNumber(const LevelInfo& level) {
  return Format("{0}-{1}", level.ChapterAndLevel.x, level.ChapterAndLevel.y);
}

// Takes percents, not a fraction: 20 gives "+20%". Zero gets a plus, and negative values bring
// their own sign.
std::string SignedPercent(float value) { return Format("{0}{1}%", value >= 0 ? "+" : "", value); }

std::string FormatXNumber(std::string number) {
  return FormatTexts(I18NVM::TextOf("Common_NumberXX"), {std::move(number)});
}

}  // namespace game::UIUtilities
