// Small helpers of all screens.
#pragma once

#include <memory>
#include <string>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"

namespace game {
struct LevelInfo;
}

namespace game::UIUtilities {

// Whether the interface lies at that point of the screen, or is deaf: then nothing there hears the player.
bool IsPointerOverUIObject(Vec2 screenPosition);
// Whether a finger lies on it.
bool IsOverUI();
// True in the frame in which a tap on the world ends: a short touch beside the interface that hardly moved.
// Everybody who asks in that frame hears it.
bool CheckClick();
// The press that is under way won't be a tap: what it was meant for is gone.
void ForgetPress();

// Where a point of the world lies on a canvas of that size, from its lower left corner.
Vec2 WorldPositionToScreenPosition(Vec3 worldPosition, Vec2 resolution, const Camera& camera);
// In whole percents.
Vec3 ScreenPositionPercentage(Vec3 screenPosition);

void SetImageGray(Image& image, bool isGray);

// As the player knows it: "2-5".
std::string LevelNumber(const LevelInfo& level);
// With its sign: "+20%".
std::string SignedPercent(float value);
// As many places of a number as the player's language writes it: "x5".
std::string FormatXNumber(std::string number);
std::string GetFormatXNumberStr(auto value) { return FormatXNumber(ToText(value)); }

}  // namespace game::UIUtilities
