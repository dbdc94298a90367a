#pragma once

#include "core/events/ui/Loading.h"
#include "ui/LoadingVM.h"
#include "ui/UIView.h"

namespace game {

struct LoadingParams {
  int sceneIndex = 0;
};

// What is seen while one scene goes and the next one comes: how far it is, a tip, and a thief on his way.
class LoadingView : public UIView<LoadingParams> {
 public:
  float lerpSpeed = 0.2f;  // the share of its way that the bar moves in a frame
  FIELDS_EXTENDING(LoadingView, IUIView, lerpSpeed)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  void OnProgress(const UIEvent::LoadingProgress& event) { m_currentProgress = event.progress; }
  void OnContents(const UIEvent::LoadingContents& event);
  void ShowEnemy();
  void TakeEnemy(SceneObject& model);

  Widget<LoadingVM> m_loadingVM{this, ""};
  Widget<GameTipsVM> m_gameTipsVM{this, ""};
  Widget<Slider> m_bar{this, "Processer"};
  Widget<Text> m_percent{this, "Processer/ProcessText"}, m_contents{this, "Processer/ProcessTips"};
  Widget<Text> m_tip{this, "Tips/Content"};
  Widget<Transform> m_modelRoot{this, "ModelRoot"};
  Widget<UIRect> m_modelShadow{this, "ModelShadow"};

  float m_currentProgress = 0;
  Ref<SceneObject> m_enemyModel;
  Ref<SceneObject> m_enemyPelvis;  // what the shadow follows
};

}  // namespace game
