/*
 * Runs an HTTP server on this machine that answers the game's requests. Door does the work: its
 * constructor reads the routes, binds the port and starts the listening thread, and the workers
 * then call Answer for the table's requests and AnswerStorage for the object store. Both take the
 * next waiting Trouble, ask the GameService unless the trouble refuses the request, wait out the
 * delay and let the trouble change the reply. One mutex guards the troubles, the nonces and the
 * ending flag, which the workers share with the owner's thread.
 */
#include "gameserver/service/GameServer.h"

#include <httplib.h>

#include <condition_variable>
#include <deque>
#include <map>
#include <set>
#include <thread>

#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "gameserver/service/GameService.h"
#include "online/ServerError.h"

namespace game {

namespace {

constexpr const char* kHost = "127.0.0.1";  // nobody else may come in
// A delayed answer holds its worker for the whole delay, so this also limits how many can wait at
// once; further requests queue.
constexpr size_t kWorkers = 32;
constexpr int kLongestSilence = 2;            // in seconds; it occupies a worker
constexpr size_t kLargestRequest = 16 << 20;  // a far advanced archive has less than one megabyte

// What the table says of a request.
struct Route {
  // The name that the service and the troubles know it by, unlike the path, which is the key in
  // m_routes.
  std::string request;
  std::string method;
  bool isCrypto;
};

// What an encrypted request is wrapped in. An encrypted answer has no such object: it is a bare
// JSON string.
struct Cipher {
  std::string data;
  FIELDS(Cipher, data)
};

std::string Refusal(int code) { return ToJson(CommonRespond{.code = code}); }

// A web page whose own name has come to lead to this machine still asks for that name.
bool IsForThisMachine(const httplib::Request& request) {
  const std::string host = request.get_header_value("Host");
  // "localhost:8642" gives "localhost". Without a colon, rfind gives npos and the whole text
  // stays.
  const std::string_view name = std::string_view(host).substr(0, host.rfind(':'));
  return name == kHost || EqualsIgnoringCase(name, "localhost");
}

// Empty when the header is missing or of another kind. The result points into the argument and
// must not outlive it.
std::string_view TokenIn(std::string_view authorization) {
  constexpr std::string_view kBearer = "Bearer ";
  return authorization.starts_with(kBearer) ? authorization.substr(kBearer.size()) : std::string_view();
}

// In place of the pages that the game has links to.
void AnswerLink(const httplib::Request& request, httplib::Response& response) {
  response.set_content(Format("Tarnwick: {0}\n\nThis page stands in for the real one. The game runs on this "
                              "machine, and nothing leaves it.\n",
                              request.matches[1].str()),
                       "text/plain");
}

}  // namespace

class GameServer::Door {
 public:
  Door(std::string folder, int port) : service(std::move(folder)), m_keys(*ServerKeys::Load()) {
    // Filled before the server listens and not changed afterwards, so the workers read the routes
    // without the mutex.
    for (const ServerConfig& row : CfgManager::GetTable<ServerConfigTable>())
      if (!row.RequestType.empty())
        m_routes["/" + row.Address] = {row.ServerKey, row.RequestType, row.IsCrypto};

    const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
      Answer(request, response);
    };
    const auto store = [this](const httplib::Request& request, httplib::Response& response) {
      AnswerStorage(request, response);
    };
    // Comes before all routing; Unhandled lets the request go on to the handlers below.
    m_server.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
      if (IsForThisMachine(request)) return httplib::Server::HandlerResponse::Unhandled;
      Log::Warning("The server has refused a request for {0}.", request.get_header_value("Host"));
      response.status = 421;  // misdirected
      return httplib::Server::HandlerResponse::Handled;
    });
    // The first pattern that matches wins, so the two for ".*" must stay last. The group leaves
    // out the prefix: "/storage/a" reaches the store as "/a".
    m_server.Get("/storage(/.*)", store);  // heads too
    m_server.Put("/storage(/.*)", store);
    m_server.Get("/(store|community|privacy|service)", &AnswerLink);
    m_server.Get(".*", answer);
    m_server.Post(".*", answer);
    m_server.set_keep_alive_max_count(1);  // an open connection would hold up the end
    m_server.new_task_queue = [] { return new httplib::ThreadPool(kWorkers); };
    m_server.set_keep_alive_timeout(kLongestSilence);  // before the first line
    m_server.set_read_timeout(kLongestSilence);
    m_server.set_payload_max_length(kLargestRequest);
    // A port that is taken must be an error, not be shared.
    m_server.set_socket_options([](socket_t socket) {
      // Lets a new server take the port of one that has just ended, whose old connections may
      // still linger.
      const int yes = 1;
      setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // Both ways of binding leave a negative port on failure, so one check serves them.
    if (port == 0)
      port = m_server.bind_to_any_port(kHost);
    else if (!m_server.bind_to_port(kHost, port))
      port = -1;
    // Has to be thrown before the thread starts: ~Door doesn't run after a failed constructor, and
    // destroying a thread that wasn't joined ends the program.
    if (port < 0) throw std::runtime_error("the game server's port is taken");
    address = Format("http://{0}:{1}/", kHost, port);
    m_thread = std::thread([this] { m_server.listen_after_bind(); });
    while (!m_server.is_running()) std::this_thread::yield();  // before that it can't be stopped
  }
  // The flag comes first, so that workers in Wait give up their delays; otherwise the join would
  // last as long as the longest of them. The join has to be done before the members go, as the
  // workers use them.
  ~Door() {
    {
      const std::lock_guard lock(m_mutex);
      m_isEnding = true;
    }
    m_ending.notify_all();
    m_server.stop();
    m_thread.join();
  }

  // Troubles queue up by request: a 503 given with times 2 and then a delay strike the first,
  // second and third request in turn.
  void Disturb(const std::string& request, const Trouble& trouble, int times) {
    const std::lock_guard lock(m_mutex);
    m_troubles[request].insert(m_troubles[request].end(), static_cast<size_t>(times), trouble);
  }

  std::string address;
  GameService service;

 private:
  void Answer(const httplib::Request& request, httplib::Response& response) {
    const auto route = m_routes.find(request.path);
    if (route == m_routes.end() || route->second.method != request.method) {
      Log::Warning("The server has no page {0} {1}.", request.method, request.path);
      response.status = 404;
      return;
    }
    const auto& [name, method, isCrypto] = route->second;
    // Taken before the request is checked, so one with a bad signature uses up a trouble too, but
    // one for an unknown page doesn't.
    const Trouble trouble = TakeTrouble(name);
    const std::string text = trouble.code ? Refusal(*trouble.code) : Answer(name, isCrypto, request);
    Wait(trouble.delay);
    response.status = trouble.status;
    // A trouble's body goes out as it is, even where the answer would be encrypted.
    response.set_content(trouble.body ? *trouble.body
                         : isCrypto   ? '"' + m_keys.EncryptAES(text) + '"'
                                      : text,
                         "application/json");
    Log::Info("The server has answered {0}.", name);
  }

  std::string Answer(const std::string& name, bool isCrypto, const httplib::Request& request) {
    try {
      if (!IsGenuine(request)) return Refusal(ServerError::MSG_CHECK_ERROR);
      // Answered here, as the service isn't told where a request comes from.
      if (name == TypeOf<GetIPRequest>().name) return request.remote_addr;
      std::string json = request.body;
      if (isCrypto) {
        Cipher cipher;
        FromJson(json, cipher);
        json = m_keys.DecryptAES(cipher.data);
        // Text that comes back unchanged hasn't been decrypted.
        if (json == cipher.data) return Refusal(ServerError::MSG_CHECK_ERROR);
      }
      // The token points into a temporary string that lives just until this call returns.
      return service.Answer(name, json, TokenIn(request.get_header_value("authorization")));
    } catch (const JsonError& error) {
      Log::Warning("The server can't read {0}: {1}", name, error.what());
      return Refusal(ServerError::MSG_CHECK_ERROR);
    }
  }

  void AnswerStorage(const httplib::Request& request, httplib::Response& response) {
    const Trouble trouble = TakeTrouble("Storage");
    const HttpRequest asked{
        request.method, request.matches[1], {request.headers.begin(), request.headers.end()}, request.body};
    const HttpAnswer answer =
        trouble.code ? HttpAnswer{.status = *trouble.code} : service.storage.Answer(asked, service.Now());
    Wait(trouble.delay);
    // A status of 200 counts as not set, so the store's own one, such as 404, stays unless the
    // trouble names another.
    response.status = trouble.status == Trouble().status ? answer.status : trouble.status;
    response.headers.insert(answer.headers.begin(), answer.headers.end());
    response.set_content(trouble.body.value_or(answer.body), "application/octet-stream");
    Log::Info("The store has answered {0} with {1}.", request.method, response.status);
  }

  // From the game, and not said before by somebody who listened.
  bool IsGenuine(const httplib::Request& request) {
    const std::string nonce = request.get_header_value("nonce");
    const std::string signature = m_keys.Signature(request.get_header_value("timestamp"), nonce);
    // Without a nonce, anybody could work out the signature.
    if (nonce.empty() || request.get_header_value("signature") != signature) return false;
    if (request.get_header_value("session_id").empty()) return false;
    const std::lock_guard lock(m_mutex);
    // Comes last, so that a request refused above doesn't use up its nonce. The insertion fails
    // for a nonce that is already there, and none is removed while the server runs.
    return m_nonces.insert(nonce).second;
  }

  Trouble TakeTrouble(const std::string& request) {
    const std::lock_guard lock(m_mutex);
    std::deque<Trouble>& waiting = m_troubles[request];
    // The default trouble changes nothing: no delay, status 200, no code and no body.
    if (waiting.empty()) return {};
    const Trouble trouble = waiting.front();
    waiting.pop_front();
    return trouble;
  }

  // The end of the server cuts it short.
  void Wait(double seconds) {
    // The mutex is released while this waits, so other workers can go on. With 0 seconds it
    // returns at once.
    std::unique_lock lock(m_mutex);
    m_ending.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return m_isEnding; });
  }

  const ServerKeys m_keys;
  std::map<std::string, Route> m_routes;  // by path
  httplib::Server m_server;
  std::thread m_thread;

  std::mutex m_mutex;  // guards what follows
  std::condition_variable m_ending;
  bool m_isEnding = false;
  std::map<std::string, std::deque<Trouble>> m_troubles;
  std::set<std::string> m_nonces;
};

GameServer::GameServer(std::string folder, int port)
    : m_door(std::make_unique<Door>(std::move(folder), port)) {}
// Defined here because the header only declares Door, and unique_ptr needs the whole type to
// delete it.
GameServer::~GameServer() = default;

const std::string& GameServer::Address() const { return m_door->address; }
void GameServer::Disturb(const std::string& request, Trouble trouble, int times) {
  m_door->Disturb(request, trouble, times);
}
void GameServer::SendMail(int uid, EmailGetResponse::Data mail) {
  m_door->service.SendMail(uid, std::move(mail));
}
// Shifts add up: 60 and then -20 leave the clock 40 seconds ahead.
void GameServer::ShiftClock(int seconds) { m_door->service.clockShift += seconds; }

}  // namespace game
