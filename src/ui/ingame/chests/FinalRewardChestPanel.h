/*
 * Holds what a won level hands to its final chest screen, and the widgets and state that the
 * screen works with. Taps on the mask and on the buttons arrive at private handlers, while the
 * piggy bank reports back through HideBlockBoard. The times are fields, in seconds, and can be set
 * from outside.
 */
#pragma once

#include "level/SettlementResult.h"
#include "ui/ChildViews.h"
#include "ui/ingame/chests/ChestView.h"

namespace game {

// The screen reads these again long after Init: the rewards fill the cells first and are the basis
// of the ad bonus later.
struct FinalRewardChestParams {
  std::vector<ChestRewardsConfig> rewards;  // they have been granted
  ChestType chestType = ChestType::LevelNormal;
  bool isEndClickDelay = false;
  CoinSettleInfo CoinSettleInfo_;
  DepositeSettleInfo DepositeInfo_;
  int levelIndex_ = 0;  // the level's id
  bool IsFirst_ = false;
  bool isTranslated_ = false;
};

// The last screen of a won level: its chest, the piggy bank, more for an ad, and the way on.
class FinalRewardChestPanel : public UIView<FinalRewardChestParams, ChestView> {
 public:
  // ShowCoinTime serves both the fades and the rolling numbers, so changing it shifts when the
  // buttons appear.
  float ShowCoinTime = 0.2f, MoveTime = 0.3f;
  float perItemWaitTime = 0.6f;  // while the chest drops
  // Counted from the end of the piggy bank's part, not from the opening of the screen.
  float ShowHomeBtnDelayTime = 2;
  FIELDS_EXTENDING(FinalRewardChestPanel, IUIView, ShowCoinTime, MoveTime, perItemWaitTime,
                   ShowHomeBtnDelayTime)

  void InitOnce() override;
  void Init() override;
  void Clear() override;
  void Cancel() override;

  // The piggy bank has closed.
  void HideBlockBoard(bool isRefreshDeposite);
  void ShowFinalUI() { StartRoutine(ShowOther()); }

 private:
  void OnClickMask() override;
  // Keeps the hint to go on in step with whether taps count.
  void SetCanClick(bool canClick) override;
  void ShowEndPanel() override;
  Routine ShowWithReward();
  void ShowTutorial() const;
  Routine ShowOther();
  Routine CountUpDeposit();
  void ShowPiggy(bool isFull);
  void Shake(bool isShaking);
  bool IsHomeBtnShow() const;
  void SetLeaveSign();
  void OnNextClick();
  void BackLevelSelect();
  void OpenPiggyBankPanel();
  void UseAd();
  void GrantAdBonus();

  // m_blockBoard lies over the screen while the piggy bank is open.
  Widget<SceneObject> m_continue{this, "Bg/Continue"}, m_blockBoard{this, "Mask/BlockBoard"};
  Widget<WidgetGroup> m_vip{this, "Bg/Vip"}, m_buttons{this, "Mask/ButtonGroup"};
  // Active only while the bonus can still be had, which the ad's callback relies on.
  Widget<Button> m_ad{this, "Mask/AdWatch", {this, &FinalRewardChestPanel::UseAd}},
      m_home{this, "Mask/ButtonGroup/Home", {this, &FinalRewardChestPanel::BackLevelSelect}};
  Widget<Button> m_next{this, "Mask/ButtonGroup/Next", {this, &FinalRewardChestPanel::OnNextClick}};
  Widget<Text> m_adText{this, "Mask/AdWatch/Text"};
  Widget<Transform> m_coinRoot{this, "Mask/CoinRoot"}, m_coinTarget{this, "Mask/CoinRoot/EffectReceiver"};
  Widget<WidgetGroup> m_deposit{this, "Mask/DepositeRoot"};
  Widget<Button> m_piggy{
      this, "Mask/DepositeRoot/Button", {this, &FinalRewardChestPanel::OpenPiggyBankPanel}};
  Widget<Image> m_piggyIcon{this, "Mask/DepositeRoot/IconBG/Icon"};
  Widget<Image> m_fullIcon{this, "Mask/DepositeRoot/IconBG/FullIcon"};
  Widget<SceneObject> m_fullText{this, "Mask/DepositeRoot/IconBG/FullText"};
  // Lies below Icon in the tree, which ShowPiggy switches off for a full bank.
  Widget<SceneObject> m_numbers{this, "Mask/DepositeRoot/IconBG/Icon/NumText"};
  Widget<Text> m_depositText{this, "Mask/DepositeRoot/IconBG/Icon/NumText/TextOld"};
  Widget<WidgetGroup> m_added{this, "Mask/DepositeRoot/IconBG/Icon/NumText/Add"};
  Widget<Text> m_addedText{this, "Mask/DepositeRoot/IconBG/Icon/NumText/Add/TextAdd"};

  ChildViews<> m_coins{this};
  // Set by SetLeaveSign on either way out, and reset by Init for the next showing.
  bool isNextClicked = false;
  float m_adOfferedAt = 0;
};

}  // namespace game
