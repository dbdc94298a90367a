// Shows a dialogue, with the speakers to the left and the right. VornDialogManager opens it.
#pragma once

#include <array>
#include <string>

#include "core/events/AVGEvent.h"
#include "fx/tweens/Tween.h"
#include "story/dialogue/AVGDialogVM.h"
#include "ui/UIView.h"

namespace game {

struct AVGDialogParams {
  int dialogID = 0;
  Action OnCompleted;  // however it closes
};

// All but the place of the line, which the two layouts differ in.
class AVGDialogViewBase : public UIView<AVGDialogParams> {
 public:
  // Overrides run this too.
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;
  // As after its last line: the camera comes back, and a cut-scene that waits goes on.
  void Finish();

 protected:
  void ShowLineIn(Text& text);

  Widget<AVGDialogVM> avgDialogVM{this, ""};

 private:
  void Next();
  void CloseAndTell();
  void MulityNext(const AVGEvent::AVGNext& choice);
  void BackShowContainer(const VornBaseDialogNode& node);
  void Highlight(Image& speaker, Image& listener);
  void HidePortraits();

  Widget<Image> m_left{this, "LAvator"}, m_right{this, "RAvator"};
  Widget<SceneObject> textContainer{this, "TextContainer"};
  Widget<SceneObject> m_leftBox{this, "TextContainer/LBG"}, m_rightBox{this, "TextContainer/RBG"};
  Widget<UIRect> ButtonParent{this, "Buttons"};
  Widget<Button> CommitBtn{this, "Commit"};
  Vec3 ordinalScale;
  Tween TextTween;
  bool m_isOver = false;  // not only left
};

class AVGDialogView : public AVGDialogViewBase {
 public:
  void InitOnce() override;

 private:
  Widget<Text> m_line{this, "TextContainer/Content"};
  Widget<SceneObject> m_more{this, "TextContainer/More"};  // the player has to go on, not to answer
};

// Small, for a remark during a cut-scene.
class AVGDialogTipStyleView : public AVGDialogViewBase {
 public:
  void InitOnce() override;

 private:
  Widget<Text> m_leftLine{this, "TextContainer/LBG/TextLabel/Content"};
  Widget<Text> m_rightLine{this, "TextContainer/RBG/TextLabel/Content"};
};

struct AVGChoiceParams {
  int avgEvents = 0;
  std::string text;
  int choiceIndex = 0;
};

// One of the player's answers.
class AVGChoiceButtonView : public UIView<AVGChoiceParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  Widget<Button> button{this, ""};
  Widget<Text> text{this, "Text (TMP)"};
};

}  // namespace game
