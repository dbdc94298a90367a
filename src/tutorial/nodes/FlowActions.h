// Actions on other chains, on time, on the level as a whole, and on what the player owns.
#pragma once

#include "core/events/TutorialProfilerPoint.h"
#include "savedata/OperationTipType.h"
#include "tutorial/nodes/Conditions.h"

namespace game::TarnwickTutorial {

// Scaled time stands while the level is paused.
enum class Clock { Scaled, Unscaled };

Node Empty();
Node ActiveChain(ChainRef chain);
Node DeactivateChain(const ChainRef& chain);
Node InterlockKeyAction(std::shared_ptr<InterlockCondition> interLock);
// The first free tile.
Node SelectNodeParam(NodeParamter<Int2> useTo, std::vector<Int2> selectFrom);
Node WaitForTime(float time, Clock clock);
// The frame in which it begins is the first.
Node WaitFrame(int frame);

// The level

Node PauseGame();
Node ResumeGame();
Node StartGame();
Node RestartGame();
Node ReplayGame();
// -1: the globe.
Node EnterScene(int sceneIndex);
Node PlayAudio();
Node StopAudio();
Node BanExtraCard(bool isBan);

// Gifts and records

Node AddGameCoin(int giveCount);
Node AddProp(int itemID, int count, bool isInGame);
// Again only when the player has used them up.
Node GiveFreePropOnlyOnce(int itemID, int count, bool isInGame);
Node GiveFreeItemOnlyOnce(int itemID, int count);
Node AddToDoOperation(OperationTipType operation);
Node SendTutorialStep(TutorialProfilerPoint stepPoint);

}  // namespace game::TarnwickTutorial
