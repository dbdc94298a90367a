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
  ASSERT_TRUE(
      ParseInt(address.substr(address.rfind(':') + 1, address.size() - address.rfind(':') - 2), port));
  sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port))};
  place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  std::vector<int> silent;
  for (int i = 0; i < 20; ++i) {
    silent.push_back(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0));
    ASSERT_EQ(connect(silent.back(), reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
  }
  EXPECT_EQ(host.LogIn(), 200);
  char none;
  EXPECT_EQ(recv(silent.back(), &none, 1, MSG_DONTWAIT), -1) << "they had to give up first";
  for (const int file : silent) close(file);

  const HttpRequest flood{.method = "PUT", .url = address + "storage/a", .body = std::string(17 << 20, 'x')};
  EXPECT_EQ(host.Await(Http::Send(flood)).status, 413);
}

// As a web page does whose name has come to lead to this machine.
TEST(GameServer, RefusesWhoAsksForAnotherHost) {
  OnlineStage host;
  const std::string& address = host.server->Address();
  const std::string port = address.substr(address.rfind(':'), address.size() - address.rfind(':') - 1);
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
      EXPECT_EQ(host.Await(Http::Send(request)).status != 421, isLocal) << name << " " << door;
    }
  EXPECT_EQ(host.LogIn(), 200);
}

TEST(GameServer, AGiftThatWasTakenOnAFullDiskIsKeptOnceThereIsRoom) {
  struct FullDisk : SaveFiles {
    void Write(const std::string&, const std::string&) override { throw std::runtime_error("it is full"); }
  } disk;
  OnlineStage host;
  const std::string file = Application::DataFolder() + "/server/10001.json";
  std::filesystem::create_directories(file + ".new");  // so it can't be written
  ASSERT_EQ(host.LogIn(), 200);
  const auto findMail = [&] {
    EXPECT_TRUE(host.RunUntil([] { return EmailManager::Instance().GetEmailsCount() == 1; }));
    return EmailManager::Instance().SeekEmail(0);
  };
  const int mail = findMail().id;
  SaveFiles::Use(&disk);
  host.Await(EmailManager::Instance().PatchAttachEmail({mail}, [](const auto&) {
    GameDataTool::AddCoin(200, PropComeFromType::Mail);
    GameDataTool::Save(false);
  }));
  const int coins = GameDataTool::GetCoin();

  SaveFiles::Use(&host.files);
  std::filesystem::remove(file + ".new");
  host.Step(31);  // a heartbeat comes
  EXPECT_TRUE(host.RunUntil([&] { return std::filesystem::exists(file); }));
  host.Restart();
  ASSERT_EQ(host.LogIn(), 200);
  EXPECT_EQ(findMail().status, EmailManager::Claimed);
  EXPECT_EQ(GameDataTool::GetCoin(), coins);
  host.TakeLog();
}
