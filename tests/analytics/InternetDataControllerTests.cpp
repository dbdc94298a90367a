/*
 * Checks the telemetry from the outside. The first test runs a small HTTP server on a thread of
 * its own, which keeps each post until the test takes it while running the stage. The second
 * dispatches the events of a level and unpacks the record they leave, byte by byte. Both use the
 * controller's single instance and call its Init before they send anything.
 */
#include <gmock/gmock.h>
#include <httplib.h>
#include <zlib.h>

#include <thread>

#include "analytics/InternetDataController.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/net/Crypto.h"
#include "level/SettlementResult.h"
#include "tests/online/OnlineStage.h"

using namespace game;
using testing::HasSubstr;

namespace {

// Keeps what is posted to it, as "target text".
class Listener {
 public:
  Listener() {
    m_server.Post(".*", [this](const httplib::Request& request, httplib::Response&) {
      // This runs on the server's thread while Next reads the list on the test's.
      const std::lock_guard lock(m_mutex);
      // The target keeps its escapes, so a%26b stays as it was sent, but the body is decoded.
      m_posts.push_back(request.target + " " + httplib::detail::decode_url(request.body, true));
    });
    m_server.set_keep_alive_max_count(1);
    // The socket is bound before the thread starts, so the port is known when Address is asked
    // for.
    m_port = m_server.bind_to_any_port("127.0.0.1");
    m_thread = std::thread([this] { m_server.listen_after_bind(); });
    while (!m_server.is_running()) std::this_thread::yield();
  }
  ~Listener() {
    // Stopping makes the listening call return; without it the join would wait forever.
    m_server.stop();
    m_thread.join();
  }

  std::string Address() const { return "http://127.0.0.1:" + std::to_string(m_port); }
  std::string Next(OnlineStage& stage) {
    std::string post;
    stage.RunUntil([&] {
      const std::lock_guard lock(m_mutex);
      // Empties the whole list but returns its first post, so others that have arrived by then are
      // dropped.
      if (!m_posts.empty()) post = std::exchange(m_posts, {}).front();
      return !post.empty();
    });
    return post;
  }

 private:
  httplib::Server m_server;
  int m_port = 0;
  std::thread m_thread;
  std::mutex m_mutex;
  std::vector<std::string> m_posts;
};

std::string Gunzip(std::string packed) {
  std::string bytes(1000, '\0');
  z_stream stream{.next_in = reinterpret_cast<Bytef*>(packed.data()),
                  .avail_in = static_cast<uInt>(packed.size()),
                  .next_out = reinterpret_cast<Bytef*>(bytes.data()),
                  .avail_out = static_cast<uInt>(bytes.size())};
  // The 16 on top of the window bits makes zlib expect a gzip header.
  inflateInit2(&stream, MAX_WBITS + 16);
  // Z_FINISH needs room for the whole output at once: the record has 256 bytes, the buffer 1000.
  EXPECT_EQ(inflate(&stream, Z_FINISH), Z_STREAM_END);
  inflateEnd(&stream);
  return bytes.substr(0, stream.total_out);
}

}  // namespace

TEST(InternetDataController, PostsErrorsOfAnyThreadAndValidJson) {
  OnlineStage stage;
  Listener listener;
  InternetDataController& telemetry = InternetDataController::Instance();
  telemetry.Init(listener.Address());

  // Joined at once, so this error is logged before the second one.
  std::thread([] { Log::Error("first & worst"); }).join();
  // Neither the warning nor the exception may turn up in the report.
  Log::Warning("no error");
  Log::Exception("thrown");
  Log::Error("second");
  stage.TakeLog();
  telemetry.ErrorReport("a&b");
  EXPECT_EQ(listener.Next(stage),
            "/ErrorReport/Report?ticket=a%26b&name=0&internetVersion=6 first & worst\r\n#-#second\r\n#-#");

  Time::SetZoneOffset(3600);
  EventManager::Instance().DispatchEvent(
      DataEvent::SendMetaData,
      MetaValues{
          {"zone", 1}, {"a\"b", std::string("\\")}, {"on", true}, {"none", {}}, {"list", std::vector{1, 2}}});
  EXPECT_THAT(
      listener.Next(stage),
      HasSubstr(
          R"(/MetaDataJson?internetVersion=6 {"zone":"9","a\"b":"\\","on":true,"none":null,"list":[1,2],"version":)"));
}

TEST(InternetDataController, RecordsTheLastLevelBegunUntilItIsWon) {
  OnlineStage stage;
  InternetDataController::Instance().Init("http://127.0.0.1");
  EventManager& bus = EventManager::Instance();
  bus.DispatchEvent(DataEvent::LevelInit);
  bus.DispatchEvent(DataEvent::FreshEnemy);
  bus.DispatchEvent(DataEvent::LevelInit);
  bus.DispatchEvent(DataEvent::ReduceCandy, 257);
  bus.DispatchEvent(DataEvent::killEnemy, 0x01020304);
  bus.DispatchEvent(DataEvent::Win, SettlementResult{.LeftCandyCount = 7, .ComboCount = 5, .Score = 6});

  // The kill's 0x01020304 is stored with its lowest byte first, as 4, 3, 2, 1. Near the end come
  // the win's combo 5, score 6 and candy 7 in four bytes each; the last one's upper bytes are
  // zeros added by the resize.
  std::string expected{0, -2, 0, 1, 1, 3, 4, 3, 2, 1, 10, 5, 0, 0, 0, 6, 0, 0, 0, 7};
  expected.resize(256);
  EXPECT_EQ(Gunzip(*FromBase64(InternetDataController::Instance().WonRecord())), expected);

  bus.DispatchEvent(DataEvent::Cost, 5);
  EXPECT_TRUE(stage.Logged("onCost"));
}
