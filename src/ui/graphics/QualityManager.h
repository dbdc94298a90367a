// Turns the player's settings of the picture into the engine's, now and whenever they change.
#pragma once

#include <vector>

#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"

namespace game {

// The player's settings that belong together in a preset.
struct PictureSettings {
  int graphics = 0, shadow = 0, frameLock = 0, render = 0;

  static PictureSettings Current();
  void Apply() const;
};

class QualityManager : public TMonoSingleton<QualityManager> {
 public:
  void Init();

  // Hears the level of the picture, now and after every change.
  void BindGraphicsQuality(const Delegate<void(int)>& listener);
  void UnbindGraphicsQuality(const Delegate<void(int)>& listener) {
    m_graphyicsQualityEvent.Remove(listener);
  }

  // What the start-up has measured: the best of the bundles, and the frames per second. -1 until then.
  int DefaultQuality = -1;
  int TestAverageFrame = -1;
  void SetDefaultQualityBundle(int level, int averageFrame);
  // The preset whose picture is as detailed as that of these settings.
  static int PresetLike(const PictureSettings& settings);
  // Writes settings that go well together, from 0 (plain) to 4.
  void SetQualityByBundleLevel(int qualityBundleLevel);

 private:
  void OnChangeFrameLock(int old, int now);
  void OnGraphicsQualityChanged(int old, int now);
  void OnRenderQualityChanged(int old, int now);
  void OnShadowQualityChanged(int old, int now);

  Event<int> m_graphyicsQualityEvent;
};

}  // namespace game
