/*
 * Checks how UIManager opens, stacks, hides, closes and queues views, by the order in which their
 * hooks are called. Actor and the classes derived from it report each hook to the Play behind
 * g_play as a line such as "A.Init". Play records the line and then runs an action planted under
 * it, which lets a test close or reopen a view from inside its own hook. A Theatre is both the
 * stage and the Play, so it has to live as long as its views do. Take empties the record, so a
 * check sees what has come since the last one.
 */
#include "core/EventManager_.h"
#include "core/events/ArchiveEvent.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/UIRect.h"
#include "tests/ui/ViewStage.h"
#include "ui/UIView.h"

using namespace game;

namespace {

using Lines = std::vector<std::string>;

// What the views do, and what a test wants them to do besides: "A.Init" names the hook of a view.
struct Play {
  Lines heard;
  std::map<std::string, std::function<void()>> also;
  // The line is recorded before its action runs, so whatever the action sets off is listed after
  // it. The action is taken out of the map first and so runs once; otherwise a view that reopens
  // itself from a hook could go round for ever.
  void Note(const std::string& line) {
    heard.push_back(line);
    if (const auto action = also.extract(line)) action.mapped()();
  }
  Lines Take() { return std::exchange(heard, {}); }
};
Play* g_play = nullptr;

// A number of 0 stands for an opening without parameters, and Init then adds no number to its
// line.
struct ActorParams {
  int number = 0;
  bool operator==(const ActorParams&) const = default;
};

class Actor : public UIView<ActorParams> {
 public:
  void Init() override { Note(UIParameters().number ? "Init" + ToText(UIParameters().number) : "Init"); }
  void AfterAnimationInit() override { Note("Ready"); }
  void PreClear() override { Note("PreClear"); }
  void Clear() override { Note("Clear"); }
  void Show() override {
    UIView::Show();
    Note("Show");
  }
  void Hide() override {
    // IsHide is asked before the base call, which could change the answer and lose the line.
    if (!IsHide()) Note("Hide");
    UIView::Hide();
  }

 protected:
  // The prefix is the name of the view and not of the class, so several views made from Actor can
  // be told apart.
  void Note(const std::string& hook) { g_play->Note(ViewName() + "." + hook); }
};
REGISTER_CLASS(Actor)

class Dancer : public Actor {
 public:
  // Takes 0.1 seconds of real time: what is checked right after OpenView is still in the middle of
  // it, and a run of 0.2 seconds is past its end.
  Routine ShowAnimation() override {
    Note("Enter");
    co_await RealSeconds(0.1);
  }
  Routine HideAnimation() override {
    Note("Leave");
    co_await RealSeconds(0.1);
  }
};
REGISTER_CLASS(Dancer)

// Declares no animation, so it has none.
class StiffDancer : public Dancer {};
REGISTER_CLASS(StiffDancer)

struct Theatre : ViewStage, Play {
  Theatre() { g_play = this; }
  // Closes what is open before the play is gone.
  ~Theatre() {
    // The hooks called by the reset still write through g_play, so the pointer is cleared
    // afterwards.
    World::Get().Reset();
    g_play = nullptr;
  }
  // The line is captured by value because the callback may run long after this call, but the stage
  // by pointer, so a callback must not outlive it.
  Action Noting(std::string line) {
    return [this, line] { Note(line); };
  }
};

}  // namespace

TEST(Views, OpenAndCloseInOrder) {
  Theatre stage;
  stage.AddView("A", "Actor: {isUnique: true, viewType: PopupWnd}");
  stage.AddView("D", "Dancer: {isUnique: true, viewType: PopupWnd}");
  stage.AddView("S", "StiffDancer: {isUnique: true, viewType: PopupWnd}");
  const OpenedView a = UIManager::OpenView(
      "A", ActorParams{7}, {.opened = stage.Noting("opened"), .closed = stage.Noting("closed")});
  // Without animations the whole opening happens inside OpenView, and Show comes before Init.
  EXPECT_EQ(stage.Take(), (Lines{"A.Show", "A.Init7", "A.Ready", "opened"}));
  UIManager::CloseView(a, stage.Noting("done"));
  // The callback of the one who closes comes before the one given at the opening.
  EXPECT_EQ(stage.Take(), (Lines{"A.PreClear", "A.Clear", "A.Hide", "done", "closed"}));
  // Closing a closed view does nothing, and the callback passed here isn't called either.
  UIManager::CloseView(a, stage.Noting("done"));
  EXPECT_EQ(stage.Take(), Lines());

  const OpenedView d =
      UIManager::OpenView("D", {.opened = stage.Noting("opened"), .closed = stage.Noting("closed")});
  EXPECT_EQ(stage.Take(), (Lines{"D.Show", "D.Init", "D.Enter"}));
  stage.Run(0.2);
  EXPECT_EQ(stage.Take(), (Lines{"D.Ready", "opened"}));
  UIManager::CloseView(d);
  // The view counts as closed as soon as it is asked to go. PreClear comes before the animation,
  // while Clear, Hide and the callback wait for its end.
  EXPECT_TRUE(d->IsClosed());
  EXPECT_EQ(stage.Take(), (Lines{"D.PreClear", "D.Leave"}));
  stage.Run(0.2);
  EXPECT_EQ(stage.Take(), (Lines{"D.Clear", "D.Hide", "closed"}));

  UIManager::OpenView("S");
  // The animations inherited from Dancer aren't played: there is no S.Enter, and S.Ready comes
  // within the call.
  EXPECT_EQ(stage.Take(), (Lines{"S.Show", "S.Init", "S.Ready"}));
}

TEST(Views, MayCloseAndReopenThemselvesAnywhere) {
  Theatre stage;
  stage.AddView("A", "Actor: {isUnique: true, viewType: PopupWnd}");
  stage.AddView("P", "Dancer: {viewType: PopupWnd, isReactWithCancel: true}");

  // From its own Init: it isn't shown after all, and its close callback comes before OpenView returns.
  stage.also["A.Init1"] = [] { UIManager::CloseView("A"); };
  OpenedView a = UIManager::OpenView("A", ActorParams{1},
                                     {.opened = stage.Noting("opened"), .closed = stage.Noting("closed")});
  // Neither A.Ready nor "opened" is heard, since the opening was given up during Init.
  EXPECT_EQ(stage.Take(), (Lines{"A.Show", "A.Init1", "A.PreClear", "A.Clear", "A.Hide", "closed"}));
  EXPECT_FALSE(a.IsOpen());
  EXPECT_FALSE(a->Owner().IsActive());
  EXPECT_EQ(UIManager::GetOpeningUIViewCount(), 0);
  stage.also["A.Show"] = [] { UIManager::CloseView("A"); };
  UIManager::OpenView("A");
  // Closed from Show, the view never gets to Init, yet it still goes through the hooks of closing.
  EXPECT_EQ(stage.Take(), (Lines{"A.Show", "A.PreClear", "A.Clear", "A.Hide"}));

  // Rebuilt from its own Init: the second opening stands, with its parameters and its callbacks.
  stage.also["A.Init1"] = [&] {
    UIManager::OpenView("A", ActorParams{2}, {.closed = stage.Noting("closed 2")});
  };
  UIManager::OpenView("A", ActorParams{1},
                      {.opened = stage.Noting("opened"), .closed = stage.Noting("closed 1")});
  // The first opening is closed completely, with its callback, before the second begins, and its
  // own "opened" never comes.
  EXPECT_EQ(stage.Take(), (Lines{"A.Show", "A.Init1", "A.PreClear", "A.Clear", "A.Hide", "closed 1", "A.Show",
                                 "A.Init2", "A.Ready"}));
  EXPECT_TRUE(a->IsActived());

  // Reopened from Clear, as a chain of rewards does: it stays seen and open.
  stage.also["A.Clear"] = [] { UIManager::OpenView("A", ActorParams{3}); };
  UIManager::CloseView("A");
  // There is no A.Hide, because the view is wanted again by the time it would be hidden. "closed
  // 2" belongs to the opening that ended and comes after the new one is ready.
  EXPECT_EQ(stage.Take(), (Lines{"A.PreClear", "A.Clear", "A.Show", "A.Init3", "A.Ready", "closed 2"}));
  EXPECT_TRUE(a->IsActived() && a->Owner().IsActive());
  EXPECT_EQ(UIManager::GetOpeningUIViewCount(), 1);

  // A pooled copy closed from its own button, while it is still being animated in.
  OpenedView p = UIManager::OpenView("P", {.opened = stage.Noting("opened")});
  stage.Take();
  p->CloseSelf();
  // The second call finds the view closing already and adds no second P.PreClear.
  p->CloseSelf();
  stage.Run(0.3);
  // The animation in was cut short, so P.Ready and "opened" are missing.
  EXPECT_EQ(stage.Take(), (Lines{"P.PreClear", "P.Leave", "P.Clear", "P.Hide"}));
}

TEST(Views, ReopeningEndsTheOldOpeningFirst) {
  Theatre stage;
  stage.AddView("D", "Dancer: {isUnique: true, viewType: PopupWnd}");
  UIManager::OpenView("D", ActorParams{1}, {.closed = stage.Noting("closed 1")});
  stage.Run(0.2);
  UIManager::CloseView("D");
  stage.Take();
  // It is still being animated away.
  const OpenedView d = UIManager::OpenView("D", ActorParams{2}, {.closed = stage.Noting("closed 2")});
  // D.PreClear was heard when the close began and went with the last Take. Reopening completes the
  // rest of that close at once, without waiting for the animation.
  EXPECT_EQ(stage.Take(), (Lines{"D.Clear", "D.Hide", "closed 1", "D.Show", "D.Init2", "D.Enter"}));
  stage.Run(0.3);
  EXPECT_EQ(stage.Take(), Lines{"D.Ready"});
  EXPECT_TRUE(d.IsOpen() && d->IsActived());
  // Its parameters reach it from a queue too.
  UIManager::EnqueueDataPopupWindow("queue", "D", ActorParams{3});
  UIManager::FlushPopupWindowQueue("queue");
  // An open view that is replaced skips its animation out: there is no D.Leave.
  EXPECT_EQ(stage.Take(),
            (Lines{"D.PreClear", "D.Clear", "D.Hide", "closed 2", "D.Show", "D.Init3", "D.Enter"}));
}

TEST(Views, StandByTheRuleOfTheirType) {
  Theatre stage;
  for (const std::string name : {"I1", "I2"})
    stage.AddView(name, "Actor: {isUnique: true, viewType: InfoPanel}");
  for (const std::string name : {"C1", "C2", "C3"})
    stage.AddView(name, "Actor: {isUnique: true, viewType: CtrlPanel}");
  stage.AddView("Child", "Actor:");

  // One at a time.
  UIManager::OpenView("I1", {.closed = stage.Noting("closed")});
  stage.Take();
  UIManager::OpenView("I2");
  EXPECT_EQ(stage.Take(),
            (Lines{"I1.PreClear", "I1.Clear", "I1.Hide", "closed", "I2.Show", "I2.Init", "I2.Ready"}));

  // A stack: the one below is shown again, before the hooks of the one that closes.
  const OpenedView c1 = UIManager::OpenView("C1");
  stage.Take();
  UIManager::OpenView("C2");
  // C1 is hidden but not closed, so it gets neither PreClear nor Clear.
  EXPECT_EQ(stage.Take(), (Lines{"C1.Hide", "C2.Show", "C2.Init", "C2.Ready"}));
  UIManager::CloseView("C2");
  EXPECT_EQ(stage.Take(), (Lines{"C1.Show", "C2.PreClear", "C2.Clear", "C2.Hide"}));
  UIManager::OpenView("C2");
  UIManager::OpenView("C3");
  stage.Take();
  UIManager::CloseView(c1);  // from below
  // No C1.Show is heard, and nothing is shown in its place, since C3 still lies on top.
  EXPECT_EQ(stage.Take(), (Lines{"C1.PreClear", "C1.Clear", "C1.Hide"}));
  UIManager::CloseCurrent(UIViewType::CtrlPanel, "C2", true);  // isn't the uppermost
  EXPECT_EQ(stage.Take(), Lines());
  UIManager::ClearStack(UIViewType::CtrlPanel);
  // The stack is cleared from the top down, and C2 isn't shown in between as it would be if C3
  // were closed alone.
  EXPECT_EQ(stage.Take(),
            (Lines{"C3.PreClear", "C3.Clear", "C3.Hide", "C2.PreClear", "C2.Clear", "C2.Hide"}));

  // Without a type it needs a parent.
  EXPECT_FALSE(UIManager::OpenView("Child"));
  EXPECT_TRUE(stage.Logged("UIViewType.None view 'Child' must sent parent explicitly."));
  const OpenedView i2 = UIManager::GetUniqueOpeningView("I2");
  const OpenedView child = UIManager::OpenView("Child", {.parent = &i2->GetTransform()});
  EXPECT_EQ(child->GetTransform().Parent(), &i2->GetTransform());
  // Parameters of the wrong type and unknown names throw, while a missing parent is logged and
  // gives an empty handle. The failed opening of I1 leaves I2 open, although both are of the type
  // that allows one at a time.
  EXPECT_THROW(UIManager::OpenView("I1", 5), std::invalid_argument);
  EXPECT_THROW(UIManager::OpenView("Nobody"), std::out_of_range);
  stage.Take();

  // A scene change closes what lies on the canvases.
  UIManager::ClearAllView();
  EXPECT_EQ(stage.Take(), (Lines{"I2.PreClear", "I2.Clear", "I2.Hide"}));
  EXPECT_EQ(UIManager::GetOpeningUIViewCount(), 2);
}

TEST(Views, PooledCopiesGoFromHandToHand) {
  Theatre stage;
  stage.AddView("P", "Actor: {viewType: PopupWnd}");
  const OpenedView first = UIManager::OpenView("P", ActorParams{1});
  const OpenedView second = UIManager::OpenView("P");
  IUIView* copy = first;
  EXPECT_NE(copy, second.Get());
  // Everything that a user of the copy may have changed is spoilt here, so that the next opening
  // has to put it back.
  copy->GetTransform().SetLocalScale({2, 2, 2});
  copy->GetTransform().SetLocalEulerAngles({0, 0, 90});
  copy->GetTransform().As<UIRect>()->SetAnchoredPosition({50, 50});
  copy->SetEnabled(false);
  // The callback of the one who closes it may take it again at once.
  OpenedView third;
  // The copy is back in the pool before this callback runs, so the opening inside it gets the same
  // object and not a new one.
  UIManager::CloseView(first, [&] { third = UIManager::OpenView("P"); });
  ASSERT_EQ(third.Get(), copy);
  // The 1 of the first opening must not reach an opening that passes no parameters.
  EXPECT_EQ(copy->As<Actor>()->UIParameters().number, 0);
  EXPECT_EQ(copy->GetTransform().LocalScale(), Vec3::One());
  EXPECT_EQ(copy->GetTransform().LocalRotation(), Quat());
  EXPECT_EQ(copy->GetTransform().As<UIRect>()->AnchoredPosition(), Vec2());
  EXPECT_TRUE(copy->IsActiveAndEnabled());
  // A late close by its former owner does nothing to the next one.
  EXPECT_FALSE(first);
  // The handle stands for one opening and not for the object, which now belongs to third.
  UIManager::CloseView(first);
  EXPECT_TRUE(third.IsOpen());

  // By name only those that wait are dropped.
  UIManager::CloseView(second);
  // A Ref turns false once its object is destroyed, which shows after the step that the waiting
  // copy is gone.
  const Ref waiting = second.Get();
  UIManager::CloseView("P");
  stage.Step();
  EXPECT_FALSE(waiting);
  EXPECT_TRUE(third.IsOpen());
  EXPECT_TRUE(UIManager::OpenView("P"));

  // One with a canvas of its own is hidden by that, and its object stays active.
  stage.AddView("Own", "Actor: {viewType: PopupWnd}\nCanvas:");
  const OpenedView own = UIManager::OpenView("Own");
  // Switched off by hand, so the next opening has to switch the object on again and not just its
  // canvas.
  own->Owner().SetActive(false);
  UIManager::CloseView(own);
  EXPECT_TRUE(UIManager::OpenView("Own")->IsActiveAndEnabled());
}

TEST(Views, TheWayBackIsTheTopViews) {
  Theatre stage;
  stage.AddView("A", "Actor: {isUnique: true, viewType: PopupWnd, isReactWithCancel: true}");
  stage.AddView("B", "Actor: {isUnique: true, viewType: PopupWnd, isReactWithCancel: true}");
  stage.AddView("Deaf", "Actor: {isUnique: true, viewType: PopupWnd}");
  const OpenedView a = UIManager::OpenView("A"), b = UIManager::OpenView("B");
  UIManager::OpenView("Deaf");
  b->Hide();
  // Deaf lies on top but doesn't react, so the key goes past it. The hidden B isn't closed by the
  // press, and A doesn't get its turn instead.
  stage.PressKey(Key::Escape);
  EXPECT_TRUE(a.IsOpen() && b.IsOpen());
  b->Show();
  stage.PressKey(Key::Escape);
  // One press closes one view: B goes and A stays for a later press.
  EXPECT_TRUE(a.IsOpen() && !b.IsOpen());
  stage.PressKey(Key::Escape);
  stage.PressKey(Key::Escape);
  EXPECT_FALSE(a.IsOpen());
}

TEST(Views, WhatFillsTheScreenKeepsKeysFromAllBelow) {
  for (const bool isReacting : {false, true}) {
    Theatre stage;
    stage.AddView("A", "Actor: {isUnique: true, viewType: PopupWnd, isReactWithCancel: true}");
    Assets::Write(
        "Views/Curtain",
        std::string("class: ObjectTemplate\nUIRect:\nfill: 0\nActor: {isUnique: true, viewType: Mask") +
            (isReacting ? ", isReactWithCancel: true}" : "}") +
            "\nchildren: {Area: {template: Styles/Area}}");
    // The curtain opens first and still covers A, so a Mask lies above a PopupWnd whatever the
    // order of opening.
    const OpenedView curtain = UIManager::OpenView("Curtain"), later = UIManager::OpenView("A");
    EXPECT_TRUE(UIManager::IsWorldCovered());
    EXPECT_TRUE(UIManager::IsCovered(*later));
    stage.PressKey(Key::Escape);
    EXPECT_TRUE(later.IsOpen());
    // The key closes the curtain if it reacts and is lost if it doesn't; in neither case does it
    // reach A.
    EXPECT_EQ(curtain.IsOpen(), !isReacting);
    // If the key has closed the curtain already, this call changes nothing.
    UIManager::CloseView(curtain);
    EXPECT_FALSE(UIManager::IsWorldCovered());
    stage.PressKey(Key::Escape);
    EXPECT_FALSE(later.IsOpen());
  }
}

TEST(Views, HideTogetherAndComeBack) {
  Theatre stage;
  for (const std::string name : {"A", "B", "C"})
    stage.AddView(name, "Actor: {isUnique: true, viewType: CtrlViews}");
  const OpenedView a = UIManager::OpenView("A"), b = UIManager::OpenView("B"), c = UIManager::OpenView("C");
  // Hidden on its own account, so showing the others again must not bring it back.
  c->Hide();
  UIManager::HideAllView();
  EXPECT_FALSE(a->IsActived() || b->IsActived());
  // Closed while it is hidden with the others, so it has to drop out of those that come back.
  UIManager::CloseView(b);
  UIManager::ShowAllHidenView();
  EXPECT_TRUE(a->IsActived());
  EXPECT_FALSE(b->IsActived() || c->IsActived());
}

TEST(Views, TakeNoPressesOnceTheyClose) {
  Theatre stage;
  stage.AddView("D", "Dancer: {isUnique: true, viewType: PopupWnd}\nchildren: {Ok: {Button:}}");
  const OpenedView d = UIManager::OpenView("D");
  // Added once: D is unique and its object is used again, so the handler still answers after D is
  // reopened below.
  d->Get<Button>("Ok")->Clicked().Add([&] {
    stage.Note("click");
    d->CloseSelf();
  });
  stage.Run(0.2);
  stage.Take();
  stage.Click({});
  // The first click has begun the close, so this one must not reach the button, though it is still
  // on the screen.
  stage.Click({});
  EXPECT_EQ(stage.Take(), (Lines{"click", "D.PreClear", "D.Leave"}));
  stage.Run(0.2);
  UIManager::OpenView("D");
  stage.Run(0.2);
  stage.Take();
  UIManager::ActiveInput(false);
  stage.Click({});
  UIManager::ActiveInput(true);
  EXPECT_EQ(stage.Take(), Lines());
  stage.Click({});
  EXPECT_EQ(stage.Take(), (Lines{"click", "D.PreClear", "D.Leave"}));
}

TEST(Views, KeepTheirWidthOrHeight) {
  // At a height of 1080 the match is 0 for 4:3, 0.5 for 16:9 and 1 from 2:1 on, so 2340 gives no
  // more than 2160.
  for (const auto& [width, match] :
       {std::pair(1440, 0.0f), {1728, 0.1f}, {1920, 0.5f}, {2160, 1.0f}, {2340, 1.0f}}) {
    ViewStage stage;
    Screen::SetSize({width, 1080});
    stage.Step();
    const Canvas* canvas = FindObject("PopupWndRoot")->Get<Canvas>();
    EXPECT_NEAR(canvas->Match(), match, 0.001f);
  }
}

TEST(PopupQueues, OpenOneAfterAnother) {
  Theatre stage;
  for (const std::string name : {"A", "B", "X"})
    stage.AddView(name, "Actor: {isUnique: true, viewType: PopupWnd}");
  stage.AddView("None", "Actor:");
  const auto queue = [](std::string name, bool push2Top = false) {
    UIManager::EnqueuePopupWindow("q", std::move(name), push2Top);
  };
  for (const std::string name : {"A", "X", "Gone", "None", "B"}) queue(name);
  // X is in the queue already, so it changes its place and isn't added twice: X, A, Gone, None, B.
  queue("X", true);  // is moved
  // With parameters X is an entry apart from the plain one, and each value counts separately.
  // Queuing 2 again moves it behind 3, so the queue ends in X with 3 and then X with 2.
  UIManager::EnqueueDataPopupWindow("q", "X", ActorParams{2});
  UIManager::EnqueueDataPopupWindow("q", "X", ActorParams{3});
  UIManager::EnqueueDataPopupWindow("q", "X", ActorParams{2});
  EXPECT_FALSE(UIManager::FlushPopupWindowQueue("other").IsRunning());

  const auto opened = [&] {
    Lines names;
    for (const std::string& line : stage.Take())
      if (line.find(".Init") != std::string::npos) names.push_back(line);
    return names;
  };
  const auto closeAndStep = [&](const char* name) {
    UIManager::CloseView(name);
    // The queue goes on to its next view in a later frame and not inside CloseView.
    stage.Step();
    return opened();
  };
  bool goesOn = true;
  const RoutineHandle flush = UIManager::FlushPopupWindowQueue("q", [&] { return goesOn; });
  EXPECT_TRUE(flush.IsRunning());
  // While a queue is being worked off, a second flush of it starts nothing.
  EXPECT_FALSE(UIManager::FlushPopupWindowQueue("q").IsRunning());
  EXPECT_EQ(opened(), Lines{"X.Init"});
  stage.Step();
  EXPECT_EQ(opened(), Lines());
  EXPECT_EQ(closeAndStep("X"), Lines{"A.Init"});
  // Those that can't be opened don't stop the others.
  EXPECT_EQ(closeAndStep("A"), Lines{"B.Init"});
  EXPECT_TRUE(stage.Logged("there is no view 'Gone'"));
  EXPECT_TRUE(stage.Logged("must sent parent"));
  // The player has left the screen.
  goesOn = false;
  EXPECT_EQ(closeAndStep("B"), Lines());
  // The flush ends here, but X with 3 and X with 2 stay in the queue for the next one.
  EXPECT_FALSE(flush.IsRunning());
  // A condition that fails leaves the queue free as well.
  UIManager::FlushPopupWindowQueue("q", []() -> bool { throw std::runtime_error("oh"); });
  EXPECT_TRUE(stage.Logged("oh"));
  // X is open before the condition is asked, so its Init is heard although the condition throws.
  EXPECT_EQ(opened(), Lines{"X.Init3"});
  UIManager::FlushPopupWindowQueue("q");
  // X is still open with 3; the new flush doesn't wait for that and opens it again with 2.
  EXPECT_EQ(opened(), Lines{"X.Init2"});

  queue("A");
  EventManager_::Instance().DispatchEvent<ArchiveEvent::Load>();
  // A was queued just before, yet nothing is started once a save has been loaded.
  EXPECT_FALSE(UIManager::FlushPopupWindowQueue("q").IsRunning());
}

TEST(Views, StayClosedWhenSomebodyShowsThemLate) {
  Theatre stage;
  stage.AddView("Menu", "Actor: {isUnique: true, viewType: CtrlViews}");
  stage.AddView("Wheel", "Dancer: {isUnique: true, viewType: PopupWnd}");
  const OpenedView menu = UIManager::OpenView("Menu");
  // The callback is bound to the menu's Show, so the menu is asked to appear whenever the wheel
  // has closed.
  UIManager::OpenView("Wheel", {.closed = {menu.Get(), &IUIView::Show}});
  menu->Hide();
  // The menu closes at once but the wheel takes 0.1 seconds to leave, so its callback reaches a
  // menu that is closed already.
  UIManager::ClearAllView();
  stage.Run(0.3);  // the wheel is away now, and has asked for the menu
  EXPECT_FALSE(menu->IsActived() || menu->Owner().IsActive());
}
