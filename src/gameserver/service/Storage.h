// The stand-in server's object store: put, get, head and copy of the S3 protocol, on files in a folder. It
// checks the session token that it has lent, but no signatures.
#pragma once

#include <map>
#include <mutex>
#include <string>

#include "core/Game.h"
#include "engine/net/Http.h"

namespace game {

class Storage {
 public:
  static constexpr int kTokenLife = 900;  // seconds

  explicit Storage(std::string folder) : m_folder(std::move(folder)) {}

  // Both on any thread. A token opens the objects of one player.
  std::string LendToken(int uid, int64_t now);
  // The request's url is the path below the store's address, decoded: "/bucket/key".
  HttpAnswer Answer(const HttpRequest& request, int64_t now);

 private:
  struct Loan {
    int uid;
    int64_t expiry;
  };
  HttpAnswer Read(const std::string& path) const;
  HttpAnswer Write(const std::string& path, const HttpHeaders& headers, const std::string& content,
                   int64_t now) const;

  const std::string m_folder;
  std::mutex m_mutex;                   // guards the files too
  std::map<std::string, Loan> m_loans;  // by the token's digest
};

}  // namespace game
