/*
 * Turns each operation on the store into one HTTP request. Request fills in what they share: the
 * address, the token and the signing data. The operations add their own headers or body and return
 * the answer as it comes, so judging its status is the caller's part. The pairs that Put writes as
 * headers come back through StoredObjectMetadata::Of.
 */
#include "online/cloud/ObjectStore.h"

#include <ctime>

#include "engine/base/Text.h"
#include "engine/net/Crypto.h"

namespace game {

namespace {

constexpr std::string_view kMetaPrefix = "x-amz-meta-";

// "Sat, 26 Dec 2026 13:45:00 GMT"; 0 for anything else.
int64_t ParseHttpDate(const std::string& text) {
  std::tm date{};
  // The parse stops before " GMT", and timegm counts the rest as UTC: the example gives
  // 1798292700.
  return strptime(text.c_str(), "%a, %d %b %Y %H:%M:%S", &date) ? timegm(&date) : 0;
}

}  // namespace

StoredObjectMetadata StoredObjectMetadata::Of(const HttpAnswer& answer) {
  StoredObjectMetadata metadata{.lastModified = ParseHttpDate(std::string(answer.Header("Last-Modified")))};
  // Header names have no fixed case, so they are lowered first: "X-Amz-Meta-Level: 12" gives the
  // pair level, 12.
  for (const auto& [header, value] : answer.headers)
    if (const std::string name = ToLower(header); name.starts_with(kMetaPrefix))
      metadata.pairs[name.substr(kMetaPrefix.size())] = value;
  return metadata;
}

std::string ObjectStore::PathOf(const std::string& key) const {
  std::string path = "/" + EncodeUrl(bucket);
  for (const auto& part : Split(key, '/')) path += "/" + EncodeUrl(part);
  return path;
}

HttpRequest ObjectStore::Request(const char* method, const std::string& key) const {
  // PathOf begins with a slash, so one at the end of the endpoint is cut to avoid two in a row.
  const std::string root = endpoint.ends_with('/') ? endpoint.substr(0, endpoint.size() - 1) : endpoint;
  HttpRequest request{.method = method, .url = root + PathOf(key)};
  // S3 takes this word in place of the body's hash, so the content needn't be hashed for the
  // signature.
  request.headers = {{"x-amz-content-sha256", "UNSIGNED-PAYLOAD"}};
  if (!securityToken.empty()) request.headers.emplace_back("x-amz-security-token", securityToken);
  if (request.method == "PUT") request.headers.emplace_back("Content-Type", "application/octet-stream");
  request.signing = HttpSigning{region, "s3", accessKeyID, accessKeySecret};
  return request;
}

Task<HttpAnswer> ObjectStore::Put(const std::string& key, std::string content, const Pairs& pairs,
                                  OnProgress onProgress) const {
  HttpRequest request = Request("PUT", key);
  // An empty header would be signed but not sent, and the store would refuse it all.
  for (const auto& [name, value] : pairs)
    if (!value.empty()) request.headers.emplace_back(std::string(kMetaPrefix) + name, value);
  request.body = std::move(content);
  request.onProgress = std::move(onProgress);
  return Http::Send(std::move(request));
}

Task<HttpAnswer> ObjectStore::Get(const std::string& key, OnProgress onProgress) const {
  HttpRequest request = Request("GET", key);
  request.onProgress = std::move(onProgress);
  return Http::Send(std::move(request));
}

Task<HttpAnswer> ObjectStore::Head(const std::string& key) const { return Http::Send(Request("HEAD", key)); }

Task<HttpAnswer> ObjectStore::Copy(const std::string& fromKey, const std::string& toKey) const {
  HttpRequest request = Request("PUT", toKey);
  // The store copies by itself: the source goes in a header, and no body is sent.
  request.headers.emplace_back("x-amz-copy-source", PathOf(fromKey));
  return Http::Send(std::move(request));
}

}  // namespace game
