// A speech bubble that follows somebody for a while, clear of other bubbles and of the walls that hold traps.
#pragma once

#include <string>

#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"
#include "ui/widgets/Track3DObjectView.h"

namespace game {

class DialogBoxVM : public ViewModelBase {
 public:
  TBindableObject<AI18NBO> Dialog;
  void UpdateText(const std::string& textID);
};

struct DialogBoxParams {
  Ref<Transform> target;
  std::string dialogID;  // the key of the text
  float duration = 5;    // in real time
  Vec3 offset;           // from the target
};

class DialogBox : public Track3DObjectView<DialogBoxParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  void LookForRoom();
  void MoveBox(float share);
  std::vector<Rect> MustBeSeen(const UIRect& canvas, Vec2 head) const;

  PoppingPart m_pop{this, ""};
  Widget<DialogBoxVM> dialogBoxVM{this, ""};
  Widget<UIRect> m_box{this, "Background"}, m_tail{this, "Tail"};
  Widget<Text> m_text{this, "Background/Text (TMP)"};
  float m_nextLook = 0;
  Vec2 m_place;  // of its middle, from the speaker's head
};

}  // namespace game
