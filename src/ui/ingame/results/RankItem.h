#pragma once

#include <memory>

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

class LeaderboardEntryData;

struct RankItemParams {
  std::shared_ptr<const LeaderboardEntryData> entry;  // none leaves the row empty
  bool isSelf = false;
  bool isHelpMode = false;
  bool IsRankUp = false;
};

// A row of the leaderboard beside a result.
class RankItem : public UIView<RankItemParams> {
 public:
  void Init() override;
  void Refresh() override;

 private:
  Widget<Text> m_score{this, "Text (TMP)_Score"}, m_name{this, "Name"}, m_rank{this, "Text (TMP)_Rank"};
  Widget<Transform> m_avatarRoot{this, "Header"};
  Widget<SceneObject> m_helpMode{this, "HelpMode"}, m_ownPlate{this, "Shadow"}, m_plate{this, "Image"};
  Widget<SceneObject> m_rankUp{this, "RankUp"};
  ChildViews<> m_avatar{this};
};

}  // namespace game
