/*
 * Runs the menu over the globe: it wires the buttons, feeds the bound values that switch the
 * widgets, and opens the smaller views inside it. The one-time setup has to come before the
 * repeated one, because it opens the candy view that the latter resets. After that the refreshing
 * methods read the save data and the config, then store the results in bindable values or set the
 * red points. Buttons either open a view over the menu, or hide the menu and pass Show as the
 * closing callback, so that it returns with fresh values.
 */
#include "ui/screens/globe/MainMenuView.h"

#include "config/CfgManager.h"
#include "config/ConstantContainer.h"
#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/TrapLabEvent.h"
#include "core/events/ui/Menus.h"
#include "engine/device/Device.h"
#include "engine/scene/Time.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "online/cloud/FileSaveView.h"
#include "online/mail/EmailManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "shop/PiggybankView.h"
#include "shop/ShopHelper.h"
#include "shop/ShopPanelV2.h"
#include "shop/counters/CoinView.h"
#include "shop/sections/MonthVipPack.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/MenuStateVM.h"
#include "ui/screens/globe/LevelSelector.h"

namespace game {

REGISTER_CLASS(MainMenuView)

namespace {

constexpr int64_t kDailyGift = 8 * 3600;
constexpr int kUploadRetries = 5;

void ReportButton(const char* name) {
  EventManager_::Instance().DispatchEvent(UIEvent::ClickMainMenuFunctionButton{.FunctionName = name});
}

void PlayClick() { AudioManager::Instance().PlayAudio(AudioType::ui_suspend_common); }

// Keeps only the pointer, so the name has to outlive the button that holds the delegate, as a
// constant does.
Delegate<void()> Opens(const char* view) {
  return [view] { UIManager::OpenView(view); };
}

}  // namespace

// Making it

void MainMenuView::InitOnce() {
  BindButtons();
  BindStates();
  GameDataTool::SeHasLogged();
  OpenParts();
}

void MainMenuView::BindButtons() {
  OnClick(*m_mask, {this, &MainMenuView::CloseOptionBar});
  OnClick(*m_option, {this, &MainMenuView::OpenOptionBar});
  OnClick(*m_turntable, {this, &MainMenuView::OpenTurnTable});
  OnClick(*m_moneybank, {this, &MainMenuView::OpenPiggybank});
  OnClick(*m_rewards, Opens(UIViewName::NewPlayerRewardsView));
  OnClick(*m_wiki, {this, &MainMenuView::OpenManual});
  OnClick(*m_shop, {this, &MainMenuView::OpenShop});
  OnClick(*m_trapLab, {this, &MainMenuView::OpenTrapLab});
  OnClick(*m_candyReward, Opens(UIViewName::CandyRewardPanel));
  OnClick(*m_setting, [] {
    UIManager::OpenView(UIViewName::SettingPanel);
    PlayClick();
  });
  OnClick(*m_community, [] {
    ServerManager::Instance().OpenLink("Discord");
    PlayClick();
  });
  OnClick(*m_save, [this] { Save(); });
  OnClick(*m_email, {this, &MainMenuView::OpenMail});
  OnClick(*m_code, Opens(UIViewName::ExchangeGiftView));
}

// Ties widgets to values, so that the refreshing methods need only assign a value and the widget
// follows.
void MainMenuView::BindStates() {
  BindSpriteFrom(*m_moneybankImage, moneybankIcon);
  BindActiveFrom(*m_fullText, isFull);
  BindActiveFrom(*m_turntableFree, isFree);
  BindActiveFrom(*m_rewardsFree, canGetNewPlayerReward);
  BindActiveFrom(*m_trapLab, m_vm->TrapLabUnlock);
  BindActiveFrom(*m_candyReward, m_vm->CandyRewardUnlock);
  BindActiveFrom(*m_moneybank, m_vm->PiggyUnlock);
  BindActiveFrom(*m_turntable, m_vm->TurnTableUnlock);
  BindActiveFrom(m_challengeRoot->Owner(), m_vm->ChallengeUnlock);
  BindActiveFrom(*m_rewards, m_vm->ShowNewPlayerRewards);
}

void MainMenuView::OpenParts() {
  UIManager::OpenView(UIViewName::EnergyView, ViewOptions{.parent = m_energyRoot});
  UIManager::OpenView<CoinView>({.OnClickAdd = [] { ReportButton("shop_1"); }}, {.parent = m_coinRoot});
  m_candyView = UIManager::OpenView(UIViewName::CandyView, ViewOptions{.parent = m_candyRoot});
  UIManager::OpenView(UIViewName::QuickStartView, ViewOptions{.parent = m_quickStartRoot});
  UIManager::OpenView(UIViewName::ChallengeEnterView, ViewOptions{.parent = m_challengeRoot});
}

// Opening and closing

void MainMenuView::Init() {
  m_vm->RefreBtnState();
  m_account.Open(UIViewName::AccountView, m_accountRoot);
  if (m_candyView) m_candyView->ResetView();
  mask->SetActive(false);
  // Puts the bar outside the window before switching it off, so the next opening slides in from
  // there, even if the menu was last left with the bar open.
  optionBar->SetLocalPosition({HiddenBar(), 0, 0});
  optionBar->Owner().SetActive(false);
  OfferNewPlayerRewards();
}

void MainMenuView::ShowGroups(bool isShown) {
  for (SceneObject* group : {topPart.Get(), rightPart.Get(), leftDownPart.Get(), &m_accountRoot->Owner()})
    group->SetActive(isShown);
}

void MainMenuView::Show() {
  UIView::Show();
  ShowGroups(true);
  RefreshRedPoints();
  RefreshPiggybank();
  RefreshTurnTable();
  canGetNewPlayerReward = ShopHelper::IsNewDay(ConstantContainer::NEWPLAYER_SIGNIN_REWARDSSTR);
}

void MainMenuView::Hide() {
  ShowGroups(false);
  UIView::Hide();
}

void MainMenuView::Cancel() {
  if (!UIManager::CheckIsUIInputActive()) return;  // the globe turns to a level, whose panel comes next
  // The mask stays on until the closing tween is done, so cancelling during the slide closes again
  // and doesn't ask to leave the game.
  if (mask->IsActive())
    CloseOptionBar();
  else
    UIUtilities::AskToExit();
}

Vec3 MainMenuView::GetStartPosition() const { return m_quickStartRoot->Position(); }

// What is new

// The other screens lie over the menu without hiding it. What the player has done in them shows when they
// close.
void MainMenuView::Refresh() {
  const int openViews = UIManager::GetOpeningUIViewCount();
  // Only a falling count matters: going from 3 open views to 2 refreshes, going from 2 to 3 just
  // updates the count.
  if (openViews < m_openViews) RefreshRedPoints();
  m_openViews = openViews;
}

void MainMenuView::RefreshRedPoints() {
  const bool hasVipCoins = GameDataTool::CheckMonthVip() && ShopHelper::IsNewDay(MonthVipPack::kDailyStamp);
  const bool hasMail = EmailManager::Instance().HasNewEmail;
  m_hasTodoRedTip_Wiki->SetActive(GameDataTool::HasUnviewedManual());
  // Lights for either reason: the month pass has coins to take today, or the daily gift's 28,800
  // seconds, eight hours, are over.
  redPoint_Shop->SetActive(hasVipCoins ||
                           GameDataTool::CheckPointColdDownBySeconds(ConstantContainer::DAILYGIFT_TIMESTR,
                                                                     ShopHelper::Now(), kDailyGift));
  redPoint_CandyReward->SetActive(GameDataTool::CheckHasSomethingToGet());
  redPoint->SetActive(hasMail);
  // The mail button is inside the option bar, so the button that opens the bar repeats its point
  // while the bar is away.
  redPoint_Option->SetActive(hasMail);
  GameDataTool::TrapResetHasUpgradedTrap();
  redPoint_Traplab->SetActive(GameDataTool::CheckHasUpgradedTrap());
}

void MainMenuView::RefreshPiggybank() {
  // Goes first, since the sprite and the shaking read it. Reaching the maximum exactly already
  // counts as full.
  isFull = GameDataTool::GetDeposite() >= ROIGlobalConfig::Get().DepositeMaxCount;
  moneybankIcon = UISpriteResources::LoadSprite("MainMenuSpriteAtlas",
                                                isFull.Value() ? "zjm_tb_cqg_full" : "zjm_tb_cqg_nor");
  m_piggyShakeAnim->SetEnabled(isFull.Value());
}

void MainMenuView::RefreshTurnTable() {
  const ROIGlobalConfig& config = ROIGlobalConfig::Get();
  // Free while today's count is below the limit: with a limit of 3, counts 0 to 2 show the mark
  // and 3 hides it.
  isFree = GameDataTool::GetROIItemBuyTimes(config.TurnTableAdID, ShopHelper::Now(), RefreshType::Day) <
           config.TurnTableAdLimit;
}

// At the first opening without a lesson. Whoever only earns them later gets them after that level.
void MainMenuView::OfferNewPlayerRewards() {
  // During a lesson the flag stays unset, so a later Init asks again.
  if (HasShowNewPlayerRewards || LevelSelector::Instance().CheckMenuTutorial()) return;
  // Set before the conditions are checked, so this view asks once even when there is nothing to
  // offer.
  HasShowNewPlayerRewards = true;
  if (canGetNewPlayerReward.Value() && m_vm->ShowNewPlayerRewards.Value())
    UIManager::EnqueuePopupWindow(UIManager::kGlobeQueue, UIViewName::NewPlayerRewardsView);
}

// The option bar

// How far to the right it hides: beside the window, however wide that is.
float MainMenuView::HiddenBar() const {
  constexpr float kBar = 280;  // reaches almost that far to the left of its place
  // Half the width is where the open bar stands. A width of 1920 gives 960 + 280 = 1240, so 1800
  // wins; a width of 3200 gives 1880.
  return std::max(1800.0f, UIManager::GetReferenceResolution(viewType).x / 2 + kBar);
}

void MainMenuView::OpenOptionBar() {
  mask->SetActive(true);
  optionBar->Owner().SetActive(true);
  DoLocalTranslateX(*optionBar, UIManager::GetReferenceResolution(viewType).x / 2, 0.3f)
      .SetIsUnscaleTime(true)
      .SetCustomCurve("MainMenuOption");
  PlayClick();
}

void MainMenuView::CloseOptionBar() {
  // Mask and bar are switched off only when the slide is over; done earlier, the bar would vanish
  // at once.
  DoLocalTranslateX(*optionBar, HiddenBar(), 0.3f).SetCustomCurve("MainMenuOption").OnCompleted([this] {
    mask->SetActive(false);
    optionBar->Owner().SetActive(false);
  });
}

// What the buttons open

void MainMenuView::OpenTurnTable() {
  Hide();
  // Show runs when the view closes: it brings the groups back and counts the free turns anew.
  UIManager::OpenView(UIViewName::TurnTableView, ViewOptions{.closed = {this, &MainMenuView::Show}});
  PlayClick();
  ReportButton("luckyspinner");
}

void MainMenuView::OpenPiggybank() {
  Hide();
  UIManager::OpenView<PiggybankView>({}, {.closed = {this, &MainMenuView::Show}});
  PlayClick();
  ReportButton("piggy_bank");
}

void MainMenuView::OpenShop() {
  // The menu isn't hidden for the shop, so closing it refreshes just the red points and needs no
  // Show.
  UIUtilities::OpenShop("main_menu", ShopPage::SalePack, {this, &MainMenuView::RefreshRedPoints});
  PlayClick();
  ReportButton("shop");
}

void MainMenuView::OpenManual() {
  AudioManager::Instance().PlayAudio(AudioType::ui_suspend_common,
                                     {.name = "ui_suspend_common", .overwrite = false});
  UIManager::OpenView(UIViewName::ManualPanel);
  EventManager_::Instance().DispatchEvent(UIEvent::ButtonClick{.btnName = "LevelSelectManual"});
  ReportButton("gallery");
}

void MainMenuView::OpenTrapLab() {
  UIManager::OpenView(UIViewName::TrapLabOverviewNew);
  PlayClick();
  EventManager_::Instance().DispatchEvent(TrapLabEvent::TrapLab_Enter{.entrance = "main"});
  ReportButton("trap_shop");
}

void MainMenuView::OpenMail() {
  PlayClick();
  if (redPoint->IsActiveSelf()) {
    redPoint->SetActive(false);
    redPoint_Option->SetActive(false);
    // Without this, the next RefreshRedPoints, which follows when the mail view closes, would
    // light both points again.
    EmailManager::Instance().HasNewEmail = false;
  }
  UIManager::OpenView(UIViewName::EmailView);
}

// Saving

Task<> MainMenuView::Save() {
  // Counts from the last accepted press, whether or not that save went well, so a new try after a
  // failure has to wait too.
  if (Time::UnscaledNow() - m_lastSaveTime < SaveSpaceTime) co_return;
  m_lastSaveTime = Time::UnscaledNow();
  // Comes before the account and network checks, so that leaving at either of them doesn't undo
  // it.
  GameDataTool::Save(true);
  PlayClick();
  if (GameDataTool::IsUnsaved()) {
    UIManager::OpenView<MessageBox>({.TitleKey = "Archive", .ContentKey = "Save_Archive_Fail"});
    co_return;
  }
  if (!AccountManager::Instance().IsBind()) {
    UIManager::OpenView<MessageBox>({.TitleKey = "Archive",
                                     .ContentKey = "Not_Upload_Tip",
                                     .OnConfirm = Opens(UIViewName::AccountDetailPanel)});
    co_return;
  }
  auto& archives = DataArchiveManager::Instance();
  bool hasConflict = false;
  try {
    hasConflict = co_await archives.CheckArchiveConflict();
  } catch (const std::exception&) {
    UIUtilities::ShowTip("INTERNET_ERROR");  // the cloud's copy may be newer: it stays as it is
    co_return;
  }
  if (hasConflict) {
    UIManager::OpenView<FileSaveView>({.OnSolveConflict = {&archives, &DataArchiveManager::SolveConflict}});
    co_return;
  }
  UploadArchive(kUploadRetries);
  UIUtilities::ShowTip("Save_Archive_Success");
}

// Chains itself through the callback until an upload succeeds or no retries are left: 5 retries
// allow 6 uploads, and a failure at 0 closes the tip just as a success does. Being static and
// capturing only the number, it doesn't need the menu to be alive.
void MainMenuView::UploadArchive(int retries) {
  UIManager::OpenView(UIViewName::ArchiveSaveTipView);
  GameDataTool::Upload([retries](bool isSuccess) {
    if (!isSuccess && retries > 0)
      UploadArchive(retries - 1);
    else
      UIManager::CloseView(UIViewName::ArchiveSaveTipView);
  });
}

}  // namespace game
