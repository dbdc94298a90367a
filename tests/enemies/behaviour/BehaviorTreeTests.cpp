#include <gtest/gtest.h>

#include "enemies/behaviour/BehaviorTree.h"
#include "engine/testing/TestHost.h"

namespace game {
namespace {

// Answers as its script says, S, F or R, and the last one for ever. It notes its name when it is ticked, with
// "<" before it when it begins and "!" when it is aborted.
struct ScriptedNode : BT::Node {
  ScriptedNode(std::string* log, char name, std::string script)
      : log(*log), name(name), script(std::move(script)) {}
  void Initialize() override { log += '<'; }
  void Terminate(Status status) override { log += status == ABORTED ? "!" : ""; }
  Status Execute() override {
    log += name;
    const char answer = script[std::min(ticks++, script.size() - 1)];
    return answer == 'S' ? SUCCESS : answer == 'F' ? FAILURE : RUNNING;
  }
  std::string& log;
  char name;
  std::string script;
  size_t ticks = 0;
};

TEST(BehaviorTree, TicksResumesAndAbortsItsNodes) {
  using namespace BT;
  std::string log;
  const auto leaf = [&](char name, const char* script) { return New<ScriptedNode>(&log, name, script); };
  // Three ticks, each followed by the root's answer.
  const auto play = [&](NodePtr root) {
    log.clear();
    for (int i = 0; i < 3; ++i) {
      const Status status = root->Tick();
      log += std::string("=") + "?SFR"[static_cast<int>(status)] + " ";
    }
    return log;
  };
  EXPECT_EQ(play(New<Sequence>(leaf('a', "S"), leaf('b', "RSF"), leaf('c', "S"))), "<a<b=R b<c=S <a<b=F ");
  EXPECT_EQ(play(New<Selector>(leaf('a', "F"), leaf('b', "RFS"), leaf('c', "F"))), "<a<b=R b<c=F <a<b=S ");
  EXPECT_EQ(play(New<Parallel>(1, -1, leaf('a', "FSF"), leaf('b', "RRF"))), "<a<b=R <ab!=S <a<b=F ");
  EXPECT_EQ(play(New<Parallel>(-1, 1, leaf('a', "S"), leaf('b', "RSF"))), "<a<b=R <ab=S <a<b=F ");
  EXPECT_EQ(play(New<Inverter>(leaf('a', "RSF"))), "<a=R a=F <a=S ");
  EXPECT_EQ(play(New<AlwaysSuccess>(leaf('a', "RFS"))), "<a=S a=S <a=S ");
}

TEST(BehaviorTree, StandsStillWhileInactiveAndKeepsItsBlocks) {
  struct Block : ABlackboardData {
    int value = 0;
  };
  TestHost host;
  std::string log;
  BT::BehaviorTree tree(SceneObject::Create("Unit"), BT::New<ScriptedNode>(&log, 'a', "R"));
  for (const bool active : {true, false, true}) tree.Active = active, tree.Update();
  EXPECT_EQ(log, "<aa");
  EXPECT_FALSE(tree.blackboard.Contain<Block>());
  tree.blackboard.Get<Block>().value = 3;
  EXPECT_EQ(tree.blackboard.Get<Block>().value, 3);
}

}  // namespace
}  // namespace game
