/*
 * Makes the action nodes that steer chains, wait, control the level and its scenes, and give or
 * record things for the player. Most are a Do, which acts once and lets the chain go on, or an
 * Await, which is asked again until its time is up. What outlasts a step is handed to
 * TutorialManager, which holds the active chains and runs the restart. Pausing and resuming pass
 * the same flag, so the two belong together.
 */
#include "tutorial/nodes/FlowActions.h"

#include "config/ROIGlobalConfig.h"
#include "core/events/TutorialEvent.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/cards/CardManager.h"
#include "savedata/GameDataTool.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/nodes/NodeKinds.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"

namespace game::TarnwickTutorial {

namespace {

// The config keeps separate lists for props used in the level and those chosen before it.
bool IsListedProp(int itemID, bool isInGame) {
  const ROIGlobalConfig& config = ROIGlobalConfig::Get();
  return std::ranges::count(isInGame ? config.InGamePropID : config.PreSelectPropID, itemID) > 0;
}

void GiveForFree(int itemID, int count) {
  GameDataTool::ModifyROIItemCount(itemID, count, PropComeFromType::Null, PropCostForType::Null);
}

// Not at once: whoever has told of the level's end is still at work in it.
Routine RestartSoon() {
  co_await NextFrame();
  // Asked after the wait, since the level may have been left during that frame.
  if (LevelManager::Instance().IsInGame) LevelManager::Instance().Restart(true);
}

}  // namespace

// Does nothing itself, but serves as a label that jumps can name.
Node Empty() {
  return Do([] {});
}

// Holds the chain strongly, so that a script nobody else keeps is still there when the step is
// reached.
Node ActiveChain(ChainRef chain) {
  return Do([=] { TutorialManager::Instance().AddChain(chain); });
}

Node DeactivateChain(const ChainRef& chain) {
  // Chains that stop each other mustn't keep each other.
  return Do([other = std::weak_ptr(chain)] { TutorialManager::Instance().RemoveChain(other.lock()); });
}

Node InterlockKeyAction(std::shared_ptr<InterlockCondition> interLock) {
  return Do([=] { interLock->Lock(); });
}

// The first free cell in the given order wins. If there is none, useTo is left as it was, so
// callers test it before they use it.
Node SelectNodeParam(NodeParamter<Int2> useTo, std::vector<Int2> selectFrom) {
  return Do([=] {
    for (const Int2 cell : selectFrom)
      if (IsFreeTile(cell, "SelectNodeParam-Wrong Index.")) return useTo.SetValue(cell);
    Log::Error("SelectNodeParam-Select Fail!!!");
  });
}

Node WaitForTime(float time, Clock clock) {
  // The outer function runs when the step begins and makes a new timer, so a chain that repeats
  // waits the full time again.
  return Await([=] {
    return [=, timer = 0.0f]() mutable {
      return (timer += clock == Clock::Unscaled ? Time::UnscaledDelta() : Time::Delta()) >= time;
    };
  });
}

Node WaitFrame(int frame) {
  // WaitFrame(4) is done at the fourth check; 1, 0 and negative numbers are done at the first.
  return Await([=] { return [left = frame]() mutable { return --left < 1; }; });
}

Node PauseGame() {
  return Do([] { LevelManager::Instance().Pause(TutorialManager::kPauseFlag); });
}

Node ResumeGame() {
  return Do([] { LevelManager::Instance().Resume(TutorialManager::kPauseFlag); });
}

Node StartGame() { return SendEvent<LevelLogicEvent::StartLevel>(); }

// The step is over at once, while the restart itself happens a frame later.
Node RestartGame() {
  return Do([] { TutorialManager::Instance().StartRoutine(RestartSoon()); });
}

Node ReplayGame() { return RestartGame(); }

Node EnterScene(int sceneIndex) {
  const auto enter = [sceneIndex] {
    if (sceneIndex == -1)
      SceneManager::Instance().TryEnterLevelSelectingSecen();
    else
      SceneManager::Instance().TryEnterLevelScene(sceneIndex);
  };
  // The scene changes when the mask calls back, not when the step runs.
  return Do([=] { MaskView::Cover(enter); });
}

Node PlayAudio() {
  return Do([] { AudioManager::Instance().LoadLevelBGM(AudioType::normal_variation_1, true); });
}

Node StopAudio() {
  return Do([] { AudioManager::Instance().StopAllAudio(); });
}

Node BanExtraCard(bool isBan) {
  return Do([=] { CardManager::Instance().IsExtraCardBanned = isBan; });
}

Node AddGameCoin(int giveCount) {
  return Do([=] { LevelManager::Instance().Logic->IncreaseCoin(giveCount); });
}

// An item that isn't on the list for that moment is passed over without a message.
Node AddProp(int itemID, int count, bool isInGame) {
  return Do([=] {
    if (IsListedProp(itemID, isInGame)) GiveForFree(itemID, count);
  });
}

// A prop given before comes again once the count is 0. An unlisted one is neither given nor
// recorded, so it can still be given later.
Node GiveFreePropOnlyOnce(int itemID, int count, bool isInGame) {
  return Do([=] {
    if (GameDataTool::IsGiveProp(itemID) && GameDataTool::GetROIItemCount(itemID) > 0) return;
    if (!IsListedProp(itemID, isInGame)) return;
    GiveForFree(itemID, count);
    GameDataTool::AddGivenProp(itemID);
  });
}

// The record alone decides here: an item that has been used up doesn't come back.
Node GiveFreeItemOnlyOnce(int itemID, int count) {
  return Do([=] {
    if (GameDataTool::IsGiveProp(itemID)) return;
    GiveForFree(itemID, count);
    GameDataTool::AddGivenProp(itemID);
  });
}

Node AddToDoOperation(OperationTipType operation) {
  return Do([=] { GameDataTool::AddToDoOperation(static_cast<int>(operation)); });
}

Node SendTutorialStep(TutorialProfilerPoint stepPoint) {
  // Decided while the chain is built: point 128 is still sent, 129 becomes an empty step.
  constexpr int kLastPoint = 128;
  return static_cast<int>(stepPoint) <= kLastPoint ? SendEvent(TutorialEvent::OnStep{stepPoint}) : Empty();
}

}  // namespace game::TarnwickTutorial
