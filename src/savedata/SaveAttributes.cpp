/*
 * Answers get, set and reset events for saved values that are addressed by attribute number. For
 * single values the number is turned into a typed pointer into the loaded settings or game record,
 * and the handler reads or writes through it. An int, float or bool handler that doesn't fit the
 * pointer's type reads a zero value or writes nothing. The records are looked up on every call, so
 * one that is loaded later is picked up without registering again.
 */
#include "savedata/SaveAttributes.h"

#include <any>
#include <variant>

#include "core/Attributes.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "savedata/ArchiveDataCheck.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {

// Where an attribute's value lies; none when it has no place or its record isn't loaded.
using Place = std::variant<std::monostate, int*, float*, bool*, Language*, LevelMode*>;

// The member's own type decides which alternative the pointer lands in, and so which typed handler
// can reach it; changing that type moves the setting to another route.
Place FindSetting(SettingData_v1& data, int attribute) {
  using namespace GameDataAttribute;
  switch (attribute) {
    case Setting_Language:
      return &data.Language;
    case Setting_FrameLock:
      return &data.FPSMode;
    case Setting_MasterVolume:
      return &data.MasterVolume;
    case Setting_BGMVolume:
      return &data.BGMVolume;
    case Setting_GameEffectVolume:
      return &data.GameSFXVolume;
    case Setting_UIEffectVolume:
      return &data.UISFXVolume;
    case Setting_EnemyEffect:
      return &data.ShowEnemyEffect;
    case Setting_TrapEffect:
      return &data.ShowTrapEffect;
    case Setting_GraphicsQuality:
      return &data.GraphicsQuality;
    case Setting_RenderQuality:
      return &data.RenderQuality;
    case Setting_ShadowQuality:
      return &data.ShadowQuality;
    case Setting_ControllerSensitivity:
      return &data.ControllerSensitivity;
    case Setting_SetDefaultQuality:
      return &data.SetDefaultQuality;
    case Setting_IsRemapGraphics_0:
      return &data.IsRemapGraphics_0;
    case Setting_OpenTrapSelectHelperView:
      return &data.OpenTrapSelectHelperView;
    case Setting_AutoAdjustCameraOpen:
      return &data.OpenAutoAdjustCamera;
    case Setting_Vibration:
      return &data.OpenVibration;
    default:
      return {};
  }
}

Place FindProgress(GameData& data, int attribute) {
  using namespace GameDataAttribute;
  switch (attribute) {
    case LastPlayLevelIndex:
      return &data.lastPlayLevelIndex;
    case DefaultLevelMode:
      return &data.defaultLevelMode;
    case LastPlayMode:
      return &data.lastPlayMode;
    case TutorialInGame:
      return &data.TutorialInGame;
    case comboAchivement:
      return &data.comboAchivementShowed;
    case IsViewTutorialDialog:
      return &data.tutorialData.IsViewTutorialDialog;
    case Tutorial_IsUseUpgrade:
      return &data.tutorialData.IsUseUpgrade;
    case IsViewEndTimeline:
      return &data.hasViewedEndTimeline;
    case CurrentSeason:
      return &data.currentSeason;
    default:
      return {};
  }
}

// Settings are asked first, and a number they don't know goes on to the game record, so settings
// can be read while no game record is loaded.
Place Find(int attribute) {
  if (SettingData_v1* settings = GameDataTool::Settings()) {
    const Place place = FindSetting(*settings, attribute);
    if (place.index() != 0) return place;
  }
  GameData* data = GameDataTool::Record();
  return data ? FindProgress(*data, attribute) : Place();
}

// These have typed routes only.
bool HasNoObjectRoute(int attribute) {
  using namespace GameDataAttribute;
  // The range test leans on the numeric order of the constants: one inserted between these two
  // loses its object route too.
  return (attribute >= TutorialInGame && attribute <= Setting_IsRemapGraphics_0) ||
         attribute == Setting_Vibration;
}

// Language and LevelMode places come out as their numbers. A float or bool place gives 0, the same
// as a missing one, so 0 doesn't prove that a value was found.
int GetInt(int attribute) {
  if (attribute == GameDataAttribute::CurrentSeason) return 0;  // only written
  const Place place = Find(attribute);
  if (const auto* value = std::get_if<int*>(&place)) return **value;
  if (const auto* value = std::get_if<Language*>(&place)) return static_cast<int>(**value);
  if (const auto* value = std::get_if<LevelMode*>(&place)) return static_cast<int>(**value);
  return 0;
}

// The number is cast to Language or LevelMode without a range check, so the caller must pass one
// that the enum has.
void SetInt(int attribute, int number) {
  const Place place = Find(attribute);
  if (const auto* value = std::get_if<int*>(&place)) **value = number;
  if (const auto* value = std::get_if<Language*>(&place)) **value = Language(number);
  if (const auto* value = std::get_if<LevelMode*>(&place)) **value = LevelMode(number);
}

template <class T>
T Get(int attribute) {
  const Place place = Find(attribute);
  const auto* value = std::get_if<T*>(&place);
  return value ? **value : T();
}

template <class T>
void Set(int attribute, T number) {
  if (attribute == GameDataAttribute::IsViewEndTimeline) return;  // only read
  const Place place = Find(attribute);
  if (const auto* value = std::get_if<T*>(&place)) **value = number;
}

std::any GetObject(int attribute) {
  if (HasNoObjectRoute(attribute)) return {};
  GameData* data = GameDataTool::Record();
  if (attribute == GameDataAttribute::EnemyRecord && data) {
    const auto& met = data->enemyManualData.UnlockedEnemyIDs;
    return std::vector<int>(met.begin(), met.end());
  }
  // Unlike the enemy IDs, which are copied, this is a pointer to the live set: changes through it
  // reach the record, and it is valid only as long as the record is.
  if (attribute == GameDataAttribute::UnlockNextLevelID && data) return &data->unlockLevelIDSet;
  // The any holds a copy in the member's own type, so a Language must be taken out as Language,
  // not as int; a missing place gives an empty any.
  return std::visit(
      [](auto place) -> std::any {
        if constexpr (std::is_same_v<decltype(place), std::monostate>)
          return {};
        else
          return *place;
      },
      Find(attribute));
}

void Reset(int attribute) {
  using namespace GameDataAttribute;
  // Settings are reset before the check for a game record, so this works while none is loaded.
  if (attribute == GameDataAttribute::SettingData && GameDataTool::Settings())
    GameDataTool::Settings()->Reset();
  GameData* data = GameDataTool::Record();
  if (!data) return;
  switch (attribute) {
    case AVGViewedRecord:
      data->avgData.ViewedAVGIDs.clear();
      return;
    case EnemyRecord:
      data->enemyManualData = {};
      GameDataTool::SetDirty(DataCheckEvent::EnemyManual);
      return;
    case TutorialViewedRecord:
      data->tutorialData.Clear();
      return;
    case FirstStartGame:
      data->firstEnterGame = 0;
      return;
    case TutorialInGame:
      data->TutorialInGame = true;
      return;
    default:
      return;
  }
}

}  // namespace

// The int events have functions of their own because they also serve the two enum types, while
// float and bool share the templates.
void SaveAttributes::Register() {
  auto& bus = EventManager::Instance();
  bus.AddEventListener(GameDataEvent::GetAttribute, &GetObject);
  bus.AddEventListener(GameDataEvent::GetAttribute_int, &GetInt);
  bus.AddEventListener(GameDataEvent::GetAttribute_float, &Get<float>);
  bus.AddEventListener(GameDataEvent::GetAttribute_bool, &Get<bool>);
  bus.AddEventListener(GameDataEvent::SetAttribute_int, &SetInt);
  bus.AddEventListener(GameDataEvent::SetAttribute_float, &Set<float>);
  bus.AddEventListener(GameDataEvent::SetAttribute_bool, &Set<bool>);
  bus.AddEventListener(GameDataEvent::ResetAttribute, &Reset);
}

}  // namespace game
