#include "online/ServerManager.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/TextTables.h"
#include "core/ApplicationInfo.h"
#include "core/EventManager_.h"
#include "core/events/AccountEvent.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/net/Http.h"
#include "engine/scene/Time.h"
#include "online/ServerError.h"
#include "online/ServerProtocol.h"
#include "online/messages/AccountMessages.h"

namespace game {

namespace {

// The body of an encrypted request.
struct Request {
  std::string data;
  FIELDS(Request, data)
};

// A random id such as "3f2b6c1e-...", in lower case.
std::string NewNonce() {
  constexpr const char* kDigits = "0123456789abcdef";
  std::string text = "00000000-0000-4000-a000-000000000000";
  for (char& c : text)
    if (c == '0') c = kDigits[Random::Range(0, 16)];
  return text;
}

}  // namespace

void ServerManager::InitSessionID() { m_sessionID = ToText(Time::UnixMilliseconds()); }

void ServerManager::Init() {
  const GlobalSetting& setting = GlobalSetting::Get();
  m_timeoutTime = static_cast<int>(setting.ServerRequestTimeout);
  m_heartBeatInterval = static_cast<float>(setting.Heartbeat);
  EventManager_::Instance().AddEventListener<AccountEvent::Logout>({this, &ServerManager::OnLogout});
  GetIP(10);
}

ServerManager::Target ServerManager::Resolve(const std::string& requestName) const {
  const auto table = CfgManager::GetTable<ServerConfigTable>();
  const ServerConfig* row = table.GetRecord(requestName);
  if (!row) {
    Log::Error("{0} message config is null", requestName);
    return {requestName};
  }
  const ServerConfig* root = m_isUseTestServer ? table.GetRecord(row->AddressRoot + "_Test") : nullptr;
  if (!root) root = table.GetRecord(row->AddressRoot);
  if (!root) {
    Log::Error("{0} message config has no root '{1}'", requestName, row->AddressRoot);
    return {requestName};
  }
  const std::string& backup = root->BackupAddress.empty() ? root->Address : root->BackupAddress;
  return {requestName, root->Address + row->Address, backup + row->Address, row->RequestType, row->IsCrypto};
}

Task<std::optional<std::string>> ServerManager::Send(Target target, std::string json, int retry,
                                                     bool sendToken) {
  if (IsOffline || target.url.empty()) co_return std::nullopt;
  HttpRequest request;
  request.method = target.method;
  request.url = target.url;
  request.timeout = m_timeoutTime;
  if (target.method == "POST")
    request.body = target.isCrypto ? ToJson(Request{ServerProtocol::EncryptAES(json)}) : json;

  bool hasSwitched = false;
  std::string error;
  for (int i = 0; i < retry; ++i) {
    const std::string timestamp = ToText(ServerTimestamp), nonce = NewNonce();
    request.headers = {{"session_id", m_sessionID}};
    if (sendToken && m_serverToken) request.headers.emplace_back("authorization", "Bearer " + *m_serverToken);
    request.headers.insert(request.headers.end(), {{"timestamp", timestamp},
                                                   {"nonce", nonce},
                                                   {"signature", ServerProtocol::Signature(timestamp, nonce)},
                                                   {"version", ApplicationInfo::FullVersion()},
                                                   {"Content-Type", "application/json"}});
    const HttpAnswer answer = co_await Http::Send(request);
    if (answer.IsOk()) {
      const bool isQuoted = target.isCrypto && answer.body.size() > 2;
      co_return isQuoted ? ServerProtocol::DecryptAES(answer.body.substr(1, answer.body.size() - 2))
                         : answer.body;
    }
    error = answer.error;
    Log::Warning("[{0}] [{1}]: {2} request is failed. Retry (left: {3}).\n error: {4}", request.url,
                 m_sessionID, target.name, retry - i - 1, error);
    // The first time that a name can't be resolved costs no try.
    if (answer.failure != HttpFailure::UnknownHost) continue;
    request.url = target.backupUrl;
    if (!std::exchange(hasSwitched, true)) --i;
  }
  Log::Warning("[{0}]: {1} request is failed. Please check network.\n error: {2}", request.url, target.name,
               error);
  co_return std::nullopt;
}

Task<std::optional<std::string>> ServerManager::SendFile(Target target, std::string fieldName,
                                                         std::string fileName, std::string path, int retry) {
  if (IsOffline || target.url.empty()) co_return std::nullopt;
  std::string error;
  for (int i = 0; i < retry; ++i) {
    const std::optional<std::string> content = ReadFile(path);
    if (!content) {
      error = "can't read " + path;
      break;
    }
    HttpRequest request;
    request.method = "POST";
    request.url = target.url;
    request.file = HttpFile{fieldName, fileName, *content};
    if (m_serverToken) request.headers = {{"authorization", "Bearer " + *m_serverToken}};
    const HttpAnswer answer = co_await Http::Send(request);
    if (answer.IsOk()) co_return answer.body;
    error = answer.error;
    Log::Warning("[{0}]: {1} request is failed. Retry (left: {2}).\n error: {3}", target.url, target.name,
                 retry - i - 1, error);
  }
  Log::Warning("[{0}]: {1} request is failed. Please check network.\n error: {2}", target.url, target.name,
               error);
  co_return std::nullopt;
}

// Login and clock

Task<ServerAnswer<LoginRespond>> ServerManager::Login(LoginRequest data) {
  const ServerAnswer<LoginRespond> answer = co_await SendJsonAsync<LoginRespond>(std::move(data));
  TakeLogin(answer);
  co_return answer;
}

Task<ServerAnswer<LoginRespond>> ServerManager::Login(ThirdLoginRequest data) {
  const ServerAnswer<LoginRespond> answer = co_await SendJsonAsync<LoginRespond>(std::move(data));
  TakeLogin(answer);
  co_return answer;
}

void ServerManager::TakeLogin(const ServerAnswer<LoginRespond>& answer) {
  if (answer.respond.code != ServerError::SUCCESS) return;
  m_isLogin = true;
  m_serverToken = answer.respond.data.token;
  SetClock(answer.respond.data.time_stamp);
  UpdateHeartbeat();
}

void ServerManager::OnLogout() {
  m_isLogin = false;
  m_serverToken = "";
}

void ServerManager::SetClock(int64_t timestamp) {
  ServerTimestamp = m_timestampPoint = timestamp;
  m_timePoint = Time::UnscaledNow();
}

void ServerManager::OnFrame() {
  if (!m_isLogin) return;
  m_heartbeatTimer += Time::UnscaledDelta();
  if (m_heartbeatTimer > m_heartBeatInterval)
    UpdateHeartbeat();
  else
    ServerTimestamp = m_timestampPoint + static_cast<int64_t>(Time::UnscaledNow() - m_timePoint);
}

Task<> ServerManager::UpdateHeartbeat() {
  m_heartbeatTimer = 0;
  const uint64_t step = ++m_lastHeartbeat;
  const ServerAnswer<HeartbeatRespond> answer =
      co_await SendJsonAsync<HeartbeatRespond>(HeartbeatRequest(), 1);
  // A late answer never turns the clock back.
  if (step <= m_heartbeatStep) co_return;
  m_heartbeatStep = step;
  if (m_isLogin && answer.respond.code == ServerError::SUCCESS) SetClock(answer.respond.data.utc_second);
}

Task<> ServerManager::GetIP(int times) {
  for (; times >= 1; --times) {
    const ServerAnswer<StringRespond> answer =
        co_await SendJsonAsync<StringRespond>(GetIPRequest(), 3, false);
    DevicePublicIP = answer.respond.content;
    if (answer.success) co_return;
  }
}

void ServerManager::RequestServerStatus(std::function<void(bool isOpen)> callback) {
  SendNetMessage<ServerStatusRespond>(ServerStatusRequest(), [this, callback](const ServerStatusRespond&) {
    ServerStatus = true;
    if (callback) callback(ServerStatus);
  });
}

}  // namespace game
