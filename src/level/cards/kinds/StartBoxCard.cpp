#include "level/cards/kinds/StartBoxCard.h"

#include "core/events/LevelLogicEvent.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelGround.h"
#include "level/cards/CardBox.h"
#include "levelmap/MapPlaces.h"

namespace game {

REGISTER_CARD(StartBoxCard, CardConfig_StartBox)

void StartBoxCard::Init() {
  EventManager_::Instance().AddEventListener<LevelLogicEvent::OnStartSingleGame>(
      {this, &StartBoxCard::PlaceBoxes});
}

void StartBoxCard::Clear() {
  EventManager_::Instance().RemoveEventListener<LevelLogicEvent::OnStartSingleGame>(
      {this, &StartBoxCard::PlaceBoxes});
}

void StartBoxCard::PlaceBoxes() {
  AudioManager::Instance().PlayAudio(AudioType::ui_pop_trap);
  const Vec3 middle = LevelGround::Center();
  for (int i = 0; i < config->BoxNum; ++i)
    CardBox::CreatePlaceCardBox(
        {middle.x + static_cast<float>(i - config->BoxNum / 2), WalkingHeight(), middle.z});
}

}  // namespace game
