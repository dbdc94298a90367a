// What the loading view shows, and the mask between two scenes.
#pragma once

#include <string>

#include "core/Signal.h"

namespace game {

namespace UIEvent {

struct LoadingProgress {
  float progress = 0;
};
struct LoadingContents {
  int currentIndex = 0;
  int totalCount = 0;
  std::string tips;
};
struct ProgressBarFinished : Signal {};
struct MainLoadingSceneTip {
  std::string TipKey;
  bool IsDownloading = false;
  float DownloadProgress = 0;
  std::string CurrrentDownloadSize;
  std::string TotalDownloadSize;
};
struct MaskEnd : Signal {};

}  // namespace UIEvent

}  // namespace game
