/*
 * Brings traps from the cards into the player's hand and sets the level's speed to match. A card's
 * click or a CreateTrap event leads to CreateTrap, and the moving of a standing trap to
 * OnTrapMoving; both slow the game, open the TrapControl view and mark the trap as in hand.
 * TrapCreateEnd takes the mark away, releases the hidden HUD and goes back to timeScaleFactor,
 * which has kept the player's speed meanwhile. A derived panel calls Init first and opens its
 * cards afterwards.
 */
#include "ui/ingame/CommonGamingPanel.h"

#include "config/GlobalSetting.h"
#include "core/EventIds.h"
#include "core/Operation.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "core/events/TerrainEvent.h"
#include "core/events/ui/Menus.h"
#include "core/events/ui/Pause.h"
#include "core/events/ui/Placing.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "level/TrapActions.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "ui/ingame/placing/TrapCard.h"
#include "ui/ingame/placing/TrapControlView.h"

namespace game {

namespace {

// Looks through all tiles for the closest road. Of two that are equally far, the first one found
// stays, and a map without roads gives back the place itself.
Vec3 NearestRoad(Vec3 place) {
  const TerrainManager& map = TerrainManager::Instance();
  Vec3 nearest = place;
  float least = std::numeric_limits<float>::infinity();
  for (const Int2 cell : map.Tiles.Cells()) {
    const Tile& tile = *map.Tiles[cell];
    const float distance = Distance(tile.CraftPos(), place);
    if (!tile.IsRoad() || distance >= least) continue;
    least = distance;
    nearest = tile.CraftPos();
  }
  return nearest;
}

}  // namespace

void CommonGamingPanel::Init() {
  isPause = isAcc = false;
  // A trap that was in hand while the panel opened anew has left the speed from before.
  TimeManager::Instance().SetTimeScaleFactor(timeScaleFactor = 1);
  // Sends the event as well as resetting the flag, so that listeners also learn that no trap is in
  // hand.
  SetOperating(false);
  m_subscriptions.Add<TrapEvent::TrapCreateEnd>({this, &CommonGamingPanel::OnTrapCreateEnd});
  m_subscriptions.Add<TrapEvent::TrapMoving>({this, &CommonGamingPanel::OnTrapMoving});
  // This event is a question that takes one answer, hence the unique subscription.
  m_subscriptions.AddUnique<TrapEvent::GetOperationTrap>({this, &CommonGamingPanel::getOperationTrap});
  m_subscriptions.Add<TrapEvent::CreateTrap>({this, &CommonGamingPanel::OnCreateTrapEvent});
}

// While its cards still hear of the end.
void CommonGamingPanel::PreClear() { UIManager::CloseTrapOperatView(); }

// Cards

void CommonGamingPanel::OpenTrapCards(const std::vector<int>& trapIDs, Transform* root, Transform* maskRoot) {
  // A card shows the unlock effect only if the rules set isNeglectOfSelectingTrap and also list
  // its trap among the trialTraps.
  const Params& rules = UIParameters();
  for (const int id : trapIDs)
    OpenTrapCard(id, root, maskRoot,
                 rules.isNeglectOfSelectingTrap && std::ranges::count(rules.trialTraps, id) > 0);
  SetBanTrap();
}

void CommonGamingPanel::OpenTrapCards(const std::vector<int>& trapIDs, Transform* root, Transform* maskRoot,
                                      bool isUseUnlockEffect) {
  for (const int id : trapIDs) OpenTrapCard(id, root, maskRoot, isUseUnlockEffect);
  SetBanTrap();
}

void CommonGamingPanel::OpenTrapCard(int trapID, Transform* root, Transform* maskRoot,
                                     bool isUseUnlockEffect) {
  const auto config = TrapInfoConfigManager::Instance().GetConfig(trapID, true);
  // An ID without a config gets no card, and the others still open.
  if (!config) return;
  // ListID is the count before this card is added, so the third card gets 2. The callback keeps
  // its own copy of trapID, as it runs long after this call.
  trapCards.Open(
      UIViewName::TrapCard, root,
      TrapCard::Params{.trapInfo = config,
                       .btnClickCallback = [this, trapID](bool isDrag) { CreateTrap(trapID, isDrag); },
                       .isGaming = true,
                       .enableDrag = true,
                       .ListID = static_cast<int>(trapCards.Count()),
                       .maskRoot = maskRoot,
                       .isUseUnlockEffect = isUseUnlockEffect});
}

void CommonGamingPanel::SetBanTrap() {
  // Goes over all open cards and not just the new ones, so it has to run after the cards are
  // opened.
  for (TrapCard* card : trapCards.All())
    if (UIParameters().bannedTraps.contains(card->ID())) card->BanTrapInGame(true);
}

// The trap in hand

void CommonGamingPanel::CreateTrap(int trapID, bool isDrag, std::function<void(bool)> OnPlaceCompleted) {
  // Fetched before anything is closed: if there is no such trap, the one already in hand stays
  // there.
  SceneObject* object = TrapManager::Instance().GetTrap(trapID);
  if (!object) return;
  // Closed before the new trap is marked and the game slowed, since a TrapCreateEnd sent on
  // closing would undo both.
  UIManager::CloseView(UIViewName::TrapControl);  // withdraws the one before
  AudioManager::Instance().PlayAudio(AudioType::Selection);
  const std::optional<Vec3> place = GetCenterTilePosition();
  // With no tile under the centre of the view, the object just fetched has nowhere to stand and
  // must not be left in the scene.
  if (!place) return AssetsManager::Instance().DestroyGameobject(object);

  isOperatingTrap = true;
  operatingTrap = object->GetInChildren<TrapBase>();
  // What is used up fits anywhere, also on water, but is meant for the thieves' way.
  const bool isConsumed = EnumExt::Contains(operatingTrap->Info->BaseInfo.Type, TrapType::Consume);
  object->GetTransform().SetPosition(isConsumed ? NearestRoad(*place) : *place);
  TrapActions::TurnAsBefore(*operatingTrap);
  SlowDown();
  UIManager::OpenView(
      UIViewName::TrapControl,
      TrapControlView::Params{.OperatingTrap = operatingTrap,
                              .IsDragCreate = isDrag,
                              .IsPlaceOpen = !isDrag && !IsHide(),  // else it is a prop or a lesson's
                              .OnPlaceCompleted = std::move(OnPlaceCompleted)});
  // Announced only now that the trap stands in its place and its control is open. TrapCreateStart
  // follows for those who need the ID.
  SetOperating(true);
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapCreateStart{.trapID = trapID});
}

std::optional<Vec3> CommonGamingPanel::GetCenterTilePosition() {
  const auto center = EventManager::Instance().DispatchUniqueEvent(CameraEvent::LevelCamera_GetCenter);
  // There may be no camera to answer, or it may answer with null. Like a centre without a tile,
  // both give nullopt.
  if (!center || !*center) return std::nullopt;
  const TerrainManager& map = TerrainManager::Instance();
  const Tile* tile = map.GetTile(map.Position2GridIndex((*center)->Position(), true));
  return tile ? std::optional(tile->CraftPos()) : std::nullopt;
}

void CommonGamingPanel::OnCreateTrapEvent(const TrapEvent::CreateTrap& event) {
  // Hidden before CreateTrap runs, because that reads IsHide to choose IsPlaceOpen. The hold is
  // kept in m_hidden until the trap is done with; if no trap comes into hand, it ends with this
  // call.
  const Hold hud = LevelManager::Instance().HideHud();
  CreateTrap(event.ID, event.IsDrag, event.OnPlaceCompleted);
  if (isOperatingTrap) m_hidden = hud;
}

void CommonGamingPanel::OnTrapMoving(const TrapEvent::TrapMoving& event) {
  operatingTrap = event.trap;
  SlowDown();
  const OpenedView control =
      UIManager::OpenView(UIViewName::TrapControl, TrapControlView::Params{.OperatingTrap = event.trap});
  // The buttons are adjusted one frame after the opening. The view may be closed by then, so the
  // handle is checked first.
  Operation::StartChain(RepeatType::Frame).WaitFrame(1).Append([control] {
    if (control.IsOpen()) control.As<TrapControlView>()->AdjustBtnShow();
  });
  SetOperating(true);
}

void CommonGamingPanel::OnTrapCreateEnd(const TrapEvent::TrapCreateEnd&) {
  SetOperating(false);
  m_hidden.Release();
  // Not simply 1: a player who had speeded up the game before taking the trap gets that speed
  // back.
  TimeManager::Instance().SetTimeScaleFactor(timeScaleFactor);
}

TrapEvent::GetOperationTrap::Result CommonGamingPanel::getOperationTrap() {
  // operatingTrap isn't emptied when the placing ends, so the flag decides whether it still
  // counts.
  return {.trap = isOperatingTrap ? operatingTrap.Get() : nullptr};
}

void CommonGamingPanel::SetOperating(bool isOperating) {
  isOperatingTrap = isOperating;
  EventManager_::Instance().DispatchEvent(UIEvent::OperatingTrap{.isCreatingTrap = isOperating});
}

// Speed

void CommonGamingPanel::SlowDown() const {
  // In a pause by the panel's button, taking up a trap leaves the factor as it is.
  if (!isPause) TimeManager::Instance().SetTimeScaleFactor(GlobalSetting::Get().TimeScale);
}

// Pause and Resume must use the same name. GamingPanel asks for the "Gaming" flag too when it
// opens, to find out whether this pause is still on.
void CommonGamingPanel::OnPauseBtnClick() {
  if (isPause) {
    LevelManager::Instance().Resume("Gaming");
  } else {
    LevelManager::Instance().Pause("Gaming");
    EventManager_::Instance().DispatchEvent<UIEvent::OnPauseOperation>();
  }
  isPause = !isPause;
}

void CommonGamingPanel::OnAccelerateBtnClick() {
  auto& bus = EventManager_::Instance();
  bus.DispatchEvent(UIEvent::ButtonClick{.btnName = "GamingAccelerate"});
  // While a trap is in hand the speed belongs to SlowDown, so the click is reported but changes
  // nothing.
  if (isOperatingTrap) return;
  isAcc = !isAcc;
  timeScaleFactor = isAcc ? GlobalSetting::Get().AccTimeScale : 1;
  TimeManager::Instance().SetTimeScaleFactor(timeScaleFactor);
  bus.DispatchEvent(UIEvent::OnAccelerateOperation{.TimeFactor = timeScaleFactor});
}

}  // namespace game
