/*
 * Works out the numbers and texts that a loading screen binds to. UpdateProgress is meant to be
 * called again and again until it returns true. UpdateTips draws from a list that it fills again
 * once it is empty.
 */
#include "ui/LoadingVM.h"

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "engine/base/Random.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(LoadingVM)
REGISTER_CLASS(GameTipsVM)

void LoadingVM::OnCreate() {
  m_text->SetBase(I18NVM::GetPlainText("Loading_LoadingText"));
  Reset();
  ProgressText = m_text;
}

bool LoadingVM::UpdateProgress(float progress, float lerpSpeed) {
  // Interpolation may only creep towards 100, so 99.2, rounded up, counts as full, and the next
  // call sets exactly 100.
  const auto isFull = [this] { return std::ceil(Progress.Value()) > 99; };
  SetPercent(isFull() ? 100 : Lerp(Progress.Value(), progress * 100, lerpSpeed));
  return isFull();
}

void LoadingVM::SetPercent(float percent) {
  Progress = percent;
  m_text->SetArgs(static_cast<int>(std::ceil(percent)));
}

void LoadingVM::UpdateProgressTips(int current, int total, std::string_view tips) {
  ProgressTips = Format("[{0}/{1}] {2}", current, total, tips);
}

void GameTipsVM::UpdateTips(int levelID) {
  m_maxLevelID = std::max(m_maxLevelID, levelID);
  // Starting from -2 again lets the tips of earlier levels back in.
  if (m_avaliableTips.empty()) m_lastAddTipLevel = -2;
  // When the highest level goes from 3 to 5, only tips that start at 4 or 5 are added.
  for (const auto& tip : CfgManager::GetTable<TipsTable>())
    if (tip.StartShowLevel <= m_maxLevelID && tip.StartShowLevel > m_lastAddTipLevel)
      m_avaliableTips.push_back(tip.Content);
  m_lastAddTipLevel = m_maxLevelID;
  if (m_avaliableTips.empty()) return;
  const auto drawn = m_avaliableTips.begin() + Random::Range(0, static_cast<int>(m_avaliableTips.size()));
  Tips = I18NVM::GetPlainText(*drawn);
  m_avaliableTips.erase(drawn);
}

}  // namespace game
