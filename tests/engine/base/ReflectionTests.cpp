/*
 * Checks that the lists given in FIELDS become field descriptions with the right names, order and
 * addresses, also across base classes and for very long lists.
 */
#include "engine/base/Reflection.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Stands before Base in Derived, so the Base part doesn't start at the object's own address and In
// has to add the offset.
struct Plain {
  virtual ~Plain() = default;
  int before = 0;
};
struct Base {
  int first = 1;
  FIELDS(Base, first)
};
struct Derived : Plain, Base {
  std::string second;
  int hidden = 0;
  std::map<std::string, std::vector<int>> third;
  FIELDS_EXTENDING(Derived, Base, second, third)
};
// Lists nothing itself and is described by what it inherits from Derived.
struct Heir : Derived {};

// clang-format off
#define TEN(p) p##0, p##1, p##2, p##3, p##4, p##5, p##6, p##7, p##8, p##9
#define HUNDRED(p) TEN(p##0), TEN(p##1), TEN(p##2), TEN(p##3), TEN(p##4), TEN(p##5), TEN(p##6), TEN(p##7), TEN(p##8), TEN(p##9)
// clang-format on
struct Wide {
  // The macros spell out a00 to a99, b00 to b99 and c0 to c9: 210 fields, with c9 at index 209.
  int HUNDRED(a), HUNDRED(b), TEN(c);
  FIELDS(Wide, HUNDRED(a), HUNDRED(b), TEN(c))
};

}  // namespace

TEST(Reflection, FieldsStandInOrderTheBasesFirst) {
  Heir heir;
  const TypeInfo& type = TypeOf<Heir>();
  std::string names;
  for (const FieldInfo& field : type.fields) names += field.name + " ";
  EXPECT_EQ(names, "first second third ");
  EXPECT_EQ(type.FindField("first")->In(&heir), &heir.first);
  EXPECT_EQ(type.FindField("third")->In(&heir), &heir.third);
  EXPECT_EQ(type.FindField("hidden"), nullptr);
  EXPECT_EQ(TypeOf<Wide>().fields.size(), 210u);
  EXPECT_EQ(TypeOf<Wide>().fields[209].name, "c9");
}
