/*
 * Lays out the candy milestones as a scrolling row and keeps a bar beneath it in step with the
 * cells. Init fills the row and fixes LastestID, on which scrolling and the bar both depend;
 * Refresh then updates the cells that have been made and moves the bar to match where the row now
 * stands.
 */
#include "ui/screens/rewards/CandyRewardPanel.h"

#include "config/CfgManager.h"
#include "config/RewardTables.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "core/WidgetExt.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/RecyclingList.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/rewards/CandyMilestones.h"

namespace game {

REGISTER_CLASS(CandyRewardPanel)

void CandyRewardPanel::InitOnce() { OnClick(m_getAll, &CandyMilestones::ClaimAll); }

SceneObject& CandyRewardPanel::MakePack(UIRect& row) {
  SceneObject& cell = AssetsManager::Instance().GetAsset<ObjectTemplate>("Views/CandyRewardPack")->Copy(&row);
  // Kept so that Refresh can reach the cells the list has made.
  packList.emplace_back(cell.Get<CandyRewardPack>());
  return cell;
}

void CandyRewardPanel::Init() {
  GameDataTool::ResetUnreachCandyReward();
  TransformExt::SetWidth(m_fill, 0);
  m_back->Owner().SetActive(false);
  m_marker->Owner().SetActive(false);
  // The cell maker is set only while no cell exists, so opening the panel again reuses the old
  // cells.
  if (packList.empty())
    m_list->SetCells({this, &CandyRewardPanel::MakePack}, [](size_t index, SceneObject& cell) {
      cell.Get<CandyRewardPack>()->SetData(static_cast<int>(index));
    });
  // One more than the milestones, for the gap at the start.
  m_list->SetCount(CfgManager::GetTable<CandyCountRewardInfoConfigTable>().Count() + 1);
  m_candyView.Open(UIViewName::CandyCountView, m_candyRoot);
  LastestID = GameDataTool::GetCanGetPos();
  // With all milestones reached the bar is simply full, and Refresh leaves it so.
  if (LastestID < 0) TransformExt::SetWidth(m_fill, m_progress->Size().x);
  ScrollToLatest();
}

void CandyRewardPanel::ScrollToLatest() {
  // Starts one place early, so that the milestone before the latest one stays in view.
  if (LastestID >= 0) m_list->ScrollTo(static_cast<size_t>(std::max(0, LastestID - 1)));
}

void CandyRewardPanel::Refresh() {
  for (CandyRewardPack* pack : packList) pack->OnRefresh();
  m_getAll->SetInteractable(GameDataTool::CheckHasSomethingToGet());
  if (LastestID >= 0) ShowProgress();
}

void CandyRewardPanel::ShowProgress() {
  const std::vector<size_t> shown = m_list->Shown();
  // The distance between cells is measured from two of them, so fewer give no scale.
  if (shown.size() < 2) return;
  const auto latest = static_cast<size_t>(LastestID);
  // The first shown cell doesn't count as in sight unless it is the start of the row.
  const bool isInSight = (latest >= shown[1] || shown[0] == 0) && latest <= shown.back();
  m_back->Owner().SetActive(!isInSight);
  m_marker->Owner().SetActive(isInSight);
  const auto placeOf = [this](size_t cell) {
    return m_progress->InverseTransformPoint(m_list->CellOf(cell)->GetTransform().Position()).x;
  };
  const float first = placeOf(shown[0]), step = placeOf(shown[1]) - first, whole = m_progress->Size().x;
  // Extends the spacing of the shown cells to one that may be out of sight. With place 2 at -300,
  // a step of 200 and LastestID 4, the marker goes to 100.
  const float last = first + step * static_cast<float>(LastestID - static_cast<int>(shown[0]));
  TransformExt::SetLocalPositionX(m_marker, last);
  // Half the bar's width turns a place measured from its middle into a width from its left end:
  // 100, plus half a step of 100, plus 400 for a bar of 800, gives 600. The clamp keeps the fill
  // within the bar when the row is scrolled far away.
  TransformExt::SetWidth(m_fill, Clamp(last + step * ShareToNext() + whole / 2, 0, whole));
}

// How far the player has come from the last milestone to the next.
float CandyRewardPanel::ShareToNext() const {
  const auto& milestones = CfgManager::GetTable<CandyCountRewardInfoConfigTable>();
  const auto needed = [&](int id) {
    const CandyCountRewardInfoConfig* milestone = milestones.GetRecord(id);
    return milestone ? static_cast<float>(milestone->NeededCount) : 0;
  };
  // A milestone without a record counts as 0, so the way to the very first one starts from no
  // candy. Between 20 and 30, a total of 25 gives 0.5.
  return InverseLerp(needed(LastestID - 1), needed(LastestID),
                     static_cast<float>(GameDataTool::GetTotalCandyCount()));
}

}  // namespace game
