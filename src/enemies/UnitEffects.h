// Effects on and around units.
#pragma once

#include <functional>
#include <optional>

#include "fx/effects/EffectHandle.h"

namespace game {

class EnemyController;

namespace UnitEffects {

// Is called when the effect has begun, if the unit is still there.
using Ready = std::function<void(EnemyController&, EffectBase&)>;

// Without a scale it has that of its row.
void PlayAt(int id, Vec3 position, std::optional<float> scale = {});
// These end with the unit at the latest.
EffectHandle Attach(EnemyController& unit, int id, Vec3 position, std::optional<float> scale = {},
                    Ready ready = nullptr);
EffectHandle Coat(EnemyController& unit, int id, Ready ready = nullptr);
// A Ready for effects that have a front.
void TurnWithUnit(EnemyController& unit, EffectBase& effect);
// On the water's surface, above or below the position.
void Splash(Vec3 position, std::optional<float> scale = {});

}  // namespace UnitEffects

// What fire or cold makes of a body: a coat on top of it, or a dye in its own materials.
class BodyLook {
 public:
  // Does nothing while it is shown. fallbackID is for bodies that can't be dyed.
  void Show(EnemyController& unit, int id, int fallbackID = 0);
  void Hide(EnemyController& unit);

 private:
  void Play(EnemyController& unit, int id, int fallbackID);

  bool m_isShown = false;
  int m_playCount = 0;
  EffectHandle m_effect;
};

}  // namespace game
