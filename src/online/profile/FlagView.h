#pragma once

#include <memory>
#include <string>

#include "ui/UIView.h"

namespace game {

struct FlagViewParams {
  bool isBindAccountFlag = false;  // follows that of the player
  std::string FlagName;
};

// A player's flag, as a part of other views.
class FlagView : public UIView<FlagViewParams> {
 public:
  // An unknown name has the default flag.
  static std::shared_ptr<Sprite> SpriteOf(const std::string& flag);

  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  void SetSprite(const std::string& flag);
  Widget<Image> m_Img{this, "Flag"};
  std::string m_FlagName;
};

}  // namespace game
