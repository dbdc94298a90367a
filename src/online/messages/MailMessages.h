// Mails and gift codes.
#pragma once

#include <optional>
#include <vector>

#include "online/messages/CommonMessages.h"

namespace game {

struct EmailGetRequest {
  FIELDS(EmailGetRequest)
};
struct EmailGetResponse {
  struct ItemList {
    int count = 0;
    int id = 0;
    FIELDS(ItemList, count, id)
  };
  struct Data {
    std::string context;
    int64_t expire_time = 0;  // in Unix milliseconds, as send_time
    int id = 0;
    std::vector<ItemList> item_list;
    int64_t send_time = 0;
    std::string sender;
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
struct EmailPatchAttachRespon {
  struct Data {
    std::vector<int> valid_id_list;
    FIELDS(Data, valid_id_list)
  };
  int code = 0;
  Data data;
  std::string message;
  FIELDS(EmailPatchAttachRespon, code, data, message)
};

struct EmailDeleteRequest {
  int id = 0;
  FIELDS(EmailDeleteRequest, id)
};
struct EmailDeleteResponse : CommonRespond {};

// All mails that have been read.
struct EmailPatchDeleteRequest {
  FIELDS(EmailPatchDeleteRequest)
};
struct EmailPatchDeleteResponse : CommonRespond {};

struct ExchangeCodeRequest {
  std::string code;
  FIELDS(ExchangeCodeRequest, code)
};
struct ExchangeCodeRespond {
  struct ItemList {
    int item_count = 0;
    int item_id = 0;
    FIELDS(ItemList, item_count, item_id)
  };
  struct Data {
    std::string code;
    std::vector<ItemList> item_list;
    FIELDS(Data, code, item_list)
  };
  int code = 0;
  Data data;
  std::string message;
  FIELDS(ExchangeCodeRespond, code, data, message)
};

}  // namespace game
