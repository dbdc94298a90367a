#pragma once

#include "engine/timeline/Director.h"
#include "ui/UIView.h"

namespace game {

struct DareOverShowParams {
  bool iSWin = false;
};

// The little scene with which a run ends. The challenge's scene has one for each ending, below "EndShows".
class DareOverShow : public UIView<DareOverShowParams> {
 public:
  // The lengths that a text goes through as it is typed. A coloured word or a sprite comes at once.
  static std::vector<size_t> TypingSteps(std::string_view text);

  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  static constexpr double kLastPicture = 0.99;  // of the timeline

  Routine TypeTexts();

  Widget<Button> m_mask{this, "Mask", {this, &DareOverShow::CloseSelf}};
  Widget<SceneObject> m_winTexts{this, "Win"}, m_prompt{this, "Prompt"};
  Widget<Text> m_title{this, "Win/Title"}, m_content{this, "Win/Content"};
  Ref<Director> m_director;
  bool m_hasEnded = false;
  RoutineHandle m_typing;
};

}  // namespace game
