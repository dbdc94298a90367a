/*
 * Gives each tutorial a number by which it can be remembered as shown.
 */
#pragma once

namespace game {

// What the tutorials have shown already; saves keep the numbers.
enum class TutorialRecord {
  // Each number is written out, so an entry can be added anywhere without shifting the others.
  // Changing or reusing one would make existing saves speak of a different tutorial.
  TeachLevel_P1_CreateTrap = 0,
  TeachLevel_P2_Panel = 1,
  TeachLevel_P3_NextWave = 2,
  OP_CreateWallTrap = 10,
  OP_UpgradeTrap = 11,
  OP_AdjustView = 12,
  OP_MoveTrap = 13,
  OP_AutoAttack = 14,
  OP_CreateReplaceTrap = 15,
  IN_PROP_Slingshot = 30,
  IN_PROP_FreezenBomb = 31,
  IN_PROP_Bomb = 32,
  PRE_PROP_AddCoinProp = 50,
  PRE_PROP_AddTrapProp = 51,
  PRE_PROP_CDProp = 52,
  INTERFACE_LeaveSettlementToLab = 100,
  INTERFACE_MainMenu = 101,
  INTERFACE_InLab = 102,
  INTERFACE_QuickStart = 103,
  INTERFACE_OverViewPanel = 104,
  INTERFACE_LeaveSettlementToLab2 = 105,
  INTERFACE_InLab2 = 106,
  INTERFACE_LeaveSettlementToLab3 = 107,
  INTERFACE_InLab3 = 108,
  FEATURE_Fan = 151,
  FEATURE_AttackFly = 152,
  Quality_Set = 201,
  Challenge_Enter = 251,
};

}  // namespace game
