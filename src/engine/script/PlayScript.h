// Plays the game in place of a person, from a text with one command a line:
//
//   wait 2
//   key Escape
//   tap "Chest/Lid"          a thing in the world, by its path from any active object
//   log "the menu is open"
//   shot menu.png
//   quit
//   kill                     ends the process at once, without saving: as a crash would
//
// Whoever has more to offer registers it: PlayScript::AddCommand("click", Click).
#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Reflection.h"
#include "engine/scene/Task.h"

namespace engine {

// A line that can't be done; the text says why.
class ScriptError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The words after a command.
class ScriptArguments {
 public:
  explicit ScriptArguments(std::vector<std::string> words = {}) : m_words(std::move(words)) {}
  size_t Count() const { return m_words.size(); }
  // These throw ScriptError when the word is missing or of another kind.
  const std::string& Text(size_t index) const;
  float Number(size_t index) const;
  float Number(size_t index, float absent) const { return index < Count() ? Number(index) : absent; }
  int WholeNumber(size_t index) const { return RoundToInt(Number(index)); }
  // A value of an enumeration, by its name.
  template <class E>
  E Named(size_t index) const {
    const auto value = EnumInfoOf(static_cast<E*>(nullptr)).ValueOf(Text(index));
    if (!value) throw ScriptError("there is no '" + Text(index) + "' to choose here");
    return static_cast<E>(*value);
  }

 private:
  std::vector<std::string> m_words;
};

class PlayScript {
 public:
  // The next line waits until the command's task has ended.
  using Command = Task<> (*)(ScriptArguments arguments);
  // A name may be two words: "wait-for view".
  static bool AddCommand(std::string name, Command command);

  // For commands. After so many seconds it throws a ScriptError with what the last function says then.
  static Task<> WaitUntil(std::function<bool()> isSo, float longest, std::function<std::string()> problem);

  // The pointer, for commands. What they cause can be seen by the next command.
  static Task<> Press(Vec2 place);
  static Task<> Release();

  // Plays the whole text. Throws ScriptError with the file's name and the line.
  static Task<> Play(std::string text, std::string file);
};

}  // namespace engine
