#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

struct ChestDetailParams {
  bool isRare = false;
};

// Tells what a chest of the shop can hold.
class ChestDetail : public BlurBackgroundViewBase<ChestDetailParams> {
 public:
  void Init() override;

 private:
  Widget<Text> m_Tile{this, "Bg/Tile"}, m_Detail0{this, "Bg/Detail0"}, m_Detail1{this, "Bg/Detail1"};
  Widget<Image> icon{this, "Bg/icon"};
};

}  // namespace game
