// A client of an object store that speaks the S3 protocol. Each operation is one signed request.
#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/net/Http.h"

namespace game {

// What the store knows of an object.
struct StoredObjectMetadata {
  int64_t lastModified = 0;  // in Unix seconds
  OrderedMap<std::string, std::string> pairs;

  static StoredObjectMetadata Of(const HttpAnswer& answer);
};

struct ObjectStore {
  using Pairs = OrderedMap<std::string, std::string>;
  using OnProgress = std::function<void(int percent)>;

  std::string endpoint, bucket, region;
  std::string accessKeyID, accessKeySecret, securityToken;

  Task<HttpAnswer> Put(const std::string& key, std::string content, const Pairs& pairs,
                       OnProgress onProgress) const;
  Task<HttpAnswer> Get(const std::string& key, OnProgress onProgress) const;
  Task<HttpAnswer> Head(const std::string& key) const;
  Task<HttpAnswer> Copy(const std::string& fromKey, const std::string& toKey) const;

 private:
  std::string PathOf(const std::string& key) const;
  HttpRequest Request(const char* method, const std::string& key) const;
};

}  // namespace game
