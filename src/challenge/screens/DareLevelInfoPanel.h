/*
 * Declares the challenge's entry panel and its view model. The model tells whether the challenge's
 * data is ready, which decides if the start button shows. The panel owns its props, board, profile
 * and downloaded contents as separate groups of child views, so that one can be refilled without
 * touching the others.
 */
#pragma once

#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Task.h"
#include "ui/ChildViews.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/ViewModelBase.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

class DareRankOnLevelInfo;
class PropView;

class DareLevelInfoVM : public ViewModelBase {
 public:
  TBindableValue<int> HighScore;
  TBindableValue<std::string> Rank;
  TBindableValue<bool> HasData;
  void UpdateProperties() override;
};

// Today's challenge: its thieves, rules and board, the props to take, and the chest of an earlier day.
class DareLevelInfoPanel : public BlurBackgroundViewBase<> {
 public:
  // Handed to the board's view, which Init opens.
  bool isEndless = false;
  FIELDS_EXTENDING(DareLevelInfoPanel, DimmingView, isEndless)

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;
  void Cancel() override;

 private:
  // Static, since the download may end after the panel has closed; the panel is reached only
  // through the opening.
  static Task<> Download(OpenedView opening);
  void ShowChallenge();
  void OpenDueChest();
  void Start();

  Widget<DareLevelInfoVM> m_vm{this, ""};
  Widget<Transform> m_background{this, "Bg"};
  Widget<WidgetGroup> m_left{this, "Bg/Left"}, m_right{this, "Bg/Right"};
  // Start is bound here, while the rules button gets its action in InitOnce.
  Widget<Button> m_start{this, "Bg/Right/StartBtn", {this, &DareLevelInfoPanel::Start}},
      m_rules{this, "Bg/Right/RuleBtn"};
  Widget<SceneObject> m_offline{this, "Bg/Right/OffLineText"};
  Widget<Text> m_propLimit{this, "Bg/Right/PropLimit"};
  Widget<Transform> m_propRoot{this, "Bg/Right/Props/Root"}, m_cardRoot{this, "Bg/Right/Cards"};
  Widget<Transform> m_enemyRoot{this, "Bg/Right/Enemies/Viewport/Content"};

  ChildViews<PropView> m_props{this};
  ChildViews<DareRankOnLevelInfo> m_rank{this};
  // Closed and filled again as a whole by ShowChallenge.
  ChildViews<> m_contents{this};  // thieves and cards
  ChildViews<> m_profile{this};
  // Set by Start, cleared by Init; while it is set, neither Start nor Cancel does anything.
  bool _isOpenningLevel = false;
  float m_leftHomeX = 0, m_rightHomeX = 0;
};

}  // namespace game
