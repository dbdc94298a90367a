// What can be loaded from data/ by its address.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/ClassInfo.h"

namespace engine {

// Base of everything that is loaded: texts, data assets, object templates, sprites, clips, graphs.
class Asset {
 public:
  virtual ~Asset() = default;
  const std::string& Address() const { return m_address; }
  // The file's name without folder and ending.
  const std::string& Name() const { return m_name; }

 private:
  friend class Assets;
  std::string m_address;
  std::string m_name;
};

// A file's text as it stands: tables, maps.
class TextAsset : public Asset {
 public:
  std::string text;
};

// A record of designers' values, written in YAML. A subclass declares its fields with FIELDS and is registered
// with REGISTER_ASSET in its .cpp file; the file's first line names the class: "class: FontRegistry".
// Loaded data assets are shared; whoever wants to change one copies it.
class DataAsset : public Asset {
 public:
  // After its fields have been read.
  virtual void OnLoad() {}
};

}  // namespace engine
