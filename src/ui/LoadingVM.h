#pragma once

#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// How far loading has come, as the loading screen shows it.
class LoadingVM : public ViewModelBase {
 public:
  TBindableValue<float> Progress;  // in percent
  TBindableObject<AI18NBO> ProgressText;
  TBindableValue<std::string> ProgressTips;  // what is being loaded

  void OnCreate() override;
  // Moves the bar a share of its way towards the progress, 0 to 1; true when it is full.
  bool UpdateProgress(float progress, float lerpSpeed);
  void UpdateProgressTips(int current, int total, std::string_view tips);
  void Reset() { SetPercent(0); }

 private:
  void SetPercent(float percent);
  std::shared_ptr<I18NBO_ParamsText> m_text = std::make_shared<I18NBO_ParamsText>();
};

// The tips that the loading screen gives: each one once, before they begin again.
class GameTipsVM : public ViewModelBase {
 public:
  TBindableObject<AI18NBO> Tips;  // none when there is no tip yet

  // Another one of those that can be understood after this level.
  void UpdateTips(int levelID);

 private:
  std::vector<std::string> m_avaliableTips;
  int m_lastAddTipLevel = -2, m_maxLevelID = 0;
};

}  // namespace game
