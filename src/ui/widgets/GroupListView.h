#pragma once

#include "engine/base/Math.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TweenSequence.h"
#include "ui/UIView.h"

namespace game {

struct GroupListParams {
  bool canClose = false;  // by a tap on the background
};

// The credits: who has made the game, rolling by to music.
class GroupListView : public UIView<GroupListParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  Widget<Transform> m_list{this, "List"};
  Widget<Transform> m_startPoint{this, "List/Title"}, m_endPoint{this, "List/Thanks"};
  Widget<Transform> m_pictures{this, "List/Image"};
  Widget<Button> m_background{this, "BG"};
  Vec3 m_startPos;
  PlayingAudio m_bgm;
  SoundPause m_musicPause;
  TweenSequence m_seq;
};

}  // namespace game
