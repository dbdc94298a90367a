/*
 * Declares the win panel and the scene objects that its timeline and the copied stand need. Those
 * are registered as fields, while the widgets are looked up by path, and OnTimelineFinish is
 * registered as an operation.
 */
#pragma once

#include <vector>

#include "core/GameTypes.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Operations.h"
#include "engine/timeline/Director.h"
#include "level/LevelViews.h"
#include "ui/UIView.h"

namespace game {

class CloneTerminalModel;

// The level is won: the candy that is left comes onto its stand, and a medal is stamped.
class LevelPassPanel : public UIView<LevelPassParams> {
 public:
  using Param = Params;

  Ref<Camera> camera;  // sees the stand, over the level
  Ref<Director> director;
  // The first two are matched by index: slot i is lit when more than i candies are left. The third
  // depends on a perfect finish alone.
  std::vector<Ref<SceneObject>> candies, shine, perfectEffect;
  Ref<Transform> modelRoot;
  // Place i takes candy i of the copied stand; the size caps how many are shown.
  std::vector<Ref<Transform>> modelCandy;
  FIELDS_EXTENDING(LevelPassPanel, IUIView, camera, director, candies, shine, perfectEffect, modelRoot,
                   modelCandy)

  void OnTimelineFinish();
  void OnContinue();
  OPERATIONS(LevelPassPanel, OnTimelineFinish)

  void Init() override;
  void Clear() override;
  void Cancel() override;

 private:
  void ShowCandies();
  void CopyStand();
  void ChooseSounds();
  void ChooseMedal();
  void StampMedal();

  Widget<Text> m_title{this, "Title"}, m_finish{this, "FinishRoot/Finish"};
  Widget<Image> m_medal{this, "FinishRoot/Finish/Medal"};
  Widget<WidgetGroup> m_newMark{this, "FinishRoot/Finish/Medal/bg"}, m_continue{this, "Continue"};
  Widget<Button> m_continueBtn{this, "Continue/Button", {this, &LevelPassPanel::OnContinue}};
  Ref<CloneTerminalModel> m_cloneTerminal;
  bool showNew = false;
};

}  // namespace game
