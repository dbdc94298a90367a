#include "level/cards/CardBox.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/scene/Time.h"
#include "fx/sound/AudioManager.h"
#include "level/cards/CardEffects.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/Tile.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(CardBox)

namespace {

// In a pit or in another box it would be lost, and behind a trap hardly seen: it lies on the free road
// nearby.
Vec3 OnFreeRoad(Vec3 place) {
  const TileGrid* tiles = GlobalInfos::Get(TerrainAttribute::Tiles);
  std::vector<Int2> taken;
  for (const Pickup* other : FindComponents<Pickup>())
    taken.push_back(MapCellAt(other->GetTransform().Position()));
  const auto isFree = [&](Int2 cell) {
    return (*tiles)[cell]->isHold != HoldType::Hold && std::ranges::count(taken, cell) == 0;
  };
  const Int2 own = MapCellAt(place);
  const Tile* below = MapTile(own);
  if (!tiles || (below && !below->IsSky() && isFree(own))) return place;
  Vec3 best = place;
  float least = std::numeric_limits<float>::max();
  for (const Int2 cell : tiles->Cells()) {
    const Vec3 road = (*tiles)[cell]->CraftPos();
    const float distance = Distance({road.x, place.y, road.z}, place);
    if (!IsRoadCell(cell) || !isFree(cell) || distance >= least) continue;
    least = distance;
    best = {road.x, place.y, road.z};
  }
  return best;
}

}  // namespace

CardBox* CardBox::CreatePlaceCardBox(Vec3 position) {
  const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>("CardBox");
  if (!source) return nullptr;
  const Vec3 place = OnFreeRoad(position);
  auto* box = source->Copy(GlobalInfos::Get(TerrainAttribute::TerrainDynamicObjRoot)).Get<CardBox>();
  if (box) box->Place(place);
  return box;
}

void CardBox::OnStart() {
  VanishAfter(GameDataTool::CheckTreasurePass() ? m_neglectDestroyDelayTime : m_ordinaryDestroyDelayTime);
  StartRoutine(LightUp());
  StartRoutine(Announce());
}

// Once it can be clicked. One view may close only for the next to open. Around the choice of traps some of
// the map is free, but the box lies behind it.
Routine CardBox::Announce() {
  constexpr float kLull = 0.3f;
  const auto isHidden = [] {
    return UIManager::IsWorldCovered() || UIManager::FindSeen(UIViewName::TrapSelectingView);
  };
  for (float clear = 0; clear < kLull; clear = isHidden() ? 0 : clear + Time::UnscaledDelta())
    co_await NextFrame();
  UIUtilities::ShowTip("Card_Box_Appears");
}

Routine CardBox::LightUp() {
  const Ref<Transform> light = GetTransform().FindDeep("Box_Light_1");
  if (!light) co_return;
  light->Owner().SetActive(false);
  co_await Seconds(m_lightDelayTime);
  light->Owner().SetActive(true);
}

void CardBox::Click() {
  UIManager::CloseView(UIViewName::TrapOperationView);
  UIManager::CloseView(UIViewName::TipsMessageView);  // it would lie over the cards
  if (m_isOpening || GlobalInfos::Get(LevelLogicAttribute::IsOver)) return;
  AudioManager::Instance().PlayAudio(AudioType::card_openbox);
  m_cardsHolder->PutNewCards();
  Stay();
  if (m_isOpen)
    ShowChoice();
  else
    StartRoutine(Open());
}

// Also while the player has paused the level to build.
Routine CardBox::Open() {
  m_isOpening = true;
  auto* lid = GetComponent<Animator>();
  if (lid) {
    lid->unscaled = true;
    lid->SetEnabled(true);
  }
  const float duration = lid ? lid->CurrentState().length : 0;
  co_await RealSeconds(duration / 2);
  CardEffects::SparkleBeforeCamera();
  co_await RealSeconds(duration / 2);
  while (UIManager::FindOpen(UIViewName::NewEnemyView)) co_await NextFrame();  // one card after the other
  m_isOpen = true;
  m_isOpening = false;
  // A level that has ended meanwhile has screens of its own.
  if (!GlobalInfos::Get(LevelLogicAttribute::IsOver)) ShowChoice();
}

void CardBox::ShowChoice() { m_cardsHolder->ShowSelectingViewByBox({this, &CardBox::DestroyBox}); }

}  // namespace game
