// Names that players choose, and their profile.
#include "config/ROIGlobalConfig.h"
#include "engine/input/Input.h"
#include "engine/interface/InputField.h"
#include "online/ServerError.h"
#include "online/TextRules.h"
#include "tests/online/OnlineScreens.h"

using namespace game;
using Tool = GameDataTool;

TEST(TextRules, KnowWhatMayBeTyped) {
  for (const char* good : {"a@b.cd", " molly-may.x@toys.co.uk ", "a.é@пример.рф"})
    EXPECT_TRUE(TextRules::IsEmailAddress(good)) << good;
  // Among them are an ending that is too short and one that is too long, a first letter with an
  // accent, two dots in a row, and a space inside, while spaces around a good address are accepted
  // above.
  for (const char* bad :
       {"", "a@b", "a@b.c", "a@b.abcdef", "é@b.cd", "a..b@c.de", "a@b-c.de", "a@@b.cd", "a b@c.de", "a@b.c★"})
    EXPECT_FALSE(TextRules::IsEmailAddress(bad)) << bad;
  // Neither the 4 characters nor the 10 bytes they take in UTF-8.
  EXPECT_EQ(TextRules::GetStrLength("aé中😀"), 9);
}

TEST(Profile, TheFirstNameIsFreeAndARefusedOneCostsNothing) {
  OnlineScreens host;
  const int cost = ROIGlobalConfig::Get().ChangeNameCost;
  // Exactly the price of one change, whatever the player started with.
  Tool::AddCoin(cost - Tool::GetCoin(), PropComeFromType::Shop);
  const auto rename = [&](const char* name, const char* button) {
    IUIView& view = host.Open("ChangeNameView");
    EXPECT_TRUE(view.Get<SceneObject>(button)->IsActive());
    view.Get<InputField>("Root/Input")->SetText(name);
    return host.Push(view, button);
  };
  EXPECT_EQ(rename("", "Root/ConfirmBtn"), "Nickname_Not_Valid");
  // Nine characters are too long here while sixteen letters pass below, so wide characters count
  // for more.
  EXPECT_EQ(rename("九个字的名字太长了", "Root/ConfirmBtn"), "ChangeName_Default");
  EXPECT_EQ(rename("SixteenLettersOk", "Root/ConfirmBtn"), "Set_Nickname_Success");
  host.server->Disturb("ModifyNicknameRequest", {.code = 11006});
  EXPECT_EQ(rename("Taken", "Root/BuyBtn"), "NICKNAME_EXISTED");
  // The refused name has cost nothing, so there is still enough for the next.
  EXPECT_EQ(Tool::GetCoin(), cost);
  EXPECT_EQ(rename("Molly", "Root/BuyBtn"), "Set_Nickname_Success");
  EXPECT_EQ(Tool::GetCoin(), 0);
  // With no coins left a box opens instead, and the name stays as it was.
  rename("Polly", "Root/BuyBtn");
  EXPECT_TRUE(host.FindOpen("MessageBox"));
  EXPECT_EQ(AccountManager::Instance().NickName, "Molly");
}

TEST(Profile, ReturnConfirmsANameAndARefusedOneIsWrittenAnew) {
  OnlineScreens host;
  // Gives the name to an account that then logs out, so that the next one is refused it.
  ASSERT_EQ(host.Await(AccountManager::Instance().SetNickName("Taken", true)), ServerError::SUCCESS);
  AccountManager::Instance().Logout();
  ASSERT_EQ(host.Await(AccountManager::Instance().FastLogin(true)), ServerError::SUCCESS);
  Tool::SetFirstNameChangeSymbol(true);
  // Enough for two changes, so that paying twice by mistake would show.
  Tool::AddCoin(2 * ROIGlobalConfig::Get().ChangeNameCost - Tool::GetCoin(), PropComeFromType::Shop);
  InputField& field = *host.Open("ChangeNameView").Get<InputField>("Root/Input");
  for (const char* name : {"", "Taken", "Molly"}) {
    SCOPED_TRACE(name);
    EXPECT_TRUE(field.IsFocused());
    field.SetText(name);
    // The second press must not send or pay again: one price is left at the end, not none.
    for (const bool isDown : {true, false, true, false}) {  // twice
      Input::SetKey(Key::Return, isDown);
      host.Step();
    }
    host.Run(0.4);
  }
  EXPECT_EQ(AccountManager::Instance().NickName, "Molly");
  EXPECT_EQ(Tool::GetCoin(), ROIGlobalConfig::Get().ChangeNameCost);
  EXPECT_FALSE(InputField::Focused());
}
