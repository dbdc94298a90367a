/*
 * Steps lesson chains from node to node. A chain waits in m_waitChains until its receiver fires;
 * Activate then runs it as far as it goes and keeps it in m_nodeChains if it has to wait. OnFrame
 * steps those chains again, the latest first, and afterwards carries out removals asked for
 * meanwhile. Nodes may call back into the manager, so passes compare m_clears to notice a Clear.
 */
#include "tutorial/TutorialManager.h"

#include "core/UIViewName.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(TutorialManager)

namespace {

namespace Lessons = TarnwickTutorial;

// Takes out one entry, the one nearest the end: A, B, A without A leaves A, B. base() points one
// past a reverse iterator's element, hence the next.
bool DropLast(std::vector<Lessons::ChainRef>& chains, const Lessons::ChainRef& chain) {
  const auto found = std::find(chains.rbegin(), chains.rend(), chain);
  if (found == chains.rend()) return false;
  chains.erase(std::next(found).base());
  return true;
}

void ExitCurrent(const Lessons::TutorialNodeChain& chain) {
  if (const Lessons::Node node = chain.Current()) node->OnExit();
}

// None while the chain stays where it is.
std::optional<int> NextIndex(const Lessons::TutorialNodeChain& chain, bool isStartTick) {
  const Lessons::Node node = chain.Current();
  if (auto* condition = dynamic_cast<Lessons::ICondition*>(node.get())) {
    const bool holds = condition->Condition();
    const int target = holds ? condition->OnTrue() : condition->OnFalse();
    // A target of 0 or more wins. With -1 at node 3 of 8, true leads to 4 and false to 8, which is
    // past the end and finishes the chain.
    return target >= 0 ? target : holds ? chain.Index + 1 : static_cast<int>(chain.Nodes.size());
  }
  auto* action = dynamic_cast<Lessons::IAction*>(node.get());
  // A receiver is passed only in the pass its event started; in frame steps the chain rests there.
  if (action ? action->IsCompleted() : isStartTick) return chain.Index + 1;
  return std::nullopt;
}

}  // namespace

void TutorialManager::AddChain(ChainRef chain) {
  if (!chain || chain->Nodes.empty()) return;
  auto* receiver = dynamic_cast<Lessons::IEventReceiver*>(chain->Nodes[0].get());
  if (!receiver) return;
  m_waitChains.push_back(chain);
  receiver->OnEnter();
  // The receiver belongs to the chain, so a strong pointer in its callback would keep both alive
  // for good.
  receiver->OnNext([this, armed = std::weak_ptr(chain)] {
    if (const ChainRef alive = armed.lock()) Activate(alive);
  });
}

void TutorialManager::Activate(const ChainRef& chain) {
  DropLast(m_waitChains, chain);
  if (tickChain(chain, true))
    DropLast(m_nodeChains, chain);
  else if (std::ranges::count(m_nodeChains, chain) == 0)
    m_nodeChains.push_back(chain);
}

void TutorialManager::OnFrame() {
  tick();
  removeMarkedChain();
}

void TutorialManager::tick() {
  // Walks a copy, since nodes can add or drop chains. The count skips those dropped meanwhile.
  for (const ChainRef& chain : std::vector(m_nodeChains.rbegin(), m_nodeChains.rend()))
    if (std::ranges::count(m_nodeChains, chain) > 0 && tickChain(chain, false)) DropLast(m_nodeChains, chain);
}

bool TutorialManager::tickChain(const ChainRef& chain, bool isStartTick) {
  const int clears = m_clears;
  // On its first pass a chain has left the waiting list and isn't in the running one yet, so Clear
  // can't exit its node. This must be read before the nodes run, as Clear empties the list.
  const bool isListed = std::ranges::count(m_nodeChains, chain) > 0;
  bool hasFailed = false;
  ++m_isTicking;
  try {
    while (!chain->IsFinished() && clears == m_clears) {
      const std::optional<int> next = NextIndex(*chain, isStartTick);
      if (!next) break;
      ExitCurrent(*chain);
      // Set before OnEnter, so a Clear from inside it exits the node being entered.
      chain->Index = *next;
      if (chain->IsFinished() || clears != m_clears) break;
      chain->Current()->OnEnter();
      if (clears != m_clears && !isListed) ExitCurrent(*chain);  // Clear hasn't seen it
      // Back at the receiver the pass must stop, or a start pass would go through it again without
      // a new event.
      if (*next == 0) break;
    }
  } catch (const std::exception& error) {
    Log::Error("A lesson ends at its node {0}: {1}", chain->Index, error.what());
    hasFailed = true;
  }
  --m_isTicking;
  if (hasFailed) CloseDangerUI();
  return hasFailed || clears != m_clears || chain->IsFinished();
}

void TutorialManager::RemoveChain(ChainRef chain) {
  // A null chain is in neither list and returns here, before it is dereferenced.
  if (std::ranges::count(m_nodeChains, chain) + std::ranges::count(m_waitChains, chain) == 0) return;
  // Outside a pass this also takes the mark off, so the chain can be armed again.
  chain->IsRemoved = m_isTicking > 0;
  if (chain->IsRemoved) return;
  if (DropLast(m_nodeChains, chain))
    ExitCurrent(*chain);
  else if (DropLast(m_waitChains, chain))
    chain->Nodes[0]->OnExit();
}

void TutorialManager::removeMarkedChain() {
  std::vector<ChainRef> marked;
  for (const auto* chains : {&m_nodeChains, &m_waitChains})
    std::copy_if(chains->rbegin(), chains->rend(), std::back_inserter(marked),
                 [](const ChainRef& chain) { return chain->IsRemoved; });
  // Collected beforehand because RemoveChain changes the lists.
  for (const ChainRef& chain : marked) RemoveChain(chain);
}

void TutorialManager::Clear() {
  ++m_clears;
  // exchange empties the list before any OnExit runs, so calls from there can't disturb the loop.
  for (const ChainRef& chain : std::exchange(m_nodeChains, {})) ExitCurrent(*chain);
  for (const ChainRef& chain : std::exchange(m_waitChains, {})) chain->Nodes[0]->OnExit();
  CloseDangerUI();
}

void TutorialManager::CloseDangerUI() {
  LevelManager::Instance().Resume(kPauseFlag);
  UIManager::CloseView(UIViewName::NoClickMaskView);
  UIManager::CloseView(UIViewName::DialogTipView);
}

}  // namespace game
