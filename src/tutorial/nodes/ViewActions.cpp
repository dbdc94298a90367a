/*
 * Builds the nodes that open, close and inform views, and those that block the player's input.
 * Most are thin: they wrap one call in Do, Await or SendEvent, and values from earlier nodes are
 * read when the node is entered, not when it is built. Nodes that wait for a view go through
 * OpenUntilClosed, whose poll holds the chain until the view reports its closing. Tips and
 * dialogues have actions of their own, because they keep state between entry and exit.
 */
#include "tutorial/nodes/ViewActions.h"

#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "core/Subscriptions.h"
#include "core/UIViewName.h"
#include "core/events/TutorialEvent.h"
#include "core/events/ui/Dialogue.h"
#include "core/events/ui/Props.h"
#include "core/events/ui/TrapLab.h"
#include "level/LevelManager.h"
#include "story/dialogue/VornDialogManager.h"
#include "traps/TrapBase.h"
#include "tutorial/nodes/FlowActions.h"
#include "tutorial/nodes/NodeKinds.h"
#include "tutorial/views/LessonViews.h"
#include "tutorial/views/MaskUIView.h"
#include "ui/UIManager.h"
#include "ui/ingame/placing/TrapCard.h"
#include "ui/ingame/placing/TrapOperationView.h"
#include "ui/ingame/results/LevelPassPanel.h"

namespace game::TarnwickTutorial {

namespace {

// It may have opened in the very frame of the lesson's event, and couldn't be reached below a mask.
void CloseMenu() { UIManager::CloseView(UIViewName::PauseMenu); }

class DialogTipAction : public IAction {
 public:
  DialogTipAction(DialogTipParams tip, FingerSettingParams finger, bool waits)
      : m_tip(std::move(tip)), m_finger(std::move(finger)), m_waits(waits) {}

  void OnEnter() override {
    using enum FingerSettingParams::MoveType;
    // The target is read here because an earlier node may have filled it only now. If it has a
    // value, it wins and the finger's own offset is left out.
    m_tip.fingerSetting = {.isFingerMove = m_finger.moveType != None,
                           .isUI2Target = m_finger.moveType == Target,
                           .target = m_finger.moveTarget.Value(),
                           .offset = m_finger.moveTarget.HasValue() ? Vec2() : m_finger.offset};
    CloseMenu();
    m_view = UIManager::OpenView(UIViewName::DialogTipView, m_tip);
    m_closed = 0;
  }
  bool IsCompleted() override {
    const auto* view = m_view.As<DialogTipView>();
    // Done at once if the chain doesn't wait, the view is gone or the player has checked it. After
    // a close without a check, the first two polls still wait and the third completes.
    if (!m_waits || !view || view->HasChecked) return true;
    // It has let the player go. A lesson that ends with that is gone before it could go on here.
    return view->IsClosed() && ++m_closed > 2;
  }
  void OnExit() override {
    // A tip that isn't waited for stays open after this node, until something such as
    // CloseDialogTip closes it.
    if (m_waits) UIManager::CloseView(std::exchange(m_view, {}));
  }

 private:
  DialogTipParams m_tip;
  FingerSettingParams m_finger;
  bool m_waits;
  OpenedView m_view;
  int m_closed = 0;  // frames since then
};

class DialogueAction : public IAction {
 public:
  explicit DialogueAction(std::vector<std::pair<int, AVGData>> avgs) : m_avgs(std::move(avgs)) {}

  void OnEnter() override {
    ++m_entries;
    // Takes the first pair whose number isn't below the visit. With {1, A}, {3, B}, visit 1 gives
    // A, visits 2 and 3 give B, and from 4 on the fallback gives B again. The list must therefore
    // be in rising order, and not empty, since back() needs an element.
    const auto found =
        std::ranges::find_if(m_avgs, [this](const auto& avg) { return avg.first >= m_entries; });
    const AVGData& data = (found == m_avgs.end() ? m_avgs.back() : *found).second;
    // Listens before the view is loaded, so that an end sent during loading isn't missed.
    m_subscriptions.Add<UIEvent::EndAVG>(
        [id = data.ID, hasEnded = m_hasEnded](const UIEvent::EndAVG& end) { *hasEnded |= end.avgID == id; });
    VornDialogManager::Instance().LoadAVGView("AVG/" + data.Name + ".asset", data.ID, UIViewName::AVGDialog,
                                              true);
  }
  bool IsCompleted() override { return *m_hasEnded; }
  void OnExit() override { m_subscriptions.Clear(); }

 private:
  std::vector<std::pair<int, AVGData>> m_avgs;
  int m_entries = 0;
  // Never set back, so later visits start their dialogue and complete at once. The handler shares
  // it and so needs no pointer to the action.
  std::shared_ptr<bool> m_hasEnded = std::make_shared<bool>();
  Subscriptions m_subscriptions;
};

// The flag is shared because the closing callback and the returned poll both outlive this call.
Poll OpenUntilClosed(std::string_view viewName, std::any parameters) {
  const auto isClosed = std::make_shared<bool>();
  // A view that didn't open will not report a close; without this the chain would wait for ever.
  if (!UIManager::OpenView(viewName, std::move(parameters), {.closed = [isClosed] { *isClosed = true; }})
           .Get())
    *isClosed = true;
  return [isClosed] { return *isClosed; };
}

}  // namespace

Node ShowDialogTip(std::string tipKey, TipStyle style, std::vector<Hollow> hollows,
                   FingerSettingParams finger) {
  DialogTipParams tip{.dialogKey = std::move(tipKey),
                      .useDarkMask = style.isUseMask,
                      .isDrakMaskTransparent = style.isDarkTransparent,
                      .isHideAvatar = style.isHideAvatar,
                      .hollows = std::move(hollows),
                      .isUseClickMask = style.isUseClickMask};
  // One UI hollow that asks for it sets the flag for the whole tip; hollows in the world don't
  // count.
  for (const Hollow& hollow : tip.hollows) {
    tip.isAddOverrideCanvas |= hollow.isForUI && hollow.uiSetting.isOverrideCanvas;
    tip.isForceClick |= hollow.isForUI && hollow.uiSetting.isForceClick;
  }
  return std::make_shared<DialogTipAction>(std::move(tip), std::move(finger),
                                           style.isTutorialNodeWaitDialogCheck);
}

Node CloseDialogTip() { return CloseUI(UIViewName::DialogTipView); }

Selector CardOf(int trapID) {
  return [trapID](Component& view) { return view.As<TrapCard>() && view.As<TrapCard>()->ID() == trapID; };
}

Node MaskUI(std::string viewName, std::string relactivePath, float waitTime, bool isMaskRaycast,
            PointerEvents finishEvent, Selector checkFunc) {
  if (!checkFunc) checkFunc = [](Component&) { return true; };
  return OpenUI(UIViewName::MaskUIView,
                MaskUIView::Params{viewName, relactivePath, checkFunc, isMaskRaycast, waitTime, finishEvent},
                true);
}

Node MaskUIWithHollow(std::string viewName, std::string relactivePath, float waitTime, bool isMaskRaycast,
                      PointerEvents finishEvent) {
  return MaskUI(std::move(viewName), std::move(relactivePath), waitTime, isMaskRaycast, finishEvent);
}

Node MaskHoldTrapUI(int trapID, float waitTime, bool isMaskRaycast) {
  // Moving the pointer off the card ends the mask just as a click does.
  return MaskUI(UIViewName::TrapCard, "Background", waitTime, isMaskRaycast,
                PointerEvents::Click | PointerEvents::Exit, CardOf(trapID));
}

Node BanClickWithMask(bool isToRecover) {
  if (isToRecover) return CloseUI(UIViewName::NoClickMaskView);
  return Do([] {
    CloseMenu();
    UIManager::OpenView(UIViewName::NoClickMaskView);
  });
}

Node BanInput(bool isToRecover) {
  // The flag is passed straight on: true gives the input back, false takes it away.
  return Do([=] { UIManager::ActiveInput(isToRecover); });
}

// Only the last step takes the mask down, so steps that never finish leave the player blocked.
Steps Blocked(const Steps& steps) { return {BanClickWithMask(false), steps, BanClickWithMask(true)}; }

Steps BlockedWait(float seconds) { return Blocked(WaitForTime(seconds, Clock::Unscaled)); }

Node OpenUI(std::string viewName, std::any datapack, bool isWaitingForClose,
            std::function<bool()> condition) {
  return Await([=]() -> Poll {
    // The condition is asked at each entry. If it is false, nothing opens and the empty poll lets
    // the chain go on, even with isWaitingForClose.
    const Poll isClosed = !condition || condition() ? OpenUntilClosed(viewName, datapack) : nullptr;
    return isWaitingForClose ? isClosed : nullptr;
  });
}

Node CloseUI(std::string viewName) {
  return Do([=] { UIManager::CloseView(viewName); });
}

Node OpenLevelPassPanel(int levelIndex) {
  return Await([=] {
    // Read as the panel opens, so it is the candy left at that moment. With a maximum of 10, 10
    // left is perfect and 9 isn't.
    const int candy = GlobalInfos::Get(LevelLogicAttribute::CurrentHealth);
    const int all = LevelInfoTableExtension::GetMaxCandy(levelIndex);
    return OpenUntilClosed(UIViewName::LevelPassPanel,
                           LevelPassPanel::Params{.Level = levelIndex,
                                                  .Mode = LevelManager::Instance().CurrentLevelMode,
                                                  .IsPerfect = candy == all,
                                                  .Candy = candy,
                                                  .lastCandy = 0});
  });
}

Node OpenTrapOperationView(NodeParamterRef<TrapBase> trap) {
  return Do([=] { UIManager::OpenView<TrapOperationView>({{trap.Value()}}); });
}

Node ShowPlaceArrow(NodeParamter<Vec3> param) {
  return Do([=] { UIManager::OpenView<PlaceArrow>({param.Value()}); });
}

Node ShowPropTip(int propID, bool isCancel) {
  return isCancel ? SendEvent<TutorialEvent::HideTutorialPropTip>()
                  : SendEvent(TutorialEvent::ShowTutorialPropTip{propID});
}

Node ShowUnlockPropEffect(int propID, bool isReady) {
  return SendEvent(TutorialEvent::ShowPropUnlockEffect{propID, isReady});
}

Node SendClickPropEvent(int propID) { return SendEvent(UIEvent::OnClickPropView{propID}); }

Node LocateLabTrap(int trapID) { return SendEvent(UIEvent::LocateTrapOverviewTrap{trapID}); }

// One pair serves each visit: the first matches its 1, and later ones fall back to the last pair,
// which is the same.
Node ShowAVG(AVGData data) { return ShowAVGByTimes({{1, std::move(data)}}); }

Node ShowAVGByTimes(std::vector<std::pair<int, AVGData>> avgs) {
  return std::make_shared<DialogueAction>(std::move(avgs));
}

}  // namespace game::TarnwickTutorial
