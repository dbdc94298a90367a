/*
 * A chapter's toggle, opened with its group and a callback. Its owner can switch the mode with
 * ChangeMode without opening it again.
 */
#pragma once

#include "engine/interface/Toggle.h"
#include "ui/UIView.h"

namespace game {

struct ChapterTabParams {
  int chapterID = 0;
  Ref<ToggleGroup> group;
  Delegate<void(int chapterID, bool isStoryMode)> toggleCallback;
  bool isStoryMode = true;
};

// Chooses the chapter whose ranks are listed.
class ChapterTab : public UIView<ChapterTabParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void ChangeMode(bool isStoryMode);
  void Check() { toggle->SetIsOn(true); }
  bool IsChecked() const { return toggle->IsOn(); }

 private:
  Widget<Toggle> toggle{this, ""};
  Widget<SceneObject> highlight{this, "Highlight"};
  Widget<Image> m_picture{this, "Picture"};
  Widget<Text> ChapterIndex{this, "Index"}, ChapterName{this, "Name"};
  // What the callback is given. It follows ChangeMode, so it may differ from isStoryMode in the
  // parameters.
  bool m_isStoryMode = true;
};

}  // namespace game
