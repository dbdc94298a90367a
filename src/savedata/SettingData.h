// The player's settings on this device.
#pragma once

#include "core/GameTypes.h"
#include "engine/scene/ClassInfo.h"
#include "savedata/ASaveableData.h"

namespace game {

// Language is the one field without a value here, because the constructor takes it from the
// device. Reset builds a new record and so asks the device again.
class SettingData_v1 : public TSaveableData<SettingData_v1, 0, 3> {
 public:
  // Archives name the class of a record, and reading compares that with this full name, so a
  // change here can shut out existing saves.
  CLASS_NAME(SettingData_v1, "Tarnwick.DataArchive.Raw.SettingData_v1")
  SettingData_v1();

  game::Language Language;
  float MasterVolume = 1;
  float BGMVolume = 1;
  float GameSFXVolume = 1;
  float UISFXVolume = 1;
  int FPSMode = 0;
  bool ShowEnemyEffect = true;
  bool ShowTrapEffect = true;
  int GraphicsQuality = 1;
  int RenderQuality = 2;
  int ShadowQuality = 1;
  int ControllerSensitivity = 1;
  bool SetDefaultQuality = false;  // the start-up has measured and chosen
  bool IsRemapGraphics_0 = false;
  bool OpenTrapSelectHelperView = false;
  bool OpenAutoAdjustCamera = true;
  bool OpenVibration = true;
  // Reset and the reading of archives go through this list: a field left out would be neither
  // reset nor found by name.
  FIELDS(SettingData_v1, Language, MasterVolume, BGMVolume, GameSFXVolume, UISFXVolume, FPSMode,
         ShowEnemyEffect, ShowTrapEffect, GraphicsQuality, RenderQuality, ShadowQuality,
         ControllerSensitivity, SetDefaultQuality, IsRemapGraphics_0, OpenTrapSelectHelperView,
         OpenAutoAdjustCamera, OpenVibration)

  // Back to the defaults, but for vibration and the remapped graphics.
  void Reset();
};

// The settings part of the oldest archives; only read past.
struct SettingData_v0 {
  CLASS_NAME(SettingData_v0, "Tarnwick.DataArchive.Raw.Deprecated.SettingData_v0")
  game::Language Language = game::Language::Chinese;
  // Stored members are matched by name, so these keep their own spelling, such as Master_Volume
  // where SettingData_v1 has MasterVolume.
  float Master_Volume = 1, BGM_Volume = 1, Game_Effect_Volume = 1, UI_Effect_Volume = 1;
  float Brightness = 0.5f;
  int FrameLock = 1, DisplayMode = 0, ScreenScale = 0, Quality = 0;
  bool EnemyEffect = true, VerticalSync = false, TrapEffect = true;
  FIELDS(SettingData_v0, Language, Master_Volume, BGM_Volume, Game_Effect_Volume, UI_Effect_Volume,
         Brightness, FrameLock, DisplayMode, ScreenScale, Quality, EnemyEffect, VerticalSync, TrapEffect)
};

}  // namespace game
