/*
 * Answers storage requests from files below one folder. LendToken hands out a new token and keeps
 * just its digest, with the player and the expiry. Answer finds the loan by the same digest,
 * checks that the path is the player's, and then reads, writes or copies. Both hold the mutex
 * throughout, and Read and Write count on that.
 */
#include "gameserver/service/Storage.h"

#include <ctime>

#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "engine/net/Crypto.h"

namespace game {

namespace {

constexpr int kOk = 200, kBadRequest = 400, kForbidden = 403, kNotFound = 404, kFailed = 500;

// The player's own objects are named "7_GameData.sav", and their backups "1700000000_7_GameData.sav".
bool MayUse(int uid, const std::string& path) {
  const auto parts = Split(path, '/');
  const auto isOdd = [](std::string_view part) {
    return part.empty() || part == "." || part == ".." || part.find('\0') != std::string_view::npos;
  };
  // The leading slash makes the first part empty, and a bucket and a key must follow. Odd parts
  // are refused because the path is appended to the folder as it stands, and ".." would lead out
  // of it.
  if (parts.size() < 3 || !parts[0].empty() || std::any_of(parts.begin() + 1, parts.end(), isOdd))
    return false;
  const auto words = Split(parts.back(), '_');
  // In a "_Backup" folder the time comes first, so the uid is the second word. Something must
  // follow it: for player 7, "7_GameData.sav" fits but "7" alone doesn't.
  const size_t owner = parts[parts.size() - 2].ends_with("_Backup") ? 1 : 0;
  return words.size() > owner + 1 && words[owner] == ToText(uid);
}

std::string HttpDate(int64_t unixSeconds) {
  const std::time_t time = unixSeconds;
  std::tm date{};
  char text[40];
  // The braces are evaluated from left to right and before the string is built, so the text is
  // already filled when it is copied.
  return {text, std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S GMT", gmtime_r(&time, &date))};
}

}  // namespace

std::string Storage::LendToken(int uid, int64_t now) {
  const std::lock_guard lock(m_mutex);
  // Expired loans are swept out only here, so Answer must still compare the expiry itself.
  std::erase_if(m_loans, [now](const auto& loan) { return loan.second.expiry <= now; });
  const std::string token = NewGuid();
  m_loans[Md5(token)] = {uid, now + kTokenLife};
  return token;
}

HttpAnswer Storage::Answer(const HttpRequest& request, int64_t now) {
  const std::lock_guard lock(m_mutex);
  const HttpAnswer asked{.headers = request.headers};
  const auto loan = m_loans.find(Md5(asked.Header("x-amz-security-token")));
  if (loan == m_loans.end() || loan->second.expiry <= now || !MayUse(loan->second.uid, request.url))
    return {.status = kForbidden};
  // Whatever isn't a PUT is read, so a HEAD gets the content in its answer too.
  if (request.method != "PUT") return Read(request.url);
  const std::string source(asked.Header("x-amz-copy-source"));
  if (source.empty()) return Write(request.url, request.headers, request.body, now);
  if (!MayUse(loan->second.uid, source)) return {.status = kForbidden};
  if (source == request.url) return {.status = kBadRequest};
  const HttpAnswer original = Read(source);
  // A copy takes the metadata of the original, not that of the request, and gets a new
  // Last-Modified.
  return original.status == kOk ? Write(request.url, original.headers, original.body, now) : original;
}

// An object is one file, so that it changes as a whole: a line for each header, an empty line, the content.
HttpAnswer Storage::Read(const std::string& path) const {
  const std::optional<std::string> file = ReadFile(m_folder + path);
  if (!file) return {.status = kNotFound};
  // The first empty line ends the headers; the content may have more of them.
  const size_t end = file->find("\n\n");
  if (end == std::string::npos) return {.status = kFailed};
  HttpAnswer answer{.status = kOk, .body = file->substr(end + 2)};
  for (const auto& line : Split(std::string_view(*file).substr(0, end), '\n')) {
    const size_t colon = line.find(':');
    answer.headers.emplace_back(line.substr(0, colon), line.substr(colon + 1));
  }
  return answer;
}

HttpAnswer Storage::Write(const std::string& path, const HttpHeaders& headers, const std::string& content,
                          int64_t now) const {
  std::string file = "Last-Modified:" + HttpDate(now) + "\n";
  // Other headers aren't kept. A line break in a value would start a false header or end the
  // headers too early when the file is read.
  for (const auto& [name, value] : headers)
    if (ToLower(name).starts_with("x-amz-meta-") && value.find('\n') == std::string::npos)
      file += name + ":" + value + "\n";
  return {.status = WriteFile(m_folder + path, file + "\n" + content) ? kOk : kFailed};
}

}  // namespace game
