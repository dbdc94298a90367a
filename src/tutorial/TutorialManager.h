// Runs the chains of the lessons, as far as they get in each frame. Their routines run on its object.
#pragma once

#include "core/TMonoSingleton.h"
#include "tutorial/TutorialEventHolder.h"
#include "tutorial/TutorialNodeChain.h"

namespace game {

class TutorialManager : public TMonoSingleton<TutorialManager> {
 public:
  static constexpr const char* kPauseFlag = "Tutorial";
  using ChainRef = TarnwickTutorial::ChainRef;

  // It waits for the event of its first node. One that doesn't begin with a receiver is ignored.
  void AddChain(ChainRef chain);
  // While any chain is being stepped, only after the frame's step.
  void RemoveChain(ChainRef chain);
  // At the end of a level: ends all chains, and takes away what keeps the player from playing.
  void Clear();

  void OnStart() override { m_eventHolder.RegisterEvent(); }
  void OnFrame() override;
  void OnDestroy() override { m_eventHolder.ClearEvent(); }

 private:
  void Activate(const ChainRef& chain);
  void tick();
  // True when the chain has ended.
  bool tickChain(const ChainRef& chain, bool isStartTick);
  void removeMarkedChain();
  static void CloseDangerUI();

  std::vector<ChainRef> m_nodeChains;  // running, the latest last
  std::vector<ChainRef> m_waitChains;
  TutorialEventHolder m_eventHolder;
  int m_isTicking = 0;  // how many passes are under way, one inside the other
  int m_clears = 0;     // tells a pass that one of its nodes has ended the level
};

}  // namespace game
