#pragma once

#include "traplab/preview/TrapPreview.h"

namespace game {

// A trap on a little stage. The player turns it, and a tap lets it attack.
class TrapModelShowInLab : public TrapPreview {
 public:
  void InitOnce() override;
  void Init() override;

  void TrapShowAttack();
  // Stars over the stage, for a level or for a break-up.
  void PlayGrowthEffect(bool isBreakUp);

 private:
  void OnLoaded(SceneObject& model) override;

  Widget<Transform> modelRoot{this, "ModelRoot/TrapShow/ditai"};
  Widget<SceneObject> _earth_1{this, "ModelRoot/TrapShow/ditai/dimian1x1"};
  Widget<SceneObject> _earth_2{this, "ModelRoot/TrapShow/ditai/dimian"};
  Widget<SceneObject> _wall{this, "ModelRoot/TrapShow/ditai/jiguankuai"};
  Widget<Transform> _pointEarth_1{this, "ModelRoot/TrapShow/ditai/dimian1x1/Point"};
  Widget<Transform> _pointEarth_2{this, "ModelRoot/TrapShow/ditai/dimian/Point"};
  Widget<Transform> _pointWall{this, "ModelRoot/TrapShow/ditai/jiguankuai/Point"};
};

}  // namespace game
