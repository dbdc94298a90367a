/*
 * Enemies get a buff when they leave the road, speed or health, whichever the round selects.
 * OnStart reads the tile's data, sizes the area and sets up round 1; later NextRound events choose
 * the kind again and show its child of BuffEffect. On an invalid cell OnStart returns before all
 * this, and the kind stays Max, for which AddBuff does nothing.
 */
#include "traps/tiles/BuffRoad.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "enemies/EnemyController.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "levelmap/TerrainManager.h"
#include "savedata/RunningLevel.h"

namespace game {

REGISTER_CLASS(BuffRoad)
REGISTER_CLASS(BuffTileBehaviour)

namespace {

constexpr float kNoBuffLimit = -1;
constexpr int kSpeedBuffEffect = 1095;

void LayOutBuffArea(Transform& area, const BuffTileData& data) {
  // The area may reach unevenly from the tile: with 1 to the left and 3 to the right it is 4 wide,
  // and its middle lies at x = 1.
  const float width = data.LeftWidth + data.RightWidth, length = data.ForwardWidth + data.BackWidth;
  area.SetLocalPosition({width / 2 - data.LeftWidth, area.LocalPosition().y, length / 2 - data.BackWidth});
  area.SetLocalScale({width, area.LocalScale().y, length});
}

void ShowRoadBuff(int effect, EnemyController& enemy) {
  EffectManager::Instance().Play(effect,
                                 {.pos = enemy.GetTransform().Position(), .parent = &enemy.GetTransform()});
}

}  // namespace

void BuffRoad::OnStart() {
  auto& map = TerrainManager::Instance();
  const Int2 cell = map.Position2GridIndex(GetTransform().Position(), true);
  if (!map.VerifyGridIndex(cell)) return;
  m_subscriptions.Add<LevelLogicEvent::NextRound>({this, &BuffRoad::OnRoundAnnounced});
  if (const auto* data = map.TerrainTiles[cell]->GetTileData<BuffTileData>(TileLayer::Upper)) m_data = *data;
  LayOutBuffArea(*GetTransform().Find("BuffEffect"), m_data);
  OnNextRound(1);
}

void BuffRoad::OnNextRound(int round) {
  // A space of 0 keeps the kind fixed and avoids a division by zero. With ID 0 and a space of 3,
  // rounds 1 and 2 give Speed, 3 to 5 MaxHealth, and 6 Speed again.
  const int64_t changes = m_data.ChangedRoundSpace == 0 ? 0 : round / m_data.ChangedRoundSpace;
  m_curBuffType = static_cast<EnemyBuffType>((m_data.ID + changes) % 2);
  for (const EnemyBuffType kind : {EnemyBuffType::Speed, EnemyBuffType::MaxHealth})
    GetTransform().Find("BuffEffect/" + ToText(kind))->Owner().SetActive(kind == m_curBuffType);
}

void BuffRoad::OnContactExit(Collider&, Collider& other) {
  if (other.Owner().Layer() != Layers::Find("Player")) return;
  if (auto* enemy = other.GetComponent<EnemyController>()) AddBuff(*enemy);
}

void BuffRoad::AddBuff(EnemyController& enemy) {
  if (!enemy.IsEnemyCamp()) return;
  if (m_curBuffType == EnemyBuffType::Speed) AddSpeed(enemy);
  if (m_curBuffType == EnemyBuffType::MaxHealth) AddHealth(enemy);
}

void BuffRoad::AddSpeed(EnemyController& enemy) const {
  // The limit is compared before the buff, so the last buff may pass it: with a limit of 2 and a
  // rate of 1.5 the factor goes 1, 1.5, 2.25 and then stays.
  if (m_data.MaxSpeedRate != kNoBuffLimit && enemy.SpeedFactor() > m_data.MaxSpeedRate) return;
  ShowRoadBuff(kSpeedBuffEffect, enemy);
  enemy.SetSpeedFactor(enemy.SpeedFactor() * m_data.SpeedRate);
}

void BuffRoad::AddHealth(EnemyController& enemy) const {
  const EnemyInfo* row = CfgManager::GetTable<EnemyInfoTable>().GetRecord(enemy.Info().ID);
  const float usual = row ? row->HealthSet[RunningLevel::Get().CurrentLevelMode] : enemy.MaxHP();
  if (m_data.MaxHealthRate != kNoBuffLimit && enemy.MaxHP() / usual > m_data.MaxHealthRate) return;
  // Both values grow by the same amount: 60 of 100 at a rate of 0.5 becomes 110 of 150. The old
  // health is read before SetMaxHP can affect it.
  const float more = enemy.MaxHP() * m_data.HealthRate, health = enemy.CurrHP();
  enemy.SetMaxHP(enemy.MaxHP() + more);
  enemy.SetCurrHP(health + more);
  ShowRoadBuff(SharedEffect::kHealed, enemy);
}

void BuffTileBehaviour::OnUpdate() {
  // The area is laid out again in each update, so that edits to the tile's data show.
  if (const auto* data = dynamic_cast<BuffTileData*>(Data.get()))
    LayOutBuffArea(*GetTransform().Find("Area"), *data);
}

}  // namespace game
