/*
 * Exercises effects from the table row to the finished play. The stage writes templates and rows,
 * preloads what is marked for it and initialises the manager, after which a test asks for an ID
 * and gets an effect at once if its template is cached, or later through a callback if not.
 * Effects that are pooled or single serve several plays, so many checks make sure that nothing of
 * one play, such as listeners, materials, rates or running timers, leaks into the next.
 */
#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "config/GlobalSetting.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/GlobalInfos.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/LineRenderer.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/testing/TestHost.h"
#include "fx/effects/BezierTrailEffect.h"
#include "fx/effects/CharacterSkinEffect.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/LineRendererEffect.h"
#include "fx/effects/MaterialEffect.h"
#include "fx/effects/ParticleEffect.h"

using namespace game;

namespace {

enum : int { kPuff = 1, kAura = 2, kOnce = 3, kHurt = 4, kCoat = 5, kEmpty = 6, kMissing = 7 };

// A level whose effects are few and plain.
struct EffectStage : TestHost {
  EffectStage() {
    // The scale, rate and emitter size are the base values that tests multiply: a scale of 2 here
    // and 3 in the table make 6.
    Assets::Write("Puff",
                  "class: ObjectTemplate\nscale: 2\nParticleEffect: {IsShapeVariable: true, rateOver: "
                  "Volume}\nParticleSystem: {rate: 10, emitterSize: 1}\n");
    Assets::Write("Coat", R"(class: ObjectTemplate
MaterialEffect:
  floatState: [{Name: Start, MaterialKey: _Cutoff, Start: 1, End: 0.25}]
  colorState: [{Name: Start, MaterialKey: _Color, Start: [0, 0, 0, 1], End: [1, 0, 0, 1]}]
ShapeRenderer: {}
)");
    Assets::Write("Empty", "class: ObjectTemplate\n");
    CfgManager::Instance().Store<EffectInfoTable>(
        {{.ID = kPuff,
          .Path = "Puff",
          .Duration = 1,
          .IsPool = true,
          .PoolCount = 4,
          .Scale = 3,
          .IsPreload = true},
         {.ID = kAura, .Path = "Puff", .IsFollow = true, .Instance = true},
         {.ID = kOnce, .Path = "Puff", .Duration = 1},
         {.ID = kHurt, .Path = "Puff", .Type = 2, .Duration = 1, .IsPool = true, .PoolCount = 4},
         {.ID = kCoat, .Path = "Coat", .Type = 1, .IsPool = true, .PoolCount = 1},
         {.ID = kEmpty, .Note = "nothing", .Path = "Empty", .IsPool = true},
         {.ID = kMissing, .Path = "no such template"}});
    GlobalSetting global;
    global.ID = "Global";
    global.MaxEffectCount = {2, 3};
    CfgManager::Instance().Store<GlobalSettingTable>({global});
    // The listener reads isShown anew at each call, so a test can switch it in the middle of its
    // run.
    EventManager::Instance().AddEventListener(GameDataEvent::GetAttribute_bool,
                                              [this](int) { return isShown; });
    EventManager::Instance().AddEventListener(GameDataEvent::GetAttribute_int, [](int) { return 1; });
    // Only kPuff is marked for preloading, but kAura, kOnce and kHurt share its template and so
    // can play at once too. Coat is left out on purpose of the row's flags, so its plays have to
    // wait for loading.
    SceneObject::Create("Loader").StartRoutine(EffectManager::Preload());
    Step();
    TakeLog(LogLevel::Info);
    effects.Init();
  }
  // Plays it and gives the effect itself.
  EffectBase* Play(int ID, EffectPlace place = {}) { return effects.Play(ID, std::move(place)).Effect(); }
  // Initialised before the constructor's body runs, which already uses it.
  EffectManager& effects = EffectManager::Instance();
  bool isShown = true;
};

}  // namespace

TEST(EffectManager, PlaysWhereItIsToldAndTakesBack) {
  EffectStage stage;
  EffectBase* puff = stage.Play(kPuff, {.pos = {1, 2, 3}, .rotation = Quat::Euler(0, 90, 0)});
  ASSERT_TRUE(puff);
  EXPECT_TRUE(puff->Owner().IsActive());
  EXPECT_EQ(puff->GetTransform().Position(), Vec3(1, 2, 3));
  // The template's scale times that of the table: 2 * 3 = 6.
  EXPECT_EQ(puff->GetTransform().LocalScale().x, 6);
  int ends = 0;
  puff->OnCompleted.Add([&] { ++ends; });
  Time::SetScale(0);
  stage.Step(0);
  stage.Run(2);
  EXPECT_TRUE(puff->IsPlaying());  // it ends by the game's time
  Time::SetScale(1);
  stage.Step(0);
  stage.Run(1.1);
  EXPECT_FALSE(puff->IsPlaying());
  EXPECT_FALSE(puff->Owner().IsActive());
  // The pool holds four. These plays keep the other three busy, so that the next one has to bring
  // puff back.
  for (int i = 0; i < 3; ++i) stage.Play(kPuff);
  EXPECT_EQ(stage.Play(kPuff, {.scale = Vec3(1, 1, 2)}), puff);  // from the pool
  // A scale given with the place takes the position of the table's 3: 2 * (1, 1, 2) = (2, 2, 4).
  // The rotation of the earlier play is gone as well.
  EXPECT_EQ(puff->GetTransform().LocalScale(), Vec3(2, 2, 4));
  EXPECT_EQ(puff->GetTransform().Forward(), Vec3::Forward());
  stage.Run(1.1);
  // The listener belonged to the first play. It is dropped when that ends, so the second end of
  // the same object isn't counted.
  EXPECT_EQ(ends, 1);

  // Without a pool the effect is destroyed at its end, which empties the reference.
  const Ref<EffectBase> once = stage.Play(kOnce);
  stage.Run(1.1);
  EXPECT_FALSE(once);
}

TEST(EffectManager, FollowsItsParent) {
  EffectStage stage;
  Transform& cart = SceneObject::Create("Cart").GetTransform();
  cart.SetEulerAngles({0, 90, 0});
  EffectBase* aura = stage.Play(kAura, {.parent = &cart, .offset = {0, 1, 1}});
  ASSERT_TRUE(aura);
  aura->isFollowRotation = true;
  cart.SetPosition({5, 0, 0});
  stage.Step();
  // The offset is added as it was given, although the cart had already been turned by 90 degrees
  // when the effect began.
  EXPECT_EQ(aura->GetTransform().Position(), Vec3(5, 1, 1));
  cart.SetEulerAngles({0, 180, 0});
  stage.Step();
  // The offset turns by what the cart has turned since then: from 90 to 180 degrees, which takes
  // (0, 1, 1) to (1, 1, 0). The effect itself takes on the cart's full rotation.
  EXPECT_EQ(aura->GetTransform().Position(), Vec3(6, 1, 0));
  EXPECT_EQ(aura->GetTransform().Forward(), Vec3(0, 0, -1));
  // There is only one, which goes on with whoever asks last.
  EXPECT_EQ(stage.Play(kAura, {.parent = &cart}), aura);
  // The row has no duration, so it is the loss of its parent that ends this effect.
  Destroy(&cart.Owner());
  stage.Run(0.04);
  EXPECT_FALSE(aura->IsPlaying());

  // The play is accepted without a parent and ends on the following step.
  EXPECT_TRUE(stage.Play(kAura));
  stage.Step();
  EXPECT_FALSE(aura->IsPlaying());  // nobody to follow
}

TEST(EffectManager, LimitsEffectsOfTrapsAndEnemies) {
  EffectStage stage;
  EffectBase* first = stage.Play(kHurt);
  stage.Play(kHurt);
  EXPECT_TRUE(stage.Play(kHurt));
  // With 1 as the answer to the int attribute and {2, 3} as the maximum, a third effect is let in
  // and a fourth refused. The kPuff on the next line has no type and passes regardless.
  EXPECT_FALSE(stage.Play(kHurt));
  EXPECT_TRUE(stage.Play(kPuff));
  first->Stop();
  // A second Stop reports that there was nothing to end, and must not lower the count twice.
  EXPECT_FALSE(first->Stop());
  // Three less the stopped one; the kPuff that is playing isn't counted.
  EXPECT_EQ(stage.effects.Count(), 2);
  EXPECT_TRUE(stage.Play(kHurt));
  stage.Run(1.1);
  EXPECT_EQ(stage.effects.Count(), 0);
  // Hiding refuses kHurt but leaves the untyped kPuff alone.
  stage.isShown = false;
  EXPECT_FALSE(stage.Play(kHurt));
  EXPECT_TRUE(stage.Play(kPuff));
}

TEST(EffectManager, TellsWhatCantPlay) {
  EffectStage stage;
  std::string heard;
  const auto hear = [&](EffectBase* effect) { heard += effect ? "effect " : "none "; };
  stage.effects.Play(99, {}, hear);
  stage.effects.Play(kPuff, {}, hear);
  stage.effects.Play(kEmpty, {}, hear);
  stage.effects.Play(kMissing, {}, hear);
  stage.Run(0.1);
  // Four requests give three answers: one for the unknown 99, one for kPuff, and one between
  // kEmpty and kMissing. Those two are told apart by the log, where kEmpty appears under its Note.
  EXPECT_EQ(heard, "none effect none ");
  EXPECT_TRUE(stage.Logged("特效_ nothing 未挂载EffectBase组件"));
  EXPECT_TRUE(stage.Logged("There is no asset 'no such template'"));
  // A coat without anybody to wear it doesn't use up the limit.
  stage.effects.Play(kCoat, {}, hear);
  stage.Run(0.1);
  EXPECT_EQ(heard, "none effect none none ");
  EXPECT_EQ(stage.effects.Count(), 0);
}

TEST(EffectHandle, NamesOnePlay) {
  EffectStage stage;
  EffectHandle old = stage.effects.Play(kAura, {});
  EffectBase* aura = old.Effect();
  old.Stop();
  EXPECT_TRUE(old.IsNull());
  EffectHandle next = stage.effects.Play(kAura, {});
  ASSERT_EQ(next.Effect(), aura);
  // Both handles lead to the same object, but old stands for a play that is over, so stopping it
  // must not touch the new one.
  old.Stop();
  EXPECT_FALSE(next.IsNull());

  // Stopped while its template is still being loaded.
  auto& box = SceneObject::Create("Box").Add<ShapeRenderer>();
  EffectHandle coat = stage.effects.Play(kCoat, {.renderers = {&box}});
  // There is no effect to name yet, but the handle still remembers the request, so Stop can cancel
  // it.
  EXPECT_TRUE(coat.IsNull());
  coat.Stop();
  stage.Run(0.1);
  // Stopping cancels the play and not the load: the template still reaches the cache.
  EXPECT_TRUE(AssetsManager::Instance().CheckCache("Coat"));
  EXPECT_EQ(stage.effects.Count(), 0);
}

TEST(EffectManager, EndsWithItsLevel) {
  EffectStage stage;
  for (const int id : {kPuff, kAura, kOnce}) stage.Play(id);
  auto& box = SceneObject::Create("Box").Add<ShapeRenderer>();
  // Still loading when Clear comes, so this play has to be dropped before it can dress the box.
  stage.effects.Play(kCoat, {.renderers = {&box}});
  stage.effects.Clear();
  stage.Run(0.1);
  EXPECT_EQ(box.SharedMaterials().size(), 1u);
  EXPECT_FALSE(AssetsManager::Instance().CheckCache("Coat"));  // it came too late
  EXPECT_FALSE(FindComponent<EffectBase>());
  EXPECT_EQ(stage.effects.GetTransform().ChildCount(), 0u);
  EffectManager::UnloadAssets();
  EXPECT_FALSE(AssetsManager::Instance().CheckCache("Puff"));
}

TEST(ParticleEffect, MakesMoreParticlesInALargerSpace) {
  EffectStage stage;
  auto* puff = stage.Play(kPuff)->As<ParticleEffect>();
  auto& particles = *puff->GetComponent<ParticleSystem>();
  puff->ChangeShapeScale({2, 2, 2});
  // The rate goes by volume: 2 * 2 * 2 = 8 times the base of 10.
  EXPECT_EQ(particles.rate, 80);
  puff->Stop();
  // The object returns to the pool, so Stop has to restore the base values, or the next play would
  // start from 80.
  EXPECT_EQ(particles.rate, 10);
  EXPECT_EQ(particles.emitterSize.x, 1);
}

TEST(MaterialEffect, DressesOthers) {
  EffectStage stage;
  auto& box = SceneObject::Create("Box").Add<ShapeRenderer>();
  MaterialEffect* coat = nullptr;
  stage.effects.Play(kCoat, {.renderers = {&box}},
                     [&](EffectBase* effect) { coat = effect->As<MaterialEffect>(); });
  stage.Run(0.1);
  ASSERT_TRUE(coat);
  // The coat's material is added behind the box's own, which stays first.
  ASSERT_EQ(box.SharedMaterials().size(), 2u);
  const Material& material = *box.SharedMaterials()[1];
  coat->SetStateProgress("no such state", 1);
  // An unknown name changes nothing.
  EXPECT_EQ(material.Float("_Cutoff"), 0);
  coat->SetStateProgress("Start", 1.5f);
  // Progress is held at 1, so 1.5 gives the End value and doesn't run past it.
  EXPECT_EQ(material.Float("_Cutoff"), 0.25f);
  EXPECT_EQ(material.GetColor("_Color"), (Color{1, 0, 0, 1}));
  coat->SetAutoStateProgress("Start", 0.5f);
  // The automatic run starts at once from its Start value, before any time has passed.
  EXPECT_EQ(material.Float("_Cutoff"), 1);
  stage.Run(0.1);
  coat->Stop();
  EXPECT_EQ(box.SharedMaterials().size(), 1u);
  // Stop takes the material off the box and also resets its values for the next wearer.
  EXPECT_EQ(material.Float("_Cutoff"), 0);

  // The old run doesn't end the next play.
  stage.effects.Play(kCoat, {.renderers = {&box}});
  // The run stopped above had 0.4 seconds left. Had it survived, it would have ended this play by
  // now.
  stage.Run(1);
  EXPECT_TRUE(coat->IsPlaying());
  // The row has no duration; here the end of the automatic run ends the play.
  coat->SetAutoStateProgress("Start", 0.5f);
  stage.Run(0.6);
  EXPECT_FALSE(coat->IsPlaying());

  // Nor does a coat stay that is destroyed without having been stopped.
  auto& other = SceneObject::Create("Other").Add<ShapeRenderer>();
  stage.effects.Play(kCoat, {.renderers = {&other}}, [](EffectBase* effect) { Destroy(&effect->Owner()); });
  stage.Step();
  EXPECT_EQ(other.SharedMaterials().size(), 1u);

  // The coat from before has been destroyed, so the pointer must be set anew.
  stage.effects.Play(kCoat, {.renderers = {&box}},
                     [&](EffectBase* effect) { coat = effect->As<MaterialEffect>(); });
  // An effect whose wearer is gone ends by itself and gives its place in the count back.
  Destroy(&box.Owner());
  stage.Run(0.04);
  EXPECT_FALSE(coat->IsPlaying());
  EXPECT_EQ(stage.effects.Count(), 0);
}

TEST(CharacterSkinEffect, DyesAndDyesBack) {
  EffectStage stage;
  auto& skin = SceneObject::Create("Skin").Add<ShapeRenderer>();
  skin.OwnMaterial()->SetColor("_MainColor", {0, 0, 1, 1});
  auto& effect = skin.Owner().Add<CharacterSkinEffect>();
  effect.correspondingShader = "Self/Character";
  effect.floatState = {{"Piece", "_Piece", 0, 10, 2}};
  auto& thief = SceneObject::Create("Thief").Add<ShapeRenderer>();
  const std::vector<Ref<Renderer>> body{&thief};
  effect.Play();
  // Refused, because the thief's material doesn't have the shader the effect is meant for.
  EXPECT_FALSE(effect.Dye(thief.GetTransform(), body));
  thief.OwnMaterial()->shader = "Self/Character";
  EXPECT_TRUE(effect.Dye(thief.GetTransform(), body));
  const Material& material = *thief.SharedMaterial();
  EXPECT_EQ(material.Float("_BuffControl"), 1);
  EXPECT_EQ(material.GetColor("_BuffColor"), (Color{0, 0, 1, 1}));
  // Dyeing sets the last number of the state, 2, while progress runs from 0 to 10, so 0.5 gives 5
  // below.
  EXPECT_EQ(material.Float("_Piece"), 2);
  effect.SetStateProgress(thief.GetTransform(), "Piece", 0.5f);
  EXPECT_EQ(material.Float("_Piece"), 5);
  effect.DyeBack(thief.GetTransform());
  EXPECT_EQ(material.Float("_BuffControl"), 0);
  EXPECT_TRUE(effect.Dye(thief.GetTransform(), body));
  // Stop also undoes the dye of whoever is still wearing it.
  effect.Stop();
  EXPECT_EQ(material.Float("_BuffControl"), 0);
}

TEST(Effects, GrowDrawLinesAndFly) {
  EffectStage stage;
  Assets::Write("Soil", "class: ObjectTemplate\nSoilEffect:\nchildren: {Model: {scale: 0}}\n");
  Assets::Write(
      "Beam", "class: ObjectTemplate\nLineRendererEffect:\nLineRenderer: {points: [[0, 0, 0], [0, 0, 0]]}\n");
  Assets::Write("Comet", R"(class: ObjectTemplate
BezierTrailEffect: {Path: .}
BezierSpline: {line: {points: [[[0, 0, 0], 0, [0, 1, 1]], [[0, 0, 4], [0, 1, -1], 0]]}}
BezierLinePhysicsDrive:
TrailRenderer:
)");
  CfgManager::Instance().Store<EffectInfoTable>(
      {{.ID = 11, .Path = "Soil", .IsPool = true, .PoolCount = 1},
       {.ID = 12, .Path = "Beam", .IsPool = true, .PoolCount = 1},
       {.ID = 13, .Path = "Comet", .Duration = 1, .IsPool = true, .PoolCount = 1}});
  // Loaded ahead, so that Play gives the effect itself and not an empty pointer.
  for (const char* path : {"Soil", "Beam", "Comet"}) AssetsManager::Instance().GetAsset<ObjectTemplate>(path);

  // The pool has one object, so the second round shows that growth begins again from 0 and not
  // from the 1 it was left at.
  for (int i = 0; i < 2; ++i) {
    EffectBase* soil = stage.Play(11);
    const Transform& model = *soil->GetTransform().Child(0);
    EXPECT_EQ(model.LocalScale().x, 0);
    stage.Run(0.3);
    EXPECT_EQ(model.LocalScale().x, 1);
    soil->Stop();
  }

  auto* beam = stage.Play(12)->As<LineRendererEffect>();
  auto& line = *beam->GetComponent<LineRenderer>();
  beam->SetPosition(1, {1, 2, 3});
  EXPECT_EQ(line.points, (std::vector<Vec3>{{}, {1, 2, 3}}));
  beam->Stop();
  EXPECT_TRUE(line.points.empty());

  auto* comet = stage.Play(13)->As<BezierTrailEffect>();
  comet->SetTarget({8, 0, 0}, false);
  stage.Run(0.9);
  // After 0.9 of its one second the comet is near its target at 8.
  EXPECT_GT(comet->GetTransform().Position().x, 6);
  stage.Run(0.2);
  EXPECT_FALSE(comet->IsPlaying());
}
