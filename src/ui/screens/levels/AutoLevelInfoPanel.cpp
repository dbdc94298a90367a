/*
 * Unfolds the card by scaling its root's width from 0 to 1 and folds it back; ShowPage fills it
 * for one level, and the name is rewritten when the language changes.
 */
#include "ui/screens/levels/AutoLevelInfoPanel.h"

#include "fx/tweens/TransformTweenExtension.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"
#include "ui/screens/levels/LevelInfoPanelV2.h"

namespace game {

REGISTER_CLASS(AutoLevelInfoPanel)

void AutoLevelInfoPanel::InitOnce() {
  // It stays unfolded below the settings.
  ViewModelManager::GetViewModel<I18NVM>().Language.OnValueChanged(this, &AutoLevelInfoPanel::ShowName);
}

void AutoLevelInfoPanel::ShowName() {
  SetUsingFont(_levelName)
      .SetText(levelDetailVM->LevelIDText.Value() + " " + TitleOfLevel(levelID, m_isSmash));
}

void AutoLevelInfoPanel::ShowPage(int index, LevelMode mode) {
  ShowingPanel = this;
  // While unfolded, further calls leave the content alone, so HidePage has to come before another
  // level can be shown.
  if (std::exchange(isScrolled, true)) return;
  m_Root->SetLocalScale({0, 1, 1});
  Fold(1, 0.25f);
  m_isSmash = mode == LevelMode::Hard;
  // Indices start at 0, level IDs at 1: index 4 is level 5.
  levelID = index + 1;
  levelDetailVM->Describe(index);
  ShowName();
  m_badges->Show(levelID, m_isSmash);
}

void AutoLevelInfoPanel::HidePage(float seconds) {
  // Another card may have taken over already, and its claim must stay.
  if (ShowingPanel == this) ShowingPanel = nullptr;
  isScrolled = false;
  if (seconds >= 0.05f) return Fold(0, seconds);
  // Else a running unfold would widen the root again.
  StopAllTweenImmediately(m_Root);
  m_Root->SetLocalScale({0, 1, 1});
}

void AutoLevelInfoPanel::Fold(float width, float seconds) {
  DoScale(m_Root, {width, 1, 1}, seconds, TweenMode::Smooth)
      .SetCustomCurve("ResilienceLite")
      .SetIsUnscaleTime(true);
}

// Until the globe opens anew. It keeps its place, or a neighbour's card would offer another level there.
void AutoLevelInfoPanel::OpenLevel() {
  LevelInfoPanelV2::TurnToAndOpen(levelID, "autoInfoPanel");
  Hide();
}

}  // namespace game
