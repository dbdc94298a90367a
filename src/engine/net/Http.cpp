/*
 * Sends HTTP requests with libcurl and hands the answers back as tasks. Send queues a transfer for
 * one network thread, which prepares it, moves it along with the others and reads its result.
 * Progress and the finished answer go back to the main thread, where the task gets its result. A
 * server set through Serve answers in place of the network. The thread starts with the first
 * request that needs it and ends with Close.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "engine/base/AtStart.h"
#include "engine/base/Text.h"
#include "engine/scene/Background.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

constexpr size_t kLargestAnswer = 256 << 20;
constexpr long kLongestSilence = 30;  // seconds, for requests without a time-out

std::function<HttpAnswer(const HttpRequest&)> g_server;
AT_START(World::OnReset([] { g_server = nullptr; }));

// One request under way. Between its start and its end only the network's thread touches it.
struct Transfer {
  HttpRequest request;
  HttpAnswer answer;
  TaskSource<HttpAnswer> source;  // touched by the main thread only
  // Shared: the handles that it may hold mustn't be copied on the network's thread.
  std::shared_ptr<const std::function<void(int percent)>> onProgress;
  int backgroundId = 0;
  int percent = -1;

  // Prepare leaves pointers to the request's body, to errorText and to the transfer itself in this
  // handle, so the object must stay at its address until the transfer ends.
  CURL* curl = curl_easy_init();
  curl_slist* headers = nullptr;
  curl_mime* form = nullptr;
  char errorText[CURL_ERROR_SIZE] = {};

  ~Transfer() {
    // The handle goes first, as it still refers to the form and the headers.
    curl_easy_cleanup(curl);
    curl_mime_free(form);
    curl_slist_free_all(headers);
  }
};

// curl calls this once per header line. The blank line after a block has no colon and is passed
// over; returning another number than was received would abort the transfer.
size_t TakeHeader(char* data, size_t size, size_t count, void* context) {
  HttpAnswer& answer = static_cast<Transfer*>(context)->answer;
  const std::string_view line = Trim({data, size * count});
  const size_t colon = line.find(':');
  if (line.starts_with("HTTP/")) {
    answer.headers.clear();  // those before it were of a redirect
    answer.error = line;     // counts when the status is an error
  } else if (colon != std::string_view::npos) {
    answer.headers.emplace_back(Trim(line.substr(0, colon)), Trim(line.substr(colon + 1)));
  }
  return size * count;
}

size_t TakeBody(char* data, size_t size, size_t count, void* context) {
  std::string& body = static_cast<Transfer*>(context)->answer.body;
  // Taking fewer bytes than offered makes curl stop with a write error, which Explain turns into
  // BadAnswer.
  if (body.size() + size * count > kLargestAnswer) return 0;
  body.append(data, size * count);
  return size * count;
}

int TakeProgress(void* context, curl_off_t toReceive, curl_off_t received, curl_off_t toSend,
                 curl_off_t sent) {
  auto& transfer = *static_cast<Transfer*>(context);
  // With something to send, the sending is counted, otherwise the receiving. Half the total is
  // added to round: 2 of 3 give 201 / 3 = 67.
  const curl_off_t total = toSend > 0 ? toSend : toReceive, done = toSend > 0 ? sent : received;
  if (total <= 0) return 0;
  const int percent = static_cast<int>((done * 100 + total / 2) / total);
  // Reports only a changed number. The start value of -1 lets even 0 through.
  if (std::exchange(transfer.percent, percent) != percent)
    PostToMainThread([report = transfer.onProgress, percent] { (*report)(percent); });
  return 0;
}

void Prepare(Transfer& transfer) {
  CURL* curl = transfer.curl;
  const HttpRequest& request = transfer.request;
  // curl copies the strings it gets here, so a temporary will do, except for the body:
  // CURLOPT_POSTFIELDS keeps the pointer.
  const auto set = [curl](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
  set(CURLOPT_ERRORBUFFER, transfer.errorText);
  set(CURLOPT_URL, request.url.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  // A redirect never leads out of a secure connection.
  set(CURLOPT_REDIR_PROTOCOLS_STR, request.url.starts_with("https:") ? "https" : "http,https");
  set(CURLOPT_FOLLOWLOCATION, request.signing ? 0L : 1L);
  set(CURLOPT_MAXREDIRS, 10L);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // don't wait for a name that is still being looked up
  // A time-out covers the whole request: 2.5 becomes 2500 ms. Without one, connecting may take 30
  // seconds, and after that 30 seconds below one byte a second end it, so a long download may go
  // on.
  if (request.timeout > 0) {
    set(CURLOPT_TIMEOUT_MS, std::lround(request.timeout * 1000));
  } else {
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, kLongestSilence);
    set(CURLOPT_CONNECTTIMEOUT, kLongestSilence);
  }

  for (const auto& [name, value] : request.headers) {
    // A header without a value is written with a semicolon. A line's end in a value would begin another
    // header.
    std::string line = value.empty() ? name + ";" : name + ": " + value;
    std::erase_if(line, [](char c) { return c == '\r' || c == '\n'; });
    transfer.headers = curl_slist_append(transfer.headers, line.c_str());
  }
  // A signed request follows no redirects: the 3xx answer itself is the result, and no failure is
  // set, as its status is below 400.
  if (request.signing) {
    set(CURLOPT_AWS_SIGV4,
        Format("aws:amz:{0}:{1}", request.signing->region, request.signing->service).c_str());
    set(CURLOPT_USERNAME, request.signing->keyID.c_str());
    set(CURLOPT_PASSWORD, request.signing->secret.c_str());
  } else {
    // Big bodies go at once. A signature would cover this header, which is never sent.
    transfer.headers = curl_slist_append(transfer.headers, "Expect:");
  }
  set(CURLOPT_HTTPHEADER, transfer.headers);

  if (request.file) {
    transfer.form = curl_mime_init(curl);
    curl_mimepart* part = curl_mime_addpart(transfer.form);
    curl_mime_name(part, request.file->field.c_str());
    curl_mime_filename(part, request.file->name.c_str());
    curl_mime_data(part, request.file->content.data(), request.file->content.size());
    set(CURLOPT_MIMEPOST, transfer.form);
  } else if (request.method == "POST" || request.method == "PUT" || !request.body.empty()) {
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
    set(CURLOPT_POSTFIELDS, request.body.data());
  }
  // HEAD needs its own option, or curl would wait for a body. CURLOPT_CUSTOMREQUEST changes only
  // the word that is sent and keeps it through redirects; POST does without, so curl may turn to
  // GET there.
  if (request.method == "HEAD")
    set(CURLOPT_NOBODY, 1L);
  else if (request.method != "POST")
    set(CURLOPT_CUSTOMREQUEST, request.method.c_str());

  set(CURLOPT_HEADERFUNCTION, &TakeHeader);
  set(CURLOPT_HEADERDATA, &transfer);
  set(CURLOPT_WRITEFUNCTION, &TakeBody);
  set(CURLOPT_WRITEDATA, &transfer);
  if (transfer.onProgress) {
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, &TakeProgress);
    set(CURLOPT_XFERINFODATA, &transfer);
  }
}

// What isn't listed, such as an answer that is too big or too many redirects, counts as BadAnswer.
std::pair<HttpFailure, const char*> Explain(CURLcode result) {
  switch (result) {
    case CURLE_URL_MALFORMAT:
      return {HttpFailure::BadAddress, "Not a web address"};
    case CURLE_COULDNT_RESOLVE_HOST:
    case CURLE_COULDNT_RESOLVE_PROXY:
      return {HttpFailure::UnknownHost, "Cannot resolve destination host"};
    case CURLE_OPERATION_TIMEDOUT:
      return {HttpFailure::TimedOut, "Request timed out"};
    case CURLE_COULDNT_CONNECT:
    case CURLE_SEND_ERROR:
    case CURLE_RECV_ERROR:
    case CURLE_GOT_NOTHING:
    case CURLE_PARTIAL_FILE:
      return {HttpFailure::NoConnection, "Cannot connect to destination host"};
    case CURLE_SSL_CONNECT_ERROR:
    case CURLE_PEER_FAILED_VERIFICATION:
    case CURLE_SSL_CACERT_BADFILE:
    case CURLE_SSL_ISSUER_ERROR:
      return {HttpFailure::NotTrusted, "No trusted connection to destination host"};
    default:
      return {HttpFailure::BadAnswer, "Unreadable answer"};
  }
}

void TakeResult(Transfer& transfer, CURLcode result) {
  HttpAnswer& answer = transfer.answer;
  if (result != CURLE_OK) {
    const auto [failure, text] = Explain(result);
    const char* detail = *transfer.errorText ? transfer.errorText : curl_easy_strerror(result);
    // Replaces the whole answer, so headers and a body received in part are dropped.
    answer = {.failure = failure, .error = Format("{0} ({1})", text, detail)};
    return;
  }
  long status = 0;
  curl_easy_getinfo(transfer.curl, CURLINFO_RESPONSE_CODE, &status);
  answer.status = static_cast<int>(status);
  // From 400 on the status line from TakeHeader stays as the error text, and headers and body are
  // kept.
  if (status >= 400)
    answer.failure = HttpFailure::Status;
  else
    answer.error.clear();
}

// One thread moves all requests and keeps connections open for the next ones.
class Network {
 public:
  Network()
      : m_curl((curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init())), m_thread([this] { Run(); }) {}
  ~Network() {
    // The flag is set before the wake-up, so the thread sees it and leaves its loop. After the
    // join this thread alone uses the lists; TakeWaiting brings in what was never started, so that
    // those get their Background::End too.
    m_ending = true;
    curl_multi_wakeup(m_curl);
    m_thread.join();
    TakeWaiting();
    for (const auto& transfer : m_running) {
      curl_multi_remove_handle(m_curl, transfer->curl);
      Background::End(transfer->backgroundId, [] {});
    }
    curl_multi_cleanup(m_curl);
  }

  void Start(std::unique_ptr<Transfer> transfer) {
    {
      const std::lock_guard lock(m_mutex);
      m_waiting.push_back(std::move(transfer));
    }
    curl_multi_wakeup(m_curl);
  }

 private:
  void Run() {
    while (!m_ending) {
      TakeWaiting();
      int running = 0;
      curl_multi_perform(m_curl, &running);
      TakeEnded();
      // Sleeps until a socket or timer needs attention, a wake-up comes or a second is over. A
      // wake-up sent before the poll starts makes it return at once, so none is lost.
      curl_multi_poll(m_curl, nullptr, 0, 1000, nullptr);
    }
  }

  void TakeWaiting() {
    std::vector<std::unique_ptr<Transfer>> waiting;
    {
      const std::lock_guard lock(m_mutex);
      waiting.swap(m_waiting);
    }
    for (auto& transfer : waiting) {
      Prepare(*transfer);
      curl_multi_add_handle(m_curl, transfer->curl);
      m_running.push_back(std::move(transfer));
    }
  }

  void TakeEnded() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(m_curl, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      // Read before the handle is removed, since the message isn't valid after that.
      const CURLcode result = message->data.result;
      CURL* curl = message->easy_handle;
      const auto place = std::find_if(m_running.begin(), m_running.end(),
                                      [curl](const auto& transfer) { return transfer->curl == curl; });
      std::shared_ptr<Transfer> transfer = std::move(*place);
      m_running.erase(place);
      curl_multi_remove_handle(m_curl, curl);
      TakeResult(*transfer, result);
      // Taken first, because the call below moves the transfer away.
      const int id = transfer->backgroundId;
      // Moved, so that it dies on the main thread, with whoever awaits it.
      Background::End(
          id, [transfer = std::move(transfer)] { transfer->source.SetResult(std::move(transfer->answer)); });
    }
  }

  CURLM* m_curl;
  std::mutex m_mutex;
  std::vector<std::unique_ptr<Transfer>> m_waiting;
  std::vector<std::unique_ptr<Transfer>> m_running;
  std::atomic<bool> m_ending = false;
  // Declared last: the members above exist before the thread starts to use them.
  std::thread m_thread;
};
std::unique_ptr<Network> g_network;  // none until the first request

}  // namespace

std::string_view HttpAnswer::Header(std::string_view name) const {
  // The first match counts. A missing header looks like an empty one.
  for (const auto& [key, value] : headers)
    if (EqualsIgnoringCase(key, name)) return value;
  return {};
}

void Http::Serve(std::function<HttpAnswer(const HttpRequest&)> server) { g_server = std::move(server); }

Task<HttpAnswer> Http::Send(HttpRequest request) {
  if (g_server) {
    TaskSource<HttpAnswer> source;
    PostToMainThread(
        [source, server = g_server, request = std::move(request)] { source.SetResult(server(request)); });
    return source.GetTask();
  }
  if (!g_network) g_network = std::make_unique<Network>();
  auto transfer = std::make_unique<Transfer>();
  // Taken out before the request is moved, so that the network's thread holds only the shared
  // pointer.
  if (request.onProgress)
    transfer->onProgress =
        std::make_shared<const std::function<void(int)>>(std::exchange(request.onProgress, {}));
  transfer->request = std::move(request);
  const double timeout = transfer->request.timeout;
  transfer->backgroundId = Background::Begin(timeout > 0 ? timeout + 1 : kLongestSilence);
  const Task<HttpAnswer> task = transfer->source.GetTask();
  g_network->Start(std::move(transfer));
  return task;
}

// Waits for the thread to end; a later Send starts a new network.
void Http::Close() { g_network.reset(); }

}  // namespace engine
