/*
 * Prepares the player for the daily challenge and starts it. Init sets up what is known locally
 * and starts a download, and ShowChallenge adds enemies and cards once that succeeds.
 * ShowAnimation brings the panel in and then opens a chest that is due. The view is left by Start,
 * which enters the challenge's scene, or by Cancel, which restores the menu's music.
 */
#include "challenge/screens/DareLevelInfoPanel.h"

#include "challenge/DareManager.h"
#include "challenge/DareRewards.h"
#include "challenge/ranks/DareRankOnLevelInfo.h"
#include "challenge/screens/DareAbilityCard.h"
#include "core/EventIds.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "level/cards/CardManager.h"
#include "online/profile/AccountInfoViewInDare.h"
#include "savedata/GameDataTool.h"
#include "savedata/LevelData.h"
#include "shop/chests/ChestManager.h"
#include "ui/SceneManager.h"
#include "ui/UIAnimation.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/RuleNotice.h"
#include "ui/ingame/props/PropView.h"
#include "ui/screens/levels/EnemyIconInLevelInfo.h"

namespace game {

REGISTER_CLASS(DareLevelInfoVM)
REGISTER_CLASS(DareLevelInfoPanel)

void DareLevelInfoVM::UpdateProperties() { HasData = DareManager::Instance().IsDareDataReady(); }

void DareLevelInfoPanel::InitOnce() {
  // The start button is there only while the challenge's data is ready.
  BindActiveFrom(m_start->Owner(), m_vm->HasData);
  OnClick(*m_rules, [] { UIManager::OpenView<RuleNotice>({"Common_Explain", "Challenge_ScoreRule"}); });
  // Read once, before a slide has moved the two sides; ShowAnimation slides them back to these
  // places.
  m_leftHomeX = m_left->GetTransform().LocalPosition().x;
  m_rightHomeX = m_right->GetTransform().LocalPosition().x;
}

void DareLevelInfoPanel::Init() {
  AudioManager::Instance().LoadLevelBGM(AudioType::ele_normal_bgm_variation);
  // Not by GetLevelState, which would take the id for that of a story's level.
  const auto [mode, record] = GameDataTool::GetHighestScoreLevelState_Story(DareManager::kLevel);
  // Only a record made in Easy mode counts here; with none, or one of another mode, the high score
  // is 0.
  m_vm->HighScore = record && mode == LevelMode::Easy ? record->Score : 0;
  LevelManager::Instance().RemoveAllSelectedProp();
  PropView::OpenChoice(m_props, m_propRoot);
  // This text stays until ShowChallenge hides it, so a failed download leaves it on screen.
  m_offline->SetActive(true);
  SetUsingFont(m_propLimit)
      .SetText(I18NVM::TextOf("Challenge_PropRunout", LevelManager::Instance().GetInGamePropLimit() - 1));
  // Start leaves this set, so it is cleared for each opening.
  _isOpenningLevel = false;
  m_rank.Open(UIViewName::DareRankOnLevelInfo, &m_left->GetTransform(),
              DareRankOnLevelInfo::Params{isEndless});
  // Init doesn't wait for the download; the panel can appear before the data does.
  Download(this);
}

Task<> DareLevelInfoPanel::Download(OpenedView opening) {
  const bool hasCome = co_await DareManager::Instance().DownloadDareInfoAsync();
  if (!hasCome) co_return Log::Error("获取数据失败！");
  // The view may have been closed during the wait, so it is touched only if this opening is still
  // open.
  if (opening.IsOpen()) opening.As<DareLevelInfoPanel>()->ShowChallenge();
}

void DareLevelInfoPanel::ShowChallenge() {
  constexpr size_t kShownCards = 3;
  // Closing the earlier ones first keeps a second call from doubling the enemies and cards.
  m_contents.Close();
  for (const int enemy : DareManager::Instance().GetEnemyList())
    m_contents.Open(UIViewName::EnemyIconInLevelInfo, m_enemyRoot, EnemyIconInLevelInfoParams{enemy});
  m_offline->SetActive(false);
  const std::vector<int> cards = DareManager::Instance().GetCards();
  // Only the first three cards are looked at, and one that fails the check isn't replaced: of five
  // cards whose second fails, the first and third are shown.
  for (size_t i = 0; i < std::min(cards.size(), kShownCards); ++i)
    if (CardManager::CheckClgAbility(cards[i]))
      m_contents.Open(UIViewName::DareAbilityCard, m_cardRoot, DareAbilityCard::Params{cards[i]});
}

Routine DareLevelInfoPanel::ShowAnimation() {
  // Nobody comes onto the board without a name. Not in Init, where it would lie below this view.
  if (!GameDataTool::GetChangeNameNeedCoinSymbol())
    m_profile.Open(UIViewName::AccountInfoViewInDare, nullptr,
                   AccountInfoViewInDare::Params{{this, &DareLevelInfoPanel::Cancel}});
  // Both sides are made invisible first, so they aren't seen at their home places while the
  // background pops in.
  m_left->SetAlpha(0);
  m_right->SetAlpha(0);
  co_await UIAnimation::PopIn(m_background, 0.25f, TweenMode::Parabola);
  // This slide isn't awaited, so both sides move together; the wait for the second, equally long,
  // covers both.
  ViewMotions::SlideIn(m_left, m_leftHomeX, -1000, 0.25f);
  co_await ViewMotions::SlideIn(m_right, m_rightHomeX, 1000, 0.25f);
  OpenDueChest();
}

// It is taken out of the save first, since opening it saves.
void DareLevelInfoPanel::OpenDueChest() {
  const std::optional<ChestType> chest = DareRewards::TakeIfDue();
  if (!chest) return;
  // The callback can come after the panel or its board has gone, so both are checked before the
  // board's rewards are refreshed.
  ChestManager::Instance().OpenMultipleChest(*chest, 1, [self = Ref(this)] {
    if (self && self->m_rank.At(0)) self->m_rank.At(0)->RefreshRewardUI();
  });
}

Routine DareLevelInfoPanel::HideAnimation() {
  co_await UIAnimation::PopOut(m_background, 0.2f, TweenMode::Accelerated);
}

void DareLevelInfoPanel::Start() {
  // The first press finds false and leaves true, so a second one returns here, and Cancel does
  // nothing from then on.
  if (std::exchange(_isOpenningLevel, true)) return;
  AudioManager::Instance().PlayAudio(AudioType::ui_click_start);
  // The views are closed and the scene changed in the mask's callback, not at the press itself.
  MaskView::Cover([this] {
    CloseSelf();
    UIManager::CloseView(UIViewName::LevelSelectingView);
    SceneManager::Instance().EnterDareLevelScene(SceneIndex::Dare);
  });
}

void DareLevelInfoPanel::Cancel() {
  if (_isOpenningLevel) return;
  AudioManager::Instance().PlayClickCloseAudio();
  EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, false);
  CloseSelf();
  // Init loaded the challenge's music, so the one that fits the current mode has to be loaded
  // again.
  const bool isSmash = LevelManager::Instance().CurrentLevelMode == LevelMode::Hard;
  AudioManager::Instance().LoadLevelBGM(isSmash ? AudioType::Crazy_BGM : AudioType::Story_BGM);
}

}  // namespace game
