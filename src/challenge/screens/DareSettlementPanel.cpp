/*
 * Presents a run's result. Init has the view model take the result, and ShowAnimation counts the
 * score up part by part before the grade, the board and the way on.
 */
#include "challenge/screens/DareSettlementPanel.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(DareSettlementPanel)

void DareSettlementPanel::InitOnce() {
  ResultView::InitOnce();
  BindActiveFrom(*m_chest, m_vm->IsShowRewardBox);
  BindValueFrom(m_roundText, m_vm->RoundScore, &I18NVM::TextOfNumber);
}

void DareSettlementPanel::Init() {
  // This has to come first, as the title below reads IsWin from the model.
  m_vm->GetInfo(UIParameters().settlementResult, UIParameters().isEndless);
  SetTextAndFont(m_titleText, m_vm->IsWin.Value() ? "Challenge_Over_win" : "Challenge_Over_fail");
}

Routine DareSettlementPanel::ShowAnimation() {
  // Each roll starts where the last ended: 300 for rounds, 50 for coins and a total of 400 roll 0
  // to 300, 350 and 400.
  const int rounds = m_vm->RoundScore.Value(), withCoins = rounds + m_vm->CoinCount.Value();
  co_await ShowScore(0, {m_round, m_coin, m_candy});
  co_await RollScore(m_round, 0, rounds);
  co_await RealSeconds(animationParam.ScoreWaitTime);
  co_await RollScore(m_coin, rounds, withCoins);
  co_await RealSeconds(animationParam.ScoreWaitTime);
  co_await RollScore(m_candy, withCoins, m_vm->Score.Value());
  co_await StampGrade();
  co_await ShowBoard();
  ShowCommunity();
  LetContinue();
}

void DareSettlementPanel::GoOn() {
  // The action is copied, so it stays whole even if it closes this panel.
  if (const Action callBack = UIParameters().callBack) callBack();
}

}  // namespace game
