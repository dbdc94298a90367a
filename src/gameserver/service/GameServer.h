// A stand-in for the game server, which isn't ours to run. It speaks the same protocol over HTTP on this
// machine, and checks signatures, sessions and encryption as the real one would:
//
//   GameServer server(folder);                                    // on a free port
//   ServerManager::Instance().UseAddress(server.Address());
//   server.Disturb("LoginRequest", {.status = 503});              // the next one goes wrong
//
// It serves until it is destroyed; another one with the same folder goes on where it stopped.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "online/messages/MailMessages.h"

namespace game {

// What happens to a request. It has been carried out all the same, unless it is refused.
struct Trouble {
  double delay = 0;                 // seconds until the answer
  int status = 200;                 // of HTTP
  std::optional<int> code;          // refuses it with this code of ServerError; the store, with this status
  std::optional<std::string> body;  // says this in place of an answer
};

class GameServer {
 public:
  // Main thread, with the table ServerConfig loaded. Throws std::runtime_error when the port is taken; 0
  // takes a free one.
  explicit GameServer(std::string folder, int port = 0);
  ~GameServer();

  const std::string& Address() const;  // such as "http://127.0.0.1:8642/"
  // By the name of its record; "Storage" for those to the object store.
  void Disturb(const std::string& request, Trouble trouble, int times = 1);
  void SendMail(int uid, EmailGetResponse::Data mail);
  // Its clock gains this on the real one.
  void ShiftClock(int seconds);

 private:
  class Door;
  std::unique_ptr<Door> m_door;
};

}  // namespace game
