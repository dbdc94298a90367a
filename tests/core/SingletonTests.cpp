/*
 * Checks four ways of having one instance of a class: a plain object, an abstract service bound to
 * an implementation, a component and a data asset. A TestHost stands for one run of the game, so
 * what an instance holds mustn't pass from one host to the next.
 */
#include "core/TDerivableSingleton.h"
#include "core/TMonoSingleton.h"
#include "core/TSingleton.h"
#include "core/TSingletonScriptableObject.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

class Counter : public TSingleton<Counter> {
 public:
  int value = 0;

 private:
  // The constructor is private, so the base must be a friend to make the instance.
  friend class TSingleton<Counter>;
  Counter() = default;
};

class Scores : public TDerivableSingleton<Scores> {
 public:
  virtual int Best() = 0;
};
class FirstScores : public Scores {
  friend class TDerivableSingleton<Scores>;
  FirstScores() = default;
  int Best() override { return 1; }
};
class SecondScores : public Scores {
  friend class TDerivableSingleton<Scores>;
  SecondScores() = default;
  int Best() override { return 2; }
};

class Clock : public TMonoSingleton<Clock> {};
class Map : public TSceneSingleton<Map> {};

class Registry : public TSingletonScriptableObject<Registry> {};

}  // namespace

TEST(Singleton, PlainOnesAreMadeOnceAndBeginAnewWithTheWorld) {
  {
    TestHost host;
    Counter& old = Counter::Instance();
    old.value = 5;
    EXPECT_EQ(Counter::Instance().value, 5);
    Counter::SetNewInstance();
    EXPECT_EQ(Counter::Instance().value, 0);
    // A reference taken earlier stays good after SetNewInstance; it just names the former object.
    EXPECT_EQ(old.value, 5);
    Counter::Instance().value = 6;
  }
  TestHost host;
  EXPECT_EQ(Counter::Instance().value, 0);
}

TEST(Singleton, AnAbstractServiceKeepsItsFirstBinding) {
  TestHost host;
  // Without a binding there is nothing to make. Once one is set, a later UseImplementation returns
  // the first instance and changes nothing.
  EXPECT_THROW(Scores::Instance(), std::logic_error);
  Scores::UseImplementation<FirstScores>();
  EXPECT_EQ(Scores::UseImplementation<SecondScores>().Best(), 1);
  EXPECT_EQ(Scores::Instance().Best(), 1);
}

TEST(Singleton, ComponentsLiveForTheRunOrForTheirScene) {
  TestHost host;
  Clock& clock = Clock::Instance();
  // Nobody placed a Clock, so Instance makes an object named after the class.
  EXPECT_EQ(clock.Owner().Name(), "Clock");
  Ref<Map> map = &SceneObject::Create("placed").Add<Map>();
  EXPECT_EQ(&Map::Instance(), map);
  auto& second = SceneObject::Create("second").Add<Map>();
  Ref<SceneObject> secondObject = &second.Owner();
  // The later Map goes in this step together with its whole object, not just the component.
  host.Step();
  EXPECT_FALSE(secondObject);
  EXPECT_EQ(&Map::Instance(), map);

  World::Get().ChangeScene("next", [] { SceneObject::Create("new map").Add<Map>(); });
  // The Clock outlives the change of scene, while the Map ends with its scene and the next one
  // takes its place.
  EXPECT_EQ(&Clock::Instance(), &clock);
  EXPECT_FALSE(map);
  EXPECT_EQ(Map::Instance().Owner().Name(), "new map");
}

TEST(Singleton, DataAssetsComeFromTheCache) {
  TestHost host;
  EXPECT_THROW(Registry::Instance(), std::runtime_error);
  const auto registry = std::make_shared<Registry>();
  // The class name is the key. The failed attempt before isn't remembered, so the asset is found
  // now.
  CachedAssets()["Registry"] = registry;
  EXPECT_EQ(&Registry::Instance(), registry.get());
}
