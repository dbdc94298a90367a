// What the level tells the views that it opens, which stand above it:
//
//   UIManager::OpenView(UIViewName::NextRoundTips, NextRoundTipsParams{.duration = 2});
#pragma once

#include <functional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/GameTypes.h"
#include "level/SettlementResult.h"
#include "savedata/ChestType.h"
#include "ui/IUIView.h"

namespace game {

class TrapBase;

struct LevelTitleParams {
  int Level = 0;
  LevelMode Mode = LevelMode::Easy;
  float Duration = 0;
  std::string LevelNameKey;  // in place of the level's own title
};

struct ReSelectPropParams {
  int Status = 0;  // 0: the level begins; 1: it is to begin again, and closing the panel leaves it
  Delegate<void(const std::set<int>& propIDs)> callback;
  bool IsFreezenProp = false;  // the props stay as they are
  Action CloseCB;              // the player hasn't confirmed
};

struct ApplyPropParams {
  std::vector<int> PropIDs;
  Action OnCompleted;
};

struct TrapSelectingParams {
  std::vector<int> viewedTraps;
  std::vector<int> holdTraps;
  std::vector<int> trialTraps;  // lent for this level
  int trapNum = 0;              // slots
  std::vector<int> showTraps;
  std::vector<int> selectedTraps;
  std::set<int> bannedTraps;
  bool isShowBackBtn = true;
  Action onCompleted;
};

struct TrapPackTryUseParams {
  bool isFirstOpenInLevel = false;
  int replayTimes = 0;  // of this level, in a row
  bool hasRevived = false;
  LevelMode levelMode = LevelMode::Easy;
};

struct PreparationParams {
  bool isPreview = false;  // a way back in place of the start
};

struct GamingPanelParams {
  std::vector<int> trapIDs;
  std::vector<int> trialTraps;            // lent for this level
  bool isNeglectOfSelectingTrap = false;  // the player hasn't chosen: cards of lent traps unlock here
  bool isDareMode = false;
  std::set<int> bannedTraps;
};

struct NextRoundTipsParams {
  float duration = 3;
  bool isSuperRound = false;
};

struct TrapOperationParams {
  std::vector<Ref<TrapBase>> trapList;  // below the tap; each tap takes the next of them
  bool isTutorial = false;              // upgrades are free
};

struct CardSelectingParams {
  std::vector<Int2> candidates;                       // (id, level)
  Delegate<void(bool isTaken, int cardID)> feedback;  // (false, -1) when none was taken
  Action refreshCards;                                // opens the view anew, with other cards
  int refreshTime = 0;                                // how often that has happened
  bool isLegendBox = false;                           // taking is free, and one refresh is offered
  bool isReStart = false;                             // an extra card: only for an ad, or to a VIP
};

struct UpgradeCardParams {
  int CardID = 0;
  int CardLevel = 0;  // that it has now
  Action OnClose;
};

struct GamingAdParams {
  std::function<void(bool hasGotCoins)> feedback;  // when it closes
};

struct CandyLostParams {
  Action OnSuccess, OnFail;
  int ReviveCount = 0;           // used in this level
  int ReviveCountChanceNum = 0;  // allowed
  int LackRound = 0;
};

struct LevelPassParams {
  int Level = 0;
  LevelMode Mode = LevelMode::Easy;
  bool IsPerfect = false;
  int Candy = 0;
  int lastCandy = -1;  // of the best pass before; -1 without a record
  Action OnContinue;
};

// Most of it is passed on to the chest.
struct SettlementParams {
  int LevelIndex = 0;  // the level's id
  DepositeSettleInfo DepositeInfo_;
  bool IsFirst_ = false;
  Action callBack;  // when the player may go on, and again when they do
  ChestType chestType = ChestType::LevelNormal;
  bool isEndClickDelay = false;
  CoinSettleInfo CoinSettleInfo_;
  std::vector<Int2> rewards;  // (item, count)
  bool isTranslated_ = false;
};

struct GamingNewTrapParams {
  int ID = 0;
  Action OnCompleted;  // may open the panel again, for the next trap
};

struct NewMedalParams {
  std::vector<std::pair<int, LevelMode>> Medals;  // type and mode
  std::vector<int> Cups;
  bool operator==(const NewMedalParams&) const = default;
};

struct UnlockNewChapterParams {
  int Chapter = 0;
  bool operator==(const UnlockNewChapterParams&) const = default;
};

struct UnlockNormalModeTipParams {
  int Level = 0;  // its id
  bool operator==(const UnlockNormalModeTipParams&) const = default;
};

}  // namespace game
