// Mails and gift codes.
#pragma once

#include <optional>
#include <vector>

#include "online/messages/CommonMessages.h"

namespace game {

struct EmailGetRequest : EmptyRequest {};
// Has no message field, unlike Respond. EmailManager takes Data over as its Mail record.
struct EmailGetResponse {
  struct Data {
    // As sent, this, sender and subject each hold JSON with the text in all languages; SeekEmail
    // puts plain text in its copy.
    std::string context;
    int64_t expire_time = 0;  // in Unix milliseconds, as send_time
    int id = 0;
    std::vector<ItemCount> item_list;
    int64_t send_time = 0;
    std::string sender;
    // 0 unread, 1 read, 2 claimed, as in EmailManager::Status; being an int it can also hold other
    // numbers, which are sorted with the claimed ones.
    int status = 0;
    std::string subject;
    FIELDS(Data, context, expire_time, id, item_list, send_time, sender, status, subject)
  };
  int code = 0;
  std::optional<std::vector<Data>> data;  // absent isn't the same as no mails
  FIELDS(EmailGetResponse, code, data)
};

struct EmailReadRequest {
  int id = 0;
  FIELDS(EmailReadRequest, id)
};
struct EmailReadResponse : CommonRespond {};

struct EmailAttachRequest {
  int id = 0;
  FIELDS(EmailAttachRequest, id)
};
struct EmailAttachResponse : CommonRespond {};

struct EmailPatchAttachRequest {
  std::vector<int> id_list;
  FIELDS(EmailPatchAttachRequest, id_list)
};
struct TakenMails {
  std::vector<int> valid_id_list;
  FIELDS(TakenMails, valid_id_list)
};
using EmailPatchAttachRespon = Respond<TakenMails>;

struct EmailDeleteRequest {
  int id = 0;
  FIELDS(EmailDeleteRequest, id)
};
struct EmailDeleteResponse : CommonRespond {};

// All mails that have been read.
struct EmailPatchDeleteRequest : EmptyRequest {};
struct EmailPatchDeleteResponse : CommonRespond {};

struct ExchangeCodeRequest {
  std::string code;
  FIELDS(ExchangeCodeRequest, code)
};
// The same pair as ItemCount, but under the keys item_count and item_id, so neither can stand in
// for the other.
struct GiftItem {
  int item_count = 0;
  int item_id = 0;
  FIELDS(GiftItem, item_count, item_id)
};
struct Gift {
  std::string code;
  std::vector<GiftItem> item_list;
  FIELDS(Gift, code, item_list)
};
using ExchangeCodeRespond = Respond<Gift>;

}  // namespace game
