/*
 * Declares two small views, one for a medal and one for a cup, with the parameters that select
 * their picture and name; NewMedalPanel opens them as its children.
 */
#pragma once

#include "core/GameTypes.h"
#include "ui/UIView.h"

namespace game {

struct MedalParams {
  LevelMode Mode{};
  int Type = 0;  // 1 passed, 2 with all candies
};

class MedalView : public UIView<MedalParams> {
 public:
  void Init() override;
  void Clear() override;

 private:
  Widget<Image> m_image{this, ""};
  Widget<Text> m_name{this, "Name"};
};

struct CupParams {
  int CupType = 0;
};

class CupView : public UIView<CupParams> {
 public:
  void Init() override;
  void Clear() override;

 private:
  Widget<Image> m_image{this, ""};
  Widget<Text> m_name{this, "Name"};
};

}  // namespace game
