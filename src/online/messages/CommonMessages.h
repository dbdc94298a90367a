// What the game and its server tell one another. A record travels as a JSON object with these very keys; its
// name picks the address in the table ServerConfig. Answers: code 200 means success, others are in
// ServerError.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

struct CommonRespond {
  int code = 0;
  std::string data;
  std::string message;
  FIELDS(CommonRespond, code, data, message)
};

// The answer's text as it stands.
struct StringRespond {
  std::string content;
  FIELDS(StringRespond, content)
};

struct HeartbeatRequest {
  FIELDS(HeartbeatRequest)
};
struct HeartbeatRespond {
  struct Data {
    int64_t utc_second = 0;
    FIELDS(Data, utc_second)
  };
  int code = 0;
  Data data;
  std::string message;
  FIELDS(HeartbeatRespond, code, data, message)
};

struct GetIPRequest {
  FIELDS(GetIPRequest)
};

struct ServerStatusRequest {
  FIELDS(ServerStatusRequest)
};
struct ServerStatusRespond {
  int code = 0;
  int data = 0;
  std::string message;
  FIELDS(ServerStatusRespond, code, data, message)
};

struct GetLatestVersionRequest {
  std::string app_version;
  std::string package_name;
  FIELDS(GetLatestVersionRequest, app_version, package_name)
};
struct GetLatestVersionRespond {
  struct Data {
    std::string hot_app_version;     // four parts; the last is the content's version
    std::string update_app_version;  // not empty when there is a newer program
    FIELDS(Data, hot_app_version, update_app_version)
  };
  int code = 0;
  Data data;
  std::string message;
  FIELDS(GetLatestVersionRespond, code, data, message)
};

struct GetOSSTokenRequest {
  FIELDS(GetOSSTokenRequest)
};
struct GetOSSTokenRespond {
  struct Data {
    std::string access_key_id;
    std::string access_key_secret;
    std::string expiration;
    std::string security_token;
    FIELDS(Data, access_key_id, access_key_secret, expiration, security_token)
  };
  int code = 0;
  Data data;
  std::string message;
  FIELDS(GetOSSTokenRespond, code, data, message)
};

// A file for the server, sent as a form.
struct UploadArchiveRequest {
  static constexpr const char* FieldName = "uploadFile";
  static constexpr const char* FileName = "GameData.sav";
  std::string filePath;
  FIELDS(UploadArchiveRequest, filePath)
};

struct SendAdviceRequest {
  int64_t uid = 0;
  int64_t create_time = 0;  // in Unix milliseconds
  std::string context;      // the support form as JSON
  std::string package_name;
  std::string package_version;
  FIELDS(SendAdviceRequest, uid, create_time, context, package_name, package_version)
};

}  // namespace game
