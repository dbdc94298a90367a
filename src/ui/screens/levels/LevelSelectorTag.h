#pragma once

#include "core/events/ui/LevelSelecting.h"
#include "ui/ChildViews.h"
#include "ui/screens/levels/AutoLevelInfoPanel.h"
#include "ui/screens/levels/GlobeMark.h"

namespace game {

struct LevelSelectorTagParams {
  int levelIndex = 0;  // the id - 1
  Ref<Transform> target;
  Vec3 offset;
  Ref<ToggleGroup> group;
  Ref<Transform> FollowSphere;
};

// A level's number and candies, at its place on the globe. A tap opens the level's panel.
class LevelSelectorTag : public UIView<LevelSelectorTagParams, GlobeMark> {
 public:
  Vec2 windowCentre;  // of the part of the screen in which a tag unfolds its card
  FIELDS_EXTENDING(LevelSelectorTag, IUIView, windowCentre)

  enum class TagStatus { Normal, Prefer, Perfect };
  // Perfect: all candies in every mode of the globe's look; Prefer: in one of the two story modes.
  static TagStatus StatusOf(int levelID, bool isSmash);

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

  // The level and its label, in that view.
  Rect RectIn(const UIRect& view) const override;
  int LevelIndex() const { return UIParameters().levelIndex; }
  // Selects it without opening anything.
  void SetFirstActive();
  // For a level that was chosen elsewhere: its card is the one to unfold.
  void MarkSelected();
  void Unlock();

 private:
  bool IsListed() const;  // in the present mode
  void FollowMiddle();
  void OnModePassed();
  void onToggleChanged(bool isOn);
  void onOpenStateChanged();
  void OnSelectLevel(const UIEvent::SelectLevel& event);

  Widget<LevelDetailInfoVM> levelDetailVM{this, ""};
  Widget<Toggle> toggle{this, "LevelSelectorToggle"};
  Widget<SceneObject> m_normalBg{this, "LevelSelectorToggle/Image-Normal"};
  Widget<SceneObject> m_preferBg{this, "LevelSelectorToggle/Image-Prefer"};
  Widget<SceneObject> m_perfectBg{this, "LevelSelectorToggle/Image-Perfect"};
  Widget<SceneObject> m_lock{this, "Image-Lock"};
  Widget<Text> m_number{this, "Number"}, m_candies{this, "LevelSelectorToggle/Candies"};
  Widget<Transform> m_autoPanelRoot{this, "AutoPanelRoot"};
  ChildViews<AutoLevelInfoPanel> _autoView{this};
  bool firstInit = false;  // the game switches the toggle, not the player
  bool m_isStale = false;  // it may have to come or go though nothing moves
};

}  // namespace game
