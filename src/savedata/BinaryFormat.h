// The numbers of the .NET Remoting Binary Format, as published.
#pragma once

#include <cstdint>

namespace game::binaryformat {

// The writer casts these to the byte that opens a record, so the values are fixed.
enum class Record : uint8_t {
  Header = 0,
  ClassWithId = 1,
  SystemClass = 2,
  ClassWithMembers = 3,
  SystemClassWithTypes = 4,
  ClassWithTypes = 5,
  String = 6,
  BinaryArray = 7,
  PrimitiveTyped = 8,
  Reference = 9,
  Null = 10,
  End = 11,
  Library = 12,
  ShortNullRun = 13,
  NullRun = 14,
  PrimitiveArray = 15,
  ObjectArray = 16,
  StringArray = 17,
};

// The order gives the values, from Primitive at 0 to PrimitiveArray at 7, so nothing may be put in
// between.
struct BinaryType {
  enum : uint8_t { Primitive, String, Object, SystemClass, Class, ObjectArray, StringArray, PrimitiveArray };
};

// A plain enum within a struct: the names stay scoped, yet convert to uint8_t without a cast.
struct Primitive {
  enum : uint8_t {
    None = 0,
    Boolean = 1,
    Byte = 2,
    Char = 3,
    Decimal = 5,
    Double = 6,
    Int16 = 7,
    Int32 = 8,
    Int64 = 9,
    SByte = 10,
    Single = 11,
    TimeSpan = 12,
    DateTime = 13,
    UInt16 = 14,
    UInt32 = 15,
    UInt64 = 16,
    Null = 17,
    String = 18,
  };
};

}  // namespace game::binaryformat
