#pragma once

#include "fx/tweens/TweenSequence.h"
#include "ui/UIView.h"

namespace game {

// The bag of coins that waits beside the map for a while. An advert opens it.
class GoldPackItem : public UIView<> {
 public:
  float m_neglectDestroyDelayTime = 20;
  float Scale_X = 0.8f, Scale_Y = 1.4f;
  float Duration_1 = 0.2f, Duration_2 = 0.6f;
  FIELDS_EXTENDING(GoldPackItem, IUIView, m_neglectDestroyDelayTime, Scale_X, Scale_Y, Duration_1, Duration_2)

  void Init() override;
  void Refresh() override;
  void Clear() override { m_click.StopImmediately(); }

 private:
  void Click();
  void ShowPage();

  Widget<Transform> m_package{this, "Root/Package"};
  Widget<Button> m_button{this, "Root/Bg", {this, &GoldPackItem::Click}};
  Widget<Text> m_amount{this, "Root/text/num"};
  Widget<Image> m_ring{this, "Root/timer"};
  float m_countDown = 0;
  TweenSequence m_click;
};

}  // namespace game
