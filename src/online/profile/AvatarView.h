#pragma once

#include "ui/UIView.h"

namespace game {

struct AvatarViewParam {
  bool IsBindAccountAvatar = false;  // follows that of the player
  int AvatarID = 0;
};

// A player's portrait, as a part of other views.
class AvatarView : public UIView<AvatarViewParam> {
 public:
  // None for an unknown id.
  static std::shared_ptr<Sprite> SpriteOf(int id);

  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  // An unknown id shows nothing.
  void SetSprite(int id);
  Widget<Image> m_avatar{this, "Avatar"};
  int m_id = -1;
};

}  // namespace game
