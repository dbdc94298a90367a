#include "enemies/buffs/WeightAndHealthBuff.h"

#include "core/EventManager_.h"
#include "core/events/AchievementEvent.h"
#include "enemies/BodyGrowth.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "fx/effects/SharedEffects.h"

namespace game {

void WeightAndHealthBuff::OnGetBuff() {
  if (m_data.Flag == "CrabStick")
    EventManager_::Instance().DispatchEvent(AchievementEvent::GetCrabStick{&Unit()});
}

// No meal brings back one who has been killed since it was served.
void WeightAndHealthBuff::ModifyProperty(EnemyController& enemy) {
  if (enemy.CurrHP() <= 0) return;
  enemy.SetCurrHP(enemy.CurrHP() + m_data.HealthAmount);
  enemy.SetBodySize(BodySizeGrownBy(enemy, m_data.WeightRate));
  UnitEffects::Attach(enemy, SharedEffect::kHealed, enemy.GetTransform().Position());
}

}  // namespace game
