/*
 * Declares the panel for a new trap, whose timings are data fields beside the widgets they drive.
 * The picture has two images for the reveal, and both the mask button and Cancel end in the same
 * guarded exit.
 */
#pragma once

#include "fx/tweens/Tween.h"
#include "level/LevelViews.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/ingame/trapinfo/TrapIconVM.h"

namespace game {

// Presents a trap that the player has just got.
class GamingNewTrapPanel : public UIView<GamingNewTrapParams> {
 public:
  using Param = Params;

  // Lengths of the steps in seconds, taken one after another by ShowAnimation. With these defaults
  // it lasts 0.15 + 0.2 + 0.3 + 0.3 + 0.2, plus a fixed 0.8 at the end: 1.95 seconds.
  struct AnimationParam {
    float ShowTrapDuration = 0.15f, TrapDisplatWaitTime = 0.2f, TrapDisplayTime = 0.3f;
    float MoveDuration = 0.3f, ShowNewDuration = 0.2f;
    FIELDS(AnimationParam, ShowTrapDuration, TrapDisplatWaitTime, TrapDisplayTime, MoveDuration,
           ShowNewDuration)
  };
  AnimationParam animationParam;
  FIELDS_EXTENDING(GamingNewTrapPanel, IUIView, animationParam)

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void AfterAnimationInit() override;
  void Cancel() override;

 private:
  Tween ShowOutline();
  Tween Reveal();

  Widget<TrapIconVM> m_vm{this, ""};
  Widget<Button> m_mask{this, "Mask", {this, &GamingNewTrapPanel::Cancel}};
  Widget<Transform> m_leftRoot{this, "BG/Icon"}, m_trapPropertyRoot{this, "BG/Detail/Property"};
  Widget<Image> m_iconImg{this, "BG/Icon/Icon"}, m_iconSubImg{this, "BG/Icon/Icon_Sub"};
  Widget<Image> m_shineImg{this, "BG/Icon/Shine"}, m_typeImg{this, "BG/Name/Type"};
  Widget<WidgetGroup> m_new{this, "BG/Icon/New"}, m_rightCG{this, "BG/Detail"}, m_nameCG{this, "BG/Name"};
  Widget<Text> m_name{this, "BG/Name/TrapName"}, m_detail{this, "BG/Detail/Detail"};
  Widget<Text> m_story{this, "BG/Detail/Story"};
  Widget<SceneObject> m_continue{this, "BG/Continue"};
  ChildViews<> m_trapPropertyView{this};
  float m_leftRootOriginPosX = 0, m_rightRootOriginPosX = 0;
  // True from Init to AfterAnimationInit; Cancel returns early meanwhile.
  bool m_isInAnimation = false;
};

}  // namespace game
