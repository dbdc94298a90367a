/*
 * Runs small behaviour trees and compares what happened, letter by letter, with an expected text.
 * Scripted tasks write capitals into a shared log, a witness above the tested node adds its result
 * in a small letter, and a space closes each tick.
 */
#include <gtest/gtest.h>

#include "enemies/flattree/FlatTree.h"
#include "engine/testing/TestHost.h"

namespace game {
namespace {

using namespace BehavorTree;

// Notes its script's next letter and answers it, S, F or R; the last one for ever.
struct FlatTask : ATaskNode {
  FlatTask(std::string& log, std::string script) : log(log), script(std::move(script)) {}
  NodeStatus Execute() override {
    log += script[std::min(ticks++, script.size() - 1)];
    return log.back() == 'S' ? SUCCESS : log.back() == 'F' ? FAILURE : RUNNING;
  }
  std::string& log;
  std::string script;
  size_t ticks = 0;
};

// Notes what its child has answered, in small letters.
struct FlatWitness : ADecoratorNode {
  explicit FlatWitness(std::string& log) : log(log) {}
  // Success gives s and any other status f; keeping the status makes the child's answer the
  // witness's own.
  void SetCurrChildStatus(NodeStatus status) override { log += (CurrStatus = status) == SUCCESS ? 's' : 'f'; }
  std::string& log;
};

// The witness is node 0, the tested node 1, and the tasks follow from 2 in the order of their
// scripts. The log is declared ahead of the tree because the nodes hold references to it.
struct FlatStage {
  FlatStage(std::unique_ptr<ANode> node, const std::vector<std::string>& scripts) {
    tree.AddNode(std::make_unique<FlatWitness>(log));
    tree.SetNodeChildren(0, {tree.AddNode(std::move(node))});
    tree.SetNodeParents(1, {0});
    std::vector<int> tasks;
    for (const std::string& script : scripts) {
      tasks.push_back(tree.AddNode(std::make_unique<FlatTask>(log, script)));
      tree.SetNodeParents(tasks.back(), {1});
    }
    tree.SetNodeChildren(1, tasks);
  }
  std::string Play(int times = 2) {
    for (int i = 0; i < times; ++i) tree.Execute(), log += ' ';
    // Hands the log over and leaves it empty, so each call returns only its own ticks.
    return std::exchange(log, {});
  }
  std::string log;
  BehaviorTree tree;
};

TEST(FlatTree, RunsItsNodesAndResumesAtTheRunningOnes) {
  using std::make_unique;
  // The second tick begins with the second task: it answers S, the third F, and the witness adds
  // f. Starting over would put another S in front.
  EXPECT_EQ(FlatStage(make_unique<Sequence>(), {"S", "RS", "F"}).Play(), "SR SFf ");
  EXPECT_EQ(FlatStage(make_unique<Selector>(), {"F", "SF"}).Play(), "FSs FFf ");
  EXPECT_EQ(FlatStage(make_unique<Inverter>(), {"SF"}).Play(), "Sf Fs ");
  EXPECT_EQ(FlatStage(make_unique<AlwaysSuccess>(), {"RF"}).Play(), "R Fs ");
  EXPECT_EQ(FlatStage(make_unique<Repeater>(3), {"SSSSF"}).Play(), "SSSs SFf ");
  // Only the child that was still running is asked again.
  EXPECT_EQ(FlatStage(make_unique<Parallel>(-1, true, false), {"RS", "S"}).Play(), "RS Ss ");
  EXPECT_EQ(FlatStage(make_unique<Parallel>(2, false, false), {"RS", "F"}).Play(), "RF Sf ");
  EXPECT_EQ(FlatStage(make_unique<Parallel>(1, true, true), {"R", "S"}).Play(), "RSs  ");
}

TEST(FlatTree, WaitsForPausedNodesAndLeavesOutAbortedOnesUntilInit) {
  TestHost host;
  FlatStage stage(std::make_unique<Selector>(), {"R", "S"});
  stage.Play(1);
  stage.tree.GetNode(2)->Pause();
  // The paused task isn't run: the log stays empty, or the next Play would return more than one R.
  EXPECT_EQ(stage.tree.Execute(), NodeStatus::RUNNING);
  stage.tree.GetNode(2)->Resume();
  EXPECT_EQ(stage.Play(1), "R ");
  stage.tree.AbortNodes({2});
  EXPECT_EQ(stage.Play(), "Ss Ss ");
  stage.tree.Init();
  // Child 9 doesn't exist and the list is refused as a whole. Task 2 still answers first with R;
  // with child 3 alone it would be "Ss ".
  stage.tree.SetNodeChildren(1, {3, 9});
  EXPECT_TRUE(host.Logged("Child index '9' is not valid."));
  EXPECT_EQ(stage.Play(1), "R ");
}

}  // namespace
}  // namespace game
