// Labels for developers that lie above everything. A play script places them:
//
//   overlay info "build 12"
//   overlay gyroscope
#pragma once

#include <string>

#include "core/TMonoSingleton.h"

namespace game {

// A line of text in the upper left corner.
class AdditionalInfoGUI : public TMonoSingleton<AdditionalInfoGUI> {
 public:
  std::string info;
  FIELDS(AdditionalInfoGUI, info)
  void OnLateFrame() override;

 private:
  Ref<Text> m_label;
};

// Would turn its object with the device. A computer has no gyroscope, so it only tells that.
class Gyroscope : public Component {
 public:
  void OnStart() override;
};

}  // namespace game
