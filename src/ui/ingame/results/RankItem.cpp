/*
 * Fills a row of the leaderboard, and shows the player's own row on a different plate and, on
 * Refresh, under the name held by the account. In help mode the score, name and avatar give way to
 * the help mark.
 */
#include "ui/ingame/results/RankItem.h"

#include "challenge/LeaderboardEntryData.h"
#include "core/UIViewName.h"
#include "online/AccountManager.h"
#include "online/profile/AvatarView.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(RankItem)

void RankItem::Init() {
  const Params& row = UIParameters();
  // Stands in for a missing entry, so the lines below need no check; it must live as long as the
  // reference.
  const LevelEntryData none;
  const LeaderboardEntryData& entry = row.entry ? *row.entry : none;
  m_rank->SetText(entry.globalRank == 0 ? "" : ToText(entry.globalRank));
  m_name->SetText(entry.name);
  m_score->SetText(I18NVM::TextOfNumber(entry.score));
  for (SceneObject* part : {&m_score->Owner(), &m_name->Owner(), &m_avatarRoot->Owner()})
    part->SetActive(!row.isHelpMode);
  m_helpMode->SetActive(row.isHelpMode);
  m_ownPlate->SetActive(row.isSelf);
  m_plate->SetActive(!row.isSelf);
  m_rankUp->SetActive(row.IsRankUp);
  m_avatar.Open(UIViewName::AvatarView, m_avatarRoot,
                AvatarView::Params{.IsBindAccountAvatar = row.isSelf, .AvatarID = std::max(entry.avatar, 1)});
}

void RankItem::Refresh() {
  if (UIParameters().isSelf) m_name->SetText(AccountManager::Instance().NickName);
}

}  // namespace game
