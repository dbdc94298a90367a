#pragma once

#include "ui/binding/BindableProperty.h"
#include "ui/screens/levels/GlobeMark.h"

namespace game {

struct SmashEntryParams {
  Ref<Transform> TrackRoot;
  Vec3 Offset;
  Ref<Transform> FollowSphere;
};

// The button over a chapter that switches the globe between the story and the hard mode.
class SmashEntryView : public UIView<SmashEntryParams, GlobeMark> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;

  Rect RectIn(const UIRect& view) const override;

 private:
  void Switch();

  Widget<UIRect> m_root{this, "Root"};
  Widget<Button> m_toStory{this, "Root/StoryRoot"}, m_toSmash{this, "Root/SmashRoot"};
  TBindableValue<bool> m_isSmashMode;
};

}  // namespace game
