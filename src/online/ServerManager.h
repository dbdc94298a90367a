// The client of the game server. Requests are records of online/messages; the record's name picks the address
// in the table ServerConfig:
//
//   const auto answer = co_await ServerManager::Instance().SendJsonAsync<LoginRespond>(request, 10);
//   if (answer.success && answer.respond.code == ServerError::SUCCESS) ...
//
// After a login it keeps the server's clock.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/TMonoSingleton.h"
#include "engine/base/Json.h"
#include "engine/scene/Task.h"
#include "online/messages/CommonMessages.h"

namespace game {

struct LoginRequest;
struct LoginRespond;
struct ServerConfig;
struct ThirdLoginRequest;

// success: an answer came. Whether it is a good one tells its code.
template <class TRespond>
struct ServerAnswer {
  bool success = false;
  TRespond respond;
};

class ServerManager : public TMonoSingleton<ServerManager> {
 public:
  CLASS_NAME(ServerManager, "Tarnwick.Server.ServerManager")

  static constexpr int kTries = 10;

  bool ServerStatus = false;
  bool IsOffline = false;       // every call fails at once
  int64_t ServerTimestamp = 0;  // the server's clock, in Unix seconds
  std::string DevicePublicIP;

  void InitSessionID();
  void Init();
  void SwitchServer(bool isUseTest) { m_isUseTestServer = isUseTest; }
  void Offline() { IsOffline = true; }
  void Online() { IsOffline = false; }
  const std::string& SessionID() const { return m_sessionID; }
  bool HasToken() const { return m_serverToken.has_value(); }

  // Ends with a JsonError when the answer is no JSON.
  template <class TRespond, class TRequest>
  Task<ServerAnswer<TRespond>> SendJsonAsync(TRequest data, int retry = kTries, bool sendToken = true) {
    const std::optional<std::string> text =
        co_await Send(Resolve(TypeOf<TRequest>().name), ToJson(data), retry, sendToken);
    co_return Parse<TRespond>(text);
  }
  // To an address that isn't in the table; works before Init.
  template <class TRespond, class TRequest>
  Task<ServerAnswer<TRespond>> SendJsonAsync(std::string url, std::string backupUrl, bool isCrypto,
                                             TRequest data, int retry) {
    const std::optional<std::string> text =
        co_await Send(Target{TypeOf<TRequest>().name, std::move(url), std::move(backupUrl), "POST", isCrypto},
                      ToJson(data), retry, true);
    co_return Parse<TRespond>(text);
  }
  // Calls back only when an answer came.
  template <class TRespond, class TRequest>
  void SendNetMessage(TRequest data, std::function<void(const TRespond&)> respondCallback) {
    SendAndTell<TRespond>(std::move(data), std::move(respondCallback));
  }
  // Sends a file, such as an UploadArchiveRequest.
  template <class TRespond, class TRequest>
  Task<ServerAnswer<TRespond>> SendFileAsync(TRequest data, int retry) {
    const std::optional<std::string> text = co_await SendFile(
        Resolve(TypeOf<TRequest>().name), TRequest::FieldName, TRequest::FileName, data.filePath, retry);
    co_return Parse<TRespond>(text);
  }

  Task<ServerAnswer<LoginRespond>> Login(LoginRequest data);
  Task<ServerAnswer<LoginRespond>> Login(ThirdLoginRequest data);
  void RequestServerStatus(std::function<void(bool isOpen)> callback);

  void OnFrame() override;

 private:
  // Where a request goes.
  struct Target {
    std::string name;  // of the request
    std::string url;   // empty when the table doesn't have it
    std::string backupUrl;
    std::string method;
    bool isCrypto = false;
  };
  Target Resolve(const std::string& requestName) const;
  // The answer's text, deciphered; none when no try got one.
  Task<std::optional<std::string>> Send(Target target, std::string json, int retry, bool sendToken);
  Task<std::optional<std::string>> SendFile(Target target, std::string fieldName, std::string fileName,
                                            std::string path, int retry);

  template <class TRespond>
  static ServerAnswer<TRespond> Parse(const std::optional<std::string>& text) {
    ServerAnswer<TRespond> answer{text.has_value(), {}};
    constexpr size_t kShortest = 3;
    if (!text || text->size() < kShortest) return answer;
    if constexpr (std::is_same_v<TRespond, StringRespond>)
      answer.respond.content = *text;
    else
      FromJson(*text, answer.respond);
    return answer;
  }
  template <class TRespond, class TRequest>
  Task<> SendAndTell(TRequest data, std::function<void(const TRespond&)> callback) {
    const ServerAnswer<TRespond> answer = co_await SendJsonAsync<TRespond>(std::move(data));
    if (answer.success && callback) callback(answer.respond);
  }

  void TakeLogin(const ServerAnswer<LoginRespond>& answer);
  void SetClock(int64_t timestamp);
  Task<> UpdateHeartbeat();
  Task<> GetIP(int times);
  void OnLogout();

  std::optional<std::string> m_serverToken;  // empty after a logout
  std::string m_sessionID;
  bool m_isLogin = false;
  float m_heartbeatTimer = 0;
  uint64_t m_lastHeartbeat = 0;  // the newest one sent
  uint64_t m_heartbeatStep = 0;  // the newest one whose answer was taken
  float m_timePoint = 0;         // when the clock was last set
  int64_t m_timestampPoint = 0;  // and to what
  int m_timeoutTime = 3;
  float m_heartBeatInterval = 30;
  bool m_isUseTestServer = false;
};

}  // namespace game
