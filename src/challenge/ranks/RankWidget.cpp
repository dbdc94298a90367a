#include "challenge/ranks/RankWidget.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

namespace {

// In percent of the listed players. Who is alone there stands first, not last.
std::string ShareOf(int rank, int listed) {
  if (rank < 1) return "-";
  if (rank == 1 && listed == 1) return "1";
  return ToText(std::max(100 * std::min(rank, listed) / listed, 1));
}

}  // namespace

void RankWidget::InitOnce() {
  BindActiveFrom(*m_offline, IsLoadingScore);
  BindActiveFrom(*m_root, IsLoadingScore, true);
}

void RankWidget::PreInit() {
  IsLoadingScore = true;
  m_rows.Clear();
}

void RankWidget::TellPlace(int rank, int listed) {
  SetUsingFont(m_percentage).SetText(I18NVM::TextOf("Ranking_Title", ShareOf(rank, listed)));
}

}  // namespace game
