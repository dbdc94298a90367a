/*
 * Plays a script line by line: Play splits a line into words, Run looks up the command, and its
 * task is awaited before the next line begins. The commands for keys and the pointer feed Input
 * and then let frames pass, so that the game can react. A command that can't be done throws
 * ScriptError, to which Play adds the file and line. The built-in commands enter the table through
 * AddCommand, as those from elsewhere do.
 */
#include "engine/script/PlayScript.h"

#include <SDL2/SDL_keyboard.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace engine {

namespace {

// Created on first use, because commands are registered while globals are still being initialised.
std::unordered_map<std::string, PlayScript::Command>& Commands() {
  static std::unordered_map<std::string, PlayScript::Command> commands;
  return commands;
}

// Words stand between blanks, or between quotes when they hold some. "#" begins a remark.
std::vector<std::string> SplitWords(std::string_view line) {
  std::vector<std::string> words;
  // The remark sign counts at the start of a word only: a#b stays one word, and so does "# 1" in
  // quotes.
  for (line = Trim(line); !line.empty() && line[0] != '#'; line = Trim(line)) {
    const bool quoted = line[0] == '"';
    if (quoted) line.remove_prefix(1);
    // Without a closing quote the word runs to the end of the line.
    const size_t end = std::min(line.find_first_of(quoted ? "\"" : " \t"), line.size());
    words.emplace_back(line.substr(0, end));
    // Also skips the closing quote or the blank, unless the line ends there.
    line.remove_prefix(std::min(end + 1, line.size()));
  }
  return words;
}

Task<> Run(std::vector<std::string> words) {
  // Two words are tried first, so "wait-for view" wins over a command named "wait-for". The words
  // of the name are removed, and argument 0 is the word after it.
  for (const size_t length : {2, 1}) {
    if (words.size() < length) continue;
    const auto command = Commands().find(length == 2 ? words[0] + " " + words[1] : words[0]);
    if (command == Commands().end()) continue;
    words.erase(words.begin(), words.begin() + static_cast<ptrdiff_t>(length));
    return command->second(ScriptArguments(std::move(words)));
  }
  throw ScriptError("there is no command '" + words[0] + "'");
}

Task<> WaitCommand(ScriptArguments arguments) { co_await RealSeconds(arguments.Number(0)); }

Task<> KeyCommand(ScriptArguments arguments) {
  // Keys are numbered like the library's.
  const int code = SDL_GetScancodeFromName(arguments.Text(0).c_str());
  // 0 is the library's answer for an unknown name.
  if (code == 0 || code > 0xFF) throw ScriptError("there is no key '" + arguments.Text(0) + "'");
  const Key key = static_cast<Key>(code);
  // Pressed in frame 10, the key is down for the OnFrame hooks of frames 11 and 12, and up for
  // those of 13.
  Input::SetKey(key, true);
  co_await NextFrame();
  co_await NextFrame();
  Input::SetKey(key, false);
  co_await NextFrame();
}

Renderer& FindThing(const std::string& path) {
  const size_t slash = path.find('/');
  // For "Chest/Lid" this finds the object Chest, and Find then looks for Lid below it. Without a
  // slash the whole path is the name.
  SceneObject* object = FindObject(path.substr(0, slash));
  Transform* thing = object ? &object->GetTransform() : nullptr;
  if (thing && slash != std::string::npos) thing = thing->Find(path.substr(slash + 1));
  Renderer* renderer = thing ? thing->GetComponentInChildren<Renderer>() : nullptr;
  if (!renderer) throw ScriptError("there is no '" + path + "' to be seen");
  return *renderer;
}

Task<> TapCommand(ScriptArguments arguments) {
  const Renderer& thing = FindThing(arguments.Text(0));
  const Camera* camera = Camera::Main();
  if (!camera) throw ScriptError("there is no camera");
  // The place is worked out once, before the first wait. Neither thing nor camera is used
  // afterwards, so they may vanish meanwhile, but a moving thing isn't followed.
  co_await PlayScript::Press(camera->WorldToScreen(thing.WorldBounds().center).XY());
  co_await PlayScript::Release();
}

Task<> LogCommand(ScriptArguments arguments) {
  Log::Info("{0}", arguments.Text(0));
  // Makes this a coroutine, though it has nothing to wait for.
  co_return;
}

Task<> ShotCommand(ScriptArguments arguments) {
  // Before this the frame's picture hasn't been drawn yet.
  co_await EndOfFrame();
  if (!Picture::SaveFrame(arguments.Text(0))) throw ScriptError("can't save " + arguments.Text(0));
}

Task<> QuitCommand(ScriptArguments) {
  Device::QuitUnasked();  // nobody would read a question
  co_await NextFrame();
}

// As if the machine had been switched off.
Task<> KillCommand(ScriptArguments) { std::_Exit(0); }

// The chain goes on because AddCommand returns true.
AT_START(PlayScript::AddCommand("wait", WaitCommand) && PlayScript::AddCommand("key", KeyCommand) &&
         PlayScript::AddCommand("tap", TapCommand) && PlayScript::AddCommand("log", LogCommand) &&
         PlayScript::AddCommand("shot", ShotCommand) && PlayScript::AddCommand("quit", QuitCommand) &&
         PlayScript::AddCommand("kill", KillCommand));

}  // namespace

const std::string& ScriptArguments::Text(size_t index) const {
  if (index >= m_words.size()) throw ScriptError("a word is missing");
  return m_words[index];
}

float ScriptArguments::Number(size_t index) const {
  float number = 0;
  if (!ParseFloat(Text(index), number)) throw ScriptError("'" + Text(index) + "' is no number");
  return number;
}

bool PlayScript::AddCommand(std::string name, Command command) {
  // A name registered again replaces the earlier command.
  Commands()[std::move(name)] = command;
  return true;
}

Task<> PlayScript::WaitUntil(std::function<bool()> isSo, float longest,
                             std::function<std::string()> problem) {
  // The condition is asked before the time, so one already true needs no frame, and one that comes
  // true in the last frame still counts. Unscaled time keeps the limit working while the time
  // scale is 0.
  for (const float end = Time::UnscaledNow() + longest; !isSo();) {
    if (Time::UnscaledNow() > end) throw ScriptError(problem());
    co_await NextFrame();
  }
}

Task<> PlayScript::Press(Vec2 place) {
  Input::MovePointer(place);
  // The pointer rests at the new place for a frame before the button goes down. The button is
  // still down at the end, until Release.
  co_await NextFrame();
  Input::SetButton(0, true);
  co_await NextFrame();
  co_await NextFrame();
}

Task<> PlayScript::Release() {
  Input::SetButton(0, false);
  co_await NextFrame();
  co_await NextFrame();
}

Task<> PlayScript::Play(std::string text, std::string file) {
  int number = 0;
  for (size_t start = 0; start < text.size();) {
    const size_t end = std::min(text.find('\n', start), text.size());
    std::vector<std::string> words = SplitWords(std::string_view(text).substr(start, end - start));
    // Past the line break, or past the end of the text after the last line, which ends the loop.
    start = end + 1;
    // Blank lines and remarks count too, so that the number matches the file.
    ++number;
    if (words.empty()) continue;
    std::string problem;
    try {
      // Inside the try, because Run throws for an unknown command before there is a task to await.
      const Task<> command = Run(std::move(words));
      co_await command;
    } catch (const ScriptError& error) {
      problem = error.what();
    }
    // Gives messages such as "menu.txt:3: a word is missing". Exceptions of other types pass
    // through unchanged.
    if (!problem.empty()) throw ScriptError(file + ":" + std::to_string(number) + ": " + problem);
  }
}

}  // namespace engine
