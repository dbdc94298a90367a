/*
 * Checks the dialogs that come over the other views: what they show, what closes them and when
 * their callbacks run. Time matters throughout, so a test opens a view, runs the stage for a part
 * of a second or more, and looks at whether the view is still open. Callbacks made by Say add
 * their word to one string, which shows both which of them ran and in what order.
 */
#include "core/UIViewName.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/scene/Time.h"
#include "tests/ui/ViewStage.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/RuleNotice.h"
#include "ui/dialogs/TipsMessageView.h"
#include "ui/dialogs/WaitView.h"

using namespace game;

namespace {

struct Dialogs : ViewStage {
  // Runs 0.3 seconds after opening, so that the box has come in before the test works it.
  OpenedView Ask(MessageBox::Params params) {
    const OpenedView box = UIManager::OpenView(UIViewName::MessageBox, std::move(params));
    Run(0.3);
    return box;
  }
  void Choose(IUIView* box, const char* button) {
    // Calls the button's listeners directly, without a pointer, so nothing lying over the button
    // can stop it.
    box->Get<Button>(button)->Clicked()();
    Run(0.3);
  }
  Action Say(const char* what) {
    // Holds the stage and the bare pointer to the word, so both must outlive the view; the tests
    // pass literals.
    return [this, what] { said += what; };
  }
  std::string said;
};

constexpr const char* kConfirm = "Content/Content/Btn/ConfirmBtn";
constexpr const char* kCancel = "Content/Content/Btn/CancelBtn";

}  // namespace

TEST(MessageBox, ShowsWhatItIsGiven) {
  Dialogs game;
  const auto text = [](IUIView* box, const char* path) { return box->Get<Text>(path)->GetText(); };
  const OpenedView keys = game.Ask({.TitleContent = "no",
                                    .TitleKey = "Exit_Game",
                                    .ContentKey = "ConfirmExit",
                                    .CancelButtonKey = "Confirm",
                                    .OnCancel = game.Say("")});
  EXPECT_EQ(text(keys, "Content/Title/Text"), I18NVM::GetPlainText("Exit_Game")->GetText());
  EXPECT_EQ(text(keys, "Content/Content/Content"), I18NVM::GetPlainText("ConfirmExit")->GetText());
  EXPECT_EQ(text(keys, "Content/Content/Btn/CancelBtn/Text (TMP)"),
            I18NVM::GetPlainText("Confirm")->GetText());
  EXPECT_FALSE(keys->Get<SceneObject>(kConfirm)->IsActive());
  EXPECT_TRUE(keys->Get<SceneObject>(kCancel)->IsActive());

  // Title and content differ when both a key and a plain text are given: above, the title's key
  // won over "no", while here the plain content wins over its key.
  const OpenedView plain =
      game.Ask({.TitleContent = "Hello", .ContentKey = "ConfirmExit", .Content = "You!"});
  EXPECT_EQ(text(plain, "Content/Title/Text"), "Hello");
  EXPECT_EQ(text(plain, "Content/Content/Content"), "You!");
}

TEST(MessageBox, ClosesBeforeItActsAndAfterItIsDismissed) {
  Dialogs game;
  OpenedView next;
  const auto askAgain = [&] { next = game.Ask({.OnClose = game.Say("closed ")}); };
  const OpenedView first = game.Ask({.OnConfirm = askAgain, .OnClose = game.Say("wrong ")});
  // The first box closes before askAgain opens the second, which therefore stays open. Its OnClose
  // isn't called when a button with an action is chosen, so "wrong " is never said.
  game.Choose(first, kConfirm);
  EXPECT_FALSE(first.IsOpen());
  ASSERT_TRUE(next.IsOpen());

  game.Click({0, 500});  // its template doesn't let a tap beside it close it
  EXPECT_TRUE(next.IsOpen());
  game.PressKey(Key::Escape);
  EXPECT_FALSE(next.IsOpen());
  game.Run(0.3);
  EXPECT_EQ(game.said, "closed ");
  EXPECT_EQ(UIManager::GetOpeningUIViewCount(), 0);  // their backdrops have gone too
}

TEST(TipsMessage, TakesThePlaceOfTheLastAndGoesByItself) {
  Dialogs game;
  // Game time stands still, so the tip has to count real time to go away.
  Time::SetScale(0);
  UIManager::OpenView<TipsMessageView>({.Content = "Bought"});
  game.Run(1);
  // Takes over the place of the first tip but gets its full time: it is still open after 1.9
  // seconds and gone after 2.1, although the first had already used up one second.
  const OpenedView tip = UIManager::OpenView<TipsMessageView>({.Content = "Saved"});
  game.Run(1.9);
  EXPECT_EQ(tip->Get<Text>("Root/Content")->GetText(), "Saved");
  EXPECT_TRUE(tip.IsOpen());
  EXPECT_EQ(UIManager::GetOpeningUIViewCount(), 1);
  game.Run(0.2);
  EXPECT_FALSE(tip.IsOpen());
}

TEST(WaitView, StaysAsLongAsItIsTold) {
  Dialogs game;
  // The second round shows that a view opened again starts its count from the beginning.
  for (int time = 0; time < 2; ++time) {
    const OpenedView wait = UIManager::OpenView<WaitView>({.Duration = 1});
    game.Run(0.9);
    EXPECT_TRUE(wait.IsOpen());
    game.Run(0.2);
    EXPECT_FALSE(wait.IsOpen());
  }
  // A negative duration means no end; the view is still there after 20 seconds.
  UIManager::OpenView<WaitView>({.Duration = -1});
  game.Run(20);
  EXPECT_EQ(UIManager::GetOpeningUIViewCount(), 1);
}

TEST(MaskView, CoversTheScreenUntilItIsUncovered) {
  Dialogs game;
  // A scale of 1 leaves the screen free and 0 covers it. The mask is looked up anew at each call.
  const auto scale = [] {
    const IUIView* mask = UIManager::GetUniqueOpeningView(UIViewName::Mask);
    return mask->Get<Graphic>("RawImage")->GetMaterial()->Float("_Scale");
  };
  UIManager::OpenView(UIViewName::Mask, MaskView::Params{.isShow = true}, {.opened = game.Say("covered ")});
  EXPECT_EQ(scale(), 1);
  game.Run(0.5);
  EXPECT_EQ(game.said, "");
  game.Run(0.2);
  // The callback for opening waits for the cover to finish, which falls between 0.5 and 0.7
  // seconds.
  EXPECT_EQ(game.said, "covered ");
  game.Run(5);
  EXPECT_EQ(scale(), 0);

  // Opening the mask again with isShow off uncovers the screen, starting from the covered state
  // instead of jumping.
  UIManager::OpenView(UIViewName::Mask, MaskView::Params{.isShow = false}, {.closed = game.Say("gone")});
  EXPECT_EQ(scale(), 0);
  game.Run(0.3);
  EXPECT_GT(scale(), 0);  // a screen that stays dark looks like a crash
  game.Run(0.5);
  EXPECT_EQ(scale(), 1);
  EXPECT_EQ(game.said, "covered gone");
}

TEST(RuleNotice, FillsInItsNumbersAndGoesWithATap) {
  Dialogs game;
  const OpenedView notice =
      UIManager::OpenView<RuleNotice>({"Common_Explain", "Hotfix_Downloading", {"7", "9"}});
  EXPECT_EQ(notice->Get<Text>("Bg/Content")->GetText(),
            Format(I18NVM::GetPlainText("Hotfix_Downloading")->GetText(), 7, 9));
  game.Choose(notice, "Mask");
  EXPECT_FALSE(notice.IsOpen());
}
