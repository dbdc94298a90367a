// The machine that the game runs on: what it is, and what the game asks of it.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// All that the device has been asked for since the world began, for tests.
struct DeviceRequests {
  std::vector<std::string> links;
  std::vector<int> vibrations;  // their milliseconds
  bool keepsAwake = false;
  bool expectsText = false;
  bool quits = false;
};

enum class NetworkKind { None, Carrier, Local };

// A component that may have a question before the program ends.
class QuitGuard {
 public:
  virtual ~QuitGuard() = default;
  // False: not yet, and the player has been told why.
  virtual bool MayQuit() = 0;
};

class Device {
 public:
  // The language that the player's system speaks, as a code: "en", "zh", "es".
  static std::string Language();
  // Made by chance at the first start and the same ever after.
  static std::string Id();
  static std::string Model();
  static std::string SystemText();  // its name and version
  // By which way other machines could be reached just now.
  static NetworkKind Network();
  // For tests; lasts until the world is reset.
  static void SetLanguage(std::string code);
  static void SetId(std::string id);

  static std::string ClipboardText();
  static void SetClipboardText(const std::string& text);
  // While somebody writes, input methods make letters of the keys, as for Chinese, and show their choice
  // beside this place on the screen. Otherwise all keys are the game's.
  static void ExpectText(const Rect& place);
  static void ExpectKeys();

  // Shows a page in the player's browser. Only web, mail and store addresses are opened.
  static void OpenLink(const std::string& url);
  static void Vibrate(int milliseconds);  // computers can't
  // Whether the screen stays on though nobody touches anything.
  static void KeepAwake(bool on);
  // Tells the game that it is paused, so that it saves; the program ends after this frame. A QuitGuard may
  // keep it from that.
  static void Quit();
  static void QuitUnasked();  // the same, but nobody can keep it from that

  static const DeviceRequests& Requests();
  // From now on what is asked is done, too. Only the program that people play calls this.
  static void Connect();
  static bool IsConnected();
  // Starts a program of the desktop that outlives the game. Nothing passes through a shell.
  static void Start(const std::vector<std::string>& command);
};

}  // namespace engine
