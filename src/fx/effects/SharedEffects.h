// The rows of the table EffectInfo that are played from more than one place. An effect that belongs to one
// kind of trap, skill or card is named there.
#pragma once

namespace game::SharedEffect {

constexpr int kWaterSplash = 1003;
constexpr int kTrapPlaced = 1006;
constexpr int kEnemyBurst = 1007;
constexpr int kTrapSold = 1008;
constexpr int kFallingDust = 1009;
constexpr int kGroundPunch = 1013;
constexpr int kHealed = 1014;
constexpr int kEnemyAppears = 1019;
constexpr int kElectricSpark = 1022;
constexpr int kBlackBlast = 1024;
constexpr int kSummoned = 1035;
constexpr int kEggMachineReward = 1045;
constexpr int kImmuneGlint = 1051;
constexpr int kJumpLanding = 1052;
constexpr int kPoisoned = 1056;
constexpr int kFrozen = 1068;
constexpr int kSmallImpact = 1071;
constexpr int kHeavyImpact = 1078;
constexpr int kTrapGleam = 1086;
constexpr int kShellExplosion = 1093;
constexpr int kBombExplosion = 1105;

}  // namespace game::SharedEffect
