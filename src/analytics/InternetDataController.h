// Telemetry for a server of its own: error lines, a record of each level in bytes, and free-form reports. The
// game doesn't start it.
#pragma once

#include <deque>
#include <initializer_list>
#include <mutex>
#include <string>
#include <variant>
#include <vector>

#include "analytics/LevelDataRecord.h"
#include "core/TMonoSingleton.h"
#include "engine/base/Log.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Task.h"

namespace game {

struct SettlementResult;

struct ComboSingleData {
  int instanceID = 0, comboType = 0;
};

struct ComboStreamData {
  int target = 0, timestamp = 0, trapID = 0, a = 0, trapType = 0, instanceID = 0;
};

// The first byte of an entry in a level's record.
enum class DataEventIndex {
  LevelInit,
  ReduceCandy,
  FreshEnemy,
  killEnemy,
  killBoss,
  ComboCount,
  Attack,
  Reward,
  AdditionalReward,
  Cost,
  Win,
  Exit
};

using MetaValue = std::variant<std::monostate, bool, int, double, std::string, std::vector<int>>;
using MetaValues = OrderedMap<std::string, MetaValue>;

class InternetDataController : public TMonoSingleton<InternetDataController> {
 public:
  static constexpr int InternetVersion = 6;

  // The address is that of the server, with its port.
  void Init(const std::string& serverAddress);
  ~InternetDataController() override;

  // Nothing waits for these, and what fails isn't tried again.
  void MetaDataReport(MetaValues data);
  void ErrorReport(const std::string& ticket);  // sends the error lines logged since the last one
  void ScoreReport(const std::string& ticket, const std::string& data);

  // The record of the level that was won last, compressed, in Base64.
  const std::string& WonRecord() const { return m_wonRecord; }

  static std::string dumpDic2Json(const MetaValues& data);
  static std::string buildValue4Json(const MetaValue& value);

 private:
  struct Field {
    int value;
    int bytes = 4;
  };

  void CaptureLogThread(const LogLine& line);
  void ListenToLevels();
  void onLevelInit();
  void onWin(SettlementResult result);
  bool Write(const char* handler, DataEventIndex tag, std::initializer_list<Field> fields = {});
  Task<> Send(std::string pathAndQuery, std::string text);

  std::string ServerHeader = "http://127.0.0.1";
  bool m_isStarted = false;
  std::mutex m_reportsLock;
  std::deque<std::string> reports;
  LevelDataRecord record;
  std::string m_wonRecord;
};

}  // namespace game
