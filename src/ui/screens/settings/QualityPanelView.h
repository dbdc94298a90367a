#pragma once

#include <optional>

#include "ui/UIView.h"
#include "ui/graphics/QualityManager.h"

namespace game {

// Offers five presets of the picture, and recommends the one that this start has measured. The player sees
// each at once, and has the former settings back unless one is confirmed. The view's name is "QualityPanel".
class QualityPanelView : public UIView<> {
 public:
  static constexpr int activeSelevtQualityLevel = 2;
  // A device that has been measured below this level has no choice: the view closes at once. Only the first
  // start measures it.
  static bool IsOffered();

  void InitOnce() override;
  void Init() override;
  void Clear() override;
  void OnApplicationPause(bool isPaused) override;

 private:
  void Choose(int preset);
  void Confirm();

  Widget<Transform> contentRoot{this, "Panel/Options"};
  Widget<Text> Notice{this, "Panel/Notice"};
  Widget<Button> m_confirm{this, "Panel/ConfirmBtn", {this, &QualityPanelView::Confirm}};
  std::optional<PictureSettings> m_former;  // until a preset is confirmed
};

}  // namespace game
