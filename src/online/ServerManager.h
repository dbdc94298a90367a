// The client of the game server. Requests and answers are records of online/messages:
//
//   const LoginRequest request{.account = name};
//   const auto answer = co_await ServerManager::Instance().SendJsonAsync<LoginRespond>(request);
//   if (answer.success && answer.respond.code == ServerError::SUCCESS) ...
//
// The name of the request's record picks the address in the table ServerConfig. After a login the client
// keeps the server's clock.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/TMonoSingleton.h"
#include "engine/base/Json.h"
#include "engine/scene/Task.h"
#include "online/messages/AccountMessages.h"

namespace game {

// success: an answer came. Whether it is a good one tells its code. Without one the record is empty.
template <class TRespond>
struct ServerAnswer {
  bool success = false;
  TRespond respond;
};

// A request under way, to be awaited. It goes on when nobody does.
template <class TRespond>
class ServerCall {
 public:
  using Text = std::optional<std::string>;  // none when no answer came
  explicit ServerCall(Task<Text> text) : m_text(std::move(text)) {}

  // An answer that is no JSON then counts as none. Without this it ends the call with a JsonError.
  ServerCall OrNone() && {
    m_isLenient = true;
    return std::move(*this);
  }

  bool await_ready() const { return m_text.await_ready(); }
  void await_suspend(std::coroutine_handle<> waiter) const { m_text.await_suspend(waiter); }
  ServerAnswer<TRespond> await_resume() const;

 private:
  Task<Text> m_text;
  bool m_isLenient = false;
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
  // From now on this address stands for the servers of the table.
  void UseAddress(std::string address);
  // Of a link or service in the table, such as "Privacy"; empty when there is none.
  std::string AddressOf(const std::string& key) const;
  void OpenLink(const std::string& key) const;
  void Offline() { IsOffline = true; }
  void Online() { IsOffline = false; }
  const std::string& SessionID() const { return m_sessionID; }
  bool HasToken() const { return m_serverToken.has_value(); }

  template <class TRespond, class TRequest>
  ServerCall<TRespond> SendJsonAsync(const TRequest& data, int retry = kTries, bool sendToken = true) {
    const std::string& name = TypeOf<TRequest>().name;
    return ServerCall<TRespond>(Send(name, Resolve(name), ToJson(data), retry, sendToken));
  }
  // To an address that isn't in the table; works before Init.
  template <class TRespond, class TRequest>
  ServerCall<TRespond> SendJsonAsync(std::string url, std::string backupUrl, bool isCrypto,
                                     const TRequest& data, int retry) {
    const Target target{std::move(url), std::move(backupUrl), "POST", isCrypto};
    return ServerCall<TRespond>(Send(TypeOf<TRequest>().name, target, ToJson(data), retry, true));
  }
  // Calls back only when an answer came.
  template <class TRespond, class TRequest>
  void SendNetMessage(const TRequest& data, std::function<void(const TRespond&)> respondCallback) {
    CallBack(SendJsonAsync<TRespond>(data), std::move(respondCallback));
  }
  // When only the answer's code counts. 0 without an answer that can be read.
  template <class TRequest>
  Task<int> SendForCode(const TRequest& data, int retry = kTries) {
    const std::string& name = TypeOf<TRequest>().name;
    return ReadCode(ServerCall<CommonRespond>(Send(name, Resolve(name), ToJson(data), retry, true)));
  }
  // Sends a file, such as an UploadArchiveRequest.
  template <class TRespond, class TRequest>
  ServerCall<TRespond> SendFileAsync(const TRequest& data, int retry) {
    const std::string& name = TypeOf<TRequest>().name;
    return ServerCall<TRespond>(
        SendFile(name, Resolve(name), TRequest::FieldName, TRequest::FileName, data.filePath, retry));
  }

  // An answer that is no JSON counts as none.
  Task<ServerAnswer<LoginRespond>> Login(const LoginRequest& data);
  Task<ServerAnswer<LoginRespond>> Login(const ThirdLoginRequest& data);
  // A server that doesn't answer isn't open.
  Task<> RequestServerStatus(std::function<void(bool isOpen)> callback);

  // An answer's text as a record. False without one, and when it is no JSON and that is allowed.
  static bool ReadAnswer(const std::optional<std::string>& text, bool isLenient, void* respond,
                         const TypeInfo& type);

  void OnFrame() override;
  void OnApplicationPause(bool paused) override;

 private:
  using Text = std::optional<std::string>;
  // Where a request goes.
  struct Target {
    std::string url;  // empty when the table doesn't have it
    std::string backupUrl;
    std::string method;
    bool isCrypto = false;
  };
  Target Resolve(const std::string& requestName) const;
  // The answer's text, deciphered.
  Task<Text> Send(std::string name, Target target, std::string json, int retry, bool sendToken);
  Task<Text> SendFile(std::string name, Target target, std::string fieldName, std::string fileName,
                      std::string path, int retry);
  static Task<int> ReadCode(ServerCall<CommonRespond> call);
  template <class TRespond>
  static Task<> CallBack(ServerCall<TRespond> call, std::function<void(const TRespond&)> callback) {
    const ServerAnswer<TRespond> answer = co_await call;
    if (answer.success && callback) callback(answer.respond);
  }

  Task<ServerAnswer<LoginRespond>> TakeLogin(ServerCall<LoginRespond> call);
  void SetClock(int64_t timestamp);
  Task<> UpdateHeartbeat();
  Task<> GetIP(int times);
  void OnLogout();

  std::string m_address;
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

template <class TRespond>
ServerAnswer<TRespond> ServerCall<TRespond>::await_resume() const {
  ServerAnswer<TRespond> answer;
  answer.success =
      ServerManager::ReadAnswer(m_text.Result(), m_isLenient, &answer.respond, TypeOf<TRespond>());
  return answer;
}

}  // namespace game
