#include "engine/base/Delegate.h"

#include <gtest/gtest.h>

#include <string>

using namespace engine;

namespace {

struct Listener {
  std::string heard;
  void Hear(int value) { heard += std::to_string(value); }
  void Ignore(int) {}
};
void Free(int) {}

}  // namespace

TEST(Delegate, IsEqualWhenItCallsTheSameOnTheSame) {
  using Handler = Delegate<void(int)>;
  Listener a, b;
  const Handler hear(&a, &Listener::Hear), free(Free), lambda([&a](int value) { a.Hear(value); });
  EXPECT_TRUE(hear == Handler(&a, &Listener::Hear));
  EXPECT_FALSE(hear == Handler(&b, &Listener::Hear));
  EXPECT_FALSE(hear == Handler(&a, &Listener::Ignore));
  EXPECT_TRUE(free == Handler(Free));
  EXPECT_TRUE(lambda == Handler(lambda));
  EXPECT_FALSE(lambda == Handler([&a](int value) { a.Hear(value); }));
  EXPECT_TRUE(Handler() == Handler(nullptr));
}

TEST(Delegate, EventsMayChangeWhileTheyAreCalled) {
  Event<int> event;
  Listener first, last;
  event.Add({&first, &Listener::Hear});
  event.Add([&](int) {
    event.Remove({&last, &Listener::Hear});
    event.Add({&first, &Listener::Hear});
  });
  event.Add({&last, &Listener::Hear});
  event(1);
  EXPECT_EQ(first.heard, "1");
  EXPECT_EQ(last.heard, "");
  event(2);
  EXPECT_EQ(first.heard, "122");
}
