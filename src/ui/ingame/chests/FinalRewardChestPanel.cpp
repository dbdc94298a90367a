/*
 * Runs the last screen of a won level, from the dropping chest to the way out. Init fills the
 * cells and drops the chest, and taps go through OnClickMask to the base class until hasGetAll is
 * set. ShowEndPanel then starts two routines side by side: ShowWithReward brings the coin counter
 * and the ad offer, ShowOther the piggy bank and, last, the buttons. An active m_buttons is
 * therefore the sign that the player may leave, and isNextClicked lets one leaving through. The
 * rewards were granted before the screen opened; GrantAdBonus adds to them.
 */
#include "ui/ingame/chests/FinalRewardChestPanel.h"

#include "analytics/publisher/Starters.h"
#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "core/events/TutorialEvent.h"
#include "core/events/TutorialProfilerPoint.h"
#include "engine/animation/Animator.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/scene/Time.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "level/LevelManager.h"
#include "level/cards/CardManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "shop/ADManager.h"
#include "shop/PiggybankView.h"
#include "shop/counters/CoinRewardEffectView.h"
#include "shop/counters/CoinView.h"
#include "tutorial/TutorialsCreator.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/chests/ChestPanelItem.h"
#include "ui/screens/rewards/Rewards.h"
#include "ui/widgets/LerpImage.h"

namespace game {

REGISTER_CLASS(FinalRewardChestPanel)

namespace {
bool IsPiggyFull(int deposit) { return deposit >= ROIGlobalConfig::Get().DepositeMaxCount; }

// Between chapters, and into a mode that isn't open there, the way leads over the globe.
bool MayEnterNextLevel() {
  const LevelManager& levels = LevelManager::Instance();
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levels.LevelID);
  // 0 stands for no next level, and a missing record gives it too. The test for 0 must stay first
  // below, since level may be null then.
  const int next = level ? LevelInfoTableExtension::GetNextMasterLevel(*level) : 0;
  if (next == 0 || level == LevelInfoTableExtension::ChapterFinalLevelInfo(level->ChapterAndLevel.x))
    return false;
  // Easy needs no further check; in other modes the next level must be opened in that same mode.
  return levels.CurrentLevelMode == LevelMode::Easy ||
         GameDataTool::IsLevelOpened(next, levels.CurrentLevelMode);
}
}  // namespace

void FinalRewardChestPanel::InitOnce() {
  // The base sets itself up first, then this screen puts its own values over the defaults, such as
  // 0.25 for 0.31.
  ChestView::InitOnce();
  m_openTime = 0.25f;
  m_isBoxFreeForVip = false;
}

void FinalRewardChestPanel::Init() {
  // These stay hidden until the end routines bring them up, whatever the last showing left behind.
  for (Component* later : std::initializer_list<Component*>{m_ad, m_buttons, m_deposit})
    later->Owner().SetActive(false);
  m_blockBoard->SetActive(false);
  // The ad adds the rate on top of what was won, so the text names the sum: a rate of 2 reads as
  // 3.
  SetUsingFont(*m_adText).SetText(
      I18NVM::TextOf("Settlement_AD_Reward", ROIGlobalConfig::Get().AdRewardCoinRate + 1));
  m_vip->Owner().SetActive(GameDataTool::CheckMonthVip());
  m_vip->SetAlpha(0);
  isNextClicked = false;
  // The cells must exist before the chest can be opened, and taps are held off for perItemWaitTime
  // while it drops.
  Fill(UIParameters().rewards, UIParameters().chestType);
  BlockClicks(perItemWaitTime);
  Drop();
}

void FinalRewardChestPanel::Clear() {
  ChestView::Clear();
  Shake(false);
}

void FinalRewardChestPanel::SetCanClick(bool canClick) {
  ChestView::SetCanClick(canClick);
  m_continue->SetActive(canClick);
}

// Before hasGetAll a tap opens the chest or shows more. Afterwards it does nothing until the
// buttons are up, and leads on only if there is no home button. OfferBox stands last because it
// asks the player: when it does, that tap is used up and the next one leaves.
void FinalRewardChestPanel::OnClickMask() {
  if (!m_canClick) return;
  if (!hasGetAll) {
    HideCells();
    OpenChest();
  } else if (m_buttons->Owner().IsActiveSelf() && !m_home->Owner().IsActiveSelf() && !OfferBox()) {
    OnNextClick();
  }
}

// Unlike a tap, this leads on even when the home button is there, and doesn't ask about the extra
// box.
void FinalRewardChestPanel::Cancel() {
  if (m_buttons->Owner().IsActiveSelf())
    OnNextClick();
  else
    OnClickMask();
}

// When all has been shown

void FinalRewardChestPanel::ShowEndPanel() {
  ChestView::ShowEndPanel();
  StartRoutine(ShowWithReward());
  ShowFinalUI();
}

Routine FinalRewardChestPanel::ShowWithReward() {
  co_await EndOfFrame();
  ShowTutorial();
  UIUtilities::SaveAsyncAndTip();
  m_coins.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{.HideBtn = true});
  const bool isVip = GameDataTool::CheckMonthVip();
  m_ad->Owner().SetActive(!isVip && CardManager::Instance().IsUnlock);
  // UseAd measures from here, in unscaled time.
  m_adOfferedAt = Time::UnscaledNow();
  ViewMotions::Fade(*m_vip, isVip ? 1 : 0, ShowCoinTime);
}

// Starts one lesson at most. The second branch needs the record whose absence the first one tests,
// so the two can't both be due.
void FinalRewardChestPanel::ShowTutorial() const {
  using enum TutorialRecord;
  const auto isViewed = GameDataTool::IsViewedTutorial;
  // After a later level when the game was closed at that one's chest.
  if (GameDataTool::IsLevelPassed(FunctionStartSetting::Get().TrapLabUnlockLevel, false) &&
      !isViewed(INTERFACE_LeaveSettlementToLab2))
    TutorialsCreator::CreateLeaveSettlementToLabTutorial2();
  else if (isViewed(INTERFACE_LeaveSettlementToLab2) && !isViewed(INTERFACE_LeaveSettlementToLab))
    TutorialsCreator::CreateLeaveSettlementToLabTutorial();
  else if (!isViewed(INTERFACE_InLab3) && isViewed(INTERFACE_InLab) && isViewed(INTERFACE_InLab2) &&
           GameDataTool::GetTrapBreakUpToolCount(1) > 0)
    TutorialsCreator::CreateLeaveSettlementToLabTutorial3();
}

Routine FinalRewardChestPanel::ShowOther() {
  const DepositeSettleInfo deposit = UIParameters().DepositeInfo_;
  const bool hasPiggy = GameDataTool::IsLevelPassed(FunctionStartSetting::Get().PiggyUnlockLevel, false);
  m_continue->SetActive(false);
  ShowPiggy(IsPiggyFull(deposit.TotalDeposite));
  m_numbers->SetActive(true);
  // Starts from the sum before this level: with 40 added to a total of 500 it reads 460, and
  // CountUpDeposit rolls it up to 500.
  m_depositText->SetText(ToText(deposit.TotalDeposite - deposit.AddedDeposite));
  m_added->SetAlpha(0);
  m_deposit->SetAlpha(0);
  m_deposit->Owner().SetActive(true);
  // Without the piggy bank unlocked, the group stays transparent and can't be clicked, but the
  // routine runs on, since the buttons below depend on it.
  m_piggy->SetInteractable(hasPiggy);
  if (hasPiggy) ViewMotions::Fade(*m_deposit, 1, MoveTime);
  if (deposit.AddedDeposite > 0)
    co_await CountUpDeposit();
  else
    Shake(IsPiggyFull(deposit.TotalDeposite));
  UIUtilities::SaveAsyncAndTip();
  co_await RealSeconds(ShowHomeBtnDelayTime);

  // From here OnClickMask and Cancel may leave the screen. The home and next buttons are set in
  // the same step, with no wait between, so no tap meets a half-made state.
  m_buttons->Owner().SetActive(true);
  m_buttons->SetAlpha(0);
  ViewMotions::Fade(*m_buttons, 1, ShowCoinTime);
  m_home->Owner().SetActive(IsHomeBtnShow());
  // A lesson that is due on the globe comes first.
  m_next->Owner().SetActive(IsHomeBtnShow() && MayEnterNextLevel() && GameDataTool::CheckEnergyEnough() &&
                            !TutorialsCreator::IsLabLessonDue());
  // Without a home button, a tap anywhere leads on, and this hint says so.
  m_continue->SetActive(!IsHomeBtnShow());
}

// The piggy bank

Routine FinalRewardChestPanel::CountUpDeposit() {
  // The names bind by the order of the fields, so DepositeSettleInfo must keep the added amount
  // before the total and have just these two.
  const auto [added, total] = UIParameters().DepositeInfo_;
  TransformExt::SetLocalPositionX(m_added->GetTransform(), 0);
  ViewMotions::Fade(*m_added, 1, ShowCoinTime * 0.3f);
  // Each step waits for the one before. With the default times that is 0.2 + 0.6 + 0.15 + 0.2, or
  // 1.15 seconds.
  co_await DoNumberRoll(*m_addedText, 0, added, ShowCoinTime).SetIsUnscaleTime(true);
  co_await RealSeconds(0.6);
  ViewMotions::Fade(*m_added, 0, 0.15f);
  co_await ViewMotions::SlideTo(m_added->GetTransform(), -169, 0.15f);
  co_await DoNumberRoll(*m_depositText, total - added, total, ShowCoinTime).SetIsUnscaleTime(true);
}

// Ends the shaking as well, so a caller that wants it must call Shake afterwards, as ShowOther
// does.
void FinalRewardChestPanel::ShowPiggy(bool isFull) {
  m_piggyIcon->Owner().SetActive(!isFull);
  m_fullIcon->Owner().SetActive(isFull);
  m_fullText->SetActive(isFull);
  Shake(false);
}

void FinalRewardChestPanel::Shake(bool isShaking) {
  if (auto* animator = m_fullIcon->GetComponent<Animator>()) animator->SetEnabled(isShaking);
  // Stopping the animator may leave the icon tilted, so it is set upright.
  m_fullIcon->GetTransform().SetLocalRotation(Quat());
}

void FinalRewardChestPanel::OpenPiggyBankPanel() {
  // Stays up until HideBlockBoard is called, when the piggy bank has closed.
  m_blockBoard->SetActive(true);
  UIManager::OpenView<PiggybankView>({.isFromFinalChest = true});
  AudioManager::Instance().PlayAudio(AudioType::ui_suspend_common);
}

void FinalRewardChestPanel::HideBlockBoard(bool isRefreshDeposite) {
  m_blockBoard->SetActive(false);
  if (!isRefreshDeposite) return;
  // Reads the saved deposit, as the one in the parameters is from the end of the level. The
  // numbers were rolled from that older sum and are hidden.
  ShowPiggy(IsPiggyFull(GameDataTool::GetDeposite()));
  m_numbers->SetActive(false);
}

// The way on

// A new player is led from level to level at first.
bool FinalRewardChestPanel::IsHomeBtnShow() const {
  const FunctionStartSetting& levels = FunctionStartSetting::Get();
  // Any answer but "b" takes level A. A level with IsFirst_ unset shows the button whatever has
  // been passed.
  const int unlock = Pellor::PellorGameStats::GetRemoteConfig("level12back") == "b"
                         ? levels.HomeBtnUnlockLevelB
                         : levels.HomeBtnUnlockLevelA;
  return GameDataTool::IsLevelPassed(unlock, false) || !UIParameters().IsFirst_;
}

void FinalRewardChestPanel::SetLeaveSign() {
  using enum TutorialProfilerPoint;
  // Set before the cover comes down, so that further clicks find the way taken. Both ways out pass
  // here, and a tutorial step is sent for the three listed levels, as Exit_1_2_BackHome for 102.
  isNextClicked = true;
  AudioManager::Instance().PlayAudio(AudioType::Touch1);
  for (const auto& [level, step] :
       {std::pair{201, Exit_1_1_BackHome}, {102, Exit_1_2_BackHome}, {203, Exit_1_3_BackHome}})
    if (level == UIParameters().levelIndex_)
      EventManager_::Instance().DispatchEvent(TutorialEvent::OnStep{step});
}

void FinalRewardChestPanel::OnNextClick() {
  if (isNextClicked) return;
  // BackLevelSelect must run before SetLeaveSign, or it would see isNextClicked and return.
  if (!MayEnterNextLevel()) return BackLevelSelect();
  SetLeaveSign();
  MaskView::Cover([] { LevelManager::Instance().EnterNextLevel(); });
}

void FinalRewardChestPanel::BackLevelSelect() {
  if (isNextClicked) return;
  SetLeaveSign();
  MaskView::Cover([] { SceneManager::Instance().TryEnterLevelSelectingSecen(); });
}

// More for an ad

// The offer comes up amid clicks through the rewards, which aren't meant for it.
void FinalRewardChestPanel::UseAd() {
  constexpr float kTimeToSeeIt = 1;
  if (Time::UnscaledNow() - m_adOfferedAt < kTimeToSeeIt) return;
  // The screen may have closed while the ad ran, hence the test of self. An active button means
  // that the bonus is still due, as GrantAdBonus hides it.
  const auto onAd = [self = Ref(this)](bool isWatched) {
    if (isWatched && self && self->m_ad->Owner().IsActiveSelf()) self->GrantAdBonus();
  };
  ADManager::Instance().ShowRewardAD(onAd, ViewName());
}

void FinalRewardChestPanel::GrantAdBonus() {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  const int rate = economy.AdRewardCoinRate;
  // Coins come from the level's whole coin reward: 50 at a rate of 2 give 100 more. The loop skips
  // coin rewards so that they don't count twice.
  std::map<int, int> more{{economy.CoinItemID, rate * UIParameters().CoinSettleInfo_.TotalReward}};
  m_ad->Owner().SetActive(false);
  for (const ChestRewardsConfig& reward : UIParameters().rewards) {
    if (reward.itemID == economy.CoinItemID) continue;
    bool isTranslated = false;
    for (const auto& [id, count] :
         UIUtilities::GetTrueItem(reward.itemID, reward.itemCount * rate, isTranslated, true)) {
      // A reward may turn into other items. Coins among them are only added up here and paid in
      // one sum below; the rest is granted at once.
      more[id] += count;
      if (id != economy.CoinItemID)
        GameDataTool::ModifyROIItemCount(id, count, PropComeFromType::PassLevel, PropCostForType::Null);
    }
  }
  const int coins = more[economy.CoinItemID];
  GameDataTool::AddCoin(coins, PropComeFromType::Ad);
  UIUtilities::SaveAndTip();
  // Taking the count out leaves 0, so a later cell of that item doesn't roll. An item without a
  // bonus yields 0 too.
  for (ChestPanelItem* cell : Cells())  // of two for the same item, the first tells of all
    if (const int count = std::exchange(more[cell->UIParameters().itemID], 0)) cell->RollCountBy(count);
  AudioManager::Instance().PlayAudio(AudioType::get_item);
  // Half as many coins fly as were won, from 1 to 10: 7 give 3, and 100 give 10.
  UIManager::OpenView<CoinRewardEffectView>(
      {m_ad->GetTransform().Position().XY(), m_coinTarget->Position(), std::clamp(coins / 2, 1, 10)});
}

}  // namespace game
