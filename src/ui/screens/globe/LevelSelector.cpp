/*
 * Runs the globe on which a level is chosen: it lays the path, shows the banners, turns the globe
 * and plays the switch between the two looks. OnCreate maps level ids to places on the globe, and
 * Init relies on that map when it opens the views, builds the path and calls SwitchMode. Longer
 * actions are operation chains bound to the owner that start a turn, wait for it to end and then
 * go on, with flags such as m_isSelecting and m_isSwitchingMode turning away a second start. Clear
 * ends a selection under way and closes both views.
 */
#include "ui/screens/globe/LevelSelector.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/Camera.h"
#include "engine/scene/SceneObject.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/ValueTween.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "story/cameras/CameraController.h"
#include "tutorial/TutorialsCreator.h"
#include "ui/UIManager.h"
#include "ui/screens/globe/Banner.h"
#include "ui/screens/levels/LevelSelectingView.h"

namespace game {

REGISTER_CLASS(LevelSelector)

namespace {

constexpr int kFirstLevel = 201;

// A chapter's way to the hard mode.
enum SmashState { Locked, Unlocked, Revealed };

// Whether the path leads there: a hidden level opens beside the next one of the story.
bool IsOnPath(int levelID) {
  // Finds the level that unlocks this one and asks whether its next story level is this one.
  // Without such a record the answer is no.
  const LevelInfo* before =
      CfgManager::GetTable<LevelInfoTable>().GetRecord(LevelInfoTableExtension::GetUnlockLevel(levelID));
  return before && LevelInfoTableExtension::GetNextMasterLevel(*before) == levelID;
}

// The level to select among those that have just been opened; 0 when there is none.
int NewMasterLevel() {
  if (const auto* levels = GlobalInfos::Get(GameDataAttribute::UnlockNextLevelID))
    for (const int level : *levels)
      if (IsOnPath(level)) return level;
  return 0;
}

// Ends at a scale of one whatever the object had before, so it suits banners; the smash entries
// grow back to their own scale in SetSmashEntryState.
void Grow(SceneObject& object) {
  object.SetActive(true);
  object.GetTransform().SetLocalScale({});
  DoScale(object.GetTransform(), Vec3::One(), 0.2f, TweenMode::Resilience);
}

}  // namespace

// Entering and leaving

void LevelSelector::OnCreate() {
  TSceneSingleton<LevelSelector>::OnCreate();
  if (!LevelTransformRoot) return;
  // Ids and children are paired by position, so both orders must agree; the shorter of the two
  // ends the pairing.
  for (size_t i = 0; i < LevelIDs.size() && i < LevelTransformRoot->ChildCount(); ++i) {
    m_levelPresets[LevelIDs[i]] = LevelTransformRoot->Child(i);
    m_maxLevelID = std::max(m_maxLevelID, LevelIDs[i]);
  }
  // One slot per chapter, which SetSmashEntryState indexes with chapter - 1.
  m_smashEntry.resize(SmashEntryRoot.size());
}

void LevelSelector::Init() {
  auto& cameras = CameraController::Instance();
  cameras.Init<SphereCamera>(nearCameraPoint.Get(), farCameraPoint.Get());
  cameras.Use<SphereCamera>();
  cameras.MainCamera()->GetTransform().SetPositionAndRotation(nearCameraPoint->Position(),
                                                              nearCameraPoint->Rotation());
  UIManager::ClearStack(UIViewType::CtrlPanel);
  UIManager::OpenView(UIViewName::MainMenuView);
  UIManager::OpenView<LevelSelectingView>({m_levelPresets, SmashEntryRoot});

  // InitLevelPath stops short of the newly opened level, and AddNewLevelPath then appends it as a
  // separate part that UnlockNewLevel can draw gradually. SwitchMode comes later because it hides
  // or shows the path made here.
  InitLevelPath();
  if (const int level = NewMasterLevel()) AddNewLevelPath(level);
  RefreshSmashEntry(false);
  SwitchMode(LevelManager::Instance().CurrentLevelMode, false);

  const int lastPlayed = GlobalInfos::Get(GameDataAttribute::LastPlayLevelIndex);
  // The saved value is an index: 204 means level 205. A level that has no place on the globe falls
  // back to the first one.
  if (lastPlayed >= 0 && lastPlayed < m_maxLevelID) {
    const Transform* preset = FindPreset(lastPlayed + 1);
    if (!preset) preset = FindPreset(kFirstLevel);
    if (preset) TurnToFocus(*preset, 0.5f);
  }
  AudioManager::Instance().LoadLevelBGM(AudioType::Story_BGM, true);
}

void LevelSelector::Clear() {
  m_pathAnimator = {};
  m_selectLevelOperation.Stop();
  // A camera flight may still report its arrival after this; with the flag down, the callback from
  // SelectLevel returns without doing anything.
  m_isSelecting = false;
  m_input.Release();
  UIManager::CloseView(UIViewName::MainMenuView);
  UIManager::CloseView(UIViewName::LevelSelectingView);
}

// Turning

Transform* LevelSelector::FindPreset(int levelID) const {
  const Ref<Transform>* preset = m_levelPresets.Find(levelID);
  return preset ? preset->Get() : nullptr;
}

Vec3 LevelSelector::DirectionOf(const Transform& place) const {
  return (place.Position() - Controller->GetTransform().Position()).Normalized();
}

Vec3 LevelSelector::GetFocusDirecttion() const { return DirectionOf(*Focus); }

void LevelSelector::TurnToFocus(const Transform& place, float duration) {
  // Rotate gets the place's present direction and the one it should end up in: the globe moves
  // while Focus stays put.
  Controller->Rotate(DirectionOf(place), GetFocusDirecttion(), duration);
}

bool LevelSelector::IsTurning() const { return Controller->IsLocked(); }

// The path

Vec3 LevelSelector::PathPoint(const Transform& preset) const {
  // The lift follows the preset's own up axis, so the path keeps its height wherever the level
  // sits on the globe.
  return preset.Position() + preset.Up() * levelPathOffset;
}

void LevelSelector::InitLevelPath() {
  const auto path = AssetsManager::Instance().GetAsset<ObjectTemplate>("LevelSelectPath");
  // The copy hangs under the controller, so the path turns with the globe.
  m_pointPath = path ? path->Copy(&Controller->GetTransform()).Get<PointPath>() : nullptr;
  if (!m_pointPath) return;
  const int newLevel = NewMasterLevel();
  const auto levels = CfgManager::GetTable<LevelInfoTable>();
  std::vector<Vec3> points;
  std::set<int> seen;
  const LevelInfo* level = levels.GetRecord(kFirstLevel);
  // Follows the story from the first level until a new, unopened or unplaced one. If 203 is new,
  // the points are those of 201 and 202. The set of seen ids ends the walk should the table lead
  // back to an earlier level.
  while (level && level->ID != newLevel && seen.insert(level->ID).second) {
    const Transform* preset = FindPreset(level->ID);
    if (!preset || !GameDataTool::IsLevelOpened(level->ID, LevelMode::Easy)) break;
    points.push_back(PathPoint(*preset));
    level = levels.GetRecord(LevelInfoTableExtension::GetNextMasterLevel(*level));
  }
  m_pointPath->SetPointArray(std::move(points), true);
}

void LevelSelector::AddNewLevelPath(int level) {
  const Transform* preset = FindPreset(level);
  if (preset && m_pointPath) m_pathAnimator = m_pointPath->AppendPoint(PathPoint(*preset), true, true);
}

// Banners

void LevelSelector::SetLevelBanner(int level, LevelMode mode, const std::string& bannerKey, bool active,
                                   bool isAnimation) {
  Transform* preset = FindPreset(level);
  if (!preset) return;
  BannerPlace& place = (mode == LevelMode::Hard ? m_smashBanner : m_normalBanner)[level];
  // The wish is noted before any loading check, so a banner still on its way obeys the latest call
  // when it arrives.
  place.isShown = active;
  if (!place.banner) {
    // Hiding a banner that was never made needs no work, and a second request during loading must
    // not start another copy. The key matters only for this first making; later calls just show or
    // hide the banner.
    if (!active || std::exchange(place.isLoading, true)) return;
    // Loading may outlast the selector, in which case the new object has no owner and is destroyed
    // at once.
    AssetsManager::Instance().InstantiateAsync(
        bannerKey, [self = Ref(this), level, mode, isAnimation](SceneObject* banner) {
          if (self)
            self->OnBannerLoaded(level, mode, banner, isAnimation);
          else
            AssetsManager::Instance().DestroyGameobject(banner);
        });
    return;
  }
  SceneObject& banner = *place.banner;
  if (active && isAnimation) {
    Grow(banner);
  } else if (!active && isAnimation && banner.IsActive()) {
    DoScale(banner.GetTransform(), {}, 0.2f, TweenMode::Resilience).OnCompleted([object = Ref(&banner)] {
      if (object) object->SetActive(false);
    });
  } else {
    // A tween still running would go on changing the scale that is set here.
    StopAllTweenImmediately(banner.GetTransform());
    banner.GetTransform().SetLocalScale(Vec3::One());
    banner.SetActive(active);
  }
}

void LevelSelector::OnBannerLoaded(int level, LevelMode mode, SceneObject* banner, bool isAnimation) {
  BannerPlace& place = (mode == LevelMode::Hard ? m_smashBanner : m_normalBanner)[level];
  // Cleared before the check for a failed load, so that the next call to show the banner can try
  // again.
  place.isLoading = false;
  if (!banner) return;
  Transform& transform = banner->GetTransform();
  transform.SetParent(FindPreset(level), false);
  transform.SetLocalPosition({});
  transform.SetLocalRotation({});
  transform.SetLocalScale(Vec3::One());
  place.banner = banner;
  // Banners hold the index that SelectLevel takes: level 201 is entered as 200.
  if (Banner* entry = banner->Get<Banner>()) entry->SetEntry(level - 1);
  // The player may have switched the mode meanwhile.
  banner->SetActive(place.isShown);
  if (place.isShown && isAnimation) Grow(*banner);
}

void LevelSelector::SwitchBanner(LevelMode mode, bool isAnimation) {
  const bool isHard = mode == LevelMode::Hard;
  // Each look has its own set of banners, so the other set is hidden before this one is shown.
  for (const int level : LevelIDs)
    SetLevelBanner(level, isHard ? LevelMode::Easy : LevelMode::Hard, "", false, isAnimation);
  const LevelMode look = isHard ? LevelMode::Hard : LevelMode::Easy;  // whichever mode was played last
  for (const int level : LevelIDs) {
    // A passed level counts as open in itself. In the hard mode a passed level gets
    // "Banner_Smash", while one that is merely open gets "Banner_New".
    const bool isPassed = GameDataTool::IsLevelPassed(level, isHard);
    const bool isOpen = isPassed || GameDataTool::IsLevelOpened(level, look);
    const std::string key = !isPassed ? "Banner_New" : isHard ? "Banner_Smash" : "Banner_Normal";
    // Even an open level stays without a banner if it has no generator info for this look.
    SetLevelBanner(level, look, key, isOpen && LevelManager::Instance().HasGeneratorInfo(level, look),
                   isAnimation);
  }
}

// The two looks

bool LevelSelector::SwitchMode(LevelMode levelMode, bool isAnimation, Callback onCompleted) {
  // A refused call drops its callback too. The callback belongs to the animated switch; the
  // immediate one doesn't run it.
  if (m_isSwitchingMode) return false;
  const bool isHard = levelMode == LevelMode::Hard;
  // The mode changes at once, not when the blend ends, so code that reads it during the animation
  // already sees the new one.
  LevelManager::Instance().CurrentLevelMode = levelMode;
  SwitchBanner(levelMode, isAnimation);
  if (m_pointPath) m_pointPath->Owner().SetActive(!isHard);

  if (isAnimation) {
    m_isSwitchingMode = true;
    SwitchCameraAnimation(0.5f);
    Controller->SetEnabled(false);
    // The blend begins after 0.4 s and lasts modeSwitchDuration, so with the default of 3 the
    // controller is disabled for about 3.4 s. Towards the story the progress runs backwards: 0.25
    // gives 0.75.
    Operation::StartChain(RepeatType::Fixed)
        .BindTo(&Owner())
        .Wait(0.4f)
        .Append([this] {
          if (modeSwitchAnimator) modeSwitchAnimator->Play("Default");
        })
        .Repeat([this, isHard](
                    float progress) { levelSelectVolumeCross->Interp(isHard ? progress : 1 - progress); },
                modeSwitchDuration, true)
        .Append([this, isHard, onCompleted] {
          levelSelectVolumeCross->Interp(isHard ? 1 : 0);
          m_isSwitchingMode = false;
          Controller->SetEnabled(true);
          if (onCompleted) onCompleted();
        });
  } else {
    levelSelectVolumeCross->Interp(isHard ? 1 : 0);
  }
  auto& audio = AudioManager::Instance();
  audio.LoadLevelBGM(isHard ? AudioType::Crazy_BGM : AudioType::Story_BGM, true);
  audio.PlayAudio(isHard ? AudioType::ui_hellbutton : AudioType::ui_storybutton);
  return true;
}

void LevelSelector::SwitchModeAt(const Transform& entry, Callback onSwitch) {
  if (IsTurning()) return;
  // An entry within 5 degrees of the focus is near enough; no turn starts and the wait below has
  // nothing to wait for.
  if (Angle(DirectionOf(entry), GetFocusDirecttion()) > 5) TurnToFocus(entry, 0.5f);
  Operation::StartChain(RepeatType::Fixed)
      .BindTo(&Owner())
      .Wait([this] { return IsTurning(); })
      .Append([this, onSwitch] {
        // Read after the turn, so the switch leaves whichever mode is current by then. onSwitch
        // runs when the switch has been accepted, before its animation is over.
        const bool isHard = LevelManager::Instance().CurrentLevelMode == LevelMode::Hard;
        if (SwitchMode(isHard ? LevelMode::Easy : LevelMode::Hard, true) && onSwitch) onSwitch();
      });
}

void LevelSelector::SwitchCameraAnimation(float duration) {
  const Ref camera = CameraController::Instance().MainCamera();
  // The target is 1.2 times the present angle, such as 72 for 60, and the named curve shapes the
  // change.
  ValueTween::To(
      camera, [camera] { return camera->fieldOfView; },
      [camera](float value) { camera->fieldOfView = value; }, camera->fieldOfView * 1.2f, duration)
      .SetCustomCurve("SwitchCamera");
}

// Selecting

void LevelSelector::SelectLevel(int levelIndex, std::function<void(LevelMode)> onCompleted) {
  const Transform* preset = FindPreset(levelIndex + 1);
  // A call during another selection, or for a level without a place on the globe, is ignored and
  // its callback doesn't run.
  if (m_isSelecting || !preset) return;
  m_isSelecting = true;
  if (!(DirectionOf(*preset) == GetFocusDirecttion())) TurnToFocus(*preset, 0.5f);
  Controller->SetEnabled(false);
  // Input stays held until the camera arrives or Clear releases it.
  m_input = UIManager::HoldInput();

  // Taken now, so the callback gets the mode in which the level was chosen.
  const LevelMode mode = LevelManager::Instance().CurrentLevelMode;
  const Callback arrive = [self = Ref(this), mode, onCompleted] {
    if (!self || !std::exchange(self->m_isSelecting, false)) return;  // the player has left
    self->m_input.Release();
    if (onCompleted) onCompleted(mode);
  };
  // Wait goes on as long as its condition is true, here while the globe turns. The level's
  // position is read only afterwards, because the turn carries the level along with the globe.
  m_selectLevelOperation = Operation::StartChain(RepeatType::Fixed)
                               .BindTo(&Owner())
                               .Wait([this] { return IsTurning(); })
                               .Append([this, preset = Ref(preset), arrive] {
                                 EventManager::Instance().DispatchEvent(
                                     CameraEvent::SphereCamera_MoveTo, preset->Position() + focusOffset,
                                     Quat::Euler(focusOffset.Normalized()), 0.5f, arrive);
                               });
}

void LevelSelector::Wake() {
  if (!Exists()) return;
  Instance().Controller->SetEnabled(true);
  EventManager::Instance().DispatchEvent(CameraEvent::SphereCamera_Reset, true);
}

// News

void LevelSelector::UnlockNewLevel(std::vector<int> levels, std::function<void(int)> onLockLevel) {
  constexpr float kTurn = 0.8f;
  // Searches from the back for a level on the path and swaps it into last place, so that the globe
  // comes to rest on it. If 205 is on the path and 305 is not, {205, 305} becomes {305, 205}.
  const auto master = std::find_if(levels.rbegin(), levels.rend(), IsOnPath);
  if (master != levels.rend()) std::swap(*master, levels.back());

  INormalOperation chain = Operation::StartChain(RepeatType::Fixed);
  chain.BindTo(&Owner());
  for (const int level : levels) {
    // The loop only queues steps that run later, hence level is captured by value. The turn and
    // the banner's growth start together.
    chain.Append([this, level] {
      if (const Transform* preset = FindPreset(level)) TurnToFocus(*preset, kTurn);
      SetLevelBanner(level, LevelMode::Easy, "Banner_New", true, true);
    });
    // Tested while the chain is being built, so AddNewLevelPath must have run by then. The new
    // part of the path takes 0.8 s to draw, as long as the turn, and is then set to its exact end.
    if (IsOnPath(level) && m_pathAnimator) {
      chain.Repeat([this](float progress) { m_pathAnimator.Interp(progress); }, kTurn, true);
      chain.Append([this] { m_pathAnimator.Interp(1); });
    }
    chain.Wait([this] { return IsTurning(); });
    // A level is saved as unlocked only after it has been shown, just before the caller hears of
    // it. onLockLevel is called unchecked and must not be empty.
    chain.Append([onLockLevel, level] {
      GameDataTool::UnlockLevel(level);
      onLockLevel(level);
    });
    chain.WaitFixedTime(0.3f);
  }
  m_isUnlocking = true;
  chain.Final([self = Ref(this)] {
    if (self) self->m_isUnlocking = false;
  });
}

void LevelSelector::RefreshSmashEntry(bool isAnimation) {
  // No entry is touched until the first chapter's has been revealed.
  if (GameDataTool::GetSmashState(1) != Revealed) return;
  for (size_t chapter = 1; chapter <= SmashEntryRoot.size(); ++chapter)
    SetSmashEntryState(chapter, GameDataTool::GetSmashState(static_cast<int>(chapter)) == Revealed,
                       isAnimation);
}

void LevelSelector::SetSmashEntryState(size_t chapter, bool isOpen, bool isAnimation) {
  Ref<SceneObject>& entry = m_smashEntry[chapter - 1];
  if (entry) {
    if (entry->IsActiveSelf() == isOpen) return;
  } else {
    const auto smash = AssetsManager::Instance().GetAsset<ObjectTemplate>("SmashEntry");
    // An entry is made when it first opens; one that was never made needs no closing.
    if (!isOpen || !smash) return;
    entry = &smash->Copy(SmashEntryRoot[chapter - 1]);
  }
  Transform& transform = entry->GetTransform();
  entry->SetActive(true);
  if (!isAnimation) {
    entry->SetActive(isOpen);
  } else if (isOpen) {
    // Keeps the entry's own scale as the target before shrinking it to nothing. The tween uses
    // unscaled time, so it doesn't depend on the game's time scale.
    const Vec3 scale = transform.LocalScale();
    transform.SetLocalScale({});
    DoScale(transform, scale, 0.5f, TweenMode::Resilience).SetIsUnscaleTime(true);
  } else {
    DoScale(transform, {}, 0.5f, TweenMode::Accelerated).SetIsUnscaleTime(true).OnCompleted([entry] {
      if (entry) entry->SetActive(false);
    });
  }
}

// Handles one chapter per call and calls itself again after a pause. With chapters 2 and 3
// unlocked, it turns to 2, reveals it, does the same for 3, and the third call finds none and runs
// the callback.
bool LevelSelector::ScanSmashEntry(Callback onCompleted) {
  int chapter = 1;
  const int count = static_cast<int>(SmashEntryRoot.size());
  while (chapter <= count && GameDataTool::GetSmashState(chapter) != Unlocked) ++chapter;
  if (chapter > count) {
    if (onCompleted) onCompleted();
    return false;
  }
  TurnToFocus(*SmashEntryRoot[static_cast<size_t>(chapter) - 1], 0.5f);
  Operation::StartChain(RepeatType::Fixed)
      .BindTo(&Owner())
      .Wait([this] { return IsTurning(); })
      .Append([this, chapter] {
        // Must come before the refresh, which shows only revealed chapters. It also makes the next
        // scan pass over this one, which ends the repetition.
        GameDataTool::SetSmashState(chapter, Revealed);
        RefreshSmashEntry(true);
      })
      .Wait(0.8f)
      .Append([this, onCompleted] { ScanSmashEntry(onCompleted); });
  return true;
}

// Lessons in the menu

bool LevelSelector::CheckMenuTutorial() const {
  return TutorialsCreator::CheckQuickStartTutorial() || TutorialsCreator::IsLabLessonDue();
}

void LevelSelector::MenuTutorial() {
  // At most one lesson starts per call, and the quick start goes before those of the lab.
  if (TutorialsCreator::CheckQuickStartTutorial())
    TutorialsCreator::QuickStartTutorial();
  else if (TutorialsCreator::CheckLabTutorial())
    TutorialsCreator::LabTutorialLogic();
  else if (TutorialsCreator::CheckLabTutorial2())
    TutorialsCreator::LabTutorialLogic2();
  else if (TutorialsCreator::CheckLabTutorial3())
    TutorialsCreator::LabTutorialLogic3();
}

}  // namespace game
