/*
 * Shows a trap's model at rest, scaled to a common size. Init clears the turn of the stand and
 * starts the load; OnLoaded fits the model, brings it into its resting state and then disables the
 * components that aren't needed to show it.
 */
#include "traplab/preview/TrapModelUIShow.h"

#include "core/GameFunction.h"
#include "enemies/EnemyAnimator.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/scene/Layers.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapinfoConfigBase.h"
#include "traps/striking/Vine.h"

namespace game {

REGISTER_CLASS(TrapModelUIShow)

void TrapModelUIShow::Init() {
  TrapPreview::Init();
  modelRoot->SetLocalRotation({});
  if (UIParameters().trap) Load(modelRoot);
}

void TrapModelUIShow::OnLoaded(SceneObject& model) {
  const Pose pose = PoseOf(UIParameters().trap->BaseInfo.UIShowSet);
  const BoxCollider* box = model.Get<BoxCollider>();
  const float largest = box ? std::max({box->Size().x, box->Size().y, box->Size().z}) : 0;
  model.GetTransform().SetLocalPosition(pose.position);
  // Divides by the longest side of the box: sides of 2, 4 and 1 with a scale of 100 give 25, so
  // the longest side becomes 100. Without a box, or with one of size 0, the table's scale is used
  // as it is.
  model.GetTransform().SetLocalScale(Vec3::One() * (pose.scale / (largest > 0 ? largest : 1)));
  // The stand is turned, not the model, which is why Init has to reset it for the next trap.
  modelRoot->SetLocalEulerAngles({0, pose.turn, 0});
  GameFunction::SetGameObjectChildrenLayer(model, Layers::Find("Prop"));
  // These calls must come before the loop below, which disables the components that are no
  // Transform, Renderer or Animator.
  if (auto* trap = model.Get<TrapAnimatorController>()) trap->Overview();
  if (auto* vine = model.Get<Vine>()) vine->ShowUltimateStage();
  if (auto* unit = model.Get<EnemyAnimator>()) unit->SwitchTo("Idle", false);
  // What shows it goes on; what would play the game stops.
  for (Component* part : model.Components())
    if (!part->As<Transform>() && !part->As<Renderer>() && !part->As<Animator>()) part->SetEnabled(false);
}

}  // namespace game
