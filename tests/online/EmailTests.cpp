/*
 * Checks how mails are fetched, shown, read, claimed and deleted, and what becomes of them when a
 * request is refused or its answer is lost. Mailbox logs a player in; a test then fills the box
 * either with Fetch, which puts a list made by Letter into one answer, or with SendMail, which has
 * the server keep the mails and judge them itself. Both ways go through GetAllEmail, and the
 * outcome is compared as pairs of id and status: 0 is unread, 1 read, 2 claimed. A Disturb must be
 * set before the request it is meant for.
 */
#include "core/GlobalInfos.h"
#include "online/ServerError.h"
#include "tests/online/OnlineStage.h"
#include "tests/startup/GameStage.h"

using namespace game;
using testing::ElementsAre;

namespace {

using Mail = EmailManager::Mail;

struct Mailbox : OnlineStage {
  EmailManager& mails = EmailManager::Instance();
  Mailbox() {
    EXPECT_EQ(LogIn(), ServerError::SUCCESS);
    Step();
  }
  void Fetch(std::vector<Mail> box) {
    // Replaces the body of the next answer only. The server's own mailbox doesn't learn of these
    // mails.
    server->Disturb("EmailGetRequest",
                    {.body = ToJson(EmailGetResponse{.code = 200, .data = std::move(box)})});
    Await(mails.GetAllEmail());
  }
  // As they are shown: id and status.
  std::vector<std::pair<int, int>> Shown() const {
    std::vector<std::pair<int, int>> shown;
    for (const Mail& mail : mails.EmailCache()) shown.emplace_back(mail.id, mail.status);
    return shown;
  }
  // In the order of their ids.
  std::map<int, int> Statuses() const {
    const auto shown = Shown();
    return {shown.begin(), shown.end()};
  }
};

Mail Letter(int id, int status, int64_t time = 0, bool hasGift = false) {
  Mail mail{.id = id, .send_time = time, .status = status};
  if (hasGift) mail.item_list = {{1, 1002}};
  return mail;
}
using Pairs = std::vector<std::pair<int, int>>;
using Statuses = std::map<int, int>;

}  // namespace

TEST(EmailManager, ShowsMailsInOrderAndInThePlayersLanguage) {
  Mailbox host;
  Mail greeting = Letter(9, 0, 2);
  greeting.subject = R"([{"English":"Hello"},{},{"Spanish":"Hola"}])";
  greeting.context = R"([{"English":"How are you?"}])";
  greeting.sender = "not JSON at all";
  Mail plain = Letter(8, 0, 1);
  plain.subject = R"([{"English":"Hi"},{"Spanish":"Buenas"}])";
  plain.context = plain.sender = "[]";
  host.Fetch({Letter(1, 2, 3), plain, Letter(5, 0, 5), Letter(2, 1, 2), greeting, Letter(3, 1, 4)});
  // By status first, and the newest first within each: the unread 5, 9 and 8 have the times 5, 2
  // and 1.
  EXPECT_EQ(host.Shown(), Pairs({{5, 0}, {9, 0}, {8, 0}, {3, 1}, {2, 1}, {1, 2}}));
  GlobalInfos::Set(GameDataAttribute::Setting_Language, static_cast<int>(Language::Spanish));
  // SeekEmail takes the place in the shown order, counted from 0, and not the id. Place 2 is mail
  // 8.
  EXPECT_EQ(host.mails.SeekEmail(2).subject, "Buenas");
  GlobalInfos::Set(GameDataAttribute::Setting_Language, static_cast<int>(Language::Russian));
  // There is no Russian text, so the English one is used.
  EXPECT_EQ(host.mails.SeekEmail(2).subject, "Hi");
  EXPECT_EQ(host.mails.SeekEmail(1).sender, "not JSON at all");  // and the others are there all the same
  // Six mails have the places 0 to 5. Beyond them comes an empty mail with id 0.
  EXPECT_EQ(host.mails.SeekEmail(6).id, 0);

  host.Fetch({});
  EXPECT_FALSE(host.mails.HasNoReadMail() || host.mails.HasNoAttachedMail() || host.mails.CanDeleteMail());
}

TEST(EmailManager, ChangesWhatTheServerAccepts) {
  Mailbox host;
  for (int i = 0; i < 4; ++i)
    host.server->SendMail(AccountManager::Instance().m_uid, {.item_list = {{1, 1002}}});
  host.server->SendMail(AccountManager::Instance().m_uid, {});
  host.Await(host.mails.GetAllEmail());  // mail 1 came with the account
  ASSERT_EQ(host.mails.GetEmailsCount(), 6);

  // The answer that a mail was read comes after that it was claimed.
  host.server->Disturb("EmailReadRequest", {.delay = 0.1});
  // Not awaited, so that the claim below overtakes it. The late answer must not turn status 2 back
  // into 1.
  const auto read = host.mails.Read(1);
  int calls = 0;
  host.Await(host.mails.AttachEmail(1, [&] { ++calls; }));
  host.Await(read);
  EXPECT_EQ(host.Statuses().at(1), 2);

  host.server->Disturb("EmailReadRequest", {.code = ServerError::DORV_MAIL_INVALID});
  host.Await(host.mails.ReadAll());
  // True as long as a mail is unread, so the refused request has changed nothing.
  EXPECT_TRUE(host.mails.HasNoReadMail());
  host.Await(host.mails.ReadAll());
  EXPECT_FALSE(host.mails.HasNoReadMail());

  host.server->Disturb("EmailPatchDeleteRequest", {.code = ServerError::UNKOWN_ERROR});
  host.Await(host.mails.DeleteAllRead([&] { ++calls; }));
  EXPECT_EQ(host.mails.GetEmailsCount(), 6);
  host.Await(host.mails.DeleteAllRead([&] { ++calls; }));
  // Mail 1 was claimed and mail 6 had no gift, so only these two could go.
  EXPECT_EQ(host.Statuses(), Statuses({{2, 1}, {3, 1}, {4, 1}, {5, 1}}));  // they have gifts
  EXPECT_FALSE(host.mails.CanDeleteMail());
  host.Await(
      host.mails.PatchAttachEmail({0, 0, 3}, [&](const auto& claimed) { calls += int(claimed.size()); }));
  // The zeros belong to no mail and are passed over; the callback gets just the one claimed.
  EXPECT_EQ(host.Statuses(), Statuses({{2, 1}, {4, 1}, {5, 1}, {3, 2}}));
  host.Await(host.mails.Delete(4, [&] { ++calls; }));
  // One each for the claim of mail 1, the deletion that worked, the claim of mail 3 and the
  // deletion of mail 4. The refused deletion didn't call back.
  EXPECT_EQ(calls, 4);

  // The server thinks the same.
  host.Await(host.mails.GetAllEmail());
  EXPECT_EQ(host.Statuses(), Statuses({{2, 1}, {5, 1}, {3, 2}}));

  // Nothing comes after a logout.
  const auto late = {host.mails.GetAllEmail(), host.mails.Delete(2, [&] { ++calls; })};
  AccountManager::Instance().Logout();
  for (const Task<>& task : late) host.Await(task);
  EXPECT_EQ(host.mails.GetEmailsCount(), 0);
  EXPECT_EQ(calls, 4);
}

TEST(EmailManager, AGiftIsGivenOnceWhenAnAnswerIsLost) {
  Mailbox host;
  host.Fetch({Letter(1, 0, 0, true), Letter(7, 0, 0, true)});
  std::vector<int> gifts;
  const auto claim = [&](int id) {
    host.Await(host.mails.AttachEmail(id, [&gifts, id] { gifts.push_back(id); }));
  };
  host.server->Disturb("EmailAttachRequest", {.status = 503});  // the server has done it all the same
  claim(1);
  // Claiming again must not give the gift again, whichever of the two calls got the answer
  // through.
  claim(1);
  // Another device was faster.
  host.server->Disturb("EmailAttachRequest", {.code = ServerError::DORV_MAIL_ATTACHED});
  claim(7);
  EXPECT_THAT(gifts, ElementsAre(1));
  // The gift of mail 7 went to another device, so none is given here and its status stays as it
  // was.
  EXPECT_EQ(host.Statuses(), Statuses({{1, 2}, {7, 0}}));
}

TEST(EmailManager, AMailStaysUntilItsGiftHasCome) {
  Mailbox host;
  for (int i = 0; i < 2; ++i)
    host.server->SendMail(AccountManager::Instance().m_uid, {.item_list = {{1, 1002}}});
  host.Await(host.mails.GetAllEmail());
  host.Await(host.mails.AttachEmail(1, nullptr));
  // As many troubles as there are tries, so no answer gets through at all. The server has mail 2
  // as claimed, but its gift never came.
  host.server->Disturb("EmailAttachRequest", {.status = 503}, ServerManager::kTries);
  host.Await(host.mails.AttachEmail(2, nullptr));
  host.Await(host.mails.GetAllEmail());
  ASSERT_EQ(host.Statuses(), Statuses({{1, 2}, {2, 2}, {3, 0}}));
  // That of the first one isn't on the disk yet.
  GameStage::Disk disk;
  disk.isFull = true;
  SaveFiles::Use(&disk);
  GameDataTool::Save(false);
  host.Await(host.mails.DeleteAllRead(nullptr));
  // Mail 1 could go, but its gift isn't saved. Were it deleted now, a crash would lose both.
  EXPECT_TRUE(host.mails.CanDeleteMail());
  host.TakeLog();
  disk.isFull = false;
  host.Await(host.mails.DeleteAllRead(nullptr));
  EXPECT_FALSE(host.mails.CanDeleteMail());
  host.Await(host.mails.GetAllEmail());
  // Once the save works mail 1 is gone. Mail 2 stays because its gift is still owed, though its
  // status says claimed.
  EXPECT_EQ(host.Statuses(), Statuses({{2, 2}, {3, 0}}));
}

TEST(EmailManager, ExpiredMailsAreGone) {
  Mailbox host;
  host.Await(host.mails.GetAllEmail());
  ASSERT_EQ(host.mails.GetEmailsCount(), 1);
  // Thirty days, and ten minutes to be past the limit.
  host.server->ShiftClock(30 * 24 * 3600 + 600);
  host.Await(host.mails.GetAllEmail());
  EXPECT_EQ(host.mails.GetEmailsCount(), 0);
}
