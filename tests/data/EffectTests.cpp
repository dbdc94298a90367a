// Whether the effects of the game's table play.
#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/testing/TestHost.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/MaterialEffect.h"
#include "fx/effects/ShieldEffect.h"
#include "tests/data/GameTables.h"

using namespace game;

namespace {

// Counts the root as well, so a lone object gives 1.
size_t CountObjects(const Transform& root) {
  size_t count = 1;
  for (const Transform* child : root.Children()) count += CountObjects(*child);
  return count;
}

}  // namespace

TEST(Effects, PlayEndAndReturn) {
  TestHost host;
  UseGameTables();
  // No game is running that could answer this question, so the test says yes to whatever attribute
  // is asked for.
  EventManager::Instance().AddEventListener(GameDataEvent::GetAttribute_bool, [](int) { return true; });
  auto& effects = EffectManager::Instance();
  effects.Init();
  auto& thief = SceneObject::Create("Thief").Add<ShapeRenderer>();

  size_t objects = 0;
  // The first round may make new objects; the second must find them again. If stopped effects
  // weren't reused, the count under the manager would grow.
  for (const bool isFirst : {true, false}) {
    for (const EffectInfo& info : CfgManager::GetTable<EffectInfoTable>()) {
      SCOPED_TRACE(info.Note);
      const auto source = Assets::Load<ObjectTemplate>(info.Path);
      ASSERT_TRUE(source && source->Root().Get<EffectBase>());
      // Who is dressed needn't be followed.
      EffectPlace place;
      // Effects that change materials are given the renderers to work on, the others a place to
      // hang from.
      if (source->Root().Get<MaterialEffect>())
        place.renderers = {&thief};
      else
        place.parent = &thief.GetTransform();
      EffectHandle effect = effects.Play(info.ID, place);
      host.Step();
      host.Step();
      EXPECT_FALSE(effect.IsNull());
      effect.Stop();
      // The handle is checked after one more step, which gives the effect time to end.
      host.Step();
      EXPECT_TRUE(effect.IsNull());
      // The thief has its one material again, so an effect that added its own has taken it off.
      EXPECT_EQ(thief.SharedMaterials().size(), 1u);
    }
    // Counted after the whole table, as rows may share objects.
    if (isFirst) objects = CountObjects(effects.GetTransform());
  }
  EXPECT_EQ(CountObjects(effects.GetTransform()), objects);
}

TEST(Effects, AShieldIsHitAndBursts) {
  TestHost host;
  UseGameTables();
  EventManager::Instance().AddEventListener(GameDataEvent::GetAttribute_bool, [](int) { return true; });
  auto& effects = EffectManager::Instance();
  effects.Init();
  Transform& thief = SceneObject::Create("Thief").GetTransform();
  Ref<ShieldEffect> shield;
  // If the effect were of another kind, `shield` would stay empty and the check below would end
  // the test.
  effects.Play(1049, {.parent = &thief}, [&](EffectBase* effect) { shield = effect->As<ShieldEffect>(); });
  host.Run(0.5);
  ASSERT_TRUE(shield);
  const Transform& bubble = *shield->GetTransform().Child(0);
  // By now the bubble has its full size, the measure for the hit that follows.
  EXPECT_FLOAT_EQ(bubble.LocalScale().x, 1);
  shield->SetHitState();
  host.Run(0.1);
  // A hit squeezes the bubble for a moment but doesn't end the effect.
  EXPECT_LT(bubble.LocalScale().y, 1);
  host.Run(0.5);
  EXPECT_TRUE(shield->IsPlaying());
  // Nobody calls Stop after this: a broken shield ends by itself within the half second.
  shield->SetBrokenState();
  host.Run(0.5);
  EXPECT_FALSE(shield->IsPlaying());
}
