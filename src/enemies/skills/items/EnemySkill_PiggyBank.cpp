#include "enemies/buffs/ShieldBuff.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/items/BuffItem.h"

namespace game {

struct EnemySkill_PiggyBankConfig : PassiveSkillConfigBase {
  int CoinCount = 4;
  std::string CoinPath;
  float Velocity = 0;
  float CoinHealth = 100;
  int MaxCoin = 10;  // of all piggy banks together; the oldest make room
  float Angle = 60;  // by which they rise
  ShieldBuff::Data ShieldData;
  FIELDS_EXTENDING(EnemySkill_PiggyBankConfig, PassiveSkillConfigBase, CoinCount, CoinPath, Velocity,
                   CoinHealth, MaxCoin, Angle, ShieldData)
};

// Bursts into coins. A thief who picks one up gets a shield.
class EnemySkill_PiggyBank : public Skill<EnemySkill_PiggyBankConfig> {
  void OnInit() override {
    PassiveSkillBase::OnInit();
    SetScript({SkillClip(0).At(1, [this] { coin(); })});
  }

  void coin() {
    const auto& config = Config();
    std::erase_if(s_coinQueue, [](const Ref<BuffItem>& coin) { return !coin || !coin->IsInit(); });
    for (BuffItem* coin : BuffItem::Scatter(
             human->Top(),
             {config.CoinPath, config.CoinCount, config.Angle, config.Velocity, config.CoinHealth},
             ShieldBuff(config.ShieldData)))
      s_coinQueue.emplace_back(coin);
    for (; std::ssize(s_coinQueue) > std::max(config.MaxCoin, 1); s_coinQueue.pop_front())
      s_coinQueue.front()->Clear();
  }

  static inline std::deque<Ref<BuffItem>> s_coinQueue;
};
REGISTER_SKILL(EnemySkill_PiggyBank)

}  // namespace game
