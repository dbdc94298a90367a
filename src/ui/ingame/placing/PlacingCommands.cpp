// What a play script does on the map, with the pointer as a person would. Cells are a row and a column:
//
//   drag-card 1 4 3       the card of that trap, out of the bar and onto the cell
//   drag-cell 4 3 4 4     from one cell to another: an ally there, the trap in hand, or else the camera
//   tap-cell 4 3          opens the menu of a trap there, or puts the trap in hand there
//   build 1 4 3           waits for the coins, drags the card there and confirms. See also: meanwhile
//   hold-card 1           presses it, until: let-go
#include "core/roles/IDragable.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Camera.h"
#include "engine/script/PlayScript.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/TrapActions.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "ui/UIUtilities.h"
#include "ui/ingame/placing/TrapCard.h"

namespace game {

namespace {

Vec2 ScreenPlaceOfCell(const ScriptArguments& arguments, size_t first) {
  const Int2 cell{arguments.WholeNumber(first), arguments.WholeNumber(first + 1)};
  const Tile* tile = TerrainManager::Instance().GetTile(cell);
  if (!tile || !Camera::Main()) throw ScriptError(Format("there is no cell {0} {1}", cell.x, cell.y));
  return Camera::Main()->WorldToScreen(tile->CraftPos() + Vec3::Up() * (tile->IsTrapWall() ? 0.9f : 0)).XY();
}

Vec2 ScreenPlaceOfCard(const ScriptArguments& arguments) {
  for (const TrapCard* card : FindComponents<TrapCard>())
    if (card->ID() == arguments.WholeNumber(0))
      return Canvas::LocalToScreen(*card->GetComponent<UIRect>(), {});
  throw ScriptError("there is no card of the trap " + arguments.Text(0));
}

// He stands anywhere on the cell.
std::optional<Vec2> ScreenPlaceOfAlly(const ScriptArguments& arguments) {
  const Int2 cell{arguments.WholeNumber(0), arguments.WholeNumber(1)};
  for (IDragable* ally : FindComponents<IDragable>()) {
    const Vec3 place = dynamic_cast<Component*>(ally)->GetTransform().Position();
    if (ally->IsDragable() && MapCellAt(place) == cell && Camera::Main())
      return Camera::Main()->WorldToScreen(place + Vec3::Up() * 0.2f).XY();
  }
  return std::nullopt;
}

Task<> LetGo(ScriptArguments) { return PlayScript::Release(); }

// The camera may move meanwhile.
Task<> DragToCell(Vec2 from, ScriptArguments arguments, size_t first) {
  constexpr int kFrames = 30, kFramesOfRest = 10;
  co_await PlayScript::Press(from);
  for (int frame = 1; frame <= kFrames + kFramesOfRest; ++frame) {
    Input::MovePointer(Lerp(from, ScreenPlaceOfCell(arguments, first), static_cast<float>(frame) / kFrames));
    co_await NextFrame();
  }
  co_await PlayScript::Release();
}

Task<> TapCell(ScriptArguments arguments) {
  const Vec2 place = ScreenPlaceOfCell(arguments, 0);
  if (UIUtilities::IsPointerOverUIObject(place)) throw ScriptError("the interface covers that cell");
  co_await PlayScript::Press(place);
  co_await PlayScript::Release();
}

Task<> DragCard(ScriptArguments arguments) { return DragToCell(ScreenPlaceOfCard(arguments), arguments, 1); }
Task<> DragCell(ScriptArguments arguments) {
  return DragToCell(ScreenPlaceOfAlly(arguments).value_or(ScreenPlaceOfCell(arguments, 0)), arguments, 2);
}
Task<> HoldCard(ScriptArguments arguments) { return PlayScript::Press(ScreenPlaceOfCard(arguments)); }

// A popup may take the trap out of the hand: then it tries again.
Task<> Build(ScriptArguments arguments) {
  constexpr int kMostTries = 3;
  constexpr float kLongest = 300;  // for the coins, which don't come while the level is paused
  TrapManager& traps = TrapManager::Instance();
  const size_t before = traps.GetInGameTraps().size();
  const float end = Time::UnscaledNow() + kLongest;
  for (int tries = 0; traps.GetInGameTraps().size() <= before;) {
    const LevelLogic* level = LevelManager::Instance().Logic.get();
    if (!level || level->IsOver) throw ScriptError("the level has ended before the coins were there");
    co_await PlayScript::Play("wait-for widget TrapCard 60", "build");
    const TrapRefusal refusal = TrapActions::CheckTake(arguments.WholeNumber(0));
    if (refusal == TrapRefusal::TooFewCoins || refusal == TrapRefusal::CoolingDown) {
      if (Time::UnscaledNow() > end) throw ScriptError("waited in vain for the coins for a trap");
      continue;
    }
    if (++tries > kMostTries) throw ScriptError("the trap can't be set there");
    co_await DragCard(arguments);
    try {
      co_await PlayScript::Play("click TrapControl/Button-Confirm 3", "build");
    } catch (const ScriptError& error) {
      Log::Info("{0}", error.what());
    }
  }
}

AT_START(PlayScript::AddCommand("build", Build));
AT_START(PlayScript::AddCommand("drag-card", DragCard) && PlayScript::AddCommand("drag-cell", DragCell) &&
         PlayScript::AddCommand("tap-cell", TapCell) && PlayScript::AddCommand("hold-card", HoldCard) &&
         PlayScript::AddCommand("let-go", LetGo));

}  // namespace

}  // namespace game
