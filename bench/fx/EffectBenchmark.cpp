/*
 * Keeps effects running on 500 moving bodies and measures the cost of one frame. Each body holds a
 * handle and a countdown; when that runs out, its effect is stopped and the next one from the
 * table is played in its place. Objects under the EffectManager are counted after a minute and at
 * the end, so that a growing number would show.
 */
#include <benchmark/benchmark.h>

#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "config/GlobalSetting.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/World.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/MaterialEffect.h"

using namespace game;

namespace {

// Counts the root too, so a manager with nothing under it gives 1.
size_t CountObjects(const Transform& root) {
  size_t count = 1;
  for (const Transform* child : root.Children()) count += CountObjects(*child);
  return count;
}

// A frame of a level that lasts ten minutes: 500 moving bodies, each with an effect, one after the other.
void FrameWith500Effects(benchmark::State& state) {
  auto& tables = CfgManager::Instance();
  tables.Store("EffectInfo", Assets::Load<TextAsset>("Tables/EffectInfo.csv")->text, "EffectInfo.csv");
  // Twice the 500 effects that the bodies hold at once.
  tables.Store<GlobalSettingTable>({{.ID = "Global", .MaxEffectCount = {1000}}});
  EventManager::Instance().AddEventListener(GameDataEvent::GetAttribute_bool, [](int) { return true; });
  std::vector<const EffectInfo*> infos;
  // Points into the stored table, which must therefore stay as it is during the run.
  for (const EffectInfo& info : CfgManager::GetTable<EffectInfoTable>()) infos.push_back(&info);

  struct Body {
    ShapeRenderer* look;
    EffectHandle effect;
    int framesLeft = 0;
  };
  std::vector<Body> bodies;
  for (int i = 0; i < 500; ++i) bodies.push_back({&SceneObject::Create("Body").Add<ShapeRenderer>()});
  auto& effects = EffectManager::Instance();
  effects.Init();

  size_t next = 0, objectsAfterAMinute = 0;
  int frame = 0;
  for (auto _ : state) {
    for (Body& body : bodies) {
      body.look->GetTransform().Translate({0.01f, 0, 0});
      // framesLeft starts at 0, so all bodies begin an effect in the first frame, and Stop is then
      // called on handles that have played nothing.
      if (--body.framesLeft > 0) continue;
      body.effect.Stop();
      const EffectInfo& info = *infos[next++ % infos.size()];
      const auto source = Assets::Load<ObjectTemplate>(info.Path);
      EffectPlace place{.pos = body.look->GetTransform().Position()};
      if (source->Root().Get<MaterialEffect>())
        place.renderers = {body.look};
      else
        place.parent = &body.look->GetTransform();
      body.effect = effects.Play(info.ID, place);
      // Lasts 40 to 76 frames, so the bodies soon stop changing effects in the same frame.
      body.framesLeft = 40 + static_cast<int>(next % 37);
    }
    World::Get().Step(0.02);
    // 3000 steps of 0.02 seconds are a minute; in a shorter run this counter stays 0.
    if (++frame == 3000) objectsAfterAMinute = CountObjects(effects.GetTransform());
  }
  state.counters["objects after a minute"] = static_cast<double>(objectsAfterAMinute);
  state.counters["objects at the end"] = static_cast<double>(CountObjects(effects.GetTransform()));
  World::Get().Reset();
}
BENCHMARK(FrameWith500Effects)->Iterations(30000)->Unit(benchmark::kMicrosecond);

}  // namespace
