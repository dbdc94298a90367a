#pragma once

#include "engine/scene/Time.h"
#include "ui/UIView.h"

namespace game {

// Tells that the player's progress is being saved. Only where that takes a while: it lies over all else. Then
// it stays long enough to be read.
class ArchiveSaveTipView : public UIView<> {
 public:
  void Init() override {
    m_seconds = 0;
    m_tip->SetActive(false);
  }
  void Refresh() override {
    m_seconds += Time::UnscaledDelta();
    if (m_seconds > 1) m_tip->SetActive(true);
  }
  Routine HideAnimation() override {
    if (m_tip->IsActive()) co_await RealSeconds(1);
  }

 private:
  Widget<SceneObject> m_tip{this, "Tip"};
  float m_seconds = 0;
};

}  // namespace game
