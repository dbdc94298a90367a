#pragma once

#include "traplab/preview/TrapPreview.h"

namespace game {

// A trap's model alone, fitted into its picture. It does nothing. The view's name is "TrapModelShow".
class TrapModelUIShow : public TrapPreview {
 public:
  void Init() override;

 private:
  void OnLoaded(SceneObject& model) override;

  Widget<Transform> modelRoot{this, "ModelRoot/Stand"};
};

}  // namespace game
