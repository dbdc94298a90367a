#pragma once

#include "level/LevelViews.h"
#include "ui/UIView.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// What a round adds to its thieves, in words.
class NextRoundInfoVM : public ViewModelBase {
 public:
  TBindableObject<AI18NBO> BuffDetail;

  void UpdateBuff(const std::string& buffType, float value);
};

// The banner that announces a round.
class NextRoundTips : public UIView<NextRoundTipsParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  PoppingPart m_pop{this, ""};
  Widget<SceneObject> normalRound{this, "Image-Normal"}, superRound{this, "Image-Super"};
  Widget<Text> m_normalText{this, "Image-Normal/Image-Normal/Text (TMP)"};
  Widget<Text> m_superText{this, "Image-Super/Image-Super/Text (TMP)"};
};

}  // namespace game
