/*
 * Shows one level before it is played and starts it in a chosen mode. TurnToAndOpen lets the globe
 * select the level and then opens the panel; Init sets the mode, has the view model describe the
 * level and fills the parts from both. A start button leads to Start, which checks the energy and
 * hands EnterLevel to the mask; EnterLevel closes the views and changes the scene. The flag
 * isOpenningLevel locks Start and Close from then until the next Init.
 */
#include "ui/screens/levels/LevelInfoPanelV2.h"

#include "challenge/ranks/RankOnLevelInfo.h"
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/WidgetExt.h"
#include "core/events/SceneEvent.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/RectTransformExtension.h"
#include "level/LevelManager.h"
#include "level/LevelRules.h"
#include "savedata/GameDataTool.h"
#include "tutorial/TutorialsCreator.h"
#include "ui/Medals.h"
#include "ui/SceneManager.h"
#include "ui/UISpriteResources.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/props/PropView.h"
#include "ui/screens/globe/LevelSelector.h"
#include "ui/screens/levels/CandyProgressViewV2.h"
#include "ui/screens/levels/EnemyIconInLevelInfo.h"
#include "ui/screens/levels/LevelSelectingView.h"

namespace game {

REGISTER_CLASS(LevelInfoPanelV2)

namespace {

void MarkTagOf(int levelID) {
  // The tags exist only while their view is open, and the level may have none among them; in both
  // cases nothing is marked.
  IUIView* tags = UIManager::GetUniqueOpeningView(UIViewName::LevelSelectingView);
  LevelSelectorTag* tag = tags ? tags->As<LevelSelectingView>()->FindTag(levelID - 1) : nullptr;
  if (tag) tag->MarkSelected();
}

}  // namespace

void LevelInfoPanelV2::TurnToAndOpen(int levelID, std::string fromPage) {
  // Captures copies, because SelectLevel receives this as a callback and the arguments end with
  // the call.
  const auto open = [=](LevelMode mode) {
    UIManager::OpenView(UIViewName::LevelInfoPanelV2, Params{levelID, mode == LevelMode::Hard, fromPage},
                        {.closed = &LevelSelector::Wake});
  };
  LevelSelector& selector = LevelSelector::Instance();
  // A level beyond the globe's highest id has no place to turn to, so its panel opens at once in
  // the mode already set.
  if (levelID > selector.MaxLevelID()) return open(LevelManager::Instance().CurrentLevelMode);
  MarkTagOf(levelID);
  selector.SelectLevel(levelID - 1, open);
}

void LevelInfoPanelV2::InitOnce() {
  BindValueFrom(m_number, levelDetailVM->LevelIDText);
  BindValueFrom(m_candyCount, levelDetailVM->LevelCandyText);
  BindSpriteFrom(m_map, levelDetailVM->LevelMiniMap);
  BindActiveFrom(*m_props, levelDetailVM->IsEnableProp);
  // The enum values serve as indices into m_start, so its order must follow that of LevelMode.
  // Each handler keeps its own copy of the mode.
  for (const LevelMode mode : {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard})
    OnClick(m_start[static_cast<int>(mode)], [this, mode] { Start(mode); });
  OnClick(m_HardMask, [] {
    UIUtilities::ShowTip(LevelRules::IsFlawlessRunOffered() ? "Unlock_Normal_Mode_Tips"
                                                            : "NormalModeUnlockTip");
  });
  // Taken once as the home positions, before any slide. Read again later, they could be the
  // shifted places that ShowAnimation and Slide set.
  m_originPosBg1 = m_cg1->GetComponent<UIRect>()->AnchoredPosition().x;
  m_originPosBg2 = m_cg2->GetComponent<UIRect>()->AnchoredPosition().x;
}

void LevelInfoPanelV2::Init() {
  const Params& level = UIParameters();
  // A panel that has started a level still has this set, and would refuse both to start and to
  // close when opened again.
  isOpenningLevel = false;
  m_parts.Open(UIViewName::EnergyView, m_energyRoot);
  m_parts.Open(UIViewName::CoinView, m_coinRoot);
  // Must come before Describe, which takes its mode from LevelManager; ShowEnemies reads it there
  // too. A story level begins as Easy, and Start sets the final mode.
  LevelManager::Instance().CurrentLevelMode = level.IsSmashMode ? LevelMode::Hard : LevelMode::Easy;
  levelDetailVM->Describe(level.Level - 1);
  SetUsingFont(m_title).SetText(TitleOfLevel(level.Level, level.IsSmashMode));
  ShowDifficulty();
  ShowStartButtons();
  ShowCandyProgress();
  ShowProps();
  ShowEnemies();
  TutorialsCreator::CreateInSelectionPage(level.Level - 1, false);
  const LevelInfo* info = CfgManager::GetTable<LevelInfoTable>().GetRecord(level.Level);
  if (info && info->IsLeaderboard)
    m_parts.Open(UIViewName::RankOnLevelInfo, &m_cg2->GetTransform(),
                 RankOnLevelInfo::Params{level.Level, level.IsSmashMode});
}

void LevelInfoPanelV2::ShowDifficulty() {
  // A level without a reward pack counts as not difficult.
  const auto* pack = CfgManager::GetTable<LevelRewardPackConfigTable>().GetRecord(UIParameters().Level);
  const bool isDifficult = pack && (UIParameters().IsSmashMode ? pack->SmashIsDiff : pack->NormalIsDiff);
  for (SceneObject* plain : {m_normalBg.Get(), m_normalMapBg.Get()}) plain->SetActive(!isDifficult);
  for (SceneObject* difficult : {m_diffBg.Get(), m_diffMapBg.Get(), m_diffTile.Get()})
    difficult->SetActive(isDifficult);
}

// Each shows its cost, and its box: still shut until the mode has been passed.
void LevelInfoPanelV2::ShowStartButtons() {
  const Params& level = UIParameters();
  m_StartBtnRoot->SetActive(!level.IsSmashMode);
  m_SmashBtnRoot->SetActive(level.IsSmashMode);
  // Covers the second story button while that mode is still shut or no flawless run is offered. A
  // tap on the cover gives the matching tip from InitOnce.
  m_HardMask->Owner().SetActive(!GameDataTool::IsLevelOpened(level.Level, LevelMode::Normal) ||
                                !LevelRules::IsFlawlessRunOffered());

  for (int mode = 0; mode < 3; ++mode) {
    Transform* button = &m_start[mode]->GetTransform();
    // One candy is enough for a mode to count as passed.
    const bool isPassed = GameDataTool::GetCandyCount(static_cast<LevelMode>(mode), level.Level) >= 1;
    // An Easy mode not yet passed gives "box_pic_diji1", a passed Hard mode "box_pic_gaoji".
    const std::string box = Format("box_pic_{0}{1}", mode == 0 ? "diji" : "gaoji", isPassed ? "" : "1");
    Get<Image>(button, "Box")->SetSprite(UISpriteResources::LoadSprite("Prop", box));
    Get<Text>(button, "Cost/Value")->SetText(ToText(LevelRules::EnergyCost(static_cast<LevelMode>(mode))));
  }
}

// The story's bar has a step more, which a flawless run of the second mode fills.
void LevelInfoPanelV2::ShowCandyProgress() {
  const bool hasCandies = levelDetailVM->MaxHealth.Value() > 0;  // all but the hidden level
  m_candies->SetActive(hasCandies);
  if (!hasCandies) return;
  const int id = UIParameters().Level, full = LevelInfoTableExtension::GetMaxCandy(id);
  const bool isSmash = UIParameters().IsSmashMode;
  const LevelMode mode = isSmash ? LevelMode::Hard : LevelMode::Easy;
  // Adds one to the story's count when Normal has all candies. With a full count of 3, Easy 3 and
  // Normal 2 show 3 of 4, and Normal 3 shows 4 of 4. The test for full > 0 keeps 0 == 0 from
  // passing as flawless.
  const bool isFlawless = !isSmash && full > 0 && GameDataTool::GetCandyCount(LevelMode::Normal, id) == full;
  m_sliding.Open(isSmash ? UIViewName::DiffCandyProgress : UIViewName::NormalCandyProgress, m_candyRoot,
                 CandyProgressParams{.Mode = mode,
                                     .TotalCount = isSmash ? full : full + 1,
                                     .CurrentCount = GameDataTool::GetCandyCount(mode, id) + isFlawless,
                                     .LastCount = GameDataTool::GetLastViewedCandyCount(id, mode),
                                     .AnimationDelay = 0.3f,
                                     ._level = id});
}

void LevelInfoPanelV2::ShowProps() {
  // Drops the props chosen for another level before the choice opens anew, so that none is carried
  // into this one.
  LevelManager::Instance().RemoveAllSelectedProp();
  m_propView.Close();
  if (levelDetailVM->IsEnableProp.Value()) PropView::OpenChoice(m_propView, propViewRoot);
}

void LevelInfoPanelV2::ShowEnemies() {
  const int id = UIParameters().Level;
  const LevelMode mode = LevelManager::Instance().CurrentLevelMode;
  const auto show = [this](int enemy) {
    m_parts.Open(UIViewName::EnemyIconInLevelInfo, m_EnemyRoot, EnemyIconInLevelInfoParams{enemy});
  };
  // A set, so that an enemy met in several stages gets one icon.
  std::set<int> enemies;  // of all its maps
  // Follows NextStageID from stage to stage. The walk ends at 0 or at an id without a record, so
  // the chain in the table must not lead back to itself.
  for (int stage = id; stage != 0;) {
    enemies.merge(LevelManager::GetEnemyList(stage, mode));
    const LevelInfo* info = CfgManager::GetTable<LevelInfoTable>().GetRecord(stage);
    stage = info ? info->NextStageID : 0;
  }
  for (const int enemy : enemies) show(enemy);
  // The boss comes last and is looked up by the level's own id, not by those of the later stages;
  // -1 means there is none.
  if (const int boss = LevelManager::GetLevelBossID(id, mode); boss != -1) show(boss);
}

// The level takes the energy when it begins.
void LevelInfoPanelV2::Start(LevelMode mode) {
  // A second tap while the mask is closing must not start the level twice.
  if (isOpenningLevel) return;
  // Passes through OnLevelModeChanged to LevelManager, so the chosen mode is in force before the
  // energy is checked. If the energy falls short, the panel stays open with this mode set.
  levelDetailVM->LevelMode = mode;
  if (!GameDataTool::CheckEnergyEnough()) return UIUtilities::HpNotEnoughTips();
  isOpenningLevel = true;
  if (mode != LevelMode::Easy) UIUtilities::ShowTip("LevelInfoPanel_Flawless");
  EventManager_::Instance().DispatchEvent(
      SceneEvent::ClickToLevel{UIParameters().Level, UIParameters().FromPage, mode});
  AudioManager::Instance().PlayAudio(AudioType::ui_click_start);
  MaskView::Cover({this, &LevelInfoPanelV2::EnterLevel});
}

void LevelInfoPanelV2::EnterLevel() {
  // Both are copied before CloseSelf, so that nothing below depends on the view model of a closed
  // panel.
  const int index = levelDetailVM->LevelIndex.Value();
  const LevelMode mode = levelDetailVM->LevelMode.Value();
  // Not Close, which does nothing while isOpenningLevel is set.
  CloseSelf();
  UIManager::CloseView(UIViewName::LevelSelectingView);
  SceneManager::Instance().ChangeScene(SceneState::NormalLevelScene, index);
  // LevelSelectingView::OpenTags reads this index to choose the tag that is selected first.
  GlobalInfos::Set(GameDataAttribute::LastPlayLevelIndex, index);
  GlobalInfos::Set(GameDataAttribute::LastPlayMode, static_cast<int>(mode));
}

void LevelInfoPanelV2::Close() {
  if (isOpenningLevel) return;
  // The buttons vanish at once, so no level can be started while the panel slides out.
  m_StartBtnRoot->SetActive(false);
  m_SmashBtnRoot->SetActive(false);
  AudioManager::Instance().PlayClickCloseAudio();
  EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, false);
  CloseSelf();
}

void LevelInfoPanelV2::PreClear() { m_parts.Close(); }

Routine LevelInfoPanelV2::ShowAnimation() {
  // Puts both halves outside and transparent before the slide home: the first 1000 to the right,
  // the second 500 to the left.
  m_cg1->SetAlpha(0);
  m_cg2->SetAlpha(0);
  TransformExt::SetAnchoredPositionX(*m_cg1->GetComponent<UIRect>(), m_originPosBg1 + 1000);
  TransformExt::SetAnchoredPositionX(*m_cg2->GetComponent<UIRect>(), m_originPosBg2 - 500);
  return Slide(0, 1);
}

Routine LevelInfoPanelV2::HideAnimation() { return Slide(1, 0); }

// away: 0 at home, 1 outside.
Routine LevelInfoPanelV2::Slide(float away, float alpha) {
  // Changes x only and keeps the present y. Unscaled time lets the movement run on while the
  // game's time is slowed or stopped.
  const auto slide = [alpha](WidgetGroup& half, float x) {
    UIRect& rect = *half.GetComponent<UIRect>();
    ViewMotions::Fade(half, alpha, 0.25f);
    return DoAnchoredTranslate(rect, {x, rect.AnchoredPosition().y, 0}, 0.25f, TweenMode::Smooth)
        .SetIsUnscaleTime(true);
  };
  // Not awaited: both halves take 0.25 seconds, so waiting for the second covers the first. With
  // away = 1 and homes at 200, they end at 1200 and -300.
  slide(m_cg1, m_originPosBg1 + 1000 * away);
  co_await slide(m_cg2, m_originPosBg2 - 500 * away);
}

}  // namespace game
