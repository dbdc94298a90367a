// The numbers of the values that GlobalInfos reads and writes, with their types. Pointers are valid within
// the call.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

struct BossCommonConfig;
class EnemyGenerateContainer;
struct LevelPassSetting;
class MoveTile;
struct SettlementResult;
class TileGrid;

template <class T>
struct Attribute {
  int number;
  constexpr operator int() const { return number; }
};

// Of the saved game and the settings. r: can be read, w: written, reset: reset.
namespace GameDataAttribute {
constexpr int AVGViewedRecord = 100001;                              // reset only
constexpr Attribute<std::vector<int>> EnemyRecord{100002};           // r, reset
constexpr int TutorialViewedRecord = 100003;                         // reset only
constexpr int SettingData = 100004;                                  // reset only
constexpr Attribute<int> Setting_Language{100005};                   // r, w
constexpr Attribute<int> Setting_FrameLock{100006};                  // r, w
constexpr int Setting_DisplayMode = 100007;                          // kept free
constexpr int Setting_AspectRatio = 100008;                          // kept free
constexpr int Setting_Quality = 100009;                              // kept free
constexpr int FirstStartGame = 100010;                               // reset only
constexpr Attribute<int> LastPlayLevelIndex{100011};                 // r, w
constexpr Attribute<std::set<int>*> UnlockNextLevelID{100012};       // r
constexpr Attribute<int> DefaultLevelMode{100013};                   // r, w
constexpr Attribute<int> LastPlayMode{100014};                       // r, w
constexpr Attribute<float> Setting_MasterVolume{100015};             // r, w
constexpr Attribute<float> Setting_BGMVolume{100016};                // r, w
constexpr Attribute<float> Setting_GameEffectVolume{100017};         // r, w
constexpr Attribute<float> Setting_UIEffectVolume{100018};           // r, w
constexpr int Setting_Brightness = 100019;                           // kept free
constexpr Attribute<bool> Setting_EnemyEffect{100020};               // r, w
constexpr Attribute<bool> Setting_TrapEffect{100021};                // r, w
constexpr int Setting_VSync = 100022;                                // kept free
constexpr int TutorialLevelData = 100023;                            // kept free
constexpr Attribute<bool> TutorialInGame{100024};                    // r, w, reset
constexpr Attribute<bool> comboAchivement{100025};                   // r, w
constexpr Attribute<bool> IsViewTutorialDialog{100026};              // r, w
constexpr Attribute<bool> Tutorial_IsUseUpgrade{100027};             // r, w
constexpr Attribute<bool> IsViewEndTimeline{100028};                 // r
constexpr Attribute<int> CurrentSeason{100029};                      // w
constexpr Attribute<int> Setting_GraphicsQuality{100030};            // r, w
constexpr Attribute<int> Setting_RenderQuality{100031};              // r, w
constexpr Attribute<int> Setting_ShadowQuality{100032};              // r, w
constexpr Attribute<int> Setting_ControllerSensitivity{100033};      // r, w
constexpr Attribute<bool> Setting_SetDefaultQuality{100034};         // r, w
constexpr Attribute<bool> Setting_IsRemapGraphics_0{100035};         // r, w
constexpr Attribute<bool> Setting_OpenTrapSelectHelperView{100036};  // r, w
constexpr Attribute<bool> Setting_AutoAdjustCameraOpen{100037};      // r, w
constexpr Attribute<bool> Setting_Vibration{100038};                 // r, w
}  // namespace GameDataAttribute

// Of the running level; defaults while there is none. A new map or second chance begins with IsStart false.
namespace LevelLogicAttribute {
constexpr Attribute<int> Coins{110001};
constexpr Attribute<int> Score{110002};
constexpr Attribute<int> CurrentHealth{110003};
constexpr Attribute<int> MaxHealth{110004};
constexpr Attribute<int> CurrentRound{110005};
constexpr Attribute<int> TotalRound{110006};
constexpr Attribute<int> MinVirtualObstacle{110007};
constexpr Attribute<int> EnemyTotalCount{110008};
constexpr Attribute<const std::map<int, int>*> EnemyCount{110009};            // by enemy id
constexpr Attribute<const std::map<std::string, float>*> EnemyBuffs{110010};  // by the buff's name
constexpr Attribute<bool> IsStart{110011};  // since the preparation has ended; stays when the level is over
constexpr Attribute<bool> IsOver{110012};   // since the last thief's or the last candy's end
constexpr Attribute<bool> InGame{110013};   // IsStart, but not IsOver
constexpr Attribute<SettlementResult*> SettlementResult{110014};
constexpr Attribute<bool> IsGaming{110015};  // as InGame, but for a winner until his result counts
constexpr Attribute<const BossCommonConfig*> BossConfig{110016};  // may be none
constexpr Attribute<std::tuple<bool, Vec3, Quat>> LastKillEnemyTransform{110017};
constexpr Attribute<const std::vector<int>*> HoldTrapIDs{110018};
constexpr Attribute<bool> IsReplayed{110019};
constexpr Attribute<bool> IsFinishEnemyGenerate{110020};
constexpr Attribute<float> EnemyGenerateProgress{110021};
constexpr Attribute<bool> IsInGenerateInterval{110022};  // the player can call the next wave now
constexpr Attribute<bool> TrapPlaceEnable{110023};
constexpr Attribute<bool> TrapControlEnable{110024};
constexpr Attribute<float> EnemyCountLimitTimer{110025};
constexpr Attribute<int> EnemyCountLimitCountdown{110026};
constexpr Attribute<bool> IsCountdown{110027};
constexpr Attribute<const LevelPassSetting*> LevelPassSetting{110028};
constexpr Attribute<int> EnemyCountLimit{110029};
constexpr Attribute<bool> IsShowHelper{110030};
constexpr Attribute<float> StartGameTime{110031};
constexpr Attribute<float> EnemyGenerateProgressRound{110032};
constexpr Attribute<bool> IsInSubLevel{110033};
constexpr Attribute<std::set<int>*> PreselectPropIDs{110034};
constexpr Attribute<bool> IsCostEnergy{110035};
constexpr Attribute<EnemyGenerateContainer*> EnemyGenerateContainer{110036};
constexpr Attribute<int> CurrentRoundPlus{110037};
}  // namespace LevelLogicAttribute

// Of the tile map of the running level.
namespace TerrainAttribute {
constexpr Attribute<float> Size{120001};
constexpr Attribute<float> HalfSize{120002};
constexpr Attribute<Bounds> BoundingBox{120003};
constexpr Attribute<Transform*> TerrainRoot{120004};
constexpr Attribute<const TileGrid*> Tiles{120005};
constexpr int TerrainTiles = 120006;  // the grid of EditorTile
constexpr Attribute<const std::vector<Int2>*> VirtualWallList{120007};
constexpr Attribute<float> VirtualWallObsWeight{120008};
constexpr Attribute<const std::vector<Int2>*> BornPoints{120009};
constexpr Attribute<const std::vector<Int2>*> EndPoints{120010};
constexpr Attribute<const std::map<int, MoveTile*>*> MoveTileList{120011};
constexpr Attribute<bool> TerrainSignInvalid{120012};
constexpr Attribute<Transform*> TerrainDynamicObjRoot{120013};
}  // namespace TerrainAttribute

}  // namespace game
