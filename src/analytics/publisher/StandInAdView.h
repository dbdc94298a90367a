#pragma once

#include "ui/UIView.h"

namespace game::Pellor {

struct StandInAdParams {
  Action OnWatched;  // when its time is up; none for an ad without a reward
};

// An ad for nothing that exists. The player watches it for a few seconds, or closes it early.
class StandInAdView : public UIView<StandInAdParams> {
 public:
  float seconds = 4;
  FIELDS_EXTENDING(StandInAdView, IUIView, seconds)

  void Init() override;
  void Refresh() override;

 private:
  Widget<Button> m_close{this, "CloseBtn"}, m_done{this, "DoneBtn", {this, &StandInAdView::CloseSelf}};
  Widget<Image> m_progress{this, "Progress/Fill"};
  Widget<SceneObject> m_hint{this, "Hint"};
  float m_watched = 0;
};

}  // namespace game::Pellor
