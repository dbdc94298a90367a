/*
 * Keeps material values in a short list that is searched by number, after a table shared by all
 * materials has turned the name into that number. Reading an asset fills the list through the same
 * setters that other code uses. The default material and the global values are statics, which go
 * back to their initial state when the world resets.
 */
#include "engine/picture/Material.h"

#include "engine/picture/Texture.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_ASSET(Material)

namespace {

struct Description {
  std::string shader = "Solid";
  int queue = 0;
  Color color, glow{0, 0, 0, 1};
  std::shared_ptr<Texture> texture;
  OrderedMap<std::string, float> numbers;
  OrderedMap<std::string, Color> colors;
  FIELDS(Description, shader, queue, color, glow, texture, numbers, colors)
};

struct Names {
  std::unordered_map<std::string, int> numbers{
      {"_Color", MaterialProperties::kColor},        {"_BaseColor", MaterialProperties::kColor},
      {"_MainColor", MaterialProperties::kColor},    {"_TintColor", MaterialProperties::kColor},
      {"_EmissionColor", MaterialProperties::kGlow}, {"_MainTex", MaterialProperties::kTexture},
      {"_BaseMap", MaterialProperties::kTexture},    {"_Cutoff", MaterialProperties::kEaten}};
  int next = MaterialProperties::kFirstFree;
};
}  // namespace

int MaterialProperties::NameNumber(std::string_view name) {
  static Names names;
  // next moves on only if the name was new: the first unknown name gets kFirstFree, which is 4,
  // the second gets 5. Names are not removed, so a number stays valid as long as the program runs.
  const auto [place, added] = names.numbers.try_emplace(std::string(name), names.next);
  if (added) ++names.next;
  return place->second;
}

const MaterialProperties::Entry* MaterialProperties::Find(std::string_view name) const {
  // An empty list answers without the table, so no string is built and the name isn't given a
  // number.
  return m_entries.empty() ? nullptr : FindNumber(NameNumber(name));
}

const MaterialProperties::Entry* MaterialProperties::FindNumber(int name) const {
  for (const Entry& entry : m_entries)
    if (entry.name == name) return &entry;
  return nullptr;
}

MaterialProperties::Entry& MaterialProperties::Make(std::string_view name) {
  // The cast only takes off the const that Find adds, as the list belongs to this object. The
  // reference returned here holds until the next entry is added, which may move the list.
  if (const Entry* entry = Find(name)) return const_cast<Entry&>(*entry);
  return m_entries.emplace_back(Entry{NameNumber(name), {}, nullptr});
}

float MaterialProperties::Float(std::string_view name) const {
  const Entry* entry = Find(name);
  return entry ? entry->value.x : 0;
}

Color MaterialProperties::GetColor(std::string_view name) const {
  const Entry* entry = Find(name);
  return entry ? Color{entry->value.x, entry->value.y, entry->value.z, entry->value.w} : Color();
}

Vec4 MaterialProperties::Vector(std::string_view name) const {
  const Entry* entry = Find(name);
  return entry ? entry->value : Vec4();
}

void MaterialProperties::SetTexture(std::string_view name, std::shared_ptr<Texture> value) {
  Make(name).texture = std::move(value);
}

void MaterialProperties::Clear() { m_entries.clear(); }

void MaterialProperties::Include(const MaterialProperties& other) {
  for (const Entry& entry : other.m_entries) {
    const auto same = std::find_if(m_entries.begin(), m_entries.end(),
                                   [&](const Entry& own) { return own.name == entry.name; });
    // An entry is replaced whole, value and texture together, so one that only holds a texture
    // also overwrites the value here.
    if (same == m_entries.end())
      m_entries.push_back(entry);
    else
      *same = entry;
  }
}

void Material::Read(AssetSource& source) {
  const auto description = source.As<Description>();
  shader = description.shader;
  queue = description.queue;
  // Later setters win: a _BaseColor among the colors has the same number as _Color and replaces
  // this one.
  SetColor("_Color", description.color);
  SetColor("_EmissionColor", description.glow);
  if (description.texture) SetTexture("_MainTex", description.texture);
  for (const auto& [name, value] : description.numbers) SetFloat(name, value);
  for (const auto& [name, value] : description.colors) SetColor(name, value);
}

const std::shared_ptr<Material>& Material::Default() {
  static const auto material = std::make_shared<Material>();
  // Registered once, at the first call. The object is overwritten in place, so pointers handed out
  // earlier stay good and see the default look again.
  [[maybe_unused]] static const bool reset = World::OnReset([] { *material = Material(); });
  return material;
}

MaterialProperties& Material::Globals() {
  static MaterialProperties globals;
  [[maybe_unused]] static const bool reset = World::OnReset([] { Globals().Clear(); });
  return globals;
}

}  // namespace engine
