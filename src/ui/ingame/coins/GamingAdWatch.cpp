/*
 * Shows or hides the ad button as rounds begin, and loads the two prop pictures of the pop-up. The
 * button listens for NextRound; LoopLock keeps it out of round 1 until a game starts or a level
 * loads.
 */
#include "ui/ingame/coins/GamingAdWatch.h"

#include "core/UIViewName.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/OperationEvent.h"
#include "engine/interface/WidgetGroup.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(GamingAdPopUpVM)
REGISTER_CLASS(GamingAdWatch)

void GamingAdPopUpVM::SetPropIDs(const std::vector<int>& propIDs) {
  if (propIDs.size() < 2) return;
  IMG1 = UISpriteResources::LoadSprite("Prop", Format("Prop_{0}", propIDs[0]));
  IMG2 = UISpriteResources::LoadSprite("Prop", Format("Prop_{0}", propIDs[1]));
}

void GamingAdWatch::InitOnce() {
  OnClick(*m_watch, [] { UIManager::OpenView(UIViewName::GamingAdPopUp); });
}

void GamingAdWatch::Init() {
  constexpr int kFirstLesson = 20001;
  SetShown(false);
  // The first lesson never subscribes, so the button stays hidden throughout.
  if (LevelManager::Instance().CurrentLevelIndex() == kFirstLesson) return;
  m_subscriptions.Add<LevelLogicEvent::NextRound>([this](const LevelLogicEvent::NextRound& next) {
    // Decided anew each round: a plain round 2 hides it, while a super wave shows it despite the
    // lock.
    SetShown(next.isSuperWave || (next.round == 1 && !tryLoopLock));
  });
  const auto unlock = [this](const auto&...) { tryLoopLock = false; };
  m_subscriptions.Add<OperationEvent::StartGame>(unlock);
  m_subscriptions.Add<OperationEvent::LoadLevel>(unlock);
}

void GamingAdWatch::SetShown(bool isShown) {
  // The object stays active; only sight and touch are switched off, so clicks pass through to what
  // lies below.
  m_group->SetAlpha(isShown ? 1 : 0);
  m_group->SetInteractable(isShown);
  m_group->SetBlocksPointer(isShown);
}

}  // namespace game
