// Base of the records that have an archive file of their own. A record declares its stored fields with
// FIELDS; their names are storage keys and never change without GetCurrentFieldName or UpdateFields.
#pragma once

#include <string>

#include "core/Game.h"
#include "savedata/StoredFields.h"

namespace game {

enum class ArchiveStatus {
  Normal,   // stored in today's version, or new
  Update,   // stored in an older version, or with another minor one: the file has to be written again
  Rebuild,  // stored by a later major version: nothing was taken over
};

class ASaveableData {
 public:
  virtual ~ASaveableData() = default;

  virtual int Version_Major() const = 0;
  virtual int Version_Minor() const = 0;
  std::string Curr_Version() const;
  // The stored version of a loaded record; empty for a new one.
  const std::string& Old_Version() const { return m_oldVersion; }
  ArchiveStatus Status() const { return m_status; }

  const std::string& DataPath() const { return m_dataPath; }
  void SetDataPath(std::string path) { m_dataPath = std::move(path); }

  const std::string& FullName() const { return Type().fullName; }
  // The record as an archive's payload.
  std::string Serialize() const;
  // Takes over what a payload holds. Throws an ArchiveError when it isn't this record.
  void Deserialize(std::string payload);
  // The last step of a record that comes from an older version, before it is written in today's.
  virtual void FinishUpdate() {}
  // For the log.
  std::string ToString() const;

 protected:
  virtual const TypeInfo& Type() const = 0;
  virtual const void* Data() const = 0;
  // The fields of a major version as the next one has them.
  virtual StoredFields UpdateFields(int majorVersion, const StoredFields& fields) const;

 private:
  std::string m_dataPath;
  std::string m_oldVersion;
  ArchiveStatus m_status = ArchiveStatus::Normal;
};

// Binds a record to its fields: class GameData : public TSaveableData<GameData, 1, 17>.
template <class T, int kMajor, int kMinor>
class TSaveableData : public ASaveableData {
 public:
  int Version_Major() const override { return kMajor; }
  int Version_Minor() const override { return kMinor; }

 protected:
  const TypeInfo& Type() const override { return TypeOf<T>(); }
  const void* Data() const override { return static_cast<const T*>(this); }
};

}  // namespace game
