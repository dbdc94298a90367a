// The small views of the lessons.
#pragma once

#include "config/TutorialTables.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"
#include "ui/dialogs/BlurBackground.h"
#include "ui/widgets/Track3DObjectView.h"

namespace game {

namespace UIEvent {
struct EndAVG;
}

// Swallows all taps, and the way back.
class NoClickMaskView : public UIView<> {
 public:
  void Cancel() override {}
};

struct PlaceArrowParams {
  Vec3 pos;  // in the world
};

// Bobs over the cell where a trap should go.
class PlaceArrow : public Track3DObjectView<PlaceArrowParams> {
 public:
  void Init() override;
};

// Plays the guide's first dialogue, and closes at its end. Nothing opens it.
class TutorialAVGPreloadView : public UIView<> {
 public:
  void Init() override;

 private:
  void OnEndAVG(const UIEvent::EndAVG& event);
};

class TutorialCoverVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> BlackBoard;
  // True, and nothing changes, without a name.
  bool UpdateInfo(const std::string& spriteName);
};

class TutorialVM : public TutorialCoverVM {
 public:
  TBindableObject<AI18NBO> Title;
  // True, and nothing changes, when the page has no picture.
  bool UpdateInfo(const Tutorial& tutorial);
};

struct TutorialPageParams {
  Tutorial data;
};

// A picture on the blackboard: "TutorialI".
class TutorialView : public BlurBackgroundViewBase<TutorialPageParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  Widget<TutorialVM> tutorialVM{this, ""};
  Widget<Image> m_content{this, "Background/Content"};
  Widget<Text> m_title{this, "Background/Title/Text"};
  Widget<Button> m_confirm{this, "Background/ConfirmBtn"};
};

}  // namespace game
