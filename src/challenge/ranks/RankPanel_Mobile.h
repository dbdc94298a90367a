/*
 * Joins a scrolling board, the player's card and a notice in one view. Three bindable members
 * carry its state: rankDatas feeds the list, IsLoadingScore the cover and DetailOpen the notice's
 * mask. CurrentShownSeasonID chooses the season whose entry the card fetches.
 */
#pragma once

#include "challenge/ranks/RankRows.h"
#include "engine/interface/Toggle.h"
#include "ui/widgets/FlexibleScrollView.h"

namespace game {

// The season's board, and beside it the player's own card.
class RankPanel_Mobile : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  void BindOwnCard();
  // Static, with a Ref in place of this, because the panel can go away while the download is
  // awaited.
  static Task<> LoadDatas(Ref<RankPanel_Mobile> self, bool forceUpdate);
  Routine AnnounceSeason();
  Routine KeepAgeShown();
  void ShowAge();
  void ToggleNotice();

  Widget<PlayerRankSeasonInfoVM> playerRankSeasonInfoVM{this, ""};
  Widget<FlexibleScrollView> m_list{this, "Board/List"};
  Widget<SceneObject> m_cover{this, "Board/Loading"}, m_empty{this, "Board/Empty"};
  Widget<Text> m_age{this, "Board/LastRefresh"}, m_seasonTab{this, "Season/Text (TMP)"};
  Widget<Toggle> m_currentSeason{this, "Season"};
  Widget<Button> m_refresh{this, "Board/RefreshBtn"}, m_trophies{this, "Card/TrophyBtn"};
  // The button and the mask share one handler, so a click on the mask closes the notice that the
  // button opened.
  Widget<Button> m_detail{this, "DetailBtn", {this, &RankPanel_Mobile::ToggleNotice}},
      m_noticeMask{this, "NoticeMask", {this, &RankPanel_Mobile::ToggleNotice}};
  Widget<Transform> m_notice{this, "NoticeMask/Notice"}, m_avatarRoot{this, "Card/Avatar"};
  Widget<Text> m_season{this, "Card/Title/Text"}, m_name{this, "Card/Name"}, m_id{this, "Card/ID"};
  Widget<Text> m_rank{this, "Card/Rank/Score"}, m_score{this, "Card/Score/Score"},
      m_candy{this, "Card/Candy/Score"};
  Widget<Text> m_trophyCount{this, "Card/Trophies/Score"};

  ArrayBindableObject<RankListItem::Params> rankDatas;
  TBindableValue<bool> IsLoadingScore, DetailOpen;
  TBindableValue<int> CurrentShownSeasonID{TarnwickLeaderboard::CurrentSeason};
  // In the time of TimeManager; -1 until the first age is shown or a board comes.
  float lastRefreshTime = -1;
  // False while the notice is scaling.
  bool isNoticeAnimOk = true;
  ChildViews<> m_avatarView{this};
  RoutineHandle m_ageing;
};

}  // namespace game
