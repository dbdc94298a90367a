/*
 * Checks that a player's progress survives being saved and loaded, despite power cuts, damaged or
 * unreadable files, a full disk and changes of layout. The fixture puts PretendFiles behind
 * DataArchiveManager, and the tests cut, spoil or replace the contents of its files map before
 * they load through the manager. The tests for a write without room and for the folder lock work
 * on the real data folder instead. SaveFiles::Use, the account and the manager are shared by the
 * whole process, so a test that installs other files has to put the fixture's back.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <filesystem>
#include <random>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/testing/TestHost.h"
#include "online/AccountManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DataTypeBinder.h"
#include "savedata/DeviceRecords.h"
#include "savedata/FolderLock.h"
#include "savedata/GameData.h"
#include "tests/savedata/PretendFiles.h"

using namespace game;
using testing::ElementsAre;
using testing::StartsWith;

namespace {

// A player who has played for months.
std::shared_ptr<GameData> FarAdvanced() {
  auto data = std::make_shared<GameData>();
  // Many tests below take 200 levels as the sign that the progress is complete, so a change here
  // must be made there too.
  for (int id = 1; id <= 200; ++id) {
    LevelData& level = data->levelDatas[id];
    level.levelID = id;
    for (const LevelMode mode : {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard})
      level.levelModeInfos[mode] = {id * 100, true, 7, id, mode == LevelMode::Easy, 2, 3, false, 0,
                                    7,        7,    2, 1};
  }
  for (int id = 1; id <= 41; ++id) {
    data->trapManualData.UnlockedTrapIDs.insert(id);
    data->trapManualData.TrapQualityInfo[id] = 3;
    // One key isn't plain ASCII, so strings whose bytes outnumber their characters are covered as
    // well.
    data->trapManualData.TrapUpgradeInfo[id] = {5, {{"Trap_Damage", 3}, {"Trap_冷却", 2}}};
  }
  data->tutorialData.OperationTipReappearCount[OperationTipType::MoveTrap] = 4;
  data->ROIData.CandyRewardGets = {true, false, true};
  data->ROIData.PointTimestamp["daily"] = 1'700'000'000'123;
  data->ROIData.lastBoughtSalePacks.push_back({"pack", 0.5f, 3, {1, 2}, {10, 20}, "key"});
  data->ROIData.TrapAdditionsRestoreInfo[7] = {1, 2, 3};
  // Save gets nothing but the record, which therefore has to carry its path. It must be the one
  // that Load reads.
  data->SetDataPath("/save/7/GameData.sav");
  return data;
}

// Comparing the JSON text needs no equality operator for GameData, and a failure shows both
// contents.
std::string Contents(const GameData& data) { return ToJson(data); }

class Archives : public testing::Test {
 protected:
  Archives() {
    SaveFiles::Use(&files);
    // The account's number is the 7 in the path of the records.
    AccountManager::Instance().m_uid = 7;
    DataArchiveTypesChangedHistory::Init();
  }
  std::shared_ptr<GameData> Load() {
    return DataArchiveManager::Instance().LoadByPath<GameData>("/save/7/GameData.sav", true);
  }
  TestHost host;
  PretendFiles files;
};

}  // namespace

TEST_F(Archives, ARecordComesBackAsItWas) {
  const auto saved = FarAdvanced();
  DataArchiveManager::Instance().Save(*saved);
  const std::string& bytes = files.files["/save/7/GameData.sav"];
  // The length 8 is needed: the text begins with a zero byte, so without it the string would be
  // empty and any file would match.
  EXPECT_THAT(bytes, StartsWith(std::string("\x00\x26\xC6\xB7\x00\x00\x27\x10", 8)));
  const auto loaded = Load();
  EXPECT_EQ(Contents(*loaded), Contents(*saved));
  EXPECT_EQ(loaded->Status(), ArchiveStatus::Normal);
  EXPECT_EQ(loaded->Old_Version(), "1.17");
  EXPECT_TRUE(host.Logged("DataArchive 'Tarnwick.DataArchive.Raw.GameData' save successful"));
}

TEST_F(Archives, OtherReadersFindLibrariesAndValuesWhereTheyExpectThem) {
  const auto data = FarAdvanced();
  // 0x41 and 0x42 are the letters A and B, so the two numbers appear as AAAABBBB whatever their
  // byte order, and can be searched for.
  data->ROIData.LastBougthBreakTool = {0x41414141, 0x42424242, true};
  data->ROIData.IsComment = true;
  data->ROIData.ShopBreakTools = {{}};
  data->ROIData.TurnTableCacheList = {{1, 2}};
  const std::string bytes = data->Serialize();
  EXPECT_THAT(bytes, testing::HasSubstr("System.Core, Version="));
  // The value's fields, the reference to the next member and the flag after that follow one another.
  const size_t value = bytes.find("AAAABBBB\x01");
  ASSERT_NE(value, std::string::npos);
  // The two numbers of 4 bytes and the flag fill offsets 0 to 8. The reference takes 5 bytes, from
  // 9 to 13, so the next flag stands at 14.
  EXPECT_EQ(bytes[value + 9], 9);
  EXPECT_EQ(bytes[value + 14], 1);
}

// The first archives named one library for all classes, and referred to their values.
TEST_F(Archives, ThoseOfEarlierBuildsAreRead) {
  // The path is relative, so the tests have to be started in the folder that contains "tests".
  files.files["/save/7/GameData.sav"] = *ReadFile("tests/savedata/OneLibrary.sav");
  const auto loaded = Load();
  EXPECT_EQ(loaded->firstEnterGame, 1);
  EXPECT_TRUE(loaded->levelDatas.Contains(201));
  EXPECT_TRUE(loaded->trapManualData.UnlockedTrapIDs.contains(3));
}

TEST_F(Archives, APowerCutNeverCostsTheLastFinishedSave) {
  const auto data = FarAdvanced();
  // Each round lets one more operation succeed before the power goes, until a save gets through
  // uncut. That way every point of a save is tried, however many operations it takes.
  for (int cut = 0;; ++cut) {
    files.files.clear();
    files.Restart();
    // SaveType serves only as a mark here: 0 for the save that was finished, 1 for the one that is
    // cut.
    data->SaveType = 0;
    DataArchiveManager::Instance().Save(*data);
    // Counting starts anew, so that the cut falls into the second save and not the first.
    files.operations = 0;
    files.cutAt = cut;
    data->SaveType = 1;
    DataArchiveManager::Instance().Save(*data);
    // Has to be asked before Restart, which brings the power back.
    const bool finished = !files.IsCut();
    files.Restart();
    const auto loaded = Load();
    // After a cut either save may be found, as long as it is whole. Only an uncut one has to be
    // the newer.
    EXPECT_EQ(loaded->levelDatas.size(), 200u) << "cut at operation " << cut;
    if (finished) {
      EXPECT_EQ(loaded->SaveType, 1);
      EXPECT_GT(cut, 6);  // both files are written, flushed and renamed
      break;
    }
  }
  host.TakeLog();
}

TEST_F(Archives, AnUpgradeSurvivesPowerCuts) {
  const auto data = FarAdvanced();
  const std::string older = ArchiveOf(*data, 1, 16);
  for (int cut = 0;; ++cut) {
    files.files = {{"/save/7/GameData.sav", older}};
    files.Restart();
    files.cutAt = cut;
    // This load converts the old archive and may be cut on the way. The next one has to reach the
    // same result from whatever is left on the disk.
    Load();
    const bool finished = !files.IsCut();
    files.Restart();
    const auto loaded = Load();  // two levels have new ids since then
    EXPECT_EQ(loaded->levelDatas.size(), 202u) << "cut at operation " << cut;
    // The old archive is kept byte for byte under its version, wherever the cut fell.
    EXPECT_EQ(files.files["/save/7/GameData.sav.1.16"], older);
    if (finished) break;
  }
  EXPECT_EQ(Load()->Status(), ArchiveStatus::Normal);
  host.TakeLog();
}

TEST_F(Archives, ADamagedFileIsSetAsideAndItsBackupRead) {
  const auto data = FarAdvanced();
  DataArchiveManager::Instance().Save(*data);
  // It takes two saves to have a backup, because the first finds no older file to keep.
  DataArchiveManager::Instance().Save(*data);
  std::string& main = files.files["/save/7/GameData.sav"];
  const std::string sound = main;
  for (const std::string& damaged :
       {std::string(), std::string("rubbish"), sound.substr(0, sound.size() / 2)}) {
    main = damaged;
    EXPECT_EQ(Load()->levelDatas.size(), 200u);
    // Loading also repairs: the main file again has the contents of the backup.
    EXPECT_EQ(main, sound);
    const bool kept = std::any_of(files.files.begin(), files.files.end(), [&](const auto& file) {
      return file.first.find(".damaged") != std::string::npos && file.second == damaged;
    });
    // An empty file holds nothing worth keeping, so it is not set aside.
    EXPECT_EQ(kept, !damaged.empty());
  }
  // The backup also serves while the disk is full, and is there again afterwards.
  main = "rubbish";
  files.isFull = true;
  EXPECT_EQ(Load()->levelDatas.size(), 200u);
  EXPECT_TRUE(host.Logged("the disk is full"));
  files.isFull = false;
  EXPECT_EQ(Load()->levelDatas.size(), 200u);
  EXPECT_EQ(main, sound);
  // Without a backup there is a fresh record, and the damaged file is still kept.
  files.files = {{"/save/7/GameData.sav", sound.substr(0, 5000)}};
  EXPECT_EQ(Load()->levelDatas.size(), 0u);
  EXPECT_EQ(files.files["/save/7/GameData.sav.damaged"], sound.substr(0, 5000));
  EXPECT_TRUE(host.Logged("failed, create one."));
}

TEST_F(Archives, OneThatCantBeReadForOnceIsKept) {
  const std::string path = "/save/7/GameData.sav";
  const auto data = FarAdvanced();
  DataArchiveManager::Instance().Save(*data);
  data->SaveType = 1;
  DataArchiveManager::Instance().Save(*data);
  const std::string newest = files.files[path];
  files.unreadable = {path};
  // SaveType tells the copies apart: the backup has 0, the newest save 1.
  EXPECT_EQ(Load()->SaveType, 0);  // the backup's
  // The main file may be sound and just unreadable for the moment. It is moved aside before the
  // backup takes its place, or the newest progress would be overwritten.
  EXPECT_EQ(files.files[path + ".damaged"], newest);
  host.TakeLog();
}

TEST_F(Archives, OneThatFindsNoRoomLeavesTheOldOneAndTakesNone) {
  // Hides the fixture's files on purpose, as this test needs a real disk.
  SaveFiles files;
  const std::string path = Application::DataFolder() + "/a";
  files.Replace(path, "old");
  rlimit usual;
  getrlimit(RLIMIT_FSIZE, &usual);
  // Only the soft limit is lowered, so it can be raised again. It holds for the whole process and
  // must be restored before anything else writes a larger file.
  const rlimit small{1000, usual.rlim_max};
  setrlimit(RLIMIT_FSIZE, &small);
  EXPECT_THROW(files.Replace(path, std::string(5000, 'x')), std::system_error);
  setrlimit(RLIMIT_FSIZE, &usual);
  EXPECT_EQ(files.Read(path), "old");
  EXPECT_FALSE(files.Exists(path + ".tmp"));
}

TEST_F(Archives, OnlyOneGameUsesAFolder) {
  const std::string folder = Application::DataFolder() + "/locked";
  {
    // The lock lasts as long as this object. Its end at the closing brace is what lets the last
    // line succeed.
    const FolderLock first(folder);
    EXPECT_THROW(FolderLock{folder}, std::runtime_error);
  }
  EXPECT_NO_THROW(FolderLock{folder});
}

TEST_F(Archives, AFreshRecordNeverTakesTheOnlyCopysPlace) {
  const std::string path = "/save/7/GameData.sav";
  DataArchiveManager::Instance().Save(*FarAdvanced());
  const std::string sound = files.files[path];
  // There was just one save, so no backup can step in and a fresh record is made. The file itself
  // must still survive under another name.
  files.unreadable = {path};
  EXPECT_EQ(Load()->levelDatas.size(), 0u);
  EXPECT_EQ(files.files[path + ".damaged"], sound);

  files.unreadable.clear();
  // An archive of a later version can't be used either, but it is kept under that version for a
  // game that knows it.
  const std::string later = ArchiveOf(*FarAdvanced(), 2, 0);
  files.files[path] = later;
  EXPECT_EQ(Load()->levelDatas.size(), 0u);
  EXPECT_EQ(files.files[path + ".2.0"], later);
  host.TakeLog();
}

namespace {
// The first layout of the game archive.
struct OldGameData {
  // The archive carries this name for the class, not that of the C++ type.
  CLASS_NAME(OldGameData, "DataStorage")
  OrderedMap<int, LevelData> levelDatas{{7, {7}}};
  std::vector<int> TrapHold{1, 2}, NewTraps{3}, NewTrapsTemp{3}, Enemy, AVGRecord{11}, EnemyRecord{5},
      EnemyManualHasView{5, 9}, TurorialMemory;
  int TutorialLevel = 0, LastPlayLevelIndex = 4, UnlockNextLevelID = -1, FirstStart = 1;
  LevelMode LastPlayMode = LevelMode::Normal, DefaultLevelMode = LevelMode::Easy;
  bool IsSetDefaultLevelMode = true;
  FIELDS(OldGameData, levelDatas, TrapHold, NewTraps, NewTrapsTemp, Enemy, AVGRecord, EnemyRecord,
         EnemyManualHasView, TurorialMemory, TutorialLevel, LastPlayLevelIndex, LastPlayMode,
         UnlockNextLevelID, FirstStart, IsSetDefaultLevelMode, DefaultLevelMode)
};
}  // namespace

TEST_F(Archives, TheFirstLayoutIsCarriedOver) {
  const OldGameData old;
  GameData data;
  data.Deserialize(WriteArchive(TypeOf<OldGameData>(), &old, 0, 3));
  EXPECT_EQ(data.Status(), ArchiveStatus::Update);
  EXPECT_EQ(data.Old_Version(), "0.3");
  // The old layout has no user, so the number expected is that of the fixture's account.
  EXPECT_EQ(data.userID, 7);
  EXPECT_EQ(data.levelDatas[7].levelID, 7);
  // Traps 1 and 2 were held and 3 was still new, so all three are unlocked but only the first two
  // count as viewed. Of the enemies only 5 stays, which is in both old lists, while 9 is in just
  // one.
  EXPECT_THAT(data.trapManualData.UnlockedTrapIDs, ElementsAre(1, 2, 3));
  EXPECT_THAT(data.trapManualData.ViewedTrapIDs, ElementsAre(1, 2));
  EXPECT_THAT(data.enemyManualData.ViewedEnemyIDs, ElementsAre(5));
  EXPECT_EQ(data.lastPlayMode, LevelMode::Normal);

  GameData later;
  later.Deserialize(WriteArchive(TypeOf<GameData>(), &data, 2, 0));
  // The layout is the current one and only the version is too high, yet nothing is taken over.
  EXPECT_EQ(later.Status(), ArchiveStatus::Rebuild);
  EXPECT_TRUE(later.levelDatas.empty());
  EXPECT_TRUE(host.Logged("Data version error: ver.2.0"));
}

TEST_F(Archives, SettingsStartFromTheDeviceAndKeepVibrationOnReset) {
  const std::pair<const char*, Language> cases[] = {{"zh", Language::Chinese},
                                                    {"es", Language::Spanish},
                                                    {"ru", Language::Russian},
                                                    {"ja", Language::English}};
  for (const auto& [device, language] : cases) {
    Device::SetLanguage(device);
    EXPECT_EQ(SettingData_v1().Language, language) << device;
  }
  SettingData_v1 settings;
  settings.OpenVibration = false;
  settings.MasterVolume = 0.2f;
  settings.Reset();
  EXPECT_FALSE(settings.OpenVibration);
  EXPECT_EQ(settings.MasterVolume, 1);
}

TEST_F(Archives, ASaveBesideARunningOneIsSkipped) {
  struct SlowFiles : PretendFiles {
    std::atomic<bool> goesOn = false;
    // Holds the worker in the middle of its save until goesOn is set, so the second save is sure
    // to meet a running one.
    void MakeFolder(const std::string&) override { goesOn.wait(false); }
  } slow;
  SaveFiles::Use(&slow);
  const auto data = FarAdvanced();
  auto& manager = DataArchiveManager::Instance();
  const Task<> writing = manager.SaveAsync(*data);
  data->SaveType = 1;  // the worker has its own copy
  // Has to return at once. If it waited for the worker, the test would hang, since goesOn is set
  // only afterwards.
  manager.Save(*data);
  slow.goesOn = true;
  slow.goesOn.notify_all();
  EXPECT_EQ(Load()->SaveType, 0);  // waits for the file
  host.Step();
  EXPECT_TRUE(writing.IsDone());
  // slow ends with this test, so the shared pointer to it must be replaced first.
  SaveFiles::Use(&files);
}

// Whatever a file holds, reading it ends soon, with a record or with an error. ARCHIVE_MUTATIONS raises the
// count.
TEST_F(Archives, RubbishNeverCrashesTheReader) {
  const char* wanted = std::getenv("ARCHIVE_MUTATIONS");
  const int count = wanted ? std::atoi(wanted) : 3000;
  auto small = FarAdvanced();
  while (small->levelDatas.size() > 3) small->levelDatas.Remove(small->levelDatas.begin()->first);
  const std::string sound = small->Serialize();
  // The fixed seed makes a failure come back with the same bytes in the next run.
  std::mt19937 random(1);
  int read = 0;
  for (int i = 0; i < count; ++i) {
    std::string bytes = sound;
    // Makes one to four changes, depending on the round: i = 6, for example, gives 6 % 4 = 2 and
    // so three changes.
    for (int change = 0; change <= i % 4; ++change) {
      const size_t at = random() % bytes.size();
      constexpr char kNasty[] = {'\x00', '\x01', '\x09', '\x0D', '\x0E', '\x7F', '\x80', '\xFF'};
      // About one change in eight shortens the archive instead. At least one byte remains, so the
      // remainder by its size above never divides by zero.
      if (random() % 8 == 0)
        bytes.resize(at + 1);
      else
        bytes[at] = random() % 2 ? kNasty[random() % sizeof kNasty] : static_cast<char>(random());
    }
    GameData data;
    // Only ArchiveError is an accepted way to refuse an archive. Any other exception gets out and
    // fails the test.
    try {
      data.Deserialize(std::move(bytes));
      ++read;
    } catch (const ArchiveError&) {
    }
  }
  // If every archive were refused, the reader would hardly have been tried, so at least one has to
  // be read.
  EXPECT_GT(read, 0);
  host.TakeLog();
}
