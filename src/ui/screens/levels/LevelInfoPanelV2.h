/*
 * Joins a level's data, its start buttons and its child views in one panel that slides in as two
 * halves. The parameters name the level and its look; the view model turns them into the values
 * that the bound widgets show. Child views are held in separate groups because they close at
 * different moments.
 */
#pragma once

#include <string>

#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"
#include "ui/screens/levels/LevelDetailInfoVM.h"

namespace game {

// The declaration is enough to name the type in ChildViews here; the source file includes the full
// one.
class PropView;

// Level counts from 1, while the view model and the tags work with the id - 1.
struct LevelInfoPanelParams {
  int Level = 0;  // its id
  bool IsSmashMode = false;
  std::string FromPage;

  // FromPage is left out on purpose of the comparison: the same level in the same look is equal
  // from whichever page it was opened.
  bool operator==(const LevelInfoPanelParams& other) const {
    return Level == other.Level && IsSmashMode == other.IsSmashMode;
  }
};

// What the player reads of a level, and the only place where one is started.
class LevelInfoPanelV2 : public BlurBackgroundViewBase<LevelInfoPanelParams> {
 public:
  // In the mode of the globe, when that has turned to the level. The globe wakes again when it closes.
  static void TurnToAndOpen(int levelID, std::string fromPage);

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  // Takes the same way out as a tap on the mask, and so is refused too once a level is starting.
  void Cancel() override { Close(); }
  void PreClear() override;
  Routine HideAnimation() override;

 private:
  void ShowDifficulty();
  void ShowStartButtons();
  void ShowCandyProgress();
  void ShowProps();
  void ShowEnemies();
  void Start(LevelMode mode);
  // Runs as the callback of the mask, not directly from Start.
  void EnterLevel();
  void Close();
  Routine Slide(float away, float alpha);

  Widget<LevelDetailInfoVM> levelDetailVM{this, ""};
  Widget<WidgetGroup> m_cg1{this, "Bg"}, m_cg2{this, "Left"};
  Widget<Button> m_mask{this, "Mask", {this, &LevelInfoPanelV2::Close}};
  Widget<SceneObject> m_normalBg{this, "Bg/NormalBg"}, m_diffBg{this, "Bg/DiffBg"};
  Widget<SceneObject> m_normalMapBg{this, "Bg/LevelInfoRoot/LevelImgAndTile/NormalMapBg"};
  Widget<SceneObject> m_diffMapBg{this, "Bg/LevelInfoRoot/LevelImgAndTile/DiffMapBg"};
  Widget<SceneObject> m_diffTile{this, "Bg/LevelInfoRoot/LevelImgAndTile/DiffTile"};
  Widget<Text> m_title{this, "Bg/Title/Text"}, m_candyCount{this, "Bg/Candies/Count"};
  Widget<Text> m_number{this, "Bg/LevelInfoRoot/LevelImgAndTile/LevelTextInfoBg/LevelName"};
  Widget<Image> m_map{this, "Bg/LevelInfoRoot/LevelImgAndTile/LevelImg"};
  // Init shows one of the two: the story's buttons or the single one of the hard mode. Close hides
  // both.
  Widget<SceneObject> m_StartBtnRoot{this, "Bg/StartBtnRoot"}, m_SmashBtnRoot{this, "Bg/SmashBtnRoot"};
  // By mode.
  Widget<Button> m_start[3]{{this, "Bg/StartBtnRoot/NormalStart"},
                            {this, "Bg/StartBtnRoot/HardStart"},
                            {this, "Bg/SmashBtnRoot/SmashStart"}};
  Widget<Button> m_HardMask{this, "Bg/StartBtnRoot/HardMask"};
  Widget<SceneObject> m_candies{this, "Bg/Candies"};
  Widget<Transform> m_candyRoot{this, "Bg/Candies/Progress"},
      m_EnemyRoot{this, "Bg/Enemies/Viewport/Content"};
  Widget<Transform> m_energyRoot{this, "EnergyRoot"}, m_coinRoot{this, "CoinRoot"};
  Widget<SceneObject> m_props{this, "Bg/PropChoiceRoot"};
  Widget<Transform> propViewRoot{this, "Bg/PropChoiceRoot/PropViewRoot"};

  ChildViews<> m_parts{this};    // go when it begins to close
  ChildViews<> m_sliding{this};  // slide out with it
  // Kept apart because ShowProps closes and reopens it alone, without touching the other parts.
  ChildViews<PropView> m_propView{this};
  // The x of each half at home, from which Slide measures its distances.
  float m_originPosBg1 = 0, m_originPosBg2 = 0;
  // Set once Start has passed the energy check, cleared by Init.
  bool isOpenningLevel = false;
};

}  // namespace game
