/*
 * Sends requests to the game server and keeps what a login yields: the token, the server's clock
 * and a regular heartbeat. A request's name is resolved to an address through the table, Send
 * tries it until an answer comes, and ReadAnswer turns the text into a record when the caller
 * awaits it. A successful login stores the token that later requests carry and starts the clock,
 * which OnFrame moves on and each accepted heartbeat sets anew. InitSessionID and Init have to run
 * before requests that need the session header or the configured timeout and interval.
 */
#include "online/ServerManager.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/TextTables.h"
#include "core/ApplicationInfo.h"
#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/events/AccountEvent.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/net/Crypto.h"
#include "engine/net/Http.h"
#include "engine/scene/Time.h"
#include "online/ServerError.h"
#include "online/ServerKeys.h"
#include "savedata/GameDataTool.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {

// The body of an encrypted request.
struct Request {
  std::string data;
  FIELDS(Request, data)
};

// An answer no longer than this is an empty one.
constexpr size_t kEmptyAnswer = 2;

}  // namespace

void ServerManager::InitSessionID() { m_sessionID = ToText(Time::UnixMilliseconds()); }

void ServerManager::Init() {
  const GlobalSetting& setting = GlobalSetting::Get();
  m_timeoutTime = static_cast<int>(setting.ServerRequestTimeout);
  m_heartBeatInterval = static_cast<float>(setting.Heartbeat);
  EventManager_::Instance().AddEventListener<AccountEvent::Logout>({this, &ServerManager::OnLogout});
  // Nobody awaits this, so Init returns before the address is known and DevicePublicIP stays empty
  // until an answer comes.
  GetIP(10);
}

void ServerManager::UseAddress(std::string address) {
  // Paths are appended to this without a separator, so it has to end in a slash. An empty address
  // stays empty, which gives the table its say again.
  if (!address.empty() && !address.ends_with('/')) address += '/';
  m_address = std::move(address);
}

// What lies on the table's game server moves with it.
std::string ServerManager::AddressOf(const std::string& key) const {
  const auto table = CfgManager::GetTable<ServerConfigTable>();
  const ServerConfig *row = table.GetRecord(key), *server = table.GetRecord("GameServer");
  if (!row) return "";
  if (m_address.empty() || !server || !row->Address.starts_with(server->Address)) return row->Address;
  // Only the server's own part is exchanged. If the table has "S/" for the game server and
  // "S/help" for the key, the address "T/" gives "T/help"; a row that doesn't begin with "S/" is
  // returned as it is.
  return m_address + row->Address.substr(server->Address.size());
}

void ServerManager::OpenLink(const std::string& key) const {
  const std::string address = AddressOf(key);
  if (address.empty()) return;
  Device::OpenLink(address);
  UIUtilities::ShowTip("Menu_LinkOpens");
}

ServerManager::Target ServerManager::Resolve(const std::string& requestName) const {
  const auto table = CfgManager::GetTable<ServerConfigTable>();
  const ServerConfig* row = table.GetRecord(requestName);
  if (!row) {
    Log::Error("{0} message config is null", requestName);
    return {};
  }
  // A root without a "_Test" row falls back to the normal one, so the test server needs rows only
  // for the roots that differ.
  const ServerConfig* root = m_isUseTestServer ? table.GetRecord(row->AddressRoot + "_Test") : nullptr;
  if (!root) root = table.GetRecord(row->AddressRoot);
  if (!root) {
    Log::Error("{0} message config has no root '{1}'", requestName, row->AddressRoot);
    return {};
  }
  const std::string& address = m_address.empty() ? root->Address : m_address;
  const std::string& backup = root->BackupAddress.empty() ? address : root->BackupAddress;
  return {address + row->Address, backup + row->Address, row->RequestType, row->IsCrypto};
}

// The parameters are taken by value because the coroutine outlives the caller's expression while
// it waits. The result is nullopt when no answer came and "" when an empty one did, and ReadAnswer
// depends on that difference.
Task<ServerManager::Text> ServerManager::Send(std::string name, Target target, std::string json, int retry,
                                              bool sendToken) {
  if (IsOffline || target.url.empty()) co_return std::nullopt;
  const auto keys = ServerKeys::Load();
  HttpRequest request;
  request.method = target.method;
  request.url = target.url;
  request.timeout = m_timeoutTime;
  if (target.method == "POST")
    request.body = target.isCrypto ? ToJson(Request{keys->EncryptAES(json)}) : json;

  bool hasSwitched = false;
  std::string error;
  for (int i = 0; i < retry; ++i) {
    // The headers are built anew for each try, so that a repeated request has its own nonce and
    // signature, and the clock and token of that moment.
    const std::string timestamp = ToText(ServerTimestamp), nonce = NewGuid();
    request.headers = {{"session_id", m_sessionID}};
    if (sendToken && m_serverToken) request.headers.emplace_back("authorization", "Bearer " + *m_serverToken);
    request.headers.insert(request.headers.end(), {{"timestamp", timestamp},
                                                   {"nonce", nonce},
                                                   {"signature", keys->Signature(timestamp, nonce)},
                                                   {"version", ApplicationInfo::FullVersion()},
                                                   {"Content-Type", "application/json"}});
    const HttpAnswer answer = co_await Http::Send(request);
    if (answer.IsOk()) {
      const std::string& text = answer.body;
      if (text.size() <= kEmptyAnswer) co_return "";
      // An encrypted answer has one more character at either end of its Base64 text, which is cut
      // off first: of 26 characters, the middle 24 are deciphered. The length check above keeps
      // this from running on fewer than 3.
      co_return target.isCrypto ? keys->DecryptAES(std::string_view(text).substr(1, text.size() - 2)) : text;
    }
    error = answer.error;
    Log::Warning("[{0}] [{1}]: {2} request is failed. Retry (left: {3}).\n error: {4}", request.url,
                 m_sessionID, name, retry - i - 1, error);
    // Other failures repeat the same address; only a host that can't be found leads to the backup.
    // With retry = 1, as for a heartbeat, the first such failure takes i to -1 and the loop back
    // to 0, so the backup still gets one try.
    if (answer.failure != HttpFailure::UnknownHost) continue;
    if (!target.backupUrl.empty()) request.url = target.backupUrl;
    if (!std::exchange(hasSwitched, true)) --i;  // only the first of these costs no try
  }
  Log::Warning("[{0}]: {1} request is failed. Please check network.\n error: {2}", request.url, name, error);
  co_return std::nullopt;
}

Task<ServerManager::Text> ServerManager::SendFile(std::string name, Target target, std::string fieldName,
                                                  std::string fileName, std::string path, int retry) {
  if (IsOffline || target.url.empty()) co_return std::nullopt;
  std::string error;
  // The file is read again for each try, and one that can't be read uses up a try without anything
  // being sent. Unlike Send, this stays with the main address and adds no header but the token.
  for (int i = 0; i < retry; ++i) {
    HttpAnswer answer{.failure = HttpFailure::BadAddress, .error = "can't read " + path};
    if (const auto content = ReadFile(path)) {
      HttpRequest request{.method = "POST", .url = target.url};
      request.file = HttpFile{fieldName, fileName, *content};
      if (m_serverToken) request.headers = {{"authorization", "Bearer " + *m_serverToken}};
      answer = co_await Http::Send(request);
    }
    if (answer.IsOk()) co_return answer.body.size() > kEmptyAnswer ? answer.body : "";
    error = answer.error;
    Log::Warning("[{0}]: {1} request is failed. Retry (left: {2}).\n error: {3}", target.url, name,
                 retry - i - 1, error);
  }
  Log::Warning("[{0}]: {1} request is failed. Please check network.\n error: {2}", target.url, name, error);
  co_return std::nullopt;
}

bool ServerManager::ReadAnswer(const std::optional<std::string>& text, bool isLenient, void* respond,
                               const TypeInfo& type) {
  // An empty answer is a success that leaves the record untouched, so callers still have to look
  // at its code.
  if (!text || text->empty()) return text.has_value();
  // This text is handed over as it came and never parsed, so it can't cause a JsonError.
  if (&type == &TypeOf<StringRespond>()) {
    static_cast<StringRespond*>(respond)->content = *text;
    return true;
  }
  try {
    FromJson(*text, respond, type);
    return true;
  } catch (const JsonError& error) {
    if (!isLenient) throw;
    Log::Warning("{0} can't be read: {1}", type.name, error.what());
    return false;
  }
}

Task<int> ServerManager::ReadCode(ServerCall<CommonRespond> call) {
  const auto answer = co_await std::move(call).OrNone();
  co_return answer.respond.code;
}

// Login and clock

Task<ServerAnswer<LoginRespond>> ServerManager::Login(const LoginRequest& data) {
  return TakeLogin(SendJsonAsync<LoginRespond>(data).OrNone());
}
Task<ServerAnswer<LoginRespond>> ServerManager::Login(const ThirdLoginRequest& data) {
  return TakeLogin(SendJsonAsync<LoginRespond>(data).OrNone());
}

Task<ServerAnswer<LoginRespond>> ServerManager::TakeLogin(ServerCall<LoginRespond> call) {
  const ServerAnswer<LoginRespond> answer = co_await call;
  if (answer.respond.code == ServerError::SUCCESS) {
    // All of this has to be in place before the heartbeat: its request carries the token and the
    // clock, and its answer is dropped unless a login is in force.
    m_isLogin = true;
    m_serverToken = answer.respond.data.token;
    SetClock(answer.respond.data.time_stamp);
    UpdateHeartbeat();
  }
  co_return answer;
}

void ServerManager::OnLogout() {
  m_isLogin = false;
  m_serverToken = "";
}

void ServerManager::SetClock(int64_t timestamp) {
  // The two points belong together: the server's time and the local moment at which it held.
  // OnFrame reckons from both, so they may only change as a pair.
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

// The game may end now, and the server with it: what the disk hasn't taken before is saved by both.
void ServerManager::OnApplicationPause(bool paused) {
  if (paused && m_isLogin) UpdateHeartbeat();
}

Task<> ServerManager::UpdateHeartbeat() {
  // Reset before the wait, or OnFrame would start another heartbeat in each frame until the answer
  // came.
  m_heartbeatTimer = 0;
  if (GameDataTool::IsUnsaved()) GameDataTool::Save(false);  // the server does so when it hears the heartbeat
  const uint64_t step = ++m_lastHeartbeat;
  const auto answer = co_await SendJsonAsync<HeartbeatRespond>(HeartbeatRequest(), 1).OrNone();
  // A late answer never turns the clock back.
  if (step <= m_heartbeatStep) co_return;
  // If heartbeats 4 and 5 are under way and 5 returns first, this becomes 5 and the answer to 4 is
  // dropped. A failed answer counts here too. The login is checked again below because the player
  // may have logged out during the wait.
  m_heartbeatStep = step;
  if (m_isLogin && answer.respond.code == ServerError::SUCCESS)
    SetClock(answer.respond.data.utc_second + GameFunction::FakeStamp());
}

Task<> ServerManager::GetIP(int times) {
  for (; times >= 1; --times) {
    // Each round has 3 tries of its own, so the 10 rounds of Init make about 30 requests before it
    // gives up. The token is left out.
    const auto answer = co_await SendJsonAsync<StringRespond>(GetIPRequest(), 3, false);
    DevicePublicIP = answer.respond.content;
    if (answer.success) co_return;
  }
}

Task<> ServerManager::RequestServerStatus(std::function<void(bool isOpen)> callback) {
  const auto answer = co_await SendJsonAsync<ServerStatusRespond>(ServerStatusRequest()).OrNone();
  if (answer.success) ServerStatus = true;
  if (callback) callback(ServerStatus);
}

}  // namespace game
