// Actions that show the player something, or keep the player from something.
#pragma once

#include "tutorial/TutorialNodeCreator.h"
#include "tutorial/views/DialogTipView.h"
#include "ui/widgets/PenetrateEvent.h"

namespace game {
class TrapBase;
}

namespace game::TarnwickTutorial {

struct FingerSettingParams {
  // Target: from the widget to moveTarget. Offset: from that far aside to the widget.
  enum class MoveType { None, Target, Offset };
  MoveType moveType = MoveType::None;
  NodeParamter<Vec3> moveTarget;  // in the world
  Vec2 offset;
};

struct TipStyle {
  bool isUseMask = false;  // dark but for the hollows
  bool isHideAvatar = false;
  bool isTutorialNodeWaitDialogCheck = false;  // the chain waits for the player, then closes the tip
  bool isUseClickMask = false;                 // nothing behind it hears the pointer
  bool isDarkTransparent = false;
};

struct AVGData {
  std::string Name;  // of the graph
  int ID = 0;
};

// An empty key shows no text.
Node ShowDialogTip(std::string tipKey, TipStyle style, std::vector<Hollow> hollows = {},
                   FingerSettingParams finger = {});
Node CloseDialogTip();
// For hollows and masks.
Selector CardOf(int trapID);
// Dark but for one widget, until the pointer does that to it. waitTime -1: however long it takes.
Node MaskUI(std::string viewName, std::string relactivePath, float waitTime, bool isMaskRaycast,
            PointerEvents finishEvent, Selector checkFunc = nullptr);
Node MaskUIWithHollow(std::string viewName, std::string relactivePath, float waitTime, bool isMaskRaycast,
                      PointerEvents finishEvent);
Node MaskHoldTrapUI(int trapID, float waitTime, bool isMaskRaycast);
Node BanClickWithMask(bool isToRecover);
Node BanInput(bool isToRecover);
// The player can do nothing meanwhile.
Steps Blocked(const Steps& steps);
Steps BlockedWait(float seconds);

// Views by name

Node OpenUI(std::string viewName, std::any datapack, bool isWaitingForClose,
            std::function<bool()> condition = nullptr);
Node CloseUI(std::string viewName);
Node OpenLevelPassPanel(int levelIndex);
Node OpenTrapOperationView(NodeParamterRef<TrapBase> trap);
Node ShowPlaceArrow(NodeParamter<Vec3> param);

// What other views are told

Node ShowPropTip(int propID, bool isCancel);
Node ShowUnlockPropEffect(int propID, bool isReady);
Node SendClickPropEvent(int propID);
Node LocateLabTrap(int trapID);

// Dialogues. The chain waits for the end only the first time.

Node ShowAVG(AVGData data);
// Each is shown up to that time of getting here; the last one from then on.
Node ShowAVGByTimes(std::vector<std::pair<int, AVGData>> avgs);

}  // namespace game::TarnwickTutorial
