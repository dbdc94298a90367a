#pragma once

#include "challenge/ranks/ChapterTab.h"
#include "challenge/ranks/RankRows.h"
#include "ui/dialogs/BlurBackground.h"
#include "ui/widgets/FlexibleScrollView.h"

namespace game {

struct SelfRankInfoParams {
  int seasonID = 1;
};

// The player's own place in each level, chapter by chapter. It opens where it was closed.
class SelfRankInfoPanel : public BlurBackgroundViewBase<SelfRankInfoParams> {
 public:
  void UpdateRankList(int chapterID, bool isStory);
  void ChangeMode(Toggle& toggle, bool isStory);

  void InitOnce() override;
  void Init() override;

 private:
  static Task<> Load(Ref<SelfRankInfoPanel> self, int chapterID, bool isStory, CancellationSource token);
  void ShowChapter(int chapterID, bool isStory);

  PoppingPart m_background{this, "Background"};
  Widget<Transform> m_modeMark{this, "Background/Tab"};
  Widget<Toggle> m_story{this, "Background/Modes/Story"}, m_smash{this, "Background/Modes/Smash"};
  Widget<ToggleGroup> m_chapters{this, "Background/Left"};
  Widget<FlexibleScrollView> m_list{this, "Background/Right/RankList"};
  Widget<SceneObject> m_cover{this, "Background/Right/Loading"};

  ArrayBindableObject<RankListItem2::Params> rankDatas;
  ChildViews<ChapterTab> chapterTabs;
  TBindableValue<bool> IsLoadingScore;
  int currentChapterID = 1;
  std::pair<int, int> chapterRecord{1, 1};  // the last one of the story's board, and of the other
  bool isStoryMode = true;
  CancellationSource cancellation;
  RoutineHandle m_sliding;
};

}  // namespace game
