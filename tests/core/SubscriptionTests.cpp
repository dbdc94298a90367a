/*
 * Checks when listeners end that are held in a Subscriptions: with their component, on Clear, or
 * with the Subscriptions itself. Both event buses take part, and the order of the numbers heard
 * shows who was still listening.
 */
#include "core/Subscriptions.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

struct Rung : Signal {};
constexpr EventId<void(int)> kCounted{990001};

// Hears both buses while it lives, and tells what it hears.
class Hearer : public Component {
 public:
  std::vector<int>* heard = nullptr;

  // `heard` is still null here. The listeners read it when called, so the test must set it before
  // anything is dispatched.
  void OnCreate() override {
    m_subscriptions.Add<Rung>([this] { heard->push_back(0); });
    m_subscriptions.Add(kCounted, {this, &Hearer::OnCounted});
  }
  void OnDestroy() override { Tell(1); }  // still heard
  static void Tell(int count) {
    EventManager_::Instance().DispatchEvent<Rung>();
    EventManager::Instance().DispatchEvent(kCounted, count);
  }

 private:
  void OnCounted(int count) { heard->push_back(count); }
  Subscriptions m_subscriptions{this};
};

}  // namespace

TEST(Subscriptions, EndWithTheirComponentThoughAHandleStillNamesIt) {
  TestHost host;
  std::vector<int> heard;
  SceneObject& object = SceneObject::Create("Hearer");
  const Ref<Hearer> hearer = &object.Add<Hearer>();
  hearer->heard = &heard;
  EventManager_::Instance().AddEventListener<Rung>([&] { DestroyNow(&object); }, true);
  // The Hearer gets the Rung first (0), then the other listener destroys it. Its OnDestroy tells
  // both buses once more (0, 1), and the 2 that follows finds nobody.
  Hearer::Tell(2);
  EXPECT_EQ(heard, (std::vector{0, 0, 1}));
}

TEST(Subscriptions, EndWhenClearedOrGoneAlsoAfterTheirBus) {
  std::vector<int> heard;
  // It outlives the host, so its destructor runs when the bus it listened to is gone.
  Subscriptions late;
  {
    TestHost host;
    Subscriptions cleared;
    for (Subscriptions* one : {&late, &cleared})
      one->Add(kCounted, [&](int count) { heard.push_back(count); });
    {
      // The temporary ends with this statement and its listener with it, or the Rungs told below
      // would add zeros.
      Subscriptions(nullptr).Add<Rung>([&] { heard.push_back(0); });
    }
    cleared.Clear();
    Hearer::Tell(3);
    cleared.Add(kCounted, [&](int count) { heard.push_back(-count); });
    // On this bus the listener added last is called first, hence -4 before 4.
    Hearer::Tell(4);
  }
  EXPECT_EQ(heard, (std::vector{3, -4, 4}));
}
