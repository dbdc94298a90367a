/*
 * Lays out a view that binds its parts by their paths in the template and routes two clicks: the
 * help button goes to OnHelpBtnClick and the rule mask to CloseRules.
 */
#pragma once

#include "fx/tweens/Tween.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

class PriceButton;

// Both flags start as false, so an opener that sets neither counts as coming from neither place.
struct PiggybankParams {
  bool isFromSettlementPanel = false;
  bool isFromFinalChest = false;
};

// The coins that levels have put aside for the player. From a certain sum on the bank can be broken.
class PiggybankView : public BlurBackgroundViewBase<PiggybankParams> {
 public:
  PiggybankView();
  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  void InitPanel();
  void CheckSavingStage(int deposit, int keyPoint, int most);
  void PurchaseSuccess();
  void OnHelpBtnClick();
  void CloseRules();
  void ShowRules(bool areShown);
  void GiveBack() const;

  Widget<PriceButton> m_buyBtn;
  PoppingPart m_root{this, "Root", 0.25f, 0, TweenMode::Smooth};
  // CoinRoot lies beside Root, not under it, so what is done to Root alone doesn't reach it.
  Widget<Transform> m_FillViewRoot{this, "Root/FillViewRoot"}, m_coinRoot{this, "CoinRoot"};
  Widget<Button> m_help{this, "Root/HelpBtn", {this, &PiggybankView::OnHelpBtnClick}},
      m_ruleMask{this, "Root/RuleMask", {this, &PiggybankView::CloseRules}};
  Widget<Text> m_noticeText{this, "Root/NoticeBg/Text (TMP)"},
      m_ruleNoticeText{this, "Root/RuleNotice/Bg/Text (TMP)"};
  Widget<Transform> m_rulePanel{this, "Root/RuleNotice"};
  ChildViews<> fillView{this}, coinview{this};
  Tween m_rulesClosing;
};

}  // namespace game
