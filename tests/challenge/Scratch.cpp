/*
 * Drives the game by hand from a script file whose path is in the environment variable DRIVE;
 * without it the test does nothing. Lines that begin with one of the "!" commands act on the
 * stage, the server or the managers directly, and all others go to Play as ordinary script lines.
 * The first failure prints the open views, takes a picture and ends the run.
 */
#include <fstream>
#include "challenge/DareManager.h"
#include "challenge/TarnwickLeaderboard.h"
#include "core/GlobalInfos.h"
#include "engine/interface/Text.h"
#include "online/AccountManager.h"
#include "tests/level/RunStage.h"
#include "tests/online/SwitchDevice.h"
#include "ui/binding/I18NVM.h"
namespace game {
// Prints each text below a transform with its path, depth first. An inactive object hides its
// whole branch, so only parts that are switched on appear.
static void ScratchDump(Transform& t, std::string path) {
  if (!t.Owner().IsActive()) return;
  if (Text* x = t.GetComponent<Text>()) printf("%s = %s\n", path.c_str(), x->GetText().c_str());
  for (int i = 0; i < t.ChildCount(); ++i) ScratchDump(*t.Child(i), path + "/" + t.Child(i)->Owner().Name());
}
TEST(Scratch, Drive) {
  if (!getenv("DRIVE")) return;
  RunStage s;
  const std::string home = Application::DataFolder();
  std::ifstream in(getenv("DRIVE"));
  for (std::string line; std::getline(in, line);) {
    std::istringstream w(line);
    std::string c, a, rest;
    w >> c >> a;
    // The rest of the line keeps its inner blanks, so "!body SomeRequest {...}" can carry JSON
    // with spaces; "a" holds the request's name.
    std::getline(w >> std::ws, rest);
    try {
      if (c == "!device")
        SwitchDevice(s, home, a);
      else if (c == "!stop")
        s.server.reset();
      else if (c == "!shift")
        s.server->ShiftClock(std::stoi(a));
      else if (c == "!body")
        s.server->Disturb(a, {.body = rest}, 1);
      else if (c == "!short")
        s.ShortenWaves();
      else if (c == "!waves")
        DareManager::Instance().Info->enemy = a;
      else if (c == "!lose")
        s.LoseCandy(std::stoi(a));
      else if (c == "!defend") {
        // DefendUntil reports a timeout by returning false; thrown, it ends the script like any
        // other failure.
        if (!s.DefendUntil([&] { return s.FindOpen(a); }, 400)) throw ScriptError("no view");
      } else if (c == "!round")
        s.DefendUntil(
            [&] { return LevelManager::Instance().Logic && s.Level().CurrentRound == std::stoi(a); });
      else if (c == "!lang")
        GlobalInfos::Set(GameDataAttribute::Setting_Language, std::stoi(a));
      else if (c == "!season")
        TarnwickLeaderboard::Instance().Init(std::stoi(a));
      else if (c == "!dump") {
        if (auto* v = s.FindOpen(a)) ScratchDump(v->GetTransform(), a);
      } else if (c == "!press")
        s.Press(a);
      else
        s.Play(line);
    } catch (const std::exception& e) {
      printf("FAILED at '%s': %s\n", line.c_str(), e.what());
      for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i)
        printf("%s ", std::string(UIManager::GetOpeningUI(i)->ViewName()).c_str());
      s.Play("shot /tmp/online/fail.png");
      // Later lines build on the state that the failed one should have left.
      break;
    }
  }
}
}  // namespace game
