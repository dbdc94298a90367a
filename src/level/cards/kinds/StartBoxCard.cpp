/*
 * Init only subscribes; the boxes are placed when the game's start event arrives.
 */
#include "level/cards/kinds/StartBoxCard.h"

#include "core/events/LevelLogicEvent.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelGround.h"
#include "level/cards/CardBox.h"

namespace game {

REGISTER_CARD(StartBoxCard, CardConfig_StartBox)

void StartBoxCard::Init() {
  m_subscriptions.Add<LevelLogicEvent::OnStartSingleGame>({this, &StartBoxCard::PlaceBoxes});
}

void StartBoxCard::PlaceBoxes() {
  AudioManager::Instance().PlayAudio(AudioType::ui_pop_trap);
  // There is one box for each place returned. BoxNum mustn't be negative, as the cast would make
  // it huge.
  for (const Vec3 place : LevelGround::FreePlacesNearCenter(static_cast<size_t>(config->BoxNum)))
    CardBox::CreatePlaceCardBox(place);
}

}  // namespace game
