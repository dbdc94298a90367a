#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "tutorial/views/Hollow.h"
#include "tutorial/views/Patience.h"
#include "ui/UIView.h"
#include "ui/widgets/PenetrateEvent.h"

namespace game {

struct FingerSetting {
  bool isFingerMove = false;
  bool isUI2Target = false;  // from the widget to the target; else from the offset to the widget
  Vec3 target;               // in the world
  Vec2 offset;
};

struct DialogTipParams {
  std::string dialogKey;
  bool useDarkMask = false;
  bool isDrakMaskTransparent = false;
  bool isHideAvatar = false;
  std::vector<Hollow> hollows;
  bool isAddOverrideCanvas = false;
  bool isForceClick = false;
  bool isUseClickMask = false;
  FingerSetting fingerSetting;
};

// What the guide says, and what he points at: the screen goes dark around it, and a finger shows what to do.
// Words and finger stand beside it, clear of the trap's buttons, the arrow, the entrances and the thieves.
// When he asks for what can't be done, TutorialEvent::LetGo follows, and the view closes.
class DialogTipView : public UIView<DialogTipParams> {
 public:
  bool HasChecked = false;  // the player has done what it asks

  // Where the finger sets off and where it arrives, on the canvas; none while it isn't shown.
  const std::optional<std::pair<Vec2, Vec2>>& FingerWay() const { return m_fingerWay; }

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void AfterAnimationInit() override;
  void Refresh() override;
  void Show() override;
  void Hide() override;
  void Cancel() override {}
  void Clear() override;

 private:
  void OnCheck() { HasChecked = true; }
  void OnCheckWhenToggle(bool) { HasChecked = true; }
  void OnMaskClick();
  bool CanBeDone() const;
  void LetGo();
  Rect Screen() const;
  // On the canvas, from its lower left corner.
  Rect WhereIs(const Hollow& hollow, Transform& target) const;
  // Arrow, entrances, candy and thieves.
  std::vector<Rect> ThingsInPlay() const;
  std::vector<Rect> RoadsAndWalls() const;
  // All buttons and words of a view, and those around a widget.
  void AddReadable(std::vector<Rect>& places, const IUIView& view) const;
  std::vector<Rect> ReadBeside(const UIRect& widget) const;
  void PlaceWords();
  std::vector<Rect> PlacesPointedAt() const;
  void Follow();
  void PlaceAnew();
  float MaskAlpha() const;
  void StartMask();
  void SetHollowPlace(UIRect& hole, const Hollow& hollow, Transform& target);
  void AddOverrideMaskForHighlightUI(UIRect& widget, const Hollow::HollowSettingForUIElement& setting);
  void HearTaps(SceneObject& widget, bool hears);
  void PlacePointer(const UIRect& widget);
  void ShowForceClickTip(UIRect& widget);
  void PlaceHand(const UIRect& widget, Vec2 start, Vec2 end);
  void SortLifted(UIViewType layer);

  Widget<UIRect> m_tip{this, "Tip"};
  Widget<UIRect> m_label{this, "Tip/TextLabel"}, m_avatar{this, "Tip/Avatar"};
  Widget<Text> m_text{this, "Tip/TextLabel/Text (TMP)"};
  Widget<UIRect> m_continue{this, "Tip/TextLabel/Continue"};
  Widget<Button> m_clickMask{this, "MaskWithHollow", {this, &DialogTipView::OnMaskClick}};
  Widget<Image> m_darkMask{this, "MaskWithHollow/Mask"};
  Widget<Transform> m_holes{this, "MaskWithHollow/HollowRoot"};
  Widget<UIRect> m_circle{this, "MaskWithHollow/HollowRoot/HollowCircle"};
  Widget<PenetrateEvent> m_pointer{this, "Pointer"};
  Widget<UIRect> m_finger{this, "Point"}, m_fingerPicture{this, "Point/Hand"};
  Widget<UIRect> m_direction{this, "PointDir"}, m_directionBar{this, "PointDir/PointDir"};

  float waitTimer_ = 0, maskOriAlpha_ = 1;
  std::string lastDialogKey_;
  std::vector<Ref<Canvas>> overrideCanvas_;
  std::vector<Ref<Component>> forceClickRaycasters_;
  Vec3 m_originAvatarLocalPos, m_originLabelLocalPos;
  std::optional<std::pair<Vec2, Vec2>> m_fingerWay;
  Ref<UIRect> m_fingered, m_forced;  // where the finger sets off, and what the player has to tap
  std::vector<Rect> m_pointedAt;     // when all was placed
  Patience m_patience;
};

}  // namespace game
