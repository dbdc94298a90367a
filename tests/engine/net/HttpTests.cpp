/*
 * Sends real requests to small servers on this machine and checks the answers and the kinds of
 * failure. Server accepts connections on a thread of its own and hands each to a Talk function;
 * Hear, Say, Page and Saying are the pieces such functions are made of. Ask sends a request and
 * lets the host run until the answer is there. What a Talk function captures is shared with the
 * server's thread, so it has to be declared before the server and outlive it.
 */
#include "engine/net/Http.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <openssl/err.h>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "engine/base/Text.h"
#include "engine/testing/TestHost.h"

using namespace engine;
using testing::HasSubstr;

namespace {

// Says what it is told to, whatever it is asked, one connection after another.
class Server {
 public:
  using Talk = std::function<void(int connection)>;

  // The port stays 0, so the system picks a free one, and getsockname reads it back for Url. The
  // socket listens before the thread starts, so a client that comes early waits in the queue
  // instead of being refused.
  explicit Server(Talk talk) : m_socket(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{.sin_family = AF_INET};
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof address;
    bind(m_socket, reinterpret_cast<sockaddr*>(&address), length);
    listen(m_socket, 8);
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &length);
    m_port = ntohs(address.sin_port);
    m_thread = std::thread([this, talk = std::move(talk)] {
      // Ends when accept fails, which the destructor brings about.
      for (int connection; (connection = accept(m_socket, nullptr, nullptr)) >= 0;) {
        talk(connection);
        close(connection);
      }
    });
  }
  // The shutdown wakes the thread from accept, and only after the join is the socket closed, so
  // the thread never uses a number that was given away again. A Talk function still running has to
  // return first, or the join waits for it.
  ~Server() {
    shutdown(m_socket, SHUT_RDWR);
    m_thread.join();
    close(m_socket);
  }
  std::string Url(const char* scheme = "http") const {
    return Format("{0}://127.0.0.1:{1}/", scheme, m_port);
  }

 private:
  int m_socket;
  int m_port = 0;
  std::thread m_thread;
};

// A request's head and body.
std::string Hear(int connection) {
  std::string text;
  char buffer[4096];
  while (true) {
    const size_t head = text.find("\r\n\r\n");
    const size_t length = text.find("Content-Length: ");
    // 16 is the length of "Content-Length: ". A request without that header counts as having no
    // body.
    const size_t body = length == std::string::npos ? 0 : std::stoul(text.substr(length + 16));
    // The 4 are the blank line's characters: a head of 100 with a body of 5 is complete at 109.
    if (head != std::string::npos && text.size() >= head + 4 + body) return text;
    const ssize_t count = read(connection, buffer, sizeof buffer);
    // The other side has closed or failed, so what came so far has to do.
    if (count <= 0) return text;
    text.append(buffer, static_cast<size_t>(count));
  }
}
void Say(int connection, std::string_view text) {
  while (!text.empty()) {
    // Without MSG_NOSIGNAL a client that hung up would end the whole test program by a signal. One
    // call may send just a part, hence the loop.
    const ssize_t count = send(connection, text.data(), text.size(), MSG_NOSIGNAL);
    if (count <= 0) return;
    text.remove_prefix(static_cast<size_t>(count));
  }
}
std::string Page(std::string_view body) {
  return Format("HTTP/1.1 200 OK\r\nX-Kind: page\r\nContent-Length: {0}\r\n\r\n{1}", body.size(), body);
}
Server::Talk Saying(std::string text) {
  return [text = std::move(text)](int connection) {
    // The request is read first because closing a connection with unread bytes can reset it and
    // lose the answer.
    Hear(connection);
    Say(connection, text);
  };
}

HttpAnswer Ask(TestHost& host, HttpRequest request) { return host.Await(Http::Send(std::move(request))); }

}  // namespace

TEST(Http, SendsMethodHeadersInOrderAndBody) {
  TestHost host;
  std::string heard;
  const Server server([&](int connection) {
    // Stored before the answer is sent, so it is complete once Ask returns.
    heard = Hear(connection);
    Say(connection, Page("fine"));
  });
  const HttpAnswer answer = Ask(host, {.method = "POST",
                                       .url = server.Url(),
                                       .headers = {{"session", "1"}, {"nonce", "x\r\nevil: 1"}, {"auth", ""}},
                                       .body = std::string("{\0}", 3)});
  EXPECT_TRUE(answer.IsOk()) << answer.error;
  EXPECT_EQ(answer.status, 200);
  EXPECT_EQ(answer.body, "fine");
  EXPECT_EQ(answer.Header("x-kind"), "page");
  EXPECT_TRUE(heard.starts_with("POST / HTTP/1.1\r\n")) << heard;
  // The line break inside the value is taken out, so "evil" can't become a header of its own. An
  // empty value is still sent, as a bare "auth:".
  EXPECT_THAT(heard, HasSubstr("\r\nsession: 1\r\nnonce: xevil: 1\r\nauth:\r\n"));
  // The body has a zero byte in its middle, so its length is given: 4 for the blank line and 3 for
  // the body.
  EXPECT_TRUE(heard.ends_with(std::string("\r\n\r\n{\0}", 7))) << heard;

  Ask(host, {.method = "DELETE", .url = server.Url()});
  EXPECT_TRUE(heard.starts_with("DELETE / ")) << heard;

  // Begins at a value that is no percentage, so silence can't pass for progress.
  int percent = -1;
  Ask(host, {.method = "POST",
             .url = server.Url(),
             .file = HttpFile{"uploadFile", "Game.sav", "saved"},
             .onProgress = [&](int now) { percent = now; }});
  EXPECT_THAT(heard, HasSubstr("name=\"uploadFile\"; filename=\"Game.sav\""));
  EXPECT_THAT(heard, HasSubstr("\r\n\r\nsaved\r\n"));
  EXPECT_EQ(percent, 100);
}

TEST(Http, EveryFailureIsTold) {
  TestHost host;
  const auto failure = [&](const std::string& url) {
    const HttpAnswer answer = Ask(host, {.url = url, .timeout = 0.1});
    EXPECT_FALSE(answer.error.empty());
    return answer.failure;
  };
  const Server missing(Saying("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone"));
  const HttpAnswer answer = Ask(host, {.url = missing.Url()});
  // A bad status is a failure, yet the status and the body still reach the caller.
  EXPECT_EQ(answer.failure, HttpFailure::Status);
  EXPECT_EQ(answer.status, 404);
  EXPECT_EQ(answer.body, "gone");
  EXPECT_EQ(answer.error, "HTTP/1.1 404 Not Found");

  const Server rubbish(Saying("&%$!\n\n"));
  EXPECT_EQ(failure(rubbish.Url()), HttpFailure::BadAnswer);
  // Closes each connection without a word.
  const Server gone([](int) {});
  EXPECT_EQ(failure(gone.Url()), HttpFailure::NoConnection);
  // Promises 100 bytes, sends 4 and closes.
  const Server cut(Saying("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf"));
  EXPECT_EQ(failure(cut.Url()), HttpFailure::NoConnection);
  const Server circle(Saying("HTTP/1.1 302 Found\r\nLocation: /\r\nContent-Length: 0\r\n\r\n"));
  // Whether a limit of redirects or the timeout ends the circle is left open.
  EXPECT_NE(failure(circle.Url()), HttpFailure::None);
  // The server lives only to the end of this statement, so its port is closed when the address is
  // used.
  const std::string closed = Server(Saying("")).Url();
  EXPECT_EQ(failure(closed), HttpFailure::NoConnection);
  EXPECT_EQ(failure("not a url"), HttpFailure::BadAddress);
  EXPECT_EQ(failure("file:///etc/hostname"), HttpFailure::BadAnswer);
  // Names under .invalid are reserved and never resolve.
  EXPECT_THAT(Ask(host, {.url = "http://no-such-host.invalid/"}).error,
              HasSubstr("Cannot resolve destination host"));
}

// It trickles, so that there is never a long silence.
TEST(Http, ASlowServerRunsIntoTheTimeoutWhileFramesGoOn) {
  TestHost host;
  const Server server([](int connection) {
    Say(connection, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n");
    // Fifteen pauses of 10 milliseconds make at least 150, three times the timeout of 50. The
    // whole request has to be limited, not the silence between two bytes.
    for (int i = 0; i < 15; ++i) {
      Say(connection, ".");
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
  });
  const auto begin = std::chrono::steady_clock::now();
  const auto task = Http::Send({.url = server.Url(), .timeout = 0.05});
  // Send has to return at once and not sit out the timeout.
  EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::milliseconds(50));
  host.Step();
  ASSERT_TRUE(task.IsDone());
  EXPECT_EQ(task.Result().failure, HttpFailure::TimedOut);
}

TEST(Http, NobodyWaitsForASilentServerWhenTheProgramEnds) {
  const auto begin = std::chrono::steady_clock::now();
  std::atomic<bool> closed = false;
  const Server server([&](int) {
    while (!closed) std::this_thread::sleep_for(std::chrono::milliseconds(5));
  });
  {
    TestHost host;
    Http::Send({.url = server.Url(), .timeout = 5});
    // Must give up the open request instead of waiting out its 5 seconds, which the limit of 3
    // below would show.
    Http::Close();
  }
  // Has to come before the server is destroyed, since its thread leaves the loop only then and the
  // destructor joins it.
  closed = true;
  EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(3));
}

TEST(Http, FollowsRedirectsAndTakesBigAnswers) {
  TestHost host;
  const std::string big(5 << 20, 'x');
  const Server server([&](int connection) {
    // One function plays both pages: the first request gets the redirect, the one for /new the 5
    // MiB.
    const bool moved = Hear(connection).starts_with("GET /new ");
    Say(connection, moved
                        ? Page(big)
                        : "HTTP/1.1 302 Found\r\nLocation: /new\r\nX-Old: 1\r\nContent-Length: 3\r\n\r\nold");
  });
  const HttpAnswer answer = Ask(host, {.url = server.Url()});
  EXPECT_TRUE(answer.IsOk()) << answer.error;
  EXPECT_TRUE(answer.body == big);
  // Headers of the redirect must not be mixed into the final answer.
  EXPECT_EQ(answer.Header("X-Old"), "");
}

// Anybody can make a certificate for 127.0.0.1.
TEST(Http, RefusesACertificateThatNobodyVouchesFor) {
  TestHost host;
  EVP_PKEY* key = EVP_EC_gen("P-256");
  X509* certificate = X509_new();
  // Valid from a minute ago until an hour from now, so the dates give no reason to refuse it.
  X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
  X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
  X509_set_pubkey(certificate, key);
  X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC,
                             reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
  // Issuer and subject are the same, so the certificate vouches for itself. The signature covers
  // these fields and therefore comes last.
  X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
  X509_sign(certificate, key, EVP_sha256());
  SSL_CTX* context = SSL_CTX_new(TLS_server_method());
  SSL_CTX_use_certificate(context, certificate);
  SSL_CTX_use_PrivateKey(context, key);
  {
    bool heard = false;
    const Server server([&](int connection) {
      SSL* ssl = SSL_new(context);
      SSL_set_fd(ssl, connection);
      char buffer[100];
      // True only if the client accepted the certificate and then sent something of its request.
      heard = SSL_accept(ssl) == 1 && SSL_read(ssl, buffer, sizeof buffer) > 0;
      SSL_free(ssl);
      ERR_clear_error();
    });
    EXPECT_EQ(Ask(host, {.url = server.Url("https")}).failure, HttpFailure::NotTrusted);
    EXPECT_FALSE(heard);
  }
  // The block above has ended the server and its thread, which needed the context until then.
  SSL_CTX_free(context);
  X509_free(certificate);
  EVP_PKEY_free(key);
}

TEST(Http, TestsCanStandInForTheNetwork) {
  TestHost host;
  Http::Serve(
      [](const HttpRequest& request) { return HttpAnswer{.status = 200, .body = request.url + "!"}; });
  // The answer repeats the address that was asked for, so it can only come from the function
  // above.
  EXPECT_EQ(Ask(host, {.url = "http://game.example/"}).body, "http://game.example/!");
}
