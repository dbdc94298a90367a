/*
 * Decides when a requested dialogue may open, and passes the view's steps on to the graph that
 * holds it. Each request goes through Request, which loads the graph, then opens a view, reports
 * completion at once, or puts the wish in m_waiting while another dialogue is open. The view ends
 * that wait with GoOn or GiveUpWaiting. The step methods look up the canvas by dialogue id, so
 * they work only for the graph that Init took last.
 */
#include "story/dialogue/VornDialogManager.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "core/events/ui/Dialogue.h"
#include "savedata/GameDataTool.h"
#include "savedata/RunningLevel.h"
#include "story/dialogue/AVGDialogView.h"
#include "story/dialogue/VornDialogNodeCanvas.h"
#include "ui/UIManager.h"

namespace game {

namespace {
bool IsTalking() {
  return UIManager::FindOpen(UIViewName::AVGDialog) || UIManager::FindOpen(UIViewName::AVGDialogTipStyle);
}
}  // namespace

void VornDialogManager::LoadAVGView(std::string pUIViewName, bool forceOpen, Delegate<void()> OnCompleted) {
  const int levelID = RunningLevel::Get().StageID;
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  // An AVGDialogID of -1 means that the level has no dialogue; then only OnCompleted runs, without
  // EndAVG.
  if (level && level->AVGDialogID != -1)
    LoadAVGView(Format("AVG/Level{0}.asset", levelID), level->AVGDialogID, std::move(pUIViewName), forceOpen,
                std::move(OnCompleted));
  else if (OnCompleted)
    OnCompleted();
}

void VornDialogManager::LoadAVGView(std::string assetName, int id, std::string pUIViewName, bool forceOpen,
                                    Delegate<void()> OnCompleted) {
  Request({std::move(assetName), id, std::move(pUIViewName), forceOpen, std::move(OnCompleted)});
}

Task<> VornDialogManager::Request(Wish wish) {
  // Another may come first while this one is loaded.
  if (!IsTalking()) co_await Instance().Init(wish.assetName);
  if (IsTalking()) {
    Instance().m_waiting.push_back(wish);
    co_return;
  }
  if (Instance().CanvasOf(wish.id) && (wish.isForced || !GameDataTool::IsViewedAVG(wish.id))) {
    UIManager::OpenView(wish.viewName, AVGDialogParams{.dialogID = wish.id, .OnCompleted = wish.completed});
    co_return;
  }
  // A forced wish gets this far only if its id is unknown; an unforced one may also have been seen
  // already.
  if (wish.isForced) Log::Error("[AVG] {0} has no dialogue {1}", wish.assetName, wish.id);
  if (wish.completed) wish.completed();
  // A cut-scene clip forces its dialogue and may have paused the timeline until this event, so it
  // must come even when nothing was shown.
  if (wish.isForced) EventManager_::Instance().DispatchEvent(UIEvent::EndAVG{.avgID = wish.id});
}

void VornDialogManager::GoOn() {
  // The list is emptied first because Request may add to it. Once one wish opens its view, those
  // that find it open wait again.
  for (const Wish& wish : std::exchange(m_waiting, {})) Request(wish);
}

void VornDialogManager::GiveUpWaiting() {
  // Taken out first, since a callback may ask for a dialogue and so change the list.
  for (const Wish& wish : std::exchange(m_waiting, {}))
    if (wish.completed) wish.completed();
}

Task<> VornDialogManager::Init(std::string assetName) {
  // Emptied before loading, so if the file is missing all ids are unknown rather than left from
  // the last graph.
  _dialogIdTracker.clear();
  const auto canvas =
      co_await AssetsManager::Instance().GetAssetFromCacheAsync<VornDialogNodeCanvas>(assetName);
  if (!canvas) {
    Log::Warning("File not found:{0}", assetName);
    co_return;
  }
  std::set<int> seen;
  for (const int id : canvas->GetAllDialogId()) {
    if (!seen.insert(id).second) Log::Error("[AVG] {0} has the dialogue {1} twice", assetName, id);
    Instance()._dialogIdTracker[id] = canvas;
  }
}

std::shared_ptr<VornDialogNodeCanvas> VornDialogManager::CanvasOf(int dialogId) const {
  const auto found = _dialogIdTracker.find(dialogId);
  return found == _dialogIdTracker.end() ? nullptr : found->second;
}

VornDialogNodeCanvas* VornDialogManager::Find(int dialogId, const char* asked) const {
  VornDialogNodeCanvas* canvas = CanvasOf(dialogId).get();
  if (!canvas) Log::Error("{0} Not found Dialog with ID : {1}", asked, dialogId);
  // The pointer is not owned: it is good only while the tracker or someone else holds the canvas,
  // so do not keep it across an Init.
  return canvas;
}

const VornBaseDialogNode* VornDialogManager::ShowDialogWithId(int dialogIdToLoad, bool goBackToBeginning) {
  if (auto* canvas = Find(dialogIdToLoad, "ShowDialogWithId"))
    canvas->ActivateDialog(dialogIdToLoad, goBackToBeginning);
  return GetNodeForId(dialogIdToLoad);
}

const VornBaseDialogNode* VornDialogManager::GetNodeForId(int dialogIdToLoad) {
  auto* canvas = Find(dialogIdToLoad, "getNodeForId");
  return canvas ? canvas->GetDialog(dialogIdToLoad) : nullptr;
}

const VornBaseDialogNode* VornDialogManager::GiveInputToDialog(int dialogIdToLoad, int inputValue) {
  auto* canvas = Find(dialogIdToLoad, "GiveInputToDialog");
  return canvas ? canvas->InputToDialog(dialogIdToLoad, inputValue) : nullptr;
}

const VornBaseDialogNode* VornDialogManager::NextStep(int dialogIdToLoad) {
  return GiveInputToDialog(dialogIdToLoad, VornBaseDialogNode::kGoOn);
}

const VornBaseDialogNode* VornDialogManager::OptionSelected(int dialogId, int optionSelected) {
  return GiveInputToDialog(dialogId, optionSelected);
}

}  // namespace game
