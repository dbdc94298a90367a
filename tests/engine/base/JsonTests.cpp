/*
 * Writes records as JSON and reads them back, with full-range integers, nested records and
 * containers. Input that doesn't fit a field leaves that field alone, while text that isn't JSON
 * throws and changes nothing. Both directions follow the lists given in FIELDS.
 */
#include "engine/base/Json.h"

#include <gtest/gtest.h>

#include "engine/base/Math.h"

using namespace engine;

namespace {

enum class Mood { Calm, Angry = 7 };
struct Pet {
  std::string name;
  std::vector<Pet> young;
  FIELDS(Pet, name, young)
};
struct Person {
  int64_t id = -1;
  uint64_t mark = 0;
  bool awake = false;
  float size = 1.5f;
  Mood mood = Mood::Calm;
  std::optional<std::vector<int>> scores;
  std::map<int, std::string> notes;
  std::array<int8_t, 2> pair{1, 2};
  std::shared_ptr<Pet> pet;
  std::set<std::string> words;
  Vec2 place;
  FIELDS(Person, id, mark, awake, size, mood, scores, notes, pair, pet, words, place)
};

}  // namespace

TEST(Json, RecordsComeBackAsTheyWere) {
  Person person;
  // This is 2^53 + 1, which a double can't hold, so whole numbers must not pass through one.
  person.id = 9007199254740993;
  person.mark = UINT64_MAX;
  person.size = 0.1f;
  person.mood = Mood::Angry;
  // The byte \xff is not valid UTF-8 and is written as U+FFFD. The int key becomes the text "-3",
  // and the unset scores are left out.
  person.notes = {{-3, "a \"b\"\n\xff"}};
  person.words = {"b", "a"};
  person.pet = std::make_shared<Pet>(Pet{"Ada", {{"Bo", {}}}});
  const std::string text = ToJson(person);
  EXPECT_EQ(
      text,
      R"({"id":9007199254740993,"mark":18446744073709551615,"awake":false,"size":0.1,"mood":7,)"
      R"("notes":{"-3":"a \"b\"\n)"
      "\xEF\xBF\xBD"
      R"("},"pair":[1,2],"pet":{"name":"Ada","young":[{"name":"Bo","young":[]}]},"words":["a","b"],"place":{"x":0,"y":0}})");
  Person back;
  FromJson(text, back);
  EXPECT_EQ(ToJson(back), text);
}

TEST(Json, WhatDoesNotFitKeepsItsValue) {
  Person person;
  FromJson(
      R"({"id":"x","awake":true,"size":null,"mood":1.5,"pair":[300,5,6],"place":[1],"other":{},"mark":3.0})",
      person);
  EXPECT_EQ(person.id, -1);
  EXPECT_TRUE(person.awake);
  EXPECT_EQ(person.size, 1.5f);
  EXPECT_EQ(person.mood, Mood::Calm);
  // 300 doesn't fit an int8_t, so the first element keeps its 1; 5 replaces the 2, and the surplus
  // 6 is dropped.
  EXPECT_EQ(person.pair, (std::array<int8_t, 2>{1, 5}));
  // 3.0 is accepted as a whole number, whereas the 1.5 for mood is not.
  EXPECT_EQ(person.mark, 3u);
  EXPECT_FALSE(person.scores);
  FromJson(R"({"scores":[]})", person);
  ASSERT_TRUE(person.scores);  // there, but empty
  EXPECT_TRUE(person.scores->empty());
  FromJson(R"({"scores":null})", person);
  EXPECT_FALSE(person.scores);
}

TEST(Json, RubbishAndDeepTextsAreErrorsOrIgnored) {
  Person person;
  for (const char* broken : {"", "{", "{\"id\":5,}", "nope", "{\"id\":5} x", "\xff\xfe"}) {
    try {
      FromJson(broken, person);
      ADD_FAILURE() << broken;
    } catch (const JsonError& error) {
      EXPECT_TRUE(std::string(error.what()).starts_with("not valid JSON: parse error at line 1"))
          << error.what();
    }
  }
  // Some of these texts hold a complete "id":5 before the mistake, so the whole text must be
  // parsed before a field is set.
  EXPECT_EQ(person.id, -1);

  std::string deep;
  // Nested far deeper than recursion on the stack could be expected to bear. Reading must return,
  // with at least the outermost level filled.
  for (int i = 0; i < 100'000; ++i) deep += R"({"young":[)";
  for (int i = 0; i < 100'000; ++i) deep += "]}";
  Pet pet;
  FromJson(deep, pet);
  EXPECT_EQ(pet.young.size(), 1u);
}
