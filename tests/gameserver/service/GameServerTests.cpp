/*
 * Runs the game against a real local server and disturbs one of the two: silent connections, an
 * oversized body, foreign host names and disks without room. The requests go through the stage's
 * HTTP client or the game's own managers, except for the silent connections, which are plain
 * sockets. Restarting the stage between steps shows what was really stored, as memory alone
 * doesn't survive it. A blocked disk is imitated either by save files that throw or by a folder
 * that takes the name of the file to be written.
 */
#include "gameserver/service/GameServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>

#include "engine/net/Http.h"
#include "tests/online/OnlineStage.h"

using namespace game;

TEST(GameServer, NeitherSilenceNorFloodsStopIt) {
  OnlineStage host;
  const std::string& address = host.server->Address();
  int port = 0;
  // The address ends in a port and one more character, a slash, so the digits are what lies
  // between the last colon and that.
  ASSERT_TRUE(
      ParseInt(address.substr(address.rfind(':') + 1, address.size() - address.rfind(':') - 2), port));
  sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port))};
  place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  std::vector<int> silent;
  // These connect and send nothing, each holding a place that a server with few workers would wait
  // on.
  for (int i = 0; i < 20; ++i) {
    silent.push_back(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0));
    ASSERT_EQ(connect(silent.back(), reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
  }
  EXPECT_EQ(host.LogIn(), 200);
  char none;
  // A result of -1 means that the connection is open and has no data. A 0 would mean that the
  // server had closed it, and the login would have proved nothing.
  EXPECT_EQ(recv(silent.back(), &none, 1, MSG_DONTWAIT), -1) << "they had to give up first";
  for (const int file : silent) close(file);

  // 17 MiB, which is answered with "content too large" rather than being stored.
  const HttpRequest flood{.method = "PUT", .url = address + "storage/a", .body = std::string(17 << 20, 'x')};
  EXPECT_EQ(host.Await(Http::Send(flood)).status, 413);
}

// As a web page does whose name has come to lead to this machine.
TEST(GameServer, RefusesWhoAsksForAnotherHost) {
  OnlineStage host;
  const std::string& address = host.server->Address();
  const std::string port = address.substr(address.rfind(':'), address.size() - address.rfind(':') - 1);
  // Upper and lower case are the same and the port may be missing, but the whole name has to
  // match: one that merely begins with a local name is refused, as is an empty one.
  const std::pair<std::string, bool> names[] = {{"127.0.0.1" + port, true},
                                                {"LocalHost" + port, true},
                                                {"localhost", true},
                                                {"evil.example" + port, false},
                                                {"localhost.evil.example", false},
                                                {"127.0.0.1.evil.example", false},
                                                {"", false}};
  for (const auto& [name, isLocal] : names)
    for (const char* door : {"privacy", "app/ip", "storage/a/1_a"}) {
      const HttpRequest request{.url = address + door, .headers = {{"Host", name}}};
      // 421 is the refusal for a wrong host. Other statuses count as let in, as not each path has
      // to succeed here.
      EXPECT_EQ(host.Await(Http::Send(request)).status != 421, isLocal) << name << " " << door;
    }
  EXPECT_EQ(host.LogIn(), 200);
}

// Either side may find no room, and the game may be killed at any moment.
TEST(GameServer, AFullDisksGiftWaitsUntilBothSidesCanKeepIt) {
  struct FullDisk : SaveFiles {
    void Write(const std::string&, const std::string&) override { throw std::runtime_error("it is full"); }
  } disk;
  OnlineStage host;
  ASSERT_EQ(host.LogIn(), 200);
  // The server writes the ".new" file first, so a folder of that name keeps the player's file from
  // being written.
  const std::string file = Application::DataFolder() + "/server/10001.json", block = file + ".new";
  // Tries both ways of taking the same mail. A gift that is given may therefore add 200 just once,
  // not 400, and a refused one adds nothing.
  const auto claim = [&](bool isGiven) {
    const int coins = GameDataTool::GetCoin();
    host.Await(EmailManager::Instance().GetAllEmail());
    const int mail = EmailManager::Instance().SeekEmail(0).id;
    const auto give = [] {
      GameDataTool::AddCoin(200, PropComeFromType::Mail);
      GameDataTool::Save(false);
    };
    host.Await(EmailManager::Instance().AttachEmail(mail, give));
    host.Await(EmailManager::Instance().PatchAttachEmail({mail}, [&](const auto& mails) {
      if (!mails.empty()) give();
    }));
    EXPECT_EQ(GameDataTool::GetCoin(), coins + 200 * isGiven);
  };
  // First the game's disk is full, then the server's. Whichever it is, the restart must bring back
  // a state in which the mail can still be claimed.
  for (const bool isServers : {false, true}) {
    SCOPED_TRACE(isServers);
    isServers ? void(std::filesystem::create_directory(block)) : SaveFiles::Use(&disk);
    claim(false);
    std::filesystem::remove(block);
    host.Restart();
    ASSERT_EQ(host.LogIn(), 200);
  }
  claim(true);
  const int coins = GameDataTool::GetCoin();
  // The coins have to come from the files now, and the mail must not pay a second time after that.
  host.Restart();
  ASSERT_EQ(host.LogIn(), 200);
  EXPECT_EQ(GameDataTool::GetCoin(), coins);
  claim(false);
  host.TakeLog();
}

TEST(GameServer, AnAccountThatBeganOnAFullDiskIsKeptOnceThereIsRoom) {
  // Two occasions make up for the failed write: the heartbeat, due within the 31 seconds, and the
  // pause of the game.
  for (const bool isHeartbeatDue : {true, false}) {
    SCOPED_TRACE(isHeartbeatDue);
    OnlineStage host;
    const std::string file = Application::DataFolder() + "/server/10001.json";
    std::filesystem::create_directories(file + ".new");  // so it can't be written
    ASSERT_EQ(host.LogIn(), 200);
    std::filesystem::remove(file + ".new");
    if (isHeartbeatDue)
      host.Step(31);
    else
      World::Get().SetApplicationPaused(true);  // as when the game ends
    // Waits for the file before the restart, or the new login would find no account and create
    // one.
    EXPECT_TRUE(host.RunUntil([&] { return std::filesystem::exists(file); }));
    host.Restart();
    EXPECT_EQ(host.LogIn(), 200);
    host.TakeLog();
  }
}
