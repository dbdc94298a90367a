// The display around a running level: four bars that slide in from the edges, with candy, rounds, coins,
// cards and buttons. The sources are cut by topic: GamingPanelBars.cpp, GamingPanelCoins.cpp.
#pragma once

#include <array>

#include "core/events/CoinBagEvent.h"
#include "core/events/LevelLogicEvent.h"
#include "fx/tweens/Tween.h"
#include "ui/ingame/CommonGamingPanel.h"
#include "ui/ingame/LevelInfoVM.h"
#include "ui/ingame/hud/IconShake.h"

namespace game {

// Bars are chosen by or-ed bits, and whatever slides or places them ends in MoveBars, which
// reckons from m_barOrigins; InitOriginPos must therefore have filled that array before a bar is
// shown or hidden. SwitchSelf, HideSelf and ShowSelf work on the whole object instead and leave
// the bars where they stand. Coin rewards come in as events and go through FlyCoins, whose
// callback, made by Credit, adds them to the level when the flight closes.
class GamingPanel : public CommonGamingPanel {
 public:
  // Bits of a selector.
  static constexpr int kUpBar = 1, kBottomBar = 2, kLeftBar = 4, kRightBar = 8, kAllBars = 15;

  // None unless it is open. It may be hidden.
  static GamingPanel* Opened();

  // Drops the tween that MoveBars gives. Whoever has to know when the bars have arrived calls
  // MoveBars itself, as Hide does.
  void ShowBar(int selector, bool useTween) { MoveBars(selector, true, useTween); }
  void HideBar(int selector, bool useTween) { MoveBars(selector, false, useTween); }
  void ShowBarButNegelectRight() { ShowBar(kAllBars & ~kRightBar, true); }
  void HideBarButKeepRight();
  // Without a tween these two jump to their places, while the other named shortcuts slide.
  void ShowLeftBottomBar() { ShowBar(kLeftBar | kBottomBar, false); }
  void ShowTopBar() { ShowBar(kUpBar, true); }
  void HideTopBar();
  void ShowRightBar() { ShowBar(kRightBar, true); }
  void HideRightBar() { HideBar(kRightBar, true); }
  // Its whole object, at once.
  void SwitchSelf() { Owner().SetActive(!Owner().IsActiveSelf()); }
  // Unlike Hide, this neither moves the bars nor marks the view as hidden, so ShowSelf brings it
  // back just as it was.
  void HideSelf() { Owner().SetActive(false); }
  void ShowSelf() { Owner().SetActive(true); }
  // The head beside the count of thieves.
  void shake(float interval, float intensity, bool isFade) { m_shake.Start(interval, intensity, isFade); }
  void stopShake() { m_shake.Stop(); }
  void OnCreateProp(int id, bool isDrag);

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;
  void Show() override;
  void Hide() override;
  void Cancel() override;
  void OnAccelerateBtnClick() override;

 private:
  void BindCounters();
  void BindButtons();
  void BindTips();
  void ListenToLevel();
  void OpenParts();
  void InitButtons();
  void SetMapHead();
  void onPause();
  void SetPauseButtonState();
  void OnStartCountdown(bool before, bool now);
  void OnUpdateEnemyCount(const LevelLogicEvent::EnemyTotalCountChanged& event);
  void OnFinishSelectTrap(const TrapEvent::FinishSelectingTraps& event);
  void addHoldTrap(const LevelLogicEvent::AddHoldTrap& event);

  void ListenToBars();
  // Has to run while the bars stand where the layout put them. A second run with hidden bars would
  // take their hiding places for the origins, and showing them would no longer bring them into
  // view.
  void InitOriginPos();
  // Gives the tween of the last of them.
  Tween MoveBars(int selector, bool isShow, bool useTween);

  void ListenToCoins();
  // The number of coins is reward / worthOfOne and is only for show. landed runs when the flight's
  // view closes; with a reward of 0 no view opens and landed is not called.
  void FlyCoins(Vec3 from, int reward, int worthOfOne, float speed, Action landed);
  // Adds nothing itself: it makes the callback that does so later.
  Action Credit(int reward);
  void OnSettleRecycleTrap(const LevelLogicEvent::OnSettleRecycleTrapReward& event);
  void OnShowCoinBoomEffect();
  void ShowGoldPackAge(const CoinBagEvent::CoinBag_Create& event);
  void AddGoldPackage();

  Widget<LevelInfoVM> levelInfoVM{this, ""};
  Widget<UIRect> m_UpBar{this, "UpBar"}, m_BottomBar{this, "BottomBar"};
  Widget<UIRect> m_LeftBar{this, "LeftBar"}, m_RightBar{this, "RightBar"};
  Widget<Transform> trapCreateBar{this, "BottomBar/Traps/TrapCreateBar"};
  Widget<Transform> m_trapMaskRoot{this, "BottomBar/Traps/TrapMaskRoot"};
  // The tip root is also where a gold package flies to, and it becomes the package's parent when
  // no tutorial bar is open.
  Widget<Transform> buffBarRoot{this, "LeftBar/Buff"}, tutorialTipBarRoot{this, "LeftBar/TutorialTip"};
  Widget<Transform> m_propBarRoot{this, "RightBar/PropBarRoot"};
  // Coins for a wait that was skipped start from here.
  Widget<Transform> m_nextWaveRoot{this, "UpBar/Rounds/NextWaveRoot"};
  Widget<Transform> m_scoreProgressRoot{this, "UpBar/DareScoreProgressRoot"};
  Widget<Text> m_round{this, "UpBar/Rounds/Now"}, m_totalRound{this, "UpBar/Rounds/Max"};
  Widget<Image> m_MapHead{this, "UpBar/Rounds/MapHead"};
  // The target of the coin flights and the place of the glitter.
  Widget<Transform> m_coinRoot{this, "LeftBar/Coins"};
  Widget<Text> m_coins{this, "LeftBar/Coins/Text (TMP)-Coins"};
  Widget<SceneObject> m_healthRoot{this, "UpBar/Health"};
  Widget<Text> m_health{this, "UpBar/Health/HP"};
  Widget<Transform> m_roundTip{this, "UpBar/Rounds/Button"}, m_coinTip{this, "LeftBar/Coins/Button"};
  Widget<Transform> m_healthTip{this, "UpBar/Health/Button"};
  Widget<Transform> m_enemyCountRoot{this, "UpBar/EnemyCount"}, m_enemyIcon{this, "UpBar/EnemyCount/Head"};
  Widget<Transform> m_enemyTipRoot{this, "UpBar/EnemyCount/TipRoot"};
  Widget<Text> m_enemyCountText{this, "UpBar/EnemyCount/CurrentCount"};
  Widget<Text> m_enemyLimit{this, "UpBar/EnemyCount/MaxCount"};
  Widget<SceneObject> m_fireNormal{this, "UpBar/EnemyCount/Fire_Normal"};
  Widget<SceneObject> m_fireWarning{this, "UpBar/EnemyCount/Fire_Warning"};
  Widget<Button> m_settingBtn{this, "UpBar/OperatorGroup/Button-Setting"};
  Widget<Button> m_pauseBtn{this, "UpBar/OperatorGroup/Button-Pause"};
  Widget<SceneObject> m_continue{this, "UpBar/OperatorGroup/Button-Pause/Continue"};
  Widget<SceneObject> m_pause{this, "UpBar/OperatorGroup/Button-Pause/Pause"}, m_paused{this, "UpBar/Paused"};
  Widget<Button> m_accelerateBtn{this, "UpBar/OperatorGroup/Button-Accelerate"};
  Widget<Image> m_speed{this, "UpBar/OperatorGroup/Button-Accelerate/State"};

  ChildViews<> m_parts{this};
  // Where each bar stands when shown. Entry i belongs to bit 1 << i, so the right bar, 8, is entry
  // 3; MoveBars, InitOriginPos and kBarWays have to keep the same order.
  std::array<Vec2, 4> m_barOrigins;  // in the order of the selector's bits
  std::vector<int> m_holdTrapIDs;
  IconShake m_shake;
  // m_goldFlight and m_goldPack together keep a second gold package away while one flies or lies
  // there. coinSettleEffect is filled at Begin and emptied at Finish.
  OpenedView m_tutorialBar, m_tipUI, m_enemyCountTipView, m_goldFlight, m_goldPack, coinSettleEffect;
};

}  // namespace game
