/*
 * Pulses a value of the shared material between the start and the end of placing a trap. Begin
 * decides by the trap's type whether to glow, OnFrame writes the wave, and End puts the value back
 * to 0.
 */
#include "level/scenery/TrapWallTip.h"

#include "config/CfgManager.h"
#include "config/TrapTables.h"
#include "core/events/TrapEvent.h"
#include "engine/picture/Renderer.h"

namespace game {

REGISTER_CLASS(TrapWallTip)

void TrapWallTip::OnCreate() {
  m_subscriptions.Add<TrapEvent::TrapCreateStart>([this](const auto& event) { Begin(event.trapID); });
  m_subscriptions.Add<TrapEvent::TrapCreateEnd>([this](const auto&) { End(); });
}

// The material outlives the level.
void TrapWallTip::OnDestroy() { End(); }

void TrapWallTip::Begin(int trapID) {
  constexpr int kNeedsWall = static_cast<int>(TrapType::OnWall) | static_cast<int>(TrapType::Replace);
  const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  // The types are bit flags, and either of the two is enough. An unknown trap is ignored.
  if (!trap || !(static_cast<int>(trap->Type) & kNeedsWall)) return;
  m_isCreating = true;
  // Unscaled time keeps the glow moving while the game is paused.
  m_timeStamp = Time::UnscaledNow();
}

void TrapWallTip::End() {
  if (std::exchange(m_isCreating, false)) SetIntensity(0);
}

void TrapWallTip::OnFrame() {
  if (!m_isCreating) return;
  const float wave = std::sin((Time::UnscaledNow() - m_timeStamp) * shineFrequency);
  // The sine is moved from -1..1 to 0..1 first. With the range {0, 2} the glow starts at 1, then
  // swings between 2 and 0.
  SetIntensity(Lerp(IntensityRange.x, IntensityRange.y, (1 + wave) / 2));
}

void TrapWallTip::SetIntensity(float intensity) const {
  if (const auto* renderer = GetComponent<Renderer>())
    renderer->SharedMaterial()->SetFloat("CandyIntensity", intensity);
}

}  // namespace game
