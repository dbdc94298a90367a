/*
 * Moves a record between its fields in memory and an archive payload, with TypeInfo describing the
 * fields. Deserialize compares the stored version with the class's own, lifts older fields one
 * major version at a time through UpdateFields, and then copies them in by name.
 */
#include "savedata/ASaveableData.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "savedata/ArchiveWriter.h"

namespace game {

std::string ASaveableData::Curr_Version() const {
  return Format("{0}.{1}", Version_Major(), Version_Minor());
}

std::string ASaveableData::Serialize() const {
  return WriteArchive(Type(), Data(), Version_Major(), Version_Minor());
}

void ASaveableData::Deserialize(std::string payload) {
  const StoredRecord stored = ReadArchive(std::move(payload), Type());
  m_oldVersion = Format("{0}.{1}", stored.majorVersion, stored.minorVersion);
  if (stored.majorVersion > Version_Major()) {
    m_status = ArchiveStatus::Rebuild;
    Log::Error("[{0}] Data version error: ver.{1}.{2}", FullName(), stored.majorVersion, stored.minorVersion);
    return;
  }
  const bool same = stored.majorVersion == Version_Major() && stored.minorVersion == Version_Minor();
  m_status = same ? ArchiveStatus::Normal : ArchiveStatus::Update;
  StoredFields fields = stored.fields;
  // Stored major version 1 with a current 3 calls UpdateFields for 1 and then for 2. A different
  // minor version alone runs no upgrade.
  for (int version = stored.majorVersion; version < Version_Major(); ++version)
    fields = UpdateFields(version, fields);
  for (const auto& [name, value] : fields) {
    // Caught for each field, so one that is gone or doesn't convert is logged and the others are
    // still loaded.
    try {
      const FieldInfo* field = Type().FindField(name);
      if (!field) throw ArchiveError("there is no such field any more");
      value.CopyTo(field->type(), field->In(const_cast<void*>(Data())));
    } catch (const ArchiveError& error) {
      Log::Warning("{0}\n{1}", name, error.what());
    }
  }
}

std::string ASaveableData::ToString() const {
  // Indexed by ArchiveStatus, so the order has to match the enum.
  constexpr const char* kStatus[] = {"Normal", "Update", "Rebuild"};
  std::string text =
      Format("[v{0} ({1})]\n{2}:\n", Curr_Version(), kStatus[static_cast<int>(m_status)], FullName());
  for (const FieldInfo& field : Type().fields)
    text += field.name + ": " + ToJson(field.In(Data()), field.type()) + "\n";
  return text;
}

// The default ends the load: it throws outside the catch for single fields, so the error leaves
// Deserialize.
StoredFields ASaveableData::UpdateFields(int majorVersion, const StoredFields&) const {
  throw ArchiveError(Format("{0} has no upgrade from major version {1}", FullName(), majorVersion));
}

}  // namespace game
