/*
 * Checks how delegates call, compare, convert and survive being replaced. They are built from
 * member functions, free functions and lambdas, and held both in typed form and as AnyDelegate.
 */
#include "engine/base/Delegate.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Bell {
  virtual ~Bell() = default;
  virtual int Ring(int times) { return times; }
  int Count(const int& times) const { return times * 10; }
};
struct LoudBell : Bell {
  int Ring(int times) override { return times * 2; }
};
int Twice(int times) { return times * 2; }

}  // namespace

TEST(Delegate, IsEqualByObjectAndFunction) {
  using Ringer = Delegate<int(int)>;
  LoudBell a, b;
  // Bound through the base's function, but the call stays virtual: LoudBell doubles 3 to 6.
  const Ringer ring(&a, &Bell::Ring);
  EXPECT_EQ(ring(3), 6);
  EXPECT_EQ(Ringer(&a, &Bell::Count)(3), 30);
  EXPECT_TRUE(ring == Ringer(static_cast<Bell*>(&a), &Bell::Ring));
  EXPECT_FALSE(ring == Ringer(&b, &Bell::Ring));
  EXPECT_FALSE(ring == Ringer(&a, &Bell::Count));
  EXPECT_TRUE(Ringer(&Twice) == Ringer(&Twice));

  int calls = 0;
  const auto count = [&calls](int) { return ++calls; };
  // Wrapping one lambda twice gives unequal delegates; copying a delegate gives an equal one.
  const Ringer first = count, second = count;
  EXPECT_FALSE(first == second);
  EXPECT_TRUE(first == Ringer(first));
}

TEST(Delegate, KeepsItsForm) {
  const AnyDelegate any = Delegate<int(int)>(&Twice);
  EXPECT_EQ(Delegate<int(int)>(any)(4), 8);
  // Another signature, or nothing inside, converts to an empty delegate.
  EXPECT_FALSE(Delegate<void(int)>(any));
  EXPECT_FALSE(Delegate<void()>(AnyDelegate()));
}

TEST(Delegate, MayBeReplacedByWhatItCalls) {
  std::string told;
  Delegate<void()> next;
  next = [&next, &told, name = std::string("a name too long for a short string")] {
    // Clears the delegate during its own call. The captured name is read afterwards, so the lambda
    // must live until the call returns.
    next = nullptr;
    told = name;
  };
  next();
  EXPECT_EQ(told, "a name too long for a short string");
  EXPECT_FALSE(next);
}
