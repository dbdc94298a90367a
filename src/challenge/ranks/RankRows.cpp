/*
 * Fills the rows of the leaderboards in two steps. InitOnce binds texts and pictures to view
 * models, and each override calls RankRow::InitOnce, without which rank and score would stay
 * unbound. Init then hands the entry to m_player, whose values reach the widgets through the
 * bindings, and calls Dress for what depends on the kind of row.
 */
#include "challenge/ranks/RankRows.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/UIViewName.h"
#include "online/profile/AccountVM.h"
#include "online/profile/FlagView.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

REGISTER_CLASS(RankListItem)
REGISTER_CLASS(RankListItem2)
REGISTER_CLASS(RankListItem4)
REGISTER_CLASS(DareRankListItem)
REGISTER_CLASS(SelfRankItem)
REGISTER_CLASS(DareSelfRankItem)

void RankRow::InitOnce() {
  BindValueFrom(m_rank, m_player->Rank);
  BindValueFrom(m_score, m_player->ScoreString);
}

void RankRow::Init() {
  const auto& entry = UIParameters().data;
  if (!entry) return;
  // UpdateInfo is virtual, so the kind of view model decides what it takes from the entry besides
  // rank and score.
  m_player->UpdateInfo(*entry);
  Dress(*entry);
}

void RankListItem::InitOnce() {
  RankRow::InitOnce();
  BindSpriteFrom(m_icon, m_iconVM->RankIcon);
  BindActiveFrom(m_icon->Owner(), m_iconVM->ShowRankIcon);
  BindActiveFrom(*m_self, m_itemVM->IsSelf);
  BindValueFrom(m_name, m_player->PlayerName);
  BindValueFrom(m_candy, m_player->CandyCount);
}

void RankListItem::Dress(const LeaderboardEntryData& entry) {
  m_iconVM->UpdateInfo(entry);
  m_itemVM->UpdateInfo(entry.GetRank(), entry.userID);
  // The colours are copied here, not bound, so m_itemVM must have been updated first.
  m_rank->SetColor(m_itemVM->RankTextColor.Value());
  for (const auto* text : {&m_name, &m_score, &m_candy}) (*text)->SetColor(m_itemVM->InfoTextColor.Value());
}

void RankListItem2::InitOnce() {
  RankRow::InitOnce();
  BindValueFrom(m_candy, m_vm->CandyCount);
  BindSpriteFrom(m_mode, m_vm->LevelModeSprite);
}

void RankListItem2::Dress(const LeaderboardEntryData& entry) {
  m_trophy->SetActive(IsTrophyRank(entry.GetRank()));
  // Needs a level's entry: the cast to a reference throws std::bad_cast for another kind.
  const int levelID = dynamic_cast<const LevelEntryData&>(entry).levelID;
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  m_level->SetText(level ? UIUtilities::LevelNumber(*level) : "");
}

void CompactRankRow::InitOnce() {
  RankRow::InitOnce();
  BindValueFrom(m_name, m_player->PlayerName);
  BindSpriteFrom(m_flag, m_player->Flag);
  BindActiveFrom(*m_self, m_itemVM->IsSelf);
}

void CompactRankRow::Dress(const LeaderboardEntryData& entry) {
  m_itemVM->UpdateInfo(entry.GetRank(), entry.userID);
  // Rank 2 gives look 2: only Bg_2 is active, the rank's text is hidden and the colours at index 2
  // are used. Rank 7, or no rank, gives look 0 with Bg_0 and the text shown.
  const size_t look = IsPodiumRank(entry.GetRank()) ? static_cast<size_t>(entry.GetRank()) : 0;
  // All four are set each time, so that a row filled again loses its former background.
  for (size_t i = 0; i <= 3; ++i) Get<SceneObject>(Format("Bg_{0}", i))->SetActive(i == look);
  m_rank->Owner().SetActive(look == 0);
  // A colour list that is too short falls back to defaultColor.
  m_score->SetColor(look < scoreColors.size() ? scoreColors[look] : defaultColor);
  m_name->SetColor(look < playerColors.size() ? playerColors[look] : defaultColor);
}

void SelfRankItem::InitOnce() {
  RankRow::InitOnce();
  BindValueFrom(m_name, ViewModelManager::GetViewModel<AccountVM>().Nickname);
}

void SelfRankItem::Init() {
  RankRow::Init();
  // Opened even when the row has no entry, since the flag comes from the account.
  flagitem.Open(UIViewName::FlagView, m_flagRoot, FlagView::Params{.isBindAccountFlag = true});
}

void DareSelfRankItem::InitOnce() {
  RankRow::InitOnce();
  // Name and flag follow the account, not the entry, so they do not depend on a score.
  BindValueFrom(m_name, ViewModelManager::GetViewModel<AccountVM>().Nickname);
  BindSpriteFrom(m_flag, ViewModelManager::GetViewModel<AccountVM>().Flag);
}

}  // namespace game
