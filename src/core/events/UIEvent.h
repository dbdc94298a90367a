// What the player does in the views, and what views ask of each other.
#pragma once

#include <string>
#include <vector>

#include "core/Signal.h"
#include "engine/base/Math.h"

namespace game {

// Messages between the views, and from the player's taps to whoever acts on them. Signals say only
// that something happened; the others name the button, level, trap or pack concerned. The headers
// under ui/ define structs of the same names in the same namespace, so one source file can't
// include this header along with one of those. Their definitions must also stay identical, since
// C++ allows a type only one definition across the program.
class EnemyController;
class TrapinfoConfigBase;

namespace UIEvent {

// One listens.
struct Resume : Signal {};
struct EnemyShowCameraDone : Signal {};
struct EnemyShowEnd : Signal {};
struct MaskEnd : Signal {};
struct UnlockNextLevel : Signal {};
// Shares its name with OperationEvent::StartGame but is another type, so the namespace decides
// which one is meant.
struct StartGame : Signal {};
struct SwitchGamePanel : Signal {};
struct HideGamePanel : Signal {};
struct ShowGamePanel : Signal {};
struct FoldGamePanelTLB : Signal {};
struct UnfoldGamePanelTLB : Signal {};
struct ShowTopBar : Signal {};
struct HideTopBar : Signal {};
struct ShowRightBar : Signal {};
struct HideRightBar : Signal {};
struct ShowLeftBottomBar : Signal {};
struct UIPause : Signal {};
struct Rush : Signal {};
struct ProgressBarFinished : Signal {};
struct ShowOperationTip : Signal {};
struct CloseOperationTip : Signal {};
struct TrapSelectingView_ShowTrapInfo {
  const TrapinfoConfigBase* trapinfoConfig = nullptr;
};
struct TrapSelectingView_SkipSelecting : Signal {};
struct EnemyShowStart {
  EnemyController* controller = nullptr;
};
struct EndAVG {
  int avgID = 0;
};
struct NumDown {
  int code = 0;
};
struct OperatingTrap {
  bool isCreatingTrap = false;
};
struct ButtonClick {
  std::string btnName;
};
struct SelectLevel {
  int levelID = 0;
};
struct ArrowToLevelTag {
  int levelID = 0;
};
// Selecting and deselecting share this event, so a listener must look at isOn before it acts on
// the level.
struct OnSelectLevelTag {
  Toggle* levelToggle = nullptr;
  bool isOn = false;
  std::string levelText;
};
struct LoadingProgress {
  float progress = 0;
};
struct LoadingContents {
  int currentIndex = 0;
  int totalCount = 0;
  std::string tips;
};
struct OnPauseOperation : Signal {};
struct OnAccelerateOperation {
  float TimeFactor = 0;
};
struct OnClickMainScenePanelButton {
  std::string button_name;
};
struct MainLoadingSceneTip {
  std::string TipKey;
  // Tells whether a download is under way; it starts as false, with a progress of 0 and empty size
  // texts.
  bool IsDownloading = false;
  float DownloadProgress = 0;
  std::string CurrrentDownloadSize;
  std::string TotalDownloadSize;
};
struct PortraitClick {
  int index = 0;
};
struct RefreshReadAllBtn : Signal {};
// One answers.
struct GetCoinViewPos {
  // The reply is a Vec3 held by value, so it doesn't follow the view if that moves later.
  struct Result {
    Vec3 Pos;
  };
};
struct ClickMainMenuFunctionButton {
  std::string FunctionName;
};
struct OnUseRevive {
  int Type = 0;
};
struct OnClickPropView {
  int ID = 0;
};
struct OnOpenShopView {
  std::string FromFlag;
};
struct OnCloseShopView {
  std::string FromFlag;
};
struct OnBuyAtPropView {
  std::string Name;
  int ID = 0;
  bool IsSuccess = false;
};
// Two ints in a row: {2, 1} means trap index 2 and pack index 1, and a swapped pair compiles just
// as well. Changing the order of the fields would silently change such initializers.
struct OnTrapLabPackItemClick {
  int trapIndex = 0;
  int packIndex = 0;
};
struct OnTrapLabTrapItemClick {
  int trapIndex = 0;
  int key = 0;
};
struct ChangeTrapLabTrapType {
  int key = 0;
};
struct LocateTrapOverviewTrap {
  int trapID = 0;
};
struct HideAO : Signal {};
struct ShowAO : Signal {};
struct OnConfirmTutorialPopup {
  int Type = 0;
};
struct OnTutorialTipIconShow {
  int Type = 0;
};
struct OnInGameAdsPropPopup {};
struct OnGetInGameAdsProp {};
struct OnBuyPropInShop {
  int propID = 0;
};
struct PlayCoinGetEffect : Signal {};
struct OnVIPSelectPackClick {
  int packIndex = 0;
};
struct OnTrapEnhanceLevelUp {
  bool isBreakUp = false;
};
struct OnTrapBreakFreshShow : Signal {};
struct OnEnhanceMatlNumChange : Signal {};
struct OnTrapPropertyChange : Signal {};
struct OnTrapCardInfoShow {
  bool isShow = false;
};
struct OnReleaseTrapDrag : Signal {};
struct OnReleaseTrapMoveDrag : Signal {};
struct OnClickMoveTrap : Signal {};
struct OnFinishTrapSkillSelect : Signal {};
// IDs and counts are in separate lists that nothing here keeps equally long, so whoever fills them
// must add to both.
struct OnBuyMoneySalePack {
  int packID = 0;
  std::string priceKey;
  std::vector<int> itemsID;
  std::vector<int> itemsCount;
};
struct OnBuyDiamondSalePack {
  int packID = 0;
  // A number, whereas the packs for money carry a priceKey string instead.
  int price = 0;
  std::vector<int> itemsID;
  std::vector<int> itemsCount;
};
struct OnBuyDailyPick {
  int itemID = 0;
  int itemCount = 0;
};
struct OnBuyTrapsAndItemsPack {
  int packID = 0;
  std::string priceKey;
  std::vector<int> traps;
  // One Int2 for each entry, so its two numbers can't get out of step as two lists could.
  std::vector<Int2> items;
};

}  // namespace UIEvent

}  // namespace game
