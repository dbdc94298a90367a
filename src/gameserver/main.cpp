// Starts a program of the game with a server of its own, and ends the server with it.
#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Preferences.h"
#include "gameserver/service/GameServer.h"
#include "gameserver/service/PlayerFile.h"

using namespace game;

namespace {

constexpr const char* kHelp =
    "gameserver [--folder FOLDER] [PROGRAM ARGUMENTS...]\n"
    "  Starts the program with --server and the address of a new server, unless the arguments or the tables\n"
    "  name another one. Without a program, it serves at the tables' address.\n"
    "  --folder FOLDER  keeps accounts and mails there. Otherwise they lie in the player's data folder\n";

// Of the server that the tables name.
std::string AddressInTables() {
  const std::string name = TypeOf<ServerConfig>().name;
  const auto text = Assets::Load<TextAsset>("Tables/" + name + ".csv");
  if (!text) throw std::runtime_error("the table ServerConfig is missing");
  CfgManager::Instance().Store(name, text->text, name);
  const ServerConfig* row = CfgManager::GetTable<ServerConfigTable>().GetRecord("GameServer");
  return row ? row->Address : "";
}

void Replace(std::vector<std::string> command) {
  std::vector<char*> arguments;
  for (std::string& part : command) arguments.push_back(part.data());
  arguments.push_back(nullptr);
  execvp(arguments[0], arguments.data());
  throw std::runtime_error("can't start " + command[0]);
}

void Serve(const std::string& folder, int port, int listener) {
  const GameServer server(folder, port);
  const std::string& address = server.Address();
  if (listener < 0)
    Log::Info("The server listens at {0}", address);
  else if (write(listener, address.data(), address.size()) < 0)
    throw std::runtime_error("nobody listens");
  close(listener);
  while (true) pause();
}

// The server runs in a process of its own, which ends with this one. Gives its address.
std::string StartServer(const std::string& folder) {
  int ends[2];
  if (pipe(ends) != 0) throw std::runtime_error("no pipe");
  const pid_t parent = getpid();
  if (fork() == 0) {
    close(ends[0]);
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    // The same signals reach the game, which still has something to save.
    for (const int signal : {SIGHUP, SIGINT, SIGTERM}) std::signal(signal, SIG_IGN);
    if (getppid() == parent) Serve(folder, 0, ends[1]);
    _exit(0);
  }
  close(ends[1]);
  char address[100];
  const ssize_t length = read(ends[0], address, sizeof address);
  close(ends[0]);
  if (length <= 0) throw std::runtime_error("the server doesn't start");
  return {address, static_cast<size_t>(length)};
}

// Accounts lie with the progress that is kept under them. Earlier, all lay in the usual data folder, and stay
// there: the name of an account begins with its device's id.
std::string FolderFor(const std::vector<std::string>& command) {
  const std::string usual = Application::DataFolder() + "/server";
  for (size_t i = 1; i + 1 < command.size(); ++i)
    if (command[i] == "--data") Application::SetDataFolder(command[i + 1]);
  const std::string own = Application::DataFolder() + "/server", device = Preferences::GetText("DeviceId");
  if (device.empty() || std::filesystem::exists(own)) return own;
  const auto isOfDevice = [&](const PlayerFile& player) { return player.account.starts_with(device); };
  return PlayerFiles(usual).FindIf(isOfDevice) ? usual : own;
}

void Run(int count, char** arguments) {
  std::vector<std::string> command(arguments + 1, arguments + count);
  std::string folder;
  if (command.size() >= 2 && command[0] == "--folder") {
    folder = command[1];
    command.erase(command.begin(), command.begin() + 2);
  } else {
    folder = FolderFor(command);
  }
  if (!command.empty() && command[0].starts_with("--")) return void(std::fputs(kHelp, stdout));

  const std::string address = AddressInTables(), local = "http://127.0.0.1:";
  const bool isLocal = address.starts_with(local);
  if (command.empty()) {
    if (!isLocal) throw std::runtime_error("the tables name the server " + address);
    Serve(folder, std::atoi(address.c_str() + local.size()), -1);
  }
  const bool hasServer = std::find(command.begin(), command.end(), "--server") != command.end();
  if (isLocal && !hasServer) command.insert(command.end(), {"--server", StartServer(folder)});
  Replace(command);
}

}  // namespace

int main(int count, char** arguments) {
  try {
    Run(count, arguments);
    return 0;
  } catch (const std::exception& error) {
    Log::Error("{0}", error.what());
    return 1;
  }
}
