/*
 * Checks the containers, pools, comparers and buff values that other code builds on, mainly at
 * their edges: taking from an empty container, equal entries, and objects handed back for reuse.
 * Most cases need no scene; the array pool and the timed buffs run under a TestHost. Several
 * expected values pin down exact behaviour, such as the order of equal entries, and not just a
 * general promise.
 */
#include "core/ArrayPool.h"
#include "core/BuffProperty.h"
#include "core/ComparerFactory.h"
#include "core/Deque.h"
#include "core/ObjectPool.h"
#include "core/PriorityQueue.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

// The name tells nodes of equal cost apart; Cheaper doesn't look at it.
struct Node {
  int cost = 0;
  char name = 0;
  friend bool operator==(const Node&, const Node&) = default;
};
struct Cheaper {
  bool operator()(const Node& a, const Node& b) const { return a.cost < b.cost; }
};

}  // namespace

TEST(PriorityQueue, GivesTheSmallestAndAFixedOrderOfEqualOnes) {
  PriorityQueue<Node, Cheaper> queue(2);
  for (const Node& node : {Node{5, 'a'}, Node{3, 'b'}, Node{3, 'c'}, Node{1, 'd'}, Node{3, 'e'}})
    queue.Enqueue(node);
  EXPECT_EQ(queue.PeekAll().size(), 5u);
  std::string order;
  while (queue.Count()) order += queue.Dequeue().name;
  // The nodes b, c and e all cost 3 and come out as c, e, b, which is not the order they went in.
  // Code may have come to rely on this order, so a change of it shows here.
  EXPECT_EQ(order, "dceba");
  // An empty queue gives a default entry instead of failing.
  EXPECT_EQ(queue.Dequeue(), Node());
}

TEST(PriorityQueue, EntriesCanBeChangedAndRemoved) {
  PriorityQueue<int> queue;
  for (const int value : {4, 8, 6, 9, 10, 7}) queue.Enqueue(value);
  EXPECT_FALSE(queue.Remove(5));
  EXPECT_TRUE(queue.Remove(4));
  // Changing an entry must also move it: 9 becomes 1 and goes to the front, 6 becomes 20 and goes
  // to the back. Position 17 doesn't exist and is passed over.
  queue.Update(queue.IndexOf(9), 1);
  queue.Update(queue.IndexOf(6), 20);
  queue.Update(17, 0);
  std::vector<int> order;
  while (queue.Count()) order.push_back(queue.Dequeue());
  EXPECT_EQ(order, (std::vector{1, 7, 8, 10, 20}));
}

TEST(Deque, IsOpenAtBothEnds) {
  Deque<int> deque;
  EXPECT_EQ(deque.PopBack(), 0);
  deque.PushBack(1);
  deque.PushBack(2);
  deque.PushFront(3);
  EXPECT_EQ(deque.PopFront(), 3);
  EXPECT_EQ(deque.PopBack(), 2);
  EXPECT_EQ(deque.PeekFront(), 1);
}

TEST(Pools, ArraysComeBackCleared) {
  TestHost host;
  auto& pool = ArrayPool<int>::Instance();
  std::vector<int> array = pool.Get(4);
  // The address shows that the second Get hands out the same memory, while the 7 written into it
  // must be gone.
  const int* place = array.data();
  array[2] = 7;
  pool.Recycle(std::move(array));
  array = pool.Get(4);
  EXPECT_EQ(array.data(), place);
  EXPECT_EQ(array, std::vector<int>(4));
  EXPECT_TRUE(pool.Get(-1).empty());
}

TEST(Pools, ObjectsAreKeptUpToTheirNumber) {
  // There is room for one object. The first Push keeps node a, name included, since nothing resets
  // it; the second node finds no room, and the later Pop gives a fresh one.
  ObjectPool<Node> pool(1);
  auto first = pool.Pop();
  auto second = pool.Pop();
  first->name = 'a';
  pool.Push(std::move(first));
  pool.Push(std::move(second));
  EXPECT_EQ(pool.Pop()->name, 'a');
  EXPECT_EQ(pool.Pop()->name, 0);
}

TEST(ComparerFactory, TellsDifferences) {
  const auto floats = ComparerFactory::GetComparer<float>();
  EXPECT_EQ(floats(1.0f, 1.000001f), -1);
  EXPECT_EQ(floats(1.000001f, 1.0f), 0);
  EXPECT_EQ(floats(1.1f, 1.0f), 1);
  EXPECT_EQ(ComparerFactory::GetComparer<int>()(3, 2), 1);
  // A difference of 1e-7 still counts, so no tolerance is used for these vectors.
  EXPECT_EQ(ComparerFactory::GetComparer<Vec3>()({}, {1e-7f, 0, 0}), 1);
  EXPECT_EQ(ComparerFactory::GetComparer<std::vector<int>>()({1, 2}, {1}), 1);
  EXPECT_EQ(ComparerFactory::GetComparer<std::vector<int>>()({1, 2}, {1, 2}), 0);
  EXPECT_EQ(ComparerFactory::GetComparer<Node>()({1, 'a'}, {1, 'a'}), 0);
}

TEST(BuffProperty, CombinesItsBuffs) {
  TestHost host;
  using Type = BuffProperty::AddType;
  BuffProperty product(Type::Mul, false), sum(Type::Add, false), single(Type::Mul, true);
  EXPECT_EQ(product.Value(), 1);
  // The two ice buffs show how layers combine. The product is 0.5 * 0.7 * 2 = 0.7 and the sum
  // starts at 1, giving 4.2. In the single one the later ice replaces the earlier: 0.7 * 2 = 1.4.
  // A duration of -1 doesn't run out, while the card ends after one second.
  for (BuffProperty* property : {&product, &sum, &single}) {
    property->Set(0.5f, -1, "ice");
    property->Set(0.7f, -1, "ice");
    property->Set(2, 1, "card");
  }
  EXPECT_FLOAT_EQ(product.Value(), 0.7f);
  EXPECT_FLOAT_EQ(sum.Value(), 4.2f);
  EXPECT_FLOAT_EQ(single.Value(), 1.4f);
  EXPECT_FLOAT_EQ(product.GetLayerValue("ice"), 0.35f);
  host.Run(1.1);
  EXPECT_FLOAT_EQ(product.Value(), 0.7f);  // once more, then it is gone
  EXPECT_FLOAT_EQ(product.Value(), 0.35f);
  product.RemoveBuff("ice");
  EXPECT_EQ(product.Value(), 1);
}
