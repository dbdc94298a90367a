/*
 * Scatters coins from the unit's hand over road cells near it. The script's second clip calls
 * throwCoin, which asks ChooseCells for the landing places and throws one coin at each. The shield
 * goes with a coin as a callback, so no buff exists until that callback runs.
 */
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/ShieldBuff.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/items/BuffCoin.h"

namespace game {

struct EnemySkill_ThrowCoinConfig : EnemySkillConfigBase {
  Int2 CoinCount{10, 15};  // the second not included
  int ThrowRange = 3;      // in cells
  float CoinHealth = 100;
  std::string CoinPath = "Prefabs/Enemies/Items/Coin";
  ShieldBuff::Data ShieldData;
  FIELDS_EXTENDING(EnemySkill_ThrowCoinConfig, EnemySkillConfigBase, CoinCount, ThrowRange, CoinHealth,
                   CoinPath, ShieldData)
};

// Throws a handful of coins on the roads around it. A thief who picks one up gets a shield.
class EnemySkill_ThrowCoin : public Skill<EnemySkill_ThrowCoinConfig> {
  void OnInit() override {
    SetScript({SkillClip(3, "Idle", -1), SkillClip(1, "ThrowCoin").At(0.17f, [this] { throwCoin(); }),
               SkillClip(1.5f)});
  }
  bool Condition() override { return true; }

  std::vector<Int2> ChooseCells() const {
    const Int2 own = TerrainManager::Instance().Position2GridIndex(Body().Position(), true);
    const int wanted = Random::Range(Config().CoinCount.x, Config().CoinCount.y), range = Config().ThrowRange;
    std::vector<Int2> cells;
    // With the defaults 10 to 14 cells are wanted and at most 30 draws are made, so the loop ends
    // even where little road is in reach. Fewer cells than wanted, or none, are a valid result.
    for (int draw = 0; draw < 2 * Config().CoinCount.y && std::ssize(cells) < wanted; ++draw) {
      // The upper end is left out of the draw, hence the + 1: a range of 3 gives offsets from -3
      // to 3.
      const Int2 cell = own + Int2{Random::Range(-range, range + 1), Random::Range(-range, range + 1)};
      if (cell != own && IsRoadCell(cell) && std::ranges::count(cells, cell) == 0) cells.push_back(cell);
    }
    return cells;
  }

  void throwCoin() {
    skill::Sound(AudioType::monster_skill_coin);
    const Vec3 hand = skill::PartOf(*human, "Hand").Position();
    for (const Int2 cell : ChooseCells()) {
      auto* thrown = skill::Drop<IThrowable>(Config().CoinPath, hand);
      if (!thrown) return;
      thrown->Throw(hand, skill::PlaceOf(cell));
      auto* coin = dynamic_cast<BuffCoin*>(thrown);
      if (!coin) continue;
      coin->SetCurrHP(Config().CoinHealth);
      // The data is copied into the callback, which therefore does not need the skill, and each
      // call makes a buff of its own.
      coin->AddBuffCallback = [shield = Config().ShieldData](EnemyController& finder) {
        return finder.buffController().AddBuff(std::make_shared<ShieldBuff>(shield));
      };
    }
  }
};
REGISTER_SKILL(EnemySkill_ThrowCoin)

}  // namespace game
