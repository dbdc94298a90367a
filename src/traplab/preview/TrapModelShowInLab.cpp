/*
 * Puts a trap on a stage that suits its size and kind, and makes it attack once when loaded and
 * again on each tap. Init chooses the ground and the mounting point and starts the load; OnLoaded
 * later places the model and starts the first attack.
 */
#include "traplab/preview/TrapModelShowInLab.h"

#include "core/GameFunction.h"
#include "core/MathExt.h"
#include "enemies/allies/AHumanoidTrapController.h"
#include "engine/picture/Camera.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/scene/Layers.h"
#include "traplab/preview/UIModuleDrag.h"
#include "traps/TrapBase.h"
#include "traps/TrapinfoConfigBase.h"

namespace game {

REGISTER_CLASS(TrapModelShowInLab)

void TrapModelShowInLab::InitOnce() {
  Get<UIModuleDrag>("Picture")->OnClick({this, &TrapModelShowInLab::TrapShowAttack});
}

void TrapModelShowInLab::Init() {
  TrapPreview::Init();
  modelRoot->SetLocalRotation({});
  // The base has already removed the former model, so without a trap the stage stays as it was but
  // empty.
  if (!UIParameters().trap) return;
  const TrapInfo& trap = UIParameters().trap->BaseInfo;
  // More than one occupied cell makes a trap large, and that goes before OnWall: a wall trap of
  // two cells stands on the large ground with the wall hidden. A wall trap of one cell shows the
  // wall together with the small ground.
  const bool isLarge = trap.Occupancy.size() > 1,
             hangs = !isLarge && EnumExt::Contains(trap.Type, TrapType::OnWall);
  _earth_1->SetActive(!isLarge);
  _earth_2->SetActive(isLarge);
  _wall->SetActive(hangs);
  Load(isLarge ? *_pointEarth_2 : hangs ? *_pointWall : *_pointEarth_1);
}

void TrapModelShowInLab::OnLoaded(SceneObject& model) {
  // The trap gets its data before TrapShowAttack at the end lets it act.
  if (TrapBase* trap = model.Get<TrapBase>()) trap->SetInfo(UIParameters().trap);
  const Pose pose = PoseOf(UIParameters().trap->BaseInfo.UIShowSetInTrapLab);
  Transform& transform = model.GetTransform();
  transform.SetLocalPosition(pose.position);
  transform.SetLocalEulerAngles({0, pose.turn, 0});
  transform.SetLocalScale(Vec3::One() * pose.scale);
  GameFunction::SetGameObjectChildrenLayer(model, Layers::Find("TrapShow"));
  TrapShowAttack();
}

void TrapModelShowInLab::TrapShowAttack() {
  // A tap can come while the model is still loading.
  if (!Model()) return;
  if (auto* trap = Model()->Get<TrapBase>()) trap->ShowOverviewAttack();
  if (auto* soldier = Model()->Get<AHumanoidTrapController>()) soldier->OverviewAttack();
}

void TrapModelShowInLab::PlayGrowthEffect(bool isBreakUp) {
  Get<ParticleSystem>(modelRoot, isBreakUp ? "Break_Though" : "level_up")->Play();
}

}  // namespace game
