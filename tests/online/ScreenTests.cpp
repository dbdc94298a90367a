// Mailbox, gift codes, profile, support and rating, with their server.
#include "config/GlobalSetting.h"
#include "config/ROIGlobalConfig.h"
#include "engine/interface/Dropdown.h"
#include "engine/interface/InputField.h"
#include "engine/scene/Time.h"
#include "online/TextRules.h"
#include "online/mail/MailItem.h"
#include "online/support/ReviewService.h"
#include "tests/online/OnlineStage.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/TipsMessageView.h"

using namespace game;

namespace {

using Tool = GameDataTool;

// Gives each test a player who is already logged in. The login is checked with EXPECT, so a
// refusal doesn't stop the test, and later failures may just follow from it.
struct Screens : OnlineStage {
  Screens() {
    EXPECT_EQ(LogIn(), 200);
    Run(0.1);
  }
  IUIView& Open(const char* name) {
    // The stage runs for 0.4 seconds before the view is handed out, so that no test presses a
    // button in the view's first frame.
    const OpenedView view = UIManager::OpenView(name);
    Run(0.4);
    return *view;
  }
  // Presses the button, and gives the key of the tip that comes of it.
  std::string Push(IUIView& view, const char* path) {
    while (IUIView* old = FindOpen("TipsMessageView")) old->CloseSelf();
    // With the older tips closed, the tip found below can only be one that came after this click.
    view.Get<Button>(path)->Click();
    Run(0.4);
    IUIView* tip = FindOpen("TipsMessageView");
    // An empty key stands for no tip as well as for a tip without a ContentKey. A test that
    // expects "" doesn't tell the two apart.
    return tip ? tip->As<TipsMessageView>()->UIParameters().ContentKey.value_or("") : "";
  }
};

}  // namespace

TEST(TextRules, KnowWhatMayBeTyped) {
  // Blanks around an address are tolerated, and é may follow a dot, though the list below refuses
  // it as the first character.
  for (const char* good : {"a@b.cd", " molly-may.x@toys.co.uk ", "a.é@пример.рф"})
    EXPECT_TRUE(TextRules::IsEmailAddress(good)) << good;
  for (const char* bad :
       {"", "a@b", "a@b.c", "a@b.abcdef", "é@b.cd", "a..b@c.de", "a@b-c.de", "a@@b.cd", "a b@c.de", "a@b.c★"})
    EXPECT_FALSE(TextRules::IsEmailAddress(bad)) << bad;
  // Nine is neither the 4 characters nor the 1 + 2 + 3 + 4 = 10 bytes of UTF-8, so neither of
  // those may take the place of this count.
  EXPECT_EQ(TextRules::GetStrLength("aé中😀"), 9);
}

TEST(Mailbox, AGiftIsGivenOnceHoweverItIsClaimed) {
  Screens host;
  const int coins = Tool::GetCoin();
  IUIView& box = host.Open("EmailView");
  EXPECT_FALSE(box.Get<Button>("Bg/DeleteBtn")->Interactable());
  // The refusal with code 119 holds for one request only. The coins must stay as they are, and the
  // gift must remain there to be claimed below.
  host.server->Disturb("EmailPatchAttachRequest", {.code = 119});
  host.Push(box, "Bg/ConfirmBtn");
  EXPECT_EQ(Tool::GetCoin(), coins);

  // Both at once, before either is answered.
  box.GetComponentInChildren<MailItem>()->claim->Click();
  host.Push(box, "Bg/ConfirmBtn");
  // Two claims were under way for the same gift, and the coins still rise by 200 in all. If both
  // were paid, there would be more.
  EXPECT_EQ(Tool::GetCoin(), coins + 200);
  EXPECT_FALSE(box.Get<Button>("Bg/ConfirmBtn")->Interactable());
  host.Push(box, "Bg/DeleteBtn");
  EXPECT_TRUE(box.Get<SceneObject>("Bg/Empty")->IsActive());
}

TEST(GiftCode, IsRedeemedOnce) {
  Screens host;
  const int coins = Tool::GetCoin();
  IUIView& view = host.Open("ExchangeGiftView");
  // The order matters: "CANDY" counts as redeemed only because "candy" went through just before,
  // so upper and lower case are one code. "sweets" has a valid form but is unknown, hence its
  // different tip.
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

TEST(Profile, TheFirstNameIsFreeAndARefusedOneCostsNothing) {
  Screens host;
  const int cost = ROIGlobalConfig::Get().ChangeNameCost;
  // Leaves exactly the price of one change, whatever the player had. With 500 coins and a price of
  // 200, for example, it adds -300.
  Tool::AddCoin(cost - Tool::GetCoin(), PropComeFromType::Shop);
  const auto rename = [&](const char* name, const char* button) {
    IUIView& view = host.Open("ChangeNameView");
    // The button that is shown tells the price: ConfirmBtn for the free name, BuyBtn for a paid
    // one. The two refused names below must not use up the free change.
    EXPECT_TRUE(view.Get<SceneObject>(button)->IsActive());
    view.Get<InputField>("Root/Input")->SetText(name);
    return host.Push(view, button);
  };
  EXPECT_EQ(rename("", "Root/ConfirmBtn"), "Nickname_Not_Valid");
  // Nine Chinese characters are too long while sixteen Latin letters pass, so the limit isn't a
  // plain count of characters.
  EXPECT_EQ(rename("九个字的名字太长了", "Root/ConfirmBtn"), "ChangeName_Default");
  EXPECT_EQ(rename("SixteenLettersOk", "Root/ConfirmBtn"), "Set_Nickname_Success");
  host.server->Disturb("ModifyNicknameRequest", {.code = 11006});
  EXPECT_EQ(rename("Taken", "Root/BuyBtn"), "NICKNAME_EXISTED");
  EXPECT_EQ(Tool::GetCoin(), cost);
  EXPECT_EQ(rename("Molly", "Root/BuyBtn"), "Set_Nickname_Success");
  EXPECT_EQ(Tool::GetCoin(), 0);
  // No coins are left, so a MessageBox opens and the name stays as it was.
  rename("Polly", "Root/BuyBtn");
  EXPECT_TRUE(host.FindOpen("MessageBox"));
  EXPECT_EQ(AccountManager::Instance().NickName, "Molly");
}

TEST(Support, OnlyAnAcceptedLetterStartsTheLock) {
  Screens host;
  IUIView& form = host.Open("SupportView");
  form.Get<InputField>("Root/Description")->SetText("The hammer\nsqueaks.");
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Fail");  // no topic
  form.Get<Dropdown>("Root/Problem")->SetValue(0);
  form.Get<InputField>("Root/Email")->SetText("a@b.c");
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Fail");
  // The address may be left out, but one that is given must be valid.
  form.Get<InputField>("Root/Email")->SetText("");
  host.server->Disturb("SendAdviceRequest", {.code = 119});
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Fail");
  // This goes through right after a refused letter, so the refusal can't have started the lock.
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Succ");
  // After 29 minutes the lock still holds, and 2 minutes later, at 31, it is gone.
  Time::SetUnixTime(static_cast<double>(Time::UnixSeconds() + 29 * 60));
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_TimeCold");
  Time::SetUnixTime(static_cast<double>(Time::UnixSeconds() + 2 * 60));
  EXPECT_EQ(host.Push(form, "Root/SubmitBtn"), "Support_Succ");
}

TEST(Rating, WhoeverAgreesIsPaidOnce) {
  struct Store : ReviewService {
    // The task stays open until the test sets a result, so a store that doesn't answer can be
    // played too.
    TaskSource<int> answer;
    Task<int> RequestReviewFlow() override { return answer.GetTask(); }
  };
  // The store reports 0, reports error 7, or says nothing until 9 seconds have passed. The reward
  // is the same each time.
  for (const std::optional<int> error : {std::optional(0), std::optional(7), std::optional<int>()}) {
    Screens host;
    const auto store = std::make_shared<Store>();
    ReviewService::Use(store);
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
    // In the last round the late answer has arrived by now. Paying for it as well would give the
    // reward twice.
    EXPECT_EQ(Tool::GetCoin(), coins + GlobalSetting::Get().AppraiseCoinReward);
    EXPECT_TRUE(Tool::CheckIsComment() && !host.FindOpen("CommentView"));
  }
}
