/*
 * Shows the progress of a scene change, with a tip and a random thief walking above his shadow.
 * Loading events only store the progress to reach or pass texts to the view model; Refresh() moves
 * the bar towards that goal and announces when it is there. The thief's model loads
 * asynchronously, so the rest of the view has to work without one.
 */
#include "startup/screens/LoadingView.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/GlobalInfos.h"
#include "core/WidgetExt.h"
#include "core/assets/AssetsManager.h"
#include "enemies/EnemyInfoTemp.h"
#include "engine/base/Random.h"
#include "engine/scene/Layers.h"
#include "fx/sound/AudioManager.h"
#include "traps/chemistry/MaterialContainer.h"
#include "ui/SceneManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(LoadingView)

namespace {

// One of those that the player has met, and a boss only when there is nobody else.
const EnemyInfo* DrawEnemy() {
  constexpr int kFirst = 1;
  const EnemyInfoTable table = CfgManager::GetTable<EnemyInfoTable>();
  std::vector<const EnemyInfo*> known, bosses;
  for (const int id : GlobalInfos::Get(GameDataAttribute::EnemyRecord))
    if (const EnemyInfo* enemy = table.GetRecord(id))
      (enemy->Type == EnemyType::Boss ? bosses : known).push_back(enemy);
  // Bosses count only if the record holds no one else; an empty record leaves the enemy with ID 1.
  if (known.empty()) known = bosses;
  if (known.empty()) return table.GetRecord(kFirst);
  return known[static_cast<size_t>(Random::Range(0, static_cast<int>(known.size())))];
}

}  // namespace

void LoadingView::InitOnce() {
  BindValueFrom(m_bar, m_loadingVM->Progress);
  BindValueFrom(m_percent, m_loadingVM->ProgressText);
  BindValueFrom(m_contents, m_loadingVM->ProgressTips);
  BindValueFrom(m_tip, m_gameTipsVM->Tips);
}

void LoadingView::Init() {
  m_subscriptions.Add<UIEvent::LoadingProgress>({this, &LoadingView::OnProgress});
  m_subscriptions.Add<UIEvent::LoadingContents>({this, &LoadingView::OnContents});
  const int scene = UIParameters().sceneIndex;
  const bool isLesson = scene >= SceneIndex::Tutorial && scene < SceneIndex::Dare;
  // Lessons share entry 0, and other scenes are shifted by one to keep clear of it: scene 4, if no
  // lesson, asks for 5.
  m_gameTipsVM->UpdateTips(isLesson ? 0 : scene + 1);
  ShowEnemy();
  AudioManager::Instance().StopAllAudio();
  // Otherwise the bar would head for the value that the last loading ended with.
  m_currentProgress = 0;
}

void LoadingView::OnContents(const UIEvent::LoadingContents& event) {
  m_loadingVM->UpdateProgressTips(event.currentIndex, event.totalCount, event.tips);
}

void LoadingView::ShowEnemy() {
  // Hidden until TakeEnemy() has a model, so that no shadow lies there alone.
  m_modelShadow->Owner().SetActive(false);
  const EnemyInfo* enemy = DrawEnemy();
  if (!enemy) return;
  // The screen may have closed when the model comes, or be open for another scene.
  const auto take = [opened = OpenedView(this), this](SceneObject* model) {
    // Clear() destroys only the model in m_enemyModel, so one that comes too late has to go here.
    if (opened.IsOpen() && model)
      TakeEnemy(*model);
    else
      AssetsManager::Instance().DestroyGameobject(model);
  };
  AssetsManager::Instance().InstantiateAsync(enemy->Res, {}, Quat(), take, m_modelRoot);
}

void LoadingView::TakeEnemy(SceneObject& model) {
  m_enemyModel = &model;
  m_modelShadow->Owner().SetActive(true);
  model.GetTransform().SetLocalPosition({});
  model.GetTransform().SetLocalRotation(Quat());
  GameFunction::SetGameObjectChildrenLayer(model, Layers::Find("UI"));
  m_enemyPelvis = GameFunction::GetGameObjectInChildrenByName(&model, "Pelvis", true);
  if (auto* materials = model.Get<MaterialContainer>()) materials->SetEnabled(false);
}

void LoadingView::Refresh() {
  if (m_loadingVM->UpdateProgress(m_currentProgress, lerpSpeed))
    return EventManager_::Instance().DispatchEvent<UIEvent::ProgressBarFinished>();
  // A model without a "Pelvis" is followed by its own position.
  const SceneObject* walker = m_enemyPelvis ? m_enemyPelvis : m_enemyModel;
  if (!walker) return;
  // The world position becomes one local to this view, and only its x is used: the shadow slides
  // sideways but keeps its height.
  const Vec3 place = GetTransform().InverseTransformPoint(walker->GetTransform().Position());
  TransformExt::SetAnchoredPositionX(m_modelShadow, place.x);
}

void LoadingView::Clear() {
  m_loadingVM->Reset();
  AssetsManager::Instance().DestroyGameobject(m_enemyModel);
  m_enemyModel = nullptr;
}

}  // namespace game
