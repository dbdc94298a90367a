// The world in which the player selects a level: a globe with a banner over each level, a path that joins
// them, and an entry to the hard mode for each chapter.
//
// The scene's step calls Init and Clear. Levels are named by their ids, but for SelectLevel, which takes the
// index: the id - 1.
#pragma once

#include <functional>
#include <map>
#include <vector>

#include "core/GameTypes.h"
#include "core/Hold.h"
#include "core/Operation.h"
#include "core/TMonoSingleton.h"
#include "engine/animation/Animator.h"
#include "engine/base/OrderedMap.h"
#include "levelmap/signs/PointPath.h"
#include "ui/screens/globe/LevelSelectVolumeCross.h"
#include "ui/screens/globe/SphereController.h"

namespace game {

class LevelSelector : public TSceneSingleton<LevelSelector> {
 public:
  std::vector<int> LevelIDs;  // the levels that stand on the globe, as the children of LevelTransformRoot
  std::vector<Ref<Transform>> SmashEntryRoot;  // where the entries stand, by chapter
  Ref<Transform> LevelTransformRoot;
  Ref<SphereController> Controller;
  Ref<Transform> Focus;  // a chosen level is turned to this point
  Vec3 focusOffset;      // from a selected level to the camera
  Ref<LevelSelectVolumeCross> levelSelectVolumeCross;
  Ref<Animator> modeSwitchAnimator;
  float modeSwitchDuration = 3;
  float levelPathOffset = 1.3f;  // the path's height over the levels
  Ref<Transform> nearCameraPoint, farCameraPoint;
  FIELDS(LevelSelector, LevelIDs, SmashEntryRoot, LevelTransformRoot, Controller, Focus, focusOffset,
         levelSelectVolumeCross, modeSwitchAnimator, modeSwitchDuration, levelPathOffset, nearCameraPoint,
         farCameraPoint)

  using Presets = OrderedMap<int, Ref<Transform>>;
  using Callback = std::function<void()>;

  void OnCreate() override;
  void Init();
  void Clear();

  // False while the modes are being switched.
  bool SwitchMode(LevelMode levelMode, bool isAnimation, Callback onCompleted = nullptr);
  // Turns to a chapter's entry, then switches to the other mode. Nothing while the globe turns.
  void SwitchModeAt(const Transform& entry, Callback onSwitch = nullptr);
  // Turns to the level and flies there; the interface is deaf until then. The globe stays still: whoever gets
  // the callback wakes it.
  void SelectLevel(int levelIndex, std::function<void(LevelMode)> onCompleted);
  // After a view that made the globe stand still: the player can turn it again, and the camera goes back.
  // Nothing when the player has left the globe meanwhile.
  static void Wake();
  // Shows new levels, one after another; the one to select comes last.
  void UnlockNewLevel(std::vector<int> levels, std::function<void(int levelID)> onLockLevel);
  bool IsUnlocking() const { return m_isUnlocking; }
  // Shows entries to the hard mode that are new. False when there are none; the callback runs in any case.
  bool ScanSmashEntry(Callback onCompleted);

  bool CheckMenuTutorial() const;
  void MenuTutorial();

  int MaxLevelID() const { return m_maxLevelID; }
  // From the middle of the globe.
  Vec3 GetFocusDirecttion() const;
  Vec3 DirectionOf(const Transform& place) const;

 private:
  // The banners of one look, by level id. They are made when they are first shown.
  struct BannerPlace {
    Ref<SceneObject> banner;
    bool isLoading = false;
    bool isShown = false;
  };
  using Banners = std::map<int, BannerPlace>;

  // None for a level that doesn't stand on the globe.
  Transform* FindPreset(int levelID) const;
  void TurnToFocus(const Transform& place, float duration);
  bool IsTurning() const;

  void InitLevelPath();
  void AddNewLevelPath(int level);
  Vec3 PathPoint(const Transform& preset) const;

  void SwitchBanner(LevelMode mode, bool isAnimation);
  void SetLevelBanner(int level, LevelMode mode, const std::string& bannerKey, bool active, bool isAnimation);
  void OnBannerLoaded(int level, LevelMode mode, SceneObject* banner, bool isAnimation);

  void RefreshSmashEntry(bool isAnimation);
  void SetSmashEntryState(size_t chapter, bool isOpen, bool isAnimation);
  void SwitchCameraAnimation(float duration);

  int m_maxLevelID = 0;
  Presets m_levelPresets;
  Banners m_normalBanner, m_smashBanner;
  std::vector<Ref<SceneObject>> m_smashEntry;  // by chapter
  Ref<PointPath> m_pointPath;
  PointPath::PathAnimator m_pathAnimator;  // of its newest part
  IChainOperation m_selectLevelOperation;
  bool m_isSelecting = false, m_isUnlocking = false;
  Hold m_input;  // on the way to a level
  bool m_isSwitchingMode = false;
};

}  // namespace game
