/*
 * Holds the player's mails in emailCache and changes them as answers from the server come in. A
 * fetch replaces that list, decodes the texts into emailContentList by mail id and sorts it; later
 * requests raise a status or erase entries. Claims of gifts are noted through GameDataTool before
 * they are sent, so that ClaimAgain can repeat those whose answer was lost. A logout empties both
 * containers and advances m_mailbox, and the coroutines compare that number after waiting so that
 * an old answer doesn't change the next mailbox.
 */
#include "online/mail/EmailManager.h"

#include "config/JsonUtil.h"
#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "core/events/AccountEvent.h"
#include "core/events/ui/Menus.h"
#include "engine/base/Log.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {

// A text in all languages, as the server sends it.
struct EmailJsonData {
  LanguageSet<std::string> data;
  FIELDS(EmailJsonData, data)
};

// Claimed without an answer: the mail is needed to ask again.
bool IsUnanswered(const EmailManager::Mail& mail) { return GameDataTool::IsMailAsked(mail.id); }

// Read, and nothing is left to claim. The server judges in the same way, but can't know what is unanswered.
bool IsDone(const EmailManager::Mail& mail) {
  // Checked first, because such a mail may already have the status Claimed and would otherwise be
  // deleted before its gift has come.
  if (IsUnanswered(mail)) return false;
  return mail.status == EmailManager::Claimed ||
         (mail.status == EmailManager::WasRead && mail.item_list.empty());
}

LanguageSet<std::string> Unpack(const std::string& text) {
  EmailJsonData texts;
  FromJson(JsonUtil::PackJson(text), texts);
  return texts.data;
}

}  // namespace

void EmailManager::Init() {
  EventManager_::Instance().AddEventListener<AccountEvent::Logout>({this, &EmailManager::OnLogout});
}

void EmailManager::OnLogout() {
  ++m_mailbox;
  emailCache.clear();
  emailContentList.clear();
}

Task<> EmailManager::GetAllEmail() {
  const int mailbox = m_mailbox;
  const auto answer =
      co_await ServerManager::Instance().SendJsonAsync<EmailGetResponse>(EmailGetRequest()).OrNone();
  // An empty list from the server clears the cache, but absent data leaves it as it was.
  if (answer.respond.code != ServerError::SUCCESS || !answer.respond.data || mailbox != m_mailbox) co_return;
  emailCache = *answer.respond.data;
  for (const Mail& mail : emailCache) Decode(mail);
  SortEmail();
}

// A mail whose texts can't be read is shown as it was sent.
void EmailManager::Decode(const Mail& mail) {
  // Texts once decoded stay until the logout, so a further fetch doesn't parse them again.
  if (emailContentList.contains(mail.id)) return;
  try {
    // The right side is evaluated before the map makes an entry, so a throw leaves none and
    // SeekEmail falls back to the raw fields.
    emailContentList[mail.id] = {Unpack(mail.subject), Unpack(mail.sender), Unpack(mail.context)};
  } catch (const JsonError& error) {
    Log::Warning("The texts of mail {0} can't be read: {1}", mail.id, error.what());
  }
}

// Unread ones first, then read ones, then the others; the newest of each first.
void EmailManager::SortEmail() {
  const auto group = [](const Mail& mail) {
    return mail.status == Unread || mail.status == WasRead ? mail.status : int(Claimed);
  };
  std::stable_sort(emailCache.begin(), emailCache.end(), [&](const Mail& a, const Mail& b) {
    return group(a) != group(b) ? group(a) < group(b) : a.send_time > b.send_time;
  });
}

// Answers may come in any order, and a claimed mail stays claimed.
void EmailManager::Raise(int id, Status status) {
  for (Mail& mail : emailCache)
    if (mail.id == id && mail.status < status) mail.status = status;
}

bool EmailManager::IsClaimed(int id) const {
  return std::any_of(emailCache.begin(), emailCache.end(),
                     [id](auto& mail) { return mail.id == id && mail.status == Claimed; });
}

// Whether the server has accepted, and the player is still the one who asked.
Task<bool> EmailManager::IsAccepted(Task<int> request) {
  // Noted before the wait: if it was 3 and a logout makes it 4, even a success counts as not
  // accepted.
  const int mailbox = m_mailbox;
  const int code = co_await request;
  co_return (code == ServerError::SUCCESS && mailbox == m_mailbox);
}

Task<bool> EmailManager::SendRead(int id) {
  const bool isAccepted = co_await IsAccepted(ServerManager::Instance().SendForCode(EmailReadRequest{id}));
  if (isAccepted) Raise(id, WasRead);
  co_return isAccepted;
}

Task<> EmailManager::Read(int id, Callback callback) {
  const bool isAccepted = co_await SendRead(id);
  if (isAccepted) Finish(callback);
}

Task<> EmailManager::ReadAll() {
  std::vector<Task<bool>> reads;
  for (const Mail& mail : emailCache)
    if (mail.status == Unread) reads.push_back(SendRead(mail.id));
  // The requests are already under way, so they run side by side and their answers are only
  // collected here.
  for (const Task<bool>& read : reads) co_await read;
  Finish(nullptr);
}

Task<> EmailManager::AttachEmail(int mailId, Callback callback) {
  const int mailbox = m_mailbox;
  // Must be read before AskForMails notes the present claim, or else every claim would look like a
  // repeated one.
  bool mayBeClaimed = GameDataTool::IsMailAsked(mailId);  // an earlier try may have been carried out
  // Nothing is sent unless the note is kept, since a lost answer could then not be made good.
  if (!GameDataTool::AskForMails({mailId})) co_return UIUtilities::ShowTip("Save_Archive_Fail");
  int code = ServerError::INTERNET_ERROR;
  for (int i = 0; i < ServerManager::kTries && code == ServerError::INTERNET_ERROR; ++i) {
    const Task<int> request = ServerManager::Instance().SendForCode(EmailAttachRequest{mailId}, 1);
    code = co_await request;
    if (mailbox != m_mailbox) co_return;
    // Silence doesn't tell whether the claim was carried out. If try 1 gets no answer and try 2
    // hears DORV_MAIL_ATTACHED, isOwnClaim is true and the gift is given; if try 1 hears it with
    // no earlier note, the player only gets a tip.
    if (code == ServerError::INTERNET_ERROR) mayBeClaimed = true;
  }
  const bool wasClaimed = code == ServerError::DORV_MAIL_ATTACHED;
  // When only the answer of an earlier try has got lost, the gift is still to be given.
  const bool isOwnClaim = wasClaimed && mayBeClaimed && !IsClaimed(mailId);
  if (code == ServerError::SUCCESS && IsClaimed(mailId)) co_return;  // "claim all" has given it meanwhile
  // These answers settle the claim. After others the note stays, and ClaimAgain can take it up.
  if (code == ServerError::SUCCESS || wasClaimed || code == ServerError::DORV_MAIL_INVALID)
    GameDataTool::EndMail(mailId);
  if (code == ServerError::SUCCESS || isOwnClaim) {
    Raise(mailId, Claimed);
    Finish(callback);
    co_return;
  }
  UIUtilities::ShowTip(ServerError::ToErrorString(wasClaimed ? code : ServerError::INTERNET_ERROR));
}

Task<> EmailManager::PatchAttachEmail(std::vector<int> idArray, ClaimedMails callback) {
  const EmailPatchAttachRequest request{idArray};
  // Judges by the status at the time of the call, before the request and again after the answer.
  // With ids 4 and 5 sent and 4 claimed singly meanwhile, only 5 reaches the callback, so 4 isn't
  // given twice.
  const auto isMeant = [idArray](const Mail& mail) {
    return mail.status != Claimed && std::ranges::count(idArray, mail.id);
  };
  std::vector<int> gifts;
  for (const Mail& mail : emailCache)
    if (isMeant(mail) && !mail.item_list.empty()) gifts.push_back(mail.id);
  if (!GameDataTool::AskForMails(gifts)) co_return UIUtilities::ShowTip("Save_Archive_Fail");
  const bool isAccepted = co_await IsAccepted(ServerManager::Instance().SendForCode(request));
  if (!isAccepted) co_return;
  // Copies, because Raise and the sort in Finish change the list beneath; they still carry the
  // status from before the claim.
  std::vector<Mail> claimed;
  for (const Mail& mail : emailCache)
    if (isMeant(mail)) claimed.push_back(mail);
  for (const Mail& mail : claimed) {
    Raise(mail.id, Claimed);
    GameDataTool::EndMail(mail.id);
  }
  Finish([&] {
    if (callback) callback(claimed);
  });
}

Task<> EmailManager::ClaimAgain(ClaimedMails callback) {
  std::vector<int> ids;
  for (Mail& mail : emailCache) {
    if (!GameDataTool::IsMailAsked(mail.id)) continue;
    // PatchAttachEmail passes over claimed mails, so 2 becomes 1 here; 0 stays 0.
    mail.status = std::min<int>(mail.status, WasRead);  // whatever the server says: its gift hasn't come
    ids.push_back(mail.id);
  }
  if (!ids.empty()) co_await PatchAttachEmail(ids, callback);
}

Task<> EmailManager::Delete(int id, Callback callback) {
  if (emailCache.empty()) co_return;
  const bool isAccepted = co_await IsAccepted(ServerManager::Instance().SendForCode(EmailDeleteRequest{id}));
  if (!isAccepted) co_return;
  std::erase_if(emailCache, [id](const Mail& mail) { return mail.id == id; });
  if (callback) callback();
}

Task<> EmailManager::DeleteAllRead(Callback callback) {
  // A gift that isn't on the disk yet is asked for again at the next start, by its mail.
  if (GameDataTool::IsUnsaved()) GameDataTool::Save(false);
  // Save may have failed, so the state is looked at once more; no mail is deleted then.
  if (GameDataTool::IsUnsaved()) co_return UIUtilities::ShowTip("Save_Archive_Fail");
  std::set<int> done;  // as of now: others may be read before the answer comes
  for (const Mail& mail : emailCache)
    if (IsDone(mail)) done.insert(mail.id);
  // The server's bulk deletion can't spare unanswered mails, so with one of them about, the done
  // ones are deleted singly by id.
  if (std::ranges::any_of(emailCache, IsUnanswered)) co_return co_await DeleteEach(done, callback);
  const bool isAccepted =
      co_await IsAccepted(ServerManager::Instance().SendForCode(EmailPatchDeleteRequest()));
  if (!isAccepted) co_return;
  std::erase_if(emailCache, [&](const Mail& mail) { return done.contains(mail.id); });
  if (callback) callback();
}

Task<> EmailManager::DeleteEach(std::set<int> ids, Callback callback) {
  const int mailbox = m_mailbox;
  std::vector<Task<>> deletions;
  for (const int id : ids) deletions.push_back(Delete(id, nullptr));
  for (const Task<>& deletion : deletions) co_await deletion;
  // Runs even if some deletions were refused, though not after a logout.
  if (callback && mailbox == m_mailbox) callback();
}

// Sorts before the callback, so that it sees the final order; places known earlier may now name
// other mails.
void EmailManager::Finish(const Callback& callback) {
  SortEmail();
  if (callback) callback();
  EventManager_::Instance().DispatchEvent<UIEvent::RefreshReadAllBtn>();
}

// What is shown

const EmailManager::EmailContent* EmailManager::GetEmailContentByEmailID(int emailID) const {
  const auto found = emailContentList.find(emailID);
  // Map entries don't move, so the pointer holds until a logout clears the map.
  return found == emailContentList.end() ? nullptr : &found->second;
}

EmailManager::Mail EmailManager::SeekEmail(int index) const {
  if (index < 0 || index >= GetEmailsCount()) return {};
  Mail mail = emailCache[static_cast<size_t>(index)];
  const EmailContent* content = GetEmailContentByEmailID(mail.id);
  if (!content) return mail;
  const auto language = Language(GlobalInfos::Get(GameDataAttribute::Setting_Language));
  const auto choose = [language](const LanguageSet<std::string>& texts) {
    return texts[language].empty() ? texts.English : texts[language];
  };
  mail.subject = choose(content->titleCache);
  mail.sender = choose(content->senderCache);
  mail.context = choose(content->contentCache);
  if (mail.subject.empty()) Log::Error("---------------------Email English Content is empty!!Please Check");
  return mail;
}

bool EmailManager::HasNoReadMail() const {
  return std::any_of(emailCache.begin(), emailCache.end(), [](auto& mail) { return mail.status == Unread; });
}
bool EmailManager::HasNoAttachedMail() const {
  return std::any_of(emailCache.begin(), emailCache.end(), [](auto& mail) { return mail.status != Claimed; });
}
// Goes by IsDone: read mails with items left and unanswered claims don't count.
bool EmailManager::CanDeleteMail() const { return std::any_of(emailCache.begin(), emailCache.end(), IsDone); }

}  // namespace game
