/*
 * Creates parameter records by class name and reads and writes their fields by name. All of it
 * rests on the type information that FIELDS and TILE_DATA declare in a record class, so the text
 * reader needs to know no class itself.
 */
#include "levelmap/files/TileData.h"

namespace game {

namespace {

template <class... Records>
std::shared_ptr<ATileDataBase> MakeTileData(std::string_view className) {
  std::shared_ptr<ATileDataBase> record;
  ((TypeOf<Records>().name == className && (record = std::make_shared<Records>())), ...);
  return record;
}

ATileDataBase::Value ParameterOf(const FieldInfo& field, const void* record) {
  const void* value = field.In(record);
  if (field.type().kind == TypeKind::Int) return *static_cast<const int*>(value);
  if (field.type().kind == TypeKind::Float) return *static_cast<const float*>(value);
  return *static_cast<const bool*>(value);
}

}  // namespace

std::shared_ptr<ATileDataBase> ATileDataBase::Create(std::string_view className) {
  // A class that isn't listed here can't be created from a map's text.
  return MakeTileData<SceneTrapItemData, TerminalItemData, SpawnItemData, PortalData, BuffTileData>(
      className);
}

OrderedMap<std::string, ATileDataBase::Value> ATileDataBase::GetParams() const {
  OrderedMap<std::string, Value> params;
  for (const FieldInfo& field : getType().fields)
    params[field.name] = ParameterOf(field, dynamic_cast<const void*>(this));
  return params;
}

void ATileDataBase::SetValue(std::string_view name, Value value) {
  void* record = dynamic_cast<void*>(this);
  const FieldInfo* field = getType().FindField(name);
  // An int field refuses 1.0f, because the variant's index differs. Only this check makes the cast
  // below fit the field.
  if (!field || ParameterOf(*field, record).index() != value.index()) return;
  std::visit([&]<class T>(T given) { *static_cast<T*>(field->In(record)) = given; }, value);
}

std::string ATileDataBase::GetWholeFieldName(std::string_view shortName) const {
  // Short names and fields are matched by place alone, so their orders must agree: "LkID" is
  // second in PortalData, and so is LinkID.
  for (size_t i = 0; i < ShortNames().size(); ++i)
    if (ShortNames()[i] == shortName) return getType().fields[i].name;
  return "";
}

std::string ATileDataBase::GetLightweightFieldName(std::string_view wholeName) const {
  for (size_t i = 0; i < ShortNames().size(); ++i)
    if (getType().fields[i].name == wholeName) return std::string(ShortNames()[i]);
  return "";
}

}  // namespace game
