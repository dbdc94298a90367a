/*
 * Declares the menu as a set of widgets found by their paths in the view, plus the few values it
 * keeps between calls. The private methods follow the view's life: wiring once, refreshing, then
 * the answers to clicks. Some objects are looked up twice under different types, so that one
 * widget switches or animates what another one shows or listens to.
 */
#pragma once

#include "engine/scene/Task.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"

namespace game {

class MenuStateVM;

// Lies over the globe of the levels: what the player owns, and the ways to everything else.
class MainMenuView : public UIView<> {
 public:
  float SaveSpaceTime = 5;  // the player can't save more often
  FIELDS_EXTENDING(MainMenuView, IUIView, SaveSpaceTime)

  TBindableValue<bool> canGetNewPlayerReward;
  // From where rewards fly to their places.
  Vec3 GetStartPosition() const;

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Show() override;
  void Hide() override;
  void Cancel() override;

 private:
  void BindButtons();
  void BindStates();
  void OpenParts();
  void ShowGroups(bool isShown);

  void RefreshRedPoints();
  void RefreshPiggybank();
  void RefreshTurnTable();
  void OfferNewPlayerRewards();

  float HiddenBar() const;
  void OpenOptionBar();
  void CloseOptionBar();

  void OpenTurnTable();
  void OpenPiggybank();
  void OpenShop();
  void OpenManual();
  void OpenTrapLab();
  void OpenMail();
  // A coroutine: it waits for the cloud's answer about conflicts, and the menu goes on running
  // meanwhile.
  Task<> Save();
  static void UploadArchive(int retries);

  // Mask is the same object as m_mask: here it is switched on and off, there it takes the click
  // that closes the bar.
  Widget<SceneObject> mask{this, "Mask"}, topPart{this, "TopPart"}, rightPart{this, "RightPart"};
  Widget<SceneObject> leftDownPart{this, "LeftDownPart"};
  Widget<Transform> optionBar{this, "OptionBar"}, m_accountRoot{this, "AccountRoot"};
  Widget<Transform> m_energyRoot{this, "TopPart/EnergyRoot"}, m_coinRoot{this, "TopPart/CoinRoot"};
  Widget<Transform> m_candyRoot{this, "TopPart/CandyRoot"};
  Widget<Transform> m_quickStartRoot{this, "QuickStartRoot"}, m_challengeRoot{this, "ChallengeRoot"};

  Widget<Button> m_mask{this, "Mask"}, m_option{this, "TopPart/Option/Btn"};
  Widget<Button> m_turntable{this, "RightPart/TurntableBtn"}, m_moneybank{this, "RightPart/MoneybankBtn"};
  Widget<Button> m_rewards{this, "RightPart/NewPlayerRewardsBtn"};
  Widget<Button> m_wiki{this, "LeftDownPart/Wiki"}, m_shop{this, "LeftDownPart/Shop"};
  Widget<Button> m_trapLab{this, "LeftDownPart/TrapLab"}, m_candyReward{this, "LeftDownPart/CandyReward"};
  Widget<Button> m_setting{this, "OptionBar/Bg/SettingBtn/Btn"}, m_save{this, "OptionBar/Bg/SaveBtn/Btn"};
  Widget<Button> m_community{this, "OptionBar/Bg/CommunityBtn/Btn"};
  Widget<Button> m_email{this, "OptionBar/Bg/EmailBtn/Btn"}, m_code{this, "OptionBar/Bg/CodeBtn/Btn"};

  // OpenMail reads this point's own active flag to decide whether there is new mail to clear.
  Widget<SceneObject> redPoint{this, "OptionBar/Bg/EmailBtn/Red"},
      redPoint_Option{this, "TopPart/Option/Red"};
  Widget<SceneObject> redPoint_Shop{this, "LeftDownPart/Shop/Red"};
  Widget<SceneObject> redPoint_Traplab{this, "LeftDownPart/TrapLab/Red"};
  Widget<SceneObject> redPoint_CandyReward{this, "LeftDownPart/CandyReward/Red"};
  Widget<SceneObject> m_hasTodoRedTip_Wiki{this, "LeftDownPart/Wiki/Red"};
  Widget<Image> m_moneybankImage{this, "RightPart/MoneybankBtn/MoneybankIcon"};
  // On the same object as the icon; enabled only while the bank is full.
  Widget<Animator> m_piggyShakeAnim{this, "RightPart/MoneybankBtn/MoneybankIcon"};
  Widget<SceneObject> m_fullText{this, "RightPart/MoneybankBtn/FullText"};
  Widget<SceneObject> m_turntableFree{this, "RightPart/TurntableBtn/Free"};
  Widget<SceneObject> m_rewardsFree{this, "RightPart/NewPlayerRewardsBtn/Free"};
  Widget<MenuStateVM> m_vm{this, ""};

  ChildViews<> m_account{this};
  // Opened once in OpenParts and reset by each Init.
  OpenedView m_candyView;
  TBindableValue<std::shared_ptr<Sprite>> moneybankIcon;
  // Written by RefreshPiggybank and RefreshTurnTable; the bindings pass them on to the widgets.
  TBindableValue<bool> isFull, isFree;
  int m_openViews = 0;  // in the frame before
  // Far enough back that the first save passes: at time 0 the difference is 1000, above the 5
  // seconds.
  float m_lastSaveTime = -1000;
  bool HasShowNewPlayerRewards = false;
};

}  // namespace game
