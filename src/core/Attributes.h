// The numbers of the values that GlobalInfos reads and writes, with their types. Pointers are valid within
// the call.
#pragma once

#include "core/Game.h"

namespace game {

// Of the saved game and the settings. r: can be read, w: written, reset: reset.
namespace GameDataAttribute {
constexpr int AVGViewedRecord = 100001;                   // reset only
constexpr int EnemyRecord = 100002;                       // std::vector<int>: r, reset
constexpr int TutorialViewedRecord = 100003;              // reset only
constexpr int SettingData = 100004;                       // reset only
constexpr int Setting_Language = 100005;                  // int: r, w
constexpr int Setting_FrameLock = 100006;                 // int: r, w
constexpr int Setting_DisplayMode = 100007;               // kept free
constexpr int Setting_AspectRatio = 100008;               // kept free
constexpr int Setting_Quality = 100009;                   // kept free
constexpr int FirstStartGame = 100010;                    // reset only
constexpr int LastPlayLevelIndex = 100011;                // int: r, w
constexpr int UnlockNextLevelID = 100012;                 // std::set<int>*: r
constexpr int DefaultLevelMode = 100013;                  // int: r, w
constexpr int LastPlayMode = 100014;                      // int: r, w
constexpr int Setting_MasterVolume = 100015;              // float: r, w
constexpr int Setting_BGMVolume = 100016;                 // float: r, w
constexpr int Setting_GameEffectVolume = 100017;          // float: r, w
constexpr int Setting_UIEffectVolume = 100018;            // float: r, w
constexpr int Setting_Brightness = 100019;                // kept free
constexpr int Setting_EnemyEffect = 100020;               // bool: r, w
constexpr int Setting_TrapEffect = 100021;                // bool: r, w
constexpr int Setting_VSync = 100022;                     // kept free
constexpr int TutorialLevelData = 100023;                 // kept free
constexpr int TutorialInGame = 100024;                    // bool: r, w, reset
constexpr int comboAchivement = 100025;                   // bool: r, w
constexpr int IsViewTutorialDialog = 100026;              // bool: r, w
constexpr int Tutorial_IsUseUpgrade = 100027;             // bool: r, w
constexpr int IsViewEndTimeline = 100028;                 // bool: r
constexpr int CurrentSeason = 100029;                     // int: w
constexpr int Setting_GraphicsQuality = 100030;           // int: r, w
constexpr int Setting_RenderQuality = 100031;             // int: r, w
constexpr int Setting_ShadowQuality = 100032;             // int: r, w
constexpr int Setting_ControllerSensitivity = 100033;     // int: r, w
constexpr int Setting_SetDefaultQuality = 100034;         // bool: r, w
constexpr int Setting_IsRemapGraphics_0 = 100035;         // bool: r, w
constexpr int Setting_OpenTrapSelectHelperView = 100036;  // bool: r, w
constexpr int Setting_AutoAdjustCameraOpen = 100037;      // bool: r, w
constexpr int Setting_Vibration = 100038;                 // bool: r, w
}  // namespace GameDataAttribute

// Of the running level; defaults while there is none.
namespace LevelLogicAttribute {
constexpr int Coins = 110001;                       // int
constexpr int Score = 110002;                       // int
constexpr int CurrentHealth = 110003;               // int
constexpr int MaxHealth = 110004;                   // int
constexpr int CurrentRound = 110005;                // int
constexpr int TotalRound = 110006;                  // int
constexpr int MinVirtualObstacle = 110007;          // int
constexpr int EnemyTotalCount = 110008;             // int
constexpr int EnemyCount = 110009;                  // const std::map<int, int>*, by enemy id
constexpr int EnemyBuffs = 110010;                  // const std::map<std::string, float>*, by the buff's name
constexpr int IsStart = 110011;                     // bool
constexpr int IsOver = 110012;                      // bool
constexpr int InGame = 110013;                      // bool
constexpr int SettlementResult = 110014;            // SettlementResult*
constexpr int IsGaming = 110015;                    // bool
constexpr int BossConfig = 110016;                  // const BossCommonConfig*, may be none
constexpr int LastKillEnemyTransform = 110017;      // std::tuple<bool, Vec3, Quat>
constexpr int HoldTrapIDs = 110018;                 // const std::vector<int>*
constexpr int IsReplayed = 110019;                  // bool
constexpr int IsFinishEnemyGenerate = 110020;       // bool
constexpr int EnemyGenerateProgress = 110021;       // float
constexpr int IsInGenerateInterval = 110022;        // bool
constexpr int TrapPlaceEnable = 110023;             // bool
constexpr int TrapControlEnable = 110024;           // bool
constexpr int EnemyCountLimitTimer = 110025;        // float
constexpr int EnemyCountLimitCountdown = 110026;    // int
constexpr int IsCountdown = 110027;                 // bool
constexpr int LevelPassSetting = 110028;            // const LevelPassSetting*
constexpr int EnemyCountLimit = 110029;             // int
constexpr int IsShowHelper = 110030;                // bool
constexpr int StartGameTime = 110031;               // float
constexpr int EnemyGenerateProgressRound = 110032;  // float
constexpr int IsInSubLevel = 110033;                // bool
constexpr int PreselectPropIDs = 110034;            // std::set<int>*
constexpr int IsCostEnergy = 110035;                // bool
constexpr int EnemyGenerateContainer = 110036;      // EnemyGenerateContainer*
constexpr int CurrentRoundPlus = 110037;            // int
}  // namespace LevelLogicAttribute

// Of the tile map of the running level.
namespace TerrainAttribute {
constexpr int Size = 120001;                   // float
constexpr int HalfSize = 120002;               // float
constexpr int BoundingBox = 120003;            // Bounds
constexpr int TerrainRoot = 120004;            // Transform*
constexpr int Tiles = 120005;                  // const TileGrid*
constexpr int TerrainTiles = 120006;           // the grid of EditorTile
constexpr int VirtualWallList = 120007;        // const std::vector<Int2>*
constexpr int VirtualWallObsWeight = 120008;   // float
constexpr int BornPoints = 120009;             // const std::vector<Int2>*
constexpr int EndPoints = 120010;              // const std::vector<Int2>*
constexpr int MoveTileList = 120011;           // const std::map<int, MoveTile*>*
constexpr int TerrainSignInvalid = 120012;     // bool
constexpr int TerrainDynamicObjRoot = 120013;  // Transform*
}  // namespace TerrainAttribute

}  // namespace game
