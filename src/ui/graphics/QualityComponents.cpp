/*
 * Lets parts of a scene follow the graphics quality through QualityManager. Binding on creation
 * calls the component at once with the present level, so it needs no first change to be right;
 * destruction unbinds it. One component switches its whole object, the other the bloom and the
 * ambient occlusion of the PostProcessing on its own object. Events can also show or hide the
 * occlusion between two changes of the level.
 */
#include "ui/graphics/QualityComponents.h"

#include "config/GlobalSetting.h"
#include "core/GlobalInfos.h"
#include "core/events/ui/Occlusion.h"
#include "engine/picture/PostProcessing.h"
#include "engine/scene/SceneObject.h"
#include "ui/graphics/QualityManager.h"

namespace game {

REGISTER_CLASS(ObjectActivationQualityController)
REGISTER_CLASS(PostProcessController)

void ObjectActivationQualityController::OnCreate() {
  QualityManager::Instance().BindGraphicsQuality(
      {this, &ObjectActivationQualityController::OnQualityChanged});
}

void ObjectActivationQualityController::OnDestroy() {
  // The manager may be gone before this object when the game ends, so it is asked for only while
  // it exists.
  if (QualityManager::Exists())
    QualityManager::Instance().UnbindGraphicsQuality(
        {this, &ObjectActivationQualityController::OnQualityChanged});
}

void ObjectActivationQualityController::OnQualityChanged(int level) {
  // With a MinActiveLevel of 1, level 0 hides the object and level 1 shows it. The binding lasts
  // until destruction, so a hidden object still hears the level that brings it back.
  Owner().SetActive(IsReverse || level >= MinActiveLevel);
}

void PostProcessController::OnCreate() {
  // Without the binding and the events, the volume keeps the effects it was set up with.
  if (!IsEffectByQuality) return;
  QualityManager::Instance().BindGraphicsQuality({this, &PostProcessController::OnQualityChanged});
  m_subscriptions.Add<UIEvent::ShowAO>({this, &PostProcessController::ShowAO});
  m_subscriptions.Add<UIEvent::HideAO>({this, &PostProcessController::HideAO});
}

void PostProcessController::OnDestroy() {
  if (QualityManager::Exists())
    QualityManager::Instance().UnbindGraphicsQuality({this, &PostProcessController::OnQualityChanged});
}

void PostProcessController::OnQualityChanged(int level) {
  PostProcessing* volume = GetComponent<PostProcessing>();
  if (volume && volume->bloom) {
    const auto& iterations = GlobalSetting::Get().BloomMaxIteration;
    volume->bloom->active = level > 0;
    // A level beyond the table keeps the iterations from before: with three entries, level 3
    // changes nothing here.
    if (level >= 0 && static_cast<size_t>(level) < iterations.size())
      volume->bloom->maxIterations = iterations[static_cast<size_t>(level)];
  }
  SetAO(GetAOState(level));
}

void PostProcessController::ShowAO() {
  // The event can't overrule the setting: at level 2 the occlusion stays off, at level 3 it comes
  // on.
  SetAO(GetAOState(GlobalInfos::Get(GameDataAttribute::Setting_GraphicsQuality)));
}

void PostProcessController::SetAO(bool isOn) {
  PostProcessing* volume = GetComponent<PostProcessing>();
  if (volume && volume->ambientOcclusion) volume->ambientOcclusion->active = isOn;
}

}  // namespace game
