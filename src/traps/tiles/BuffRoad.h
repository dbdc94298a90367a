// A stretch of road that makes the thieves who have crossed it faster or tougher, by turns with the rounds.
#pragma once

#include "core/Subscriptions.h"
#include "core/events/LevelLogicEvent.h"
#include "levelmap/EditorTile.h"
#include "levelmap/files/TileData.h"

namespace game {

class EnemyController;

enum class EnemyBuffType { Speed, MaxHealth, Max };
ENUM_NAMES(EnemyBuffType, Speed, MaxHealth, Max)

class BuffRoad : public Component {
 public:
  void OnNextRound(int round);
  void AddBuff(EnemyController& enemy);

  void OnStart() override;
  void OnContactExit(Collider& own, Collider& other) override;

 private:
  void OnRoundAnnounced(const LevelLogicEvent::NextRound& event) { OnNextRound(event.round); }
  void AddSpeed(EnemyController& enemy) const;
  void AddHealth(EnemyController& enemy) const;

  Subscriptions m_subscriptions{this};
  BuffTileData m_data;
  EnemyBuffType m_curBuffType = EnemyBuffType::Max;
};

// Shows a buff road's area in the editor.
class BuffTileBehaviour : public AEditorTileBehaviour {
  void OnUpdate() override;
};

}  // namespace game
