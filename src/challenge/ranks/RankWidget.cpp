#include "challenge/ranks/RankWidget.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

void RankWidget::InitOnce() {
  BindActiveFrom(*m_offline, IsLoadingScore);
  BindActiveFrom(*m_root, IsLoadingScore, true);
}

void RankWidget::PreInit() {
  IsLoadingScore = true;
  m_rows.Clear();
}

// Whoever is in the lower half isn't told so.
void RankWidget::TellPlace(int rank, int listed) {
  const bool isGood = rank > 0 && 2 * rank <= listed;
  m_percentage->Owner().SetActive(isGood);
  if (isGood)
    SetUsingFont(m_percentage).SetText(I18NVM::TextOf("Ranking_Title", std::max(100 * rank / listed, 1)));
}

}  // namespace game
