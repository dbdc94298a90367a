/*
 * Turns game events into a compact byte record of the current level and posts reports to a server.
 * Init hooks the log and subscribes to the event bus; from then on LevelInit opens the record, the
 * events of play append to it through Write, and Win or Exit closes it. A win leaves the
 * compressed record behind for WonRecord. Error lines gather in a queue under a lock until
 * ErrorReport empties it. The reports all leave through Send, a coroutine that nobody awaits.
 */
#include "analytics/InternetDataController.h"

#include <cmath>

#include "core/EventIds.h"
#include "core/GlobalInfos.h"
#include "engine/base/Json.h"
#include "engine/device/Application.h"
#include "engine/net/Crypto.h"
#include "engine/net/Gzip.h"
#include "engine/net/Http.h"
#include "engine/scene/Time.h"
#include "level/LevelManager.h"
#include "level/SettlementResult.h"
#include "online/AccountManager.h"

namespace game {

namespace {

int PlayerID() { return AccountManager::Instance().m_uid; }

}  // namespace

// May be called again to change the address. The hook and the listeners are set only the first
// time, as a second set of listeners would write every entry twice.
void InternetDataController::Init(const std::string& serverAddress) {
  ServerHeader = serverAddress;
  if (std::exchange(m_isStarted, true)) return;
  Log::SetHook([this](const LogLine& line) { CaptureLogThread(line); });
  ListenToLevels();
  EventManager::Instance().AddEventListener(DataEvent::SendMetaData,
                                            {this, &InternetDataController::MetaDataReport});
}

InternetDataController::~InternetDataController() {
  // The hook holds this, so it has to go before the object does. An object that was never started
  // leaves the log's hook alone.
  if (m_isStarted) Log::SetHook({});
}

void InternetDataController::CaptureLogThread(const LogLine& line) {
  if (line.level != LogLevel::Error || line.isException) return;
  // ErrorReport empties the same queue, so both take this lock.
  const std::lock_guard lock(m_reportsLock);
  reports.push_back(line.text + "\r\n");  // a stack trace would follow; the log has none
}

// A level's record

void InternetDataController::ListenToLevels() {
  using Tag = DataEventIndex;
  EventManager& bus = EventManager::Instance();
  const auto writeNumber = [&](EventId<void(int)> event, const char* handler, Tag tag, int bytes = 4) {
    // The listener outlives this function, so it copies handler, tag and bytes. With one byte, as
    // for ReduceCandy, only the lowest eight bits are kept: 300 is stored as 44.
    bus.AddEventListener(event, [=, this](int number) { Write(handler, tag, {{number, bytes}}); });
  };
  bus.AddEventListener(DataEvent::LevelInit, {this, &InternetDataController::onLevelInit});
  writeNumber(DataEvent::ReduceCandy, "onReduceCandy", Tag::ReduceCandy, 1);
  bus.AddEventListener(DataEvent::FreshEnemy, [this] { Write("onFreshEnemy", Tag::FreshEnemy); });
  writeNumber(DataEvent::killEnemy, "onkillEnemy", Tag::killEnemy);
  writeNumber(DataEvent::killBoss, "onkillBoss", Tag::killBoss);
  bus.AddEventListener(DataEvent::ComboCount, [this](ComboSingleData combo) {
    Write("onComboCount", Tag::ComboCount, {{combo.instanceID}, {combo.comboType, 1}});
  });
  // An entry of 16 bytes: the tag, then 4 + 2 + 2 + 1 + 2 + 4. A reader has to know these widths,
  // since the record doesn't contain them.
  bus.AddEventListener(DataEvent::Attack, [this](ComboStreamData hit) {
    Write(
        "onAttack", Tag::Attack,
        {{hit.target}, {hit.timestamp, 2}, {hit.trapID, 2}, {hit.a, 1}, {hit.trapType, 2}, {hit.instanceID}});
  });
  writeNumber(DataEvent::Reward, "onReward", Tag::Reward);
  writeNumber(DataEvent::AdditionalReward, "onAdditionalReward", Tag::AdditionalReward);
  writeNumber(DataEvent::Cost, "onCost", Tag::Cost);
  bus.AddEventListener(DataEvent::Win, {this, &InternetDataController::onWin});
  // Drops the bytes without an entry of its own. Until the next LevelInit, Write logs an error and
  // stores nothing.
  bus.AddEventListener(DataEvent::Exit, [this] { record.end(); });
}

void InternetDataController::onLevelInit() {
  const LevelManager& levels = LevelManager::Instance();
  // Has to come before Write, which refuses to work without an open buffer. It also discards what
  // an unfinished level has left.
  record.init();
  record.timestamp = Time::Now();
  record.levelID = levels.CurrentLevelIndex() - 1;
  record.levelMode = static_cast<int>(levels.CurrentLevelMode);
  Write("onLevelInit", DataEventIndex::LevelInit, {{record.levelID, 1}, {record.levelMode, 1}});
}

void InternetDataController::onWin(SettlementResult result) {
  const int coins = GlobalInfos::Get(LevelLogicAttribute::Coins);
  // Without an open record the previous won record stays as it is.
  if (!Write("onWin", DataEventIndex::Win,
             {{result.ComboCount}, {result.Score}, {result.LeftCandyCount}, {coins}}))
    return;
  m_wonRecord = ToBase64(Gzip(record.getResult()));
  record.end();
}

// Appends the tag as one byte, then each field with its lowest byte first. 300 in four bytes
// becomes 44, 1, 0, 0. Higher bytes that don't fit the given width are lost without notice.
bool InternetDataController::Write(const char* handler, DataEventIndex tag,
                                   std::initializer_list<Field> fields) {
  if (!record.data) {
    Log::Error("No level is being recorded: {0}", handler);
    return false;
  }
  record.data->push_back(static_cast<char>(tag));
  for (const Field& field : fields)
    for (int byte = 0; byte < field.bytes; ++byte)
      record.data->push_back(static_cast<char>(field.value >> 8 * byte));
  return true;
}

// Reports

void InternetDataController::MetaDataReport(MetaValues data) {
  // These five keys replace entries of the same name that the caller has passed.
  data["version"] = std::string(Application::Version());
  data["id"] = std::to_string(PlayerID());
  // A step of 0.02 s gives 50. Before time has moved the delta is 0, and 1 is sent to avoid
  // dividing by it.
  data["fps"] = Format("{0}", Time::Delta() > 0 ? 1 / Time::Delta() : 1);
  data["loginID"] = PlayerID();
  // Hours, shifted by 8: an offset of 0 gives 8, one of 3600 s gives 9.
  data["zone"] = std::to_string(Time::ZoneOffset(Time::UnixSeconds()) / 3600 + 8);
  Send(Format("/MetaDataJson?internetVersion={0}", InternetVersion), dumpDic2Json(data));
}

void InternetDataController::ErrorReport(const std::string& ticket) {
  std::string text;
  {
    const std::lock_guard lock(m_reportsLock);
    // Taking the queue and emptying it happen under one lock, so no line is lost or sent twice.
    // Every report, the last one included, ends with the separator.
    for (const std::string& report : std::exchange(reports, {})) text += report + "#-#";
  }
  Send(Format("/ErrorReport/Report?ticket={0}&name={1}&internetVersion={2}", EncodeUrl(ticket), PlayerID(),
              InternetVersion),
       text);
}

void InternetDataController::ScoreReport(const std::string& ticket, const std::string& data) {
  Send(Format("/ScoreCheck/Upload?ticket={0}&version={1}&id={2}&internetVersion={3}", EncodeUrl(ticket),
              EncodeUrl(Application::Version()), PlayerID(), InternetVersion),
       data);
}

// Takes its strings by value, because the callers' temporaries are gone while the coroutine still
// waits for the answer.
Task<> InternetDataController::Send(std::string pathAndQuery, std::string text) {
  HttpRequest request{
      .method = "POST", .url = ServerHeader + pathAndQuery, .body = EncodeUrl(text), .timeout = 5};
  request.headers.emplace_back("Content-Type", "application/x-www-form-urlencoded");
  co_await Http::Send(std::move(request));
}

std::string InternetDataController::dumpDic2Json(const MetaValues& data) {
  std::string fields;
  for (const auto& [key, value] : data)
    fields += (fields.empty() ? "" : ",") + ToJson(key) + ":" + buildValue4Json(value);
  return "{" + fields + "}";
}

std::string InternetDataController::buildValue4Json(const MetaValue& value) {
  // JSON has no way to write infinity or NaN.
  if (const double* number = std::get_if<double>(&value); number && !std::isfinite(*number)) return "null";
  return std::visit(
      []<class T>(const T& given) -> std::string {
        // Has to be if constexpr, so that ToJson isn't instantiated for std::monostate.
        if constexpr (std::is_same_v<T, std::monostate>)
          return "null";
        else
          return ToJson(given);
      },
      value);
}

}  // namespace game
