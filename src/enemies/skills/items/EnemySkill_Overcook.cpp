/*
 * Once its health is low enough, a thief leaps out of control, runs faster for a countdown and
 * then kills itself, scattering items that carry part of its remaining health. The script calls
 * the steps in that order: onStartJump, onEndJump, startWalk, explode. OnEndWork cleans up the
 * effects, the sound and an unfinished leap.
 */
#include "enemies/buffs/WeightAndHealthBuff.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/items/BuffItem.h"
#include "fx/sound/LastingSound.h"

namespace game {

struct EnemySkill_OvercookConfig : EnemySkillConfigBase {
  float HealthRate = 0.3f;  // the share of its health from which on
  float MoveSpeedIncreaseRate = 0.5f;
  float Countdown = 5;
  int ItemCount = 3;
  float ItemHealth = 100;
  float WeightRate = 0.1f;          // by how much an item makes its eater grow
  float IncreaseHealthRate = 0.1f;  // and heals it, as a share of what the cook has left when it bursts
  float ExplodeVelocity = 3;
  std::string ItemKey;
  std::string AngryEffectRoot;
  FIELDS_EXTENDING(EnemySkill_OvercookConfig, EnemySkillConfigBase, HealthRate, MoveSpeedIncreaseRate,
                   Countdown, ItemCount, ItemHealth, WeightRate, IncreaseHealthRate, ExplodeVelocity, ItemKey,
                   AngryEffectRoot)
};

// Badly hurt, it turns red, leaps, runs on steaming, and bursts into snacks for the others.
class EnemySkill_Overcook : public Skill<EnemySkill_OvercookConfig> {
  static constexpr int kBlush = 1063, kSteam = 1064, kBurst = 1065;

  void OnInit() override {
    SetScript({SkillClip(1.17f, "Skill01").At(0, [this] { onStartJump(); }).At(1, [this] { onEndJump(); }),
               SkillClip(Config().Countdown).At(0, [this] { startWalk(); }).At(1, [this] { explode(); })});
  }

  // With a HealthRate of 0.3 and a maximum of 1000, it starts at 300 or below.
  bool Condition() override { return human->CurrHP() / human->MaxHP() <= Config().HealthRate; }

  void OnEndWork(bool) override {
    // Gives control back if the skill ends in the middle of the leap.
    onEndJump();
    m_angryEffect.Stop();
    m_crabEffect.Stop();
    m_steam.Stop();
  }

  void onStartJump() {
    m_isLeaping = true;
    human->SetAsUncontrollable();
    m_angryEffect = skill::CarriedEffect(kSteam, skill::PartOf(*human, Config().AngryEffectRoot));
    m_crabEffect = skill::Effect(kBlush, {.renderers = human->GetRenderers()});
    skill::Sound(AudioType::crab_effect_blush);
  }

  void onEndJump() {
    // The flag makes a second call harmless, so control is returned once for each leap, whether
    // the landing or OnEndWork comes first.
    if (std::exchange(m_isLeaping, false)) human->SetAsControllable();
  }

  void startWalk() {
    WalkFlag = true;
    // The rate is an increase, hence the 1: a rate of 0.5 means one and a half times the speed.
    human->InternalData().VelocityFactor.Set(1 + Config().MoveSpeedIncreaseRate, -1, "Skill_Overcook");
    m_steam = LastingSound(skill::Sound(AudioType::crab_effect_steam));
  }

  void explode() {
    const auto& config = Config();
    const Vec3 middle = human->Center();
    // Place and health are read before Kill, while they still describe the living cook. Each item
    // carries the whole meal, not a part of it: with 200 health left and a rate of 0.1, three
    // items hold 20 each.
    const float meal = config.IncreaseHealthRate * human->CurrHP();
    human->Kill(true);
    BuffItem::Scatter(middle,
                      {config.ItemKey, config.ItemCount, 60, config.ExplodeVelocity, config.ItemHealth},
                      WeightAndHealthBuff({config.WeightRate, meal, "CrabStick"}));
    skill::Effect(kBurst, {.pos = middle});
    skill::Sound(AudioType::crab_effect_explode);
  }

  bool m_isLeaping = false;
  EffectHandle m_angryEffect, m_crabEffect;
  LastingSound m_steam;
};
REGISTER_SKILL(EnemySkill_Overcook)

}  // namespace game
