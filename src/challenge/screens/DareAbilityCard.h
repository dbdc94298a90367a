#pragma once

#include "ui/UIView.h"

namespace game {

class ACardConfigBase;

struct DareAbilityCardParams {
  int abilityID = 0;
};

// One of the challenge's special rules. Holding it tells what it does.
class DareAbilityCard : public UIView<DareAbilityCardParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void Explain() const;
  Widget<Image> m_background{this, ""}, m_icon{this, "Icon"};
  Widget<Text> m_name{this, "Name"};
  std::shared_ptr<const ACardConfigBase> m_config;
};

}  // namespace game
