// Mailbox, gift codes, support and rating, with their server.
#include "config/GlobalSetting.h"
#include "engine/interface/Dropdown.h"
#include "engine/interface/InputField.h"
#include "engine/scene/Time.h"
#include "online/ReviewService.h"
#include "tests/online/OnlineScreens.h"
#include "ui/screens/mail/MailItem.h"
#include "ui/screens/mail/UnansweredGifts.h"

using namespace game;
using Tool = GameDataTool;

// Claims the same mail in several ways and checks that its coins come once. After that a letter
// without a gift is claimed, which must change its status but save nothing.
TEST(Mailbox, AGiftIsGivenOnceHoweverItIsClaimed) {
  OnlineScreens host;
  const int coins = Tool::GetCoin();
  IUIView& box = host.Open("EmailView");
  EXPECT_FALSE(box.Get<Button>("Bg/DeleteBtn")->Interactable());
  // The server refuses the first request to claim everything with code 119. No coins may come, and
  // the button has to stay usable, since it is pushed again below.
  host.server->Disturb("EmailPatchAttachRequest", {.code = 119});
  host.Push(box, "Bg/ConfirmBtn");
  EXPECT_EQ(Tool::GetCoin(), coins);

  // Both at once, before either is answered.
  box.GetComponentInChildren<MailItem>()->claim->Click();
  // The single claim clicked just above is still unanswered when this one goes out. The gift is
  // 200 coins, so a gain of 400 would mean that both answers had paid it.
  host.Push(box, "Bg/ConfirmBtn");
  EXPECT_EQ(Tool::GetCoin(), coins + 200);
  EXPECT_FALSE(box.Get<Button>("Bg/ConfirmBtn")->Interactable());
  host.Push(box, "Bg/DeleteBtn");
  EXPECT_TRUE(box.Get<SceneObject>("Bg/Empty")->IsActive());

  // A letter brings nothing that has to be saved.
  box.CloseSelf();
  host.server->SendMail(AccountManager::Instance().m_uid, {});
  host.Await(EmailManager::Instance().GetAllEmail());
  host.TakeLog();
  host.Push(host.Open("EmailView"), "Bg/ConfirmBtn");
  EXPECT_EQ(EmailManager::Instance().SeekEmail(0).status, EmailManager::Claimed);
  EXPECT_FALSE(host.Logged("GameData' save successful"));
}

TEST(GiftCode, IsRedeemedOnce) {
  OnlineScreens host;
  const int coins = Tool::GetCoin();
  IUIView& view = host.Open("ExchangeGiftView");
  // The order matters: "candy" has to succeed before "CANDY" can be refused as redeemed, which
  // also shows that capital and small letters make the same code. One push of the five pays, hence
  // the 300 coins at the end.
  const std::pair<const char*, const char*> cases[] = {{"", "ExchangeGiftPanel_CodeFormatError"},
                                                       {"can-dy", "ExchangeGiftPanel_CodeFormatError"},
                                                       {"sweets", "DORV_REDEEM_CODE_INVALID"},
                                                       {"candy", ""},
                                                       {"CANDY", "DORV_REDEEM_CODE_REDEEMED"}};
  for (const auto& [code, tip] : cases) {
    view.Get<InputField>("Panel/Input")->SetText(code);
    EXPECT_EQ(host.Push(view, "Panel/ConfirmBtn"), tip) << code;
  }
  EXPECT_EQ(Tool::GetCoin(), coins + 300);
}

TEST(GiftCode, IsRedeemedOnceWhenAnAnswerIsLost) {
  OnlineScreens host;
  const int coins = Tool::GetCoin();
  IUIView& view = host.Open("ExchangeGiftView");
  for (const char* tip : {"", "DORV_REDEEM_CODE_REDEEMED"}) {
    // One answer is lost in each round, and the request is tried again. In the first round the new
    // try still has to bring the 300 coins. In the second the code was redeemed long before, so
    // the tip says so and the gain stays at 300.
    host.server->Disturb("ExchangeCodeRequest", {.status = 503});
    view.Get<InputField>("Panel/Input")->SetText("CANDY");
    EXPECT_EQ(host.Push(view, "Panel/ConfirmBtn"), tip);
    EXPECT_EQ(Tool::GetCoin(), coins + 300);
  }
}

// The server has given a mail's and a code's gift, and no answer has come when the game ends. The next run
// asks again, and ends before the gifts are saved: they are still to be given, and once.
TEST(UnansweredGifts, ComeOnceAfterTheRestart) {
  // Throws on each write, so what a run gives is gone when that run ends. It is declared before
  // the hosts and outlives them, as SaveFiles::Use is handed only its address.
  struct FullDisk : SaveFiles {
    void Write(const std::string&, const std::string&) override { throw std::runtime_error("it is full"); }
  } disk;
  for (const bool isClaimedAlone : {true, false}) {
    SCOPED_TRACE(isClaimedAlone);
    OnlineScreens host;
    const int coins = Tool::GetCoin();
    // With kTries as the count, each attempt of a request fails, so trying again within the same
    // run cannot bring the gift.
    for (const char* request : {"EmailAttachRequest", "EmailPatchAttachRequest", "ExchangeCodeRequest"})
      host.server->Disturb(request, {.status = 503}, ServerManager::kTries);
    IUIView& box = host.Open("EmailView");
    isClaimedAlone ? box.GetComponentInChildren<MailItem>()->claim->Click()
                   : box.Get<Button>("Bg/ConfirmBtn")->Click();
    host.Run(0.4);
    IUIView& view = host.Open("ExchangeGiftView");
    view.Get<InputField>("Panel/Input")->SetText("CANDY");
    EXPECT_EQ(host.Push(view, "Panel/ConfirmBtn"), "INTERNET_ERROR");
    EXPECT_EQ(Tool::GetCoin(), coins);

    // Three runs follow. The first gives 200 for the mail and 300 for the code but cannot write
    // them. The second starts without them, gives the same 500 and saves it. The third loads that
    // sum and may add nothing, so each round expects coins + 500.
    for (SaveFiles* files : std::initializer_list<SaveFiles*>{&disk, &host.files, &host.files}) {
      host.Restart();
      ASSERT_EQ(host.LogIn(), 200);
      host.Run(0.1);
      // The files are exchanged after the login, so the full disk of the first round does not get
      // in the login's way.
      SaveFiles::Use(files);
      UnansweredGifts::AskAgain();
      host.Run(0.4);
      if (IUIView* gift = host.FindOpen("GetItemView")) gift->CloseSelf();  // the next one waits for it
      host.Run(0.6);
      EXPECT_EQ(Tool::GetCoin(), coins + 500);
    }
    IUIView& again = host.Open("ExchangeGiftView");
    again.Get<InputField>("Panel/Input")->SetText("CANDY");
    EXPECT_EQ(host.Push(again, "Panel/ConfirmBtn"), "DORV_REDEEM_CODE_REDEEMED");
    EXPECT_EQ(Tool::GetCoin(), coins + 500);
    host.TakeLog();
  }
}

TEST(Support, OnlyAnAcceptedLetterStartsTheLock) {
  OnlineScreens host;
  IUIView& form = host.Open("SupportView");
  form.Get<InputField>("Root/Description")->SetText("The hammer\nsqueaks.");
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Fail");  // no topic
  form.Get<Dropdown>("Root/Problem")->SetValue(0);
  form.Get<InputField>("Root/Email")->SetText("a@b.c");
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Fail");
  form.Get<InputField>("Root/Email")->SetText("");
  // A letter the server refuses must not start the lock, or the push after it would get the cold
  // tip instead of success.
  host.server->Disturb("SendAdviceRequest", {.code = 119});
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Fail");
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Succ");
  // The lock holds 29 minutes after the accepted letter, and 2 minutes later, at 31, the next
  // letter goes through. The refused push in between must therefore not start the lock anew.
  Time::SetUnixTime(static_cast<double>(Time::UnixSeconds() + 29 * 60));
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_TimeCold");
  // The second time, a clock that was ahead has been set right.
  for (const int minutes : {2, -9999}) {
    // At -9999 minutes the last accepted letter lies in the future, and the lock must not last
    // until the clock catches up with it.
    Time::SetUnixTime(static_cast<double>(Time::UnixSeconds() + minutes * 60));
    EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Succ");
  }
}

TEST(Rating, WhoeverAgreesIsPaidOnce) {
  struct Store : ReviewService {
    TaskSource<int> answer;
    Task<int> RequestReviewFlow() override { return answer.GetTask(); }
  };
  // The store answers 0, 7 or nothing in time. The same reward is expected in all three rounds, so
  // it depends on the player's consent and not on the store's result.
  for (const std::optional<int> error : {std::optional(0), std::optional(7), std::optional<int>()}) {
    OnlineScreens host;
    const auto store = std::make_shared<Store>();
    ReviewService::Use(store);
    // This asks whether there is an answer, not whether it is zero: an optional holding 0 counts
    // as true, so both 0 and 7 are set before the view opens.
    if (error) store->answer.SetResult(*error);
    const int coins = Tool::GetCoin();
    host.Open("CommentView");
    host.Push(*host.FindOpen("CommentBox"), "Content/Btn/CancelBtn");
    EXPECT_FALSE(Tool::CheckIsComment() || host.FindOpen("CommentView"));
    host.Open("CommentView");
    host.Push(*host.FindOpen("CommentBox"), "Content/Btn/ConfirmBtn");
    host.Run(9);
    if (!error) store->answer.SetResult(0);  // too late
    host.Run(1);
    EXPECT_EQ(Tool::GetCoin(), coins + GlobalSetting::Get().AppraiseCoinReward);
    EXPECT_TRUE(Tool::CheckIsComment() && !host.FindOpen("CommentView"));
  }
}
