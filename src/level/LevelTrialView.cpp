/*
 * Passes the player's choice of button to the callback in its parameters.
 */
#include "level/LevelTrialView.h"

#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(LevelTrialView)

void LevelTrialView::InitOnce() {
  OnClick(*m_won, [this] { End(true); });
  OnClick(*m_lost, [this] { End(false); });
}

void LevelTrialView::Init() { SetTextAndFont(*m_name, UIParameters().NameKey); }

void LevelTrialView::End(bool isWin) {
  // Copied first, so the call doesn't need the view's parameters after closing.
  const auto onEnd = UIParameters().OnEnd;
  CloseSelf();
  if (onEnd) onEnd(isWin);
}

}  // namespace game
