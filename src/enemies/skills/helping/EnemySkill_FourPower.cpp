/*
 * Runs in up to three stages. The first circles the emblems and draws one, the second releases its
 * power through the method pointer in the table, and the third, reached only when the pink power
 * redirects the second, flashes the body while the costume goes on. The drawn table row carries
 * the choice from the first stage to the second, and the ring of emblems is made once and reused
 * in later runs.
 */
#include "enemies/skills/EnemySkillUtilities.h"
#include "enemies/skills/SkillTools.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/Material.h"
#include "fx/effects/SharedEffects.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/AchievementTypes.h"

namespace game {

struct EnemySkill_FourPowerConfig : EnemySkillConfigBase {
  float SwitchBuffDuration = 3;  // for how long the emblems circle
  float StayDuration = 2;
  float SpeedChangeRate = 0.2f;
  float HealthChangeRate = 0.2f;
  float BangRange = 1.5f;  // across the blast
  float BangDamage = 500;
  FIELDS_EXTENDING(EnemySkill_FourPowerConfig, EnemySkillConfigBase, SwitchBuffDuration, StayDuration,
                   SpeedChangeRate, HealthChangeRate, BangRange, BangDamage)
};

// Four emblems circle above it, and chance picks one: blue makes it faster, green heals it, black blows up
// all around it, and pink, only once, dresses it up.
class EnemySkill_FourPower : public Skill<EnemySkill_FourPowerConfig>, public SkillAttacker {
  static constexpr int kSpeed = 1025, kShowTime = 1033;
  static constexpr int kPowerStage = 2, kShowStage = 3;

  // A row binds the name of an emblem's child object to its place on the ring, its sound and the
  // method that does its work. Pink has to stay the last row, as the draw relies on that.
  struct Power {
    const char* emblem;
    Vec3 place;
    AudioType sound;
    void (EnemySkill_FourPower::*release)();
  };
  static const std::array<Power, 4> kPowers;

  void OnInit() override {
    AddStage(1, kPowerStage,
             {SkillClip(Config().SwitchBuffDuration, "Skill02")
                  .EachStep([this](float) {
                    // Scaled by the frame time, so 3 seconds turn the ring by 300 degrees at
                    // whatever frame rate.
                    m_ring->Rotate({0, 100 * deltaTime, 0}, false);
                  })
                  .At(1, [this] { getRandomBuff(); })});
    AddStage(kPowerStage, SkillStage::kEnd,
             {SkillClip(2, "Skill01").At(0.5f, [this] { skill::Sound(m_power->sound); }).At(1, [this] {
               release();
             })});
    AddStage(kShowStage, SkillStage::kEnd,
             {SkillClip(2)
                  .EachStep([this](float progress) { flash(progress); })
                  .At(0, [this] { addFlashMaterial(); })
                  .At(0.5f, [this] { wearSkirt(); })
                  .At(1, [this] { removeFlashMaterial(); }),
              SkillClip(2.5f, "Skill01").EachStep([this](float progress) { rotate(progress); }).At(0, [this] {
                skill::Effect(kShowTime, {.pos = Body().Position()});
              })});
    m_ring = &Assets::LoadBuiltIn<ObjectTemplate>("Prefabs/Effect/Buffs")->Copy(&Body()).GetTransform();
    m_ring->Owner().SetActive(false);
  }

  bool Condition() override { return true; }

  void OnStartWork() override {
    m_ring->SetPosition(human->Top());
    m_ring->Owner().SetActive(true);
    // Undoes the last run, which may have left one emblem active and moved off its place: they all
    // start at their own places and grow from nothing.
    for (const Power& power : kPowers) {
      Transform& emblem = EmblemOf(power);
      emblem.Owner().SetActive(true);
      emblem.SetLocalPosition(power.place);
      emblem.SetLocalScale({});
      DoScale(emblem, Vec3::One(), 0.3f, TweenMode::Parabola);
    }
    skill::Sound(AudioType::monster_skill_summon);
  }

  void OnEndWork(bool) override {
    // An interrupted show never reaches the mark that takes the flash off, so it is done here too.
    removeFlashMaterial();
    if (!m_ring) return;
    m_ring->Owner().SetActive(false);
    for (const Power& power : kPowers) StopAllTween(EmblemOf(power), true);
  }

  Transform& EmblemOf(const Power& power) const { return *m_ring->Find(power.emblem); }

  void getRandomBuff() {
    // Pink is the last row, so drawing from three rows instead of four leaves it out once the
    // skirt is worn.
    m_power = &kPowers[static_cast<size_t>(Random::Range(0, isWearSkirt ? 3 : 4))];
    for (const Power& power : kPowers) EmblemOf(power).Owner().SetActive(&power == m_power);
    DoLocalTranslate(EmblemOf(*m_power), {0, 1.2f, 0}, Config().StayDuration / 2, TweenMode::Parabola);
  }

  void release() {
    m_ring->Owner().SetActive(false);
    // Counted before the release, since the black power reads it. Black, green, black, black,
    // black gives 1, 0, 1, 2, 3, and the 3 unlocks the achievement.
    blackCount = m_power->release == &EnemySkill_FourPower::BlackBuff ? blackCount + 1 : 0;
    (this->*m_power->release)();
  }

  void BlueBuff() {
    // Adds up over the runs: from 1 to 1.2, then to 1.4. The carried effect is put on just the
    // first time.
    human->SetSpeedFactor(human->SpeedFactor() + Config().SpeedChangeRate);
    if (!std::exchange(m_isSetSpeedUpEffect, true)) skill::CarriedEffect(kSpeed, Body());
  }

  void GreenBuff() {
    // A share of its full health, and capped: 900 of 1000 plus 200 stops at 1000.
    human->SetCurrHP(std::min(human->MaxHP(), human->CurrHP() + human->MaxHP() * Config().HealthChangeRate));
    skill::Effect(SharedEffect::kHealed, {.pos = Body().Position(), .parent = &Body()});
  }

  void BlackBuff() {
    if (blackCount == 3) skill::Unlock(AchievementType::SOBEK_LUCKY_CORCODILE);
    // The setting is a width, so 1.5 gives a radius of 0.75.
    const float radius = Config().BangRange / 2;
    int kills = 0;
    for (EnemyController* unit : CircleCollection::Collect(Body().Position(), radius)) {
      if (!unit->GetDamage(Config().BangDamage, this)) continue;
      ++kills;
      if (unit == human) skill::Unlock(AchievementType::SOBEK_SELFKILL);
    }
    // Its own death counts, so itself and three others are enough.
    if (kills > 3) skill::Unlock(AchievementType::SOBEK_GOOD_GAME);
    skill::Effect(SharedEffect::kBlackBlast, {.pos = Body().Position(), .scale = Vec3::One() * radius});
  }

  void PinkBuff() {
    isWearSkirt = true;
    SetNextStage(kPowerStage, kShowStage);
  }

  void addFlashMaterial() {
    m_flashMaterial = EnemySkillUtilities::AddShareMaterial(
        AssetsManager::Instance().GetAsset<Material>("FlashMaterial"), human);
  }

  void flash(float progress) {
    if (!m_flashMaterial) return;
    // The offset slides from -1 to 1 while the alpha fades from 1 to 0; at the 0.5 mark, when the
    // costume appears, they are 0 and 0.5.
    m_flashMaterial->SetVector("_Tilling_Offset", {1, 1, 2 * progress - 1, 0});
    m_flashMaterial->SetColor("_Color", m_flashMaterial->GetColor("_Color").WithAlpha(Clamp01(1 - progress)));
  }

  void wearSkirt() {
    // Sends the power stage back to the end, or the next power drawn would play the show again.
    SetNextStage(kPowerStage, SkillStage::kEnd);
    for (const char* name : {"model_role_elite_03_state37", "model_role_elite_03_state38"})
      if (Transform* costume = Body().FindDeep(name)) costume->Owner().SetActive(true);
    skill::Unlock(AchievementType::SKIRT_IS_POWER);
  }

  void removeFlashMaterial() {
    EnemySkillUtilities::RemoveShareMaterial(std::exchange(m_flashMaterial, nullptr), human);
  }

  void rotate(float progress) {
    // 0.6 of 2.5 seconds is 1.5, which at 720 degrees a second makes about three full turns, so it
    // ends facing much as it began.
    if (progress <= 0.6f) Body().Rotate({0, 720 * deltaTime, 0}, false);
  }

  Ref<Transform> m_ring;
  const Power* m_power = nullptr;  // that was drawn
  std::shared_ptr<Material> m_flashMaterial;
  bool isWearSkirt = false;
  bool m_isSetSpeedUpEffect = false;
  int blackCount = 0;  // in a row
};
REGISTER_SKILL(EnemySkill_FourPower)

const std::array<EnemySkill_FourPower::Power, 4> EnemySkill_FourPower::kPowers{{
    {"Blue", {0, 0, 0.4f}, AudioType::monster_skill_speed, &EnemySkill_FourPower::BlueBuff},
    {"Green", {0.4f, 0, 0}, AudioType::monster_skill_health, &EnemySkill_FourPower::GreenBuff},
    {"Black", {0, 0, -0.4f}, AudioType::monster_skill_boom, &EnemySkill_FourPower::BlackBuff},
    {"Pink", {-0.4f, 0, 0}, AudioType::monster_skill_dress, &EnemySkill_FourPower::PinkBuff},
}};

}  // namespace game
