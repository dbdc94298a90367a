// The client's side of the player's mailbox. It is fetched with each login and kept in the order in which it
// is shown; mails are named by their ids, and shown by their place in that order. Gifts are granted by
// whoever claims them.
//
// The callbacks run when the server has accepted. What it refuses changes nothing.
#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "config/ColumnTypes.h"
#include "core/TMonoSingleton.h"
#include "engine/scene/Task.h"
#include "online/messages/MailMessages.h"

namespace game {

class EmailManager : public TMonoSingleton<EmailManager> {
 public:
  using Mail = EmailGetResponse::Data;
  using Callback = std::function<void()>;
  enum Status { Unread, WasRead, Claimed };

  // The texts of a mail in all languages.
  struct EmailContent {
    LanguageSet<std::string> titleCache, senderCache, contentCache;
  };

  void Init();
  // The login told of new mails; the main menu clears it.
  bool HasNewEmail = false;

  Task<> GetAllEmail();
  Task<> Read(int id, Callback callback = nullptr);
  Task<> ReadAll();
  Task<> AttachEmail(int mailId, Callback callback);
  // Tells of those that no other claim has taken meanwhile.
  using ClaimedMails = std::function<void(const std::vector<Mail>& claimed)>;
  Task<> PatchAttachEmail(std::vector<int> idArray, ClaimedMails callback);
  // The same for all that were claimed without an answer, perhaps before the game has ended.
  Task<> ClaimAgain(ClaimedMails callback);
  Task<> Delete(int id, Callback callback);
  // All that are read and have nothing left to claim.
  Task<> DeleteAllRead(Callback callback);

  const std::vector<Mail>& EmailCache() const { return emailCache; }
  int GetEmailsCount() const { return static_cast<int>(emailCache.size()); }
  // With its texts in the player's language, or else in English. An empty record (id 0) when there is none.
  Mail SeekEmail(int index) const;
  // None when it isn't known.
  const EmailContent* GetEmailContentByEmailID(int emailID) const;
  bool HasNoReadMail() const;      // one is unread
  bool HasNoAttachedMail() const;  // one isn't claimed
  bool CanDeleteMail() const;      // one isn't unread

 private:
  void OnLogout();
  void Decode(const Mail& mail);
  void SortEmail();
  void Raise(int id, Status status);
  bool IsClaimed(int id) const;
  Task<bool> IsAccepted(Task<int> request);
  Task<bool> SendRead(int id);
  Task<> DeleteEach(std::set<int> ids, Callback callback);
  void Finish(const Callback& callback);

  std::vector<Mail> emailCache;
  std::map<int, EmailContent> emailContentList;  // by the mail's id
  int m_mailbox = 0;  // counts them: an answer that comes after a logout belongs to an earlier one
};

}  // namespace game
