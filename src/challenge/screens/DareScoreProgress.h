#pragma once

#include "engine/picture/ParticleSystem.h"
#include "fx/tweens/TweenSequence.h"
#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"

namespace game {

// How far the run's score is from its next chest.
class DareScoreProgress : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override { _sequence.StopImmediately(); }

 private:
  static constexpr float effectFactor = 420, effectFix = 10;  // the way of the bar's tip, and where it begins

  void CheckProgress();
  void OnStageChanged(int old, int stage);
  void SetPictures();
  void ChangePictures();
  void ShowFull(bool isFull);

  Widget<Image> m_bar{this, "Bar/Fill"}, m_box{this, "Box"};
  Widget<UIRect> m_tip{this, "Bar/Tip"};
  Widget<Text> m_scoreText{this, "Bar/Score"};
  Widget<SceneObject> m_stars{this, "Box/Stars"};
  Widget<ParticleSystem> m_reached{this, "Box/Reached/Stars"};

  TBindableValue<int> _score, _stageValue;
  std::vector<int> _scoreStagePoint;
  float _lastPercent = 0;
  TweenSequence _sequence;
};

}  // namespace game
