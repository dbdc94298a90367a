/*
 * Shows the state of a running level and takes the player's commands. InitOnce ties the widgets to
 * levelInfoVM, while Init does the work of each opening: it subscribes to events, opens the cards
 * and the smaller views, and has the view model updated. The enemy count takes another way: an
 * event makes OnUpdateEnemyCount read it from GlobalInfos. Pause and speed are decided in
 * CommonGamingPanel, and the look of their buttons follows here. Clear closes or resets what
 * belongs to one opening.
 */
#include "ui/ingame/GamingPanel.h"

#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/ui/Menus.h"
#include "core/events/ui/Pause.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "level/props/CreateTrapProp.h"
#include "level/props/PropProcessorFactory.h"
#include "ui/UIAnimation.h"
#include "ui/UISpriteResources.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/dialogs/TipsView.h"
#include "ui/ingame/placing/TrapCard.h"
#include "ui/ingame/props/ItemBar.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(GamingPanel)

namespace {

void Highlight(Button& button, bool isOn) {
  button.GetComponent<Image>()->SetSprite(
      UISpriteResources::LoadSprite("InGameNew", isOn ? "inBtn_spec" : "inBtn_norm"));
}

void BindBouncing(Text& text, TBindableValue<int>& number) {
  BindValueFrom(text, number);
  // The resting scale is taken once, at binding, so that a bounce starting in the middle of
  // another doesn't take a swollen size for the normal one. Only a rise bounces: 3 to 4 does, 4 to
  // 3 doesn't.
  number.OnValueChanged(&text, [&text, rest = text.GetTransform().LocalScale()](int before, int now) {
    // The panel may be switched off in the middle of it.
    if (now > before) UIManager::Instance().StartRoutine(UIAnimation::Bounce(&text.GetTransform(), rest));
  });
}

}  // namespace

GamingPanel* GamingPanel::Opened() { return UIManager::FindOpen<GamingPanel>(UIViewName::GamingPanel); }

// Making it

void GamingPanel::InitOnce() {
  InitOriginPos();
  BindCounters();
  BindButtons();
  BindTips();
}

void GamingPanel::BindCounters() {
  BindBouncing(m_round, levelInfoVM->CurrentRound);
  BindBouncing(m_coins, levelInfoVM->Coins);
  BindValueFrom(m_totalRound, levelInfoVM->TotalRound);
  BindValueFrom(m_health, levelInfoVM->CurrentHealth);
  BindValueFrom(m_enemyLimit, levelInfoVM->EnemyCountLimit);
  BindActiveFrom(*m_fireNormal, levelInfoVM->IsCountdown, true);
  BindActiveFrom(*m_fireWarning, levelInfoVM->IsCountdown);
  levelInfoVM->IsCountdown.OnValueChanged(this, &GamingPanel::OnStartCountdown);
}

void GamingPanel::BindButtons() {
  OnClick(*m_settingBtn, [] {
    LevelManager::Instance().OpenEscPanel();
    AudioManager::Instance().PlayClickCommonAudio();
    EventManager_::Instance().DispatchEvent(UIEvent::ButtonClick{.btnName = "GamingSetting"});
  });
  OnClick(*m_pauseBtn, {this, &GamingPanel::onPause});
  OnClick(*m_accelerateBtn, {this, &GamingPanel::OnAccelerateBtnClick});
  BindSpriteFrom(m_speed, levelInfoVM->TimeScaleSprite);
}

void GamingPanel::BindTips() {
  LongPressTipHelper::ExplainOnPress(m_coinTip, "LongPressTip_Ingame_Coin");
  LongPressTipHelper::ExplainOnPress(m_roundTip, "LongPressTip_Ingame_Round");
  LongPressTipHelper::ExplainOnPress(m_healthTip, "LongPressTip_Ingame_HP");
  PointerEventTrigger::Of(m_enemyCountRoot)
      .OnPointerEnter([this] {
        // The handle is kept so that leaving the widget closes this very tip. Clear closes it as
        // well, for a panel that goes while the pointer is still over the widget.
        m_enemyCountTipView = UIManager::OpenView(
            UIViewName::Tips, TipsView::Params{.nameID = "Enemy_Count", .detailID = "Enemy_Count_Tip"},
            {.parent = m_enemyTipRoot});
      })
      .OnPointerExit([this] { UIManager::CloseView(m_enemyCountTipView); });
}

// Opening and closing

void GamingPanel::Init() {
  // Comes first, as it resets the pause flag, the speed and the trap in hand. InitButtons later
  // replaces the pause flag with the level's real state.
  CommonGamingPanel::Init();
  ListenToBars();
  ListenToCoins();
  ListenToLevel();
  SetMapHead();
  // Kept as a copy, because addHoldTrap adds to it while the level runs.
  m_holdTrapIDs = UIParameters().trapIDs;
  OpenTrapCards(m_holdTrapIDs, trapCreateBar, m_trapMaskRoot);
  OpenParts();
  levelInfoVM->UpdateVM();
  // Needs the updated view model: whether the speed button shows is read once from
  // UnLockAccelerate and isn't bound.
  InitButtons();
  // Called by hand to show the count that the level has already. It must follow OpenParts, which
  // decides whether the enemy counter is active and so whether its head may shake.
  OnUpdateEnemyCount({});
  if (LevelManager::Instance().IsHudHidden()) Hide();
}

void GamingPanel::ListenToLevel() {
  // Shares the button's handler, so the event toggles too: a second one resumes the game.
  m_subscriptions.Add<UIEvent::UIPause>({this, &GamingPanel::onPause});
  m_subscriptions.Add<LevelLogicEvent::EnemyTotalCountChanged>({this, &GamingPanel::OnUpdateEnemyCount});
  m_subscriptions.Add<TrapEvent::FinishSelectingTraps>({this, &GamingPanel::OnFinishSelectTrap});
  m_subscriptions.Add<LevelLogicEvent::AddHoldTrap>({this, &GamingPanel::addHoldTrap});
}

void GamingPanel::OpenParts() {
  // The way a level is lost decides whether the health or the enemy counter shows, never both.
  // Without rules both are hidden, and there is no item bar.
  const auto* rules = GlobalInfos::Get(LevelLogicAttribute::LevelPassSetting);
  m_healthRoot->SetActive(rules && rules->FailCondition == GameFailCondition::LoseCandy);
  m_enemyCountRoot->Owner().SetActive(rules && rules->FailCondition == GameFailCondition::EnemyCountLimit);

  const bool isDare = UIParameters().isDareMode;
  m_parts.Open(UIViewName::BuffInfosBar, buffBarRoot);
  m_tutorialBar = m_parts.Open(UIViewName::TutorialTipsBar, tutorialTipBarRoot);
  if (rules && rules->PropEnable && !LevelManager::Instance().IsTutorial())
    m_parts.Open(UIViewName::ItemBar, m_propBarRoot,
                 ItemBar::Params{.PropIDs = ROIGlobalConfig::Get().InGamePropID,
                                 .OnSelected = [this](int id) { OnCreateProp(id, false); },
                                 .OnDrag = [this](int id) { OnCreateProp(id, true); },
                                 .IsPropLimited = isDare});
  m_parts.Open(UIViewName::NextWave, m_nextWaveRoot);
  if (isDare) m_parts.Open(UIViewName::DareScoreProgress, m_scoreProgressRoot);
}

void GamingPanel::InitButtons() {
  // Asks the level, since a pause by this button may have begun before the panel opened. The false
  // from the base Init would then show the wrong button, and the next click would pause again
  // instead of resuming.
  isPause = LevelManager::Instance().IsWorkingPauseFlag("Gaming");
  SetPauseButtonState();
  m_accelerateBtn->Owner().SetActive(levelInfoVM->UnLockAccelerate.Value());
  // The base Init has put the speed back to 1, so the button starts plain.
  Highlight(m_accelerateBtn, false);
}

void GamingPanel::SetMapHead() {
  // Chapter 3 asks for "ingame_man3", and a chapter below 1 counts as 1. If there is no such
  // sprite, the first one serves.
  const auto head = UISpriteResources::LoadSprite(
      "LevelMan", Format("ingame_man{0}", std::max(1, LevelManager::Instance().CurrentChapter())));
  m_MapHead->SetSprite(head ? head : UISpriteResources::LoadSprite("LevelMan", "ingame_man1"));
}

void GamingPanel::Refresh() { m_shake.Step(m_enemyIcon, Time::Delta()); }

void GamingPanel::Clear() {
  m_holdTrapIDs.clear();
  // If a countdown is running, this change reaches OnStartCountdown, which closes the countdown
  // tip.
  levelInfoVM->IsCountdown = false;
  for (const OpenedView& view : {m_goldFlight, m_goldPack, m_enemyCountTipView, coinSettleEffect})
    UIManager::CloseView(view);
  UIManager::CloseView(UIViewName::EnemyIconBar);
  UIManager::CloseView(UIViewName::GamingAdWatch);
}

// Buttons

void GamingPanel::Cancel() { LevelManager::Instance().OpenEscPanel(); }

void GamingPanel::onPause() {
  AudioManager::Instance().PlayClickCloseAudio();
  OnPauseBtnClick();
  // Must follow OnPauseBtnClick, which flips isPause; before it, the button would show the old
  // state.
  SetPauseButtonState();
  if (isPause) ShowTopBar();  // a lesson may have hidden it
  EventManager_::Instance().DispatchEvent(UIEvent::ButtonClick{.btnName = "GamingPause"});
}

void GamingPanel::SetPauseButtonState() {
  m_continue->SetActive(isPause);
  m_pause->SetActive(!isPause);
  m_paused->SetActive(isPause);
  m_pauseBtn->GetComponent<Animator>()->SetEnabled(isPause);
  // Switching the animator off can leave the button at any size of its motion, so the scale is put
  // back by hand.
  m_pauseBtn->GetTransform().SetLocalScale(Vec3::One());
  Highlight(m_pauseBtn, isPause);
}

void GamingPanel::OnAccelerateBtnClick() {
  CommonGamingPanel::OnAccelerateBtnClick();
  // Judged by the speed that results and not by the click, so a click that the base refuses while
  // a trap is in hand leaves the look as it was.
  Highlight(m_accelerateBtn, timeScaleFactor > 1);
}

void GamingPanel::OnCreateProp(int id, bool isDrag) {
  const std::shared_ptr<APropBase> prop = PropProcessorFactory::Get(id);
  if (!prop) return;
  // Has to be set before Use. It is written for a click as well as for a drag, so that no earlier
  // value remains in the prop.
  if (auto* trapProp = dynamic_cast<CreateTrapProp*>(prop.get())) trapProp->IsDragCreate = isDrag;
  prop->Use();
}

// What the level tells

void GamingPanel::OnStartCountdown(bool, bool now) {
  // The handle is emptied before the tip closes, so m_tipUI doesn't keep a view that is gone. The
  // check below keeps a tip that is already open from being opened twice.
  if (!now)
    UIManager::CloseView(std::exchange(m_tipUI, {}));
  else if (!m_tipUI.IsOpen())
    m_tipUI = UIManager::OpenView(UIViewName::CountdownTip);
}

void GamingPanel::OnUpdateEnemyCount(const LevelLogicEvent::EnemyTotalCountChanged& event) {
  const int count = GlobalInfos::Get(LevelLogicAttribute::EnemyTotalCount);
  m_enemyCountText->SetText(ToText(count));
  // The count may change again while the last pulse is running, so each one starts from the normal
  // size.
  m_enemyCountText->GetTransform().SetLocalScale(Vec3::One());
  if (event.deltaCount > 0)
    ViewMotions::ScaleTo(m_enemyCountText->GetTransform(), 1.3f, 0.2f).SetCustomCurve("UI_Pingpong");
  // Levels that are lost by their candy have no limit, and don't show the head.
  const int limit = GlobalInfos::Get(LevelLogicAttribute::EnemyCountLimit);
  // Reaching the limit is enough: with a limit of 50, the head shakes at 50 and is still again at
  // 49.
  if (count >= limit && m_enemyCountRoot->Owner().IsActiveSelf())
    shake(0.03f, 6, false);
  else
    stopShake();
}

void GamingPanel::OnFinishSelectTrap(const TrapEvent::FinishSelectingTraps& event) {
  // The old cards go first, so that the new ones are numbered from the start.
  trapCards.Close();
  OpenTrapCards(event.trapIDs, trapCreateBar, m_trapMaskRoot);
}

void GamingPanel::addHoldTrap(const LevelLogicEvent::AddHoldTrap& event) {
  // A trap that is held already must not get a second card.
  if (std::ranges::count(m_holdTrapIDs, event.trapID) > 0) return;
  m_holdTrapIDs.push_back(event.trapID);
  // The cards already open stay, and the new one joins them. Here the event decides on the unlock
  // effect, not the level's list of trial traps.
  OpenTrapCards({event.trapID}, trapCreateBar, m_trapMaskRoot, event.isUseUnlockEffect);
}

}  // namespace game
