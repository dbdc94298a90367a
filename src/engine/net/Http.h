// Requests to web servers. They run beside the frames; the answer comes on the main thread.
//
//   const HttpAnswer answer = co_await Http::Send({.url = url, .timeout = 3});
//   if (!answer.IsOk()) Log::Error("{0}", answer.error);
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Task.h"

namespace engine {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// A file sent as a field of a form.
struct HttpFile {
  std::string field;
  std::string name;
  std::string content;
};

// Version-4 signatures, as object stores want them.
struct HttpSigning {
  std::string region, service;
  std::string keyID, secret;
};

struct HttpRequest {
  std::string method = "GET";
  std::string url;
  HttpHeaders headers;  // sent in this order
  std::string body;
  std::optional<HttpFile> file;        // sent in place of the body
  std::optional<HttpSigning> signing;  // a signed request follows no redirect
  double timeout = 0;                  // seconds for the whole request; 0: as long as data flows
  // Per cent of the body that is sent, or without one, of the answer. On the main thread.
  std::function<void(int percent)> onProgress;
};

enum class HttpFailure {
  None,
  BadAddress,    // the URL isn't one
  UnknownHost,   // the host's name can't be resolved
  NoConnection,  // refused, or broken off
  TimedOut,
  NotTrusted,  // no secure connection, or a certificate that can't be verified
  BadAnswer,   // it isn't HTTP, or endless
  Status,      // the server answered with a status of 400 or above
};

struct HttpAnswer {
  int status = 0;  // 0 when there was no answer
  HttpHeaders headers;
  std::string body;
  HttpFailure failure = HttpFailure::None;
  std::string error;  // one line for logs, empty without a failure

  bool IsOk() const { return failure == HttpFailure::None; }
  // The first header of this name, in any case; empty when there is none.
  std::string_view Header(std::string_view name) const;
};

class Http {
 public:
  // Follows redirects. Certificates are always verified.
  static Task<HttpAnswer> Send(HttpRequest request);
  // Gives up all requests that are under way, and whatever awaits them. For the program's end.
  static void Close();

  // For tests: answers every request in place of the network, in the next task phase.
  static void Serve(std::function<HttpAnswer(const HttpRequest&)> server);
};

}  // namespace engine
