/*
 * Holds the preferences in memory, in one map for each type, and keeps a JSON file in step with
 * them. The first access reads the file and later ones use the copy, while a change writes the
 * whole file again before the call returns. A reset of the world drops only the copy, so the next
 * access reads the file anew.
 */
#include "engine/device/Preferences.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

struct Stored {
  OrderedMap<std::string, int> ints;
  OrderedMap<std::string, float> floats;
  OrderedMap<std::string, std::string> texts;
  FIELDS(Stored, ints, floats, texts)
};

std::string Path() { return Application::DataFolder() + "/preferences.json"; }

Stored Load() {
  Stored stored;
  try {
    if (const auto text = ReadFile(Path())) FromJson(*text, stored);
  } catch (const JsonError& error) {
    Log::Warning("The preferences begin anew, since they can't be read: {0}", error.what());
  }
  return stored;
}

std::optional<Stored> g_stored;  // none until first asked for
AT_START(World::OnReset([] { g_stored.reset(); }));

Stored& All() {
  if (!g_stored) g_stored = Load();
  return *g_stored;
}

void Save() {
  // A failed write is only logged: the copy in memory keeps the new value, and the next change
  // tries to write everything again.
  if (!WriteFile(Path(), ToJson(All()))) Log::Error("The preferences can't be written to {0}", Path());
}

// Clears the key in all three maps, so that a value of another type replaces the old one: after
// SetInt("a", 1) and SetText("a", "x"), GetInt("a") gives its default.
void Forget(const std::string& key) {
  All().ints.Remove(key);
  All().floats.Remove(key);
  All().texts.Remove(key);
}

template <class V>
void Set(OrderedMap<std::string, V>& values, const std::string& key, const V& value) {
  const V* old = values.Find(key);
  // Setting the same value again costs no write to the disk.
  if (old && *old == value) return;
  Forget(key);
  values[key] = value;
  Save();
}

template <class V>
V Get(const OrderedMap<std::string, V>& values, const std::string& key, const V& absent) {
  const V* value = values.Find(key);
  return value ? *value : absent;
}

}  // namespace

int Preferences::GetInt(const std::string& key, int absent) { return Get(All().ints, key, absent); }
float Preferences::GetFloat(const std::string& key, float absent) { return Get(All().floats, key, absent); }
std::string Preferences::GetText(const std::string& key, const std::string& absent) {
  return Get(All().texts, key, absent);
}

void Preferences::SetInt(const std::string& key, int value) { Set(All().ints, key, value); }
void Preferences::SetFloat(const std::string& key, float value) { Set(All().floats, key, value); }
void Preferences::SetText(const std::string& key, const std::string& value) { Set(All().texts, key, value); }

bool Preferences::Has(const std::string& key) {
  return All().ints.Contains(key) || All().floats.Contains(key) || All().texts.Contains(key);
}

void Preferences::Remove(const std::string& key) {
  if (!Has(key)) return;
  Forget(key);
  Save();
}

void Preferences::RemoveAll() {
  All() = {};
  Save();
}

}  // namespace engine
