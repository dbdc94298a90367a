#include "challenge/ranks/RankWidget.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

std::string RankWidget::Percentage(int rank, size_t listed) {
  if (rank == 1 && listed == 1) return "1";  // "top 100%" would be the last place
  return ToText(std::min<size_t>(100 * static_cast<size_t>(rank) / listed, 100));
}

void RankWidget::InitOnce() {
  BindActiveFrom(*m_offline, IsLoadingScore);
  BindActiveFrom(*m_root, IsLoadingScore, true);
}

void RankWidget::ShowOwnRow(std::string_view viewName, std::any parameters, int rank, size_t listed) {
  const bool isRanked = rank > 0 && listed > 0;
  m_percentage->Owner().SetActive(isRanked);
  if (isRanked) SetUsingFont(m_percentage).SetText(I18NVM::TextOf("Ranking_Title", Percentage(rank, listed)));
  m_ownRow.Close();
  m_ownRow.Open(viewName, m_ownRoot, std::move(parameters));
}

}  // namespace game
