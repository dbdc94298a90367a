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
  void Note(const std::string& line) {
    heard.push_back(line);
    if (const auto action = also.extract(line)) action.mapped()();
  }
  Lines Take() { return std::exchange(heard, {}); }
};
Play* g_play = nullptr;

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
    if (!IsHide()) Note("Hide");
    UIView::Hide();
  }

 protected:
  void Note(const std::string& hook) { g_play->Note(ViewName() + "." + hook); }
};
REGISTER_CLASS(Actor)

class Dancer : public Actor {
 public:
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
    World::Get().Reset();
    g_play = nullptr;
  }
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
  EXPECT_EQ(stage.Take(), (Lines{"A.Show", "A.Init7", "A.Ready", "opened"}));
  UIManager::CloseView(a, stage.Noting("done"));
  EXPECT_EQ(stage.Take(), (Lines{"A.PreClear", "A.Clear", "A.Hide", "done", "closed"}));
  UIManager::CloseView(a, stage.Noting("done"));
  EXPECT_EQ(stage.Take(), Lines());

  const OpenedView d =
      UIManager::OpenView("D", {.opened = stage.Noting("opened"), .closed = stage.Noting("closed")});
  EXPECT_EQ(stage.Take(), (Lines{"D.Show", "D.Init", "D.Enter"}));
  stage.Run(0.2);
  EXPECT_EQ(stage.Take(), (Lines{"D.Ready", "opened"}));
  UIManager::CloseView(d);
  EXPECT_TRUE(d->IsClosed());
  EXPECT_EQ(stage.Take(), (Lines{"D.PreClear", "D.Leave"}));
  stage.Run(0.2);
  EXPECT_EQ(stage.Take(), (Lines{"D.Clear", "D.Hide", "closed"}));

  UIManager::OpenView("S");
  EXPECT_EQ(stage.Take(), (Lines{"S.Show", "S.Init", "S.Ready"}));
}
