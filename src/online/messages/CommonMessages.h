// What the game and its server tell one another. A record travels as a JSON object with these very keys; its
// name picks the address in the table ServerConfig. Answers: code 200 means success, others are in
// ServerError.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

// Whoever asks has nothing more to say.
struct EmptyRequest {
  FIELDS(EmptyRequest)
};

// Most answers.
template <class T>
struct Respond {
  int code = 0;
  T data{};
  std::string message;
  FIELDS(Respond, code, data, message)
};
using CommonRespond = Respond<std::string>;

struct ItemCount {
  int count = 0;
  int id = 0;
  FIELDS(ItemCount, count, id)
};

// The answer's text as it stands.
struct StringRespond {
  std::string content;
  FIELDS(StringRespond, content)
};

struct HeartbeatRequest : EmptyRequest {};
struct ServerTime {
  int64_t utc_second = 0;
  FIELDS(ServerTime, utc_second)
};
using HeartbeatRespond = Respond<ServerTime>;

struct GetIPRequest : EmptyRequest {};

struct ServerStatusRequest : EmptyRequest {};
using ServerStatusRespond = Respond<int>;

struct GetLatestVersionRequest {
  std::string app_version;
  std::string package_name;
  FIELDS(GetLatestVersionRequest, app_version, package_name)
};
struct LatestVersion {
  std::string hot_app_version;     // four parts; the last is the content's version
  std::string update_app_version;  // not empty when there is a newer program
  FIELDS(LatestVersion, hot_app_version, update_app_version)
};
using GetLatestVersionRespond = Respond<LatestVersion>;

struct GetOSSTokenRequest : EmptyRequest {};
struct OSSToken {
  std::string access_key_id;
  std::string access_key_secret;
  std::string expiration;
  std::string security_token;
  FIELDS(OSSToken, access_key_id, access_key_secret, expiration, security_token)
};
using GetOSSTokenRespond = Respond<OSSToken>;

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
