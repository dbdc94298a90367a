/*
 * Starts the whole game on a GameStage and follows it to the main panel, through a missing server,
 * a full disk, a new version and an archive that isn't there yet. Faults are set on the stage's
 * server and disk or on the game's own flags, and the message boxes and open views show how the
 * game answers. Since the start runs by itself from the first frame, a fault has to be set before
 * the step that it should hit.
 */
#include "config/LevelTables.h"
#include "core/ApplicationInfo.h"
#include "core/events/ui/Loading.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/interface/WidgetGroup.h"
#include "online/AccountManager.h"
#include "online/ServerError.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DataTypeBinder.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "tests/startup/GameStage.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/graphics/QualityManager.h"

using namespace game;

TEST(MainScene, AFailedLoginIsToldAndTriedAgain) {
  GameStage stage;
  // No frame has run yet, so the first login already finds no server.
  stage.server.reset();
  ASSERT_TRUE(stage.RunUntil([] { return FindObject("Controller"); }, 60));
  // Looked up anew each time, because another box takes its place with the next question.
  const auto findBox = [] { return FindComponent<MessageBox>(); };
  ASSERT_TRUE(stage.RunUntil(findBox, 120));
  EXPECT_EQ(findBox()->UIParameters().TitleKey, "Login");
  EXPECT_EQ(findBox()->UIParameters().ContentKey, "INTERNET_ERROR");
  EXPECT_FALSE(GameStage::FindOpen("LoginingView"));
  EXPECT_FALSE(GameStage::FindOpen("MainScenePanel"));

  const auto isAsked = [&](std::string_view text) {
    return stage.RunUntil([&] { return findBox() && findBox()->UIParameters().ContentKey == text; }, 60);
  };
  // The server has to be back, with its faults set, before the box is cancelled, as that starts
  // the next try. The login is then refused for its name, the new account meets the 503, and
  // cancelling that box leads to the main panel.
  stage.StartServer();
  stage.server->Disturb("LoginRequest", {.code = ServerError::USERNAME_ERROR});
  stage.server->Disturb("ServerStatusRequest", {.status = 503}, 10);
  findBox()->Cancel();
  ASSERT_TRUE(isAsked("LOGIN_NEW_ACCOUNT"));
  findBox()->Get<Button>("Content/Content/Btn/ConfirmBtn")->Click();
  ASSERT_TRUE(isAsked("Not_At_Test_Time"));
  findBox()->Cancel();
  EXPECT_TRUE(stage.WaitFor("MainScenePanel"));
  EXPECT_FALSE(GameStage::FindOpen("AccountLoginView"));
  // Logged uses up the message it finds, so this clears the failed requests that the test caused.
  while (stage.Logged("request")) {
  }
}

TEST(MainScene, AFullDiskIsTold) {
  GameStage stage;
  stage.disk.isFull = true;
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  const MessageBox* box = FindComponent<MessageBox>();
  ASSERT_TRUE(box);
  EXPECT_EQ(box->UIParameters().ContentKey, "Save_Archive_Fail");
  // The record stays marked as unwritten, so the failed save isn't taken for a done one.
  EXPECT_TRUE(DataArchiveManager::Instance().IsUnwritten(*GameDataTool::Record()));
  stage.disk.isFull = false;
  while (stage.Logged("the disk is full")) {
  }
}

TEST(MainScene, TheStartMeasuresTheDeviceOnceAndKnowsOldArchives) {
  GameStage stage;
  const QualityManager& quality = QualityManager::Instance();
  // The average is negative until it has been measured. The limit of 3000 steps is 50 seconds of
  // game time, and the fixed step of 1/60 is why about 60 is expected below.
  for (int i = 0; i < 3000 && quality.TestAverageFrame < 0; ++i) stage.Step(1.0 / 60);
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  // Archives that carry this longer type name must still be read as a DataStorage.
  EXPECT_TRUE(DataTypeBinder::Names("DataStorage", "Tarnwick.DataArchive.Raw.GameData"));
  EXPECT_NEAR(quality.TestAverageFrame, 60, 1);
  EXPECT_EQ(quality.DefaultQuality, 2);  // full detail is for graphics cards
}

TEST(MainScene, TheGameDoesntStartBeforeItsArchiveIsHere) {
  GameStage stage;
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  // Tells whether the click had an effect: the mask is up one frame later if the game starts.
  const auto start = [&] {
    GameStage::FindOpen("MainScenePanel")->Get<Button>("StartButton")->Click();
    stage.Step();
    return GameStage::FindOpen("Mask") != nullptr;
  };
  DataArchiveManager::Instance().IsNeedDownload = true;
  // Gives the panel a frame to notice the flag before the click.
  stage.Step();
  EXPECT_FALSE(start());
  DataArchiveManager::Instance().IsNeedDownload = false;
  stage.Step();
  EXPECT_TRUE(start());
}

TEST(MainScene, AnInterruptedLevelIsDroppedOnlyWhenTheTableLacksIt) {
  // Either the table is there without level 104, or it is empty as if it couldn't be read. Only
  // the first proves that the level is gone.
  for (const bool isTableRead : {true, false}) {
    GameStage stage;
    ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
    GameDataTool::SetFirstEnterGame();
    GameDataTool::SetBreakLevelData(104, LevelMode::Easy, {}, {}, {});
    std::vector<LevelInfo> levels;
    for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>())
      if (isTableRead && level.ID != 104) levels.push_back(level);
    // Stored after the main panel is up, so the start doesn't run on the changed table.
    CfgManager::Instance().Store<LevelInfoTable>(levels);
    auto* start = GameStage::FindOpen("MainScenePanel")->Get<Button>("StartButton");
    start->Click();
    EXPECT_EQ(start->GetComponentInParents<WidgetGroup>()->Interactable(), !isTableRead);
    ASSERT_TRUE(stage.RunUntil([] { return FindComponent<MessageBox>(); }, 60));
    EXPECT_EQ(FindComponent<MessageBox>()->UIParameters().ContentKey,
              isTableRead ? "Level_Gone" : "Levels_Unreadable");
    // An empty table says nothing about the level, so the player's progress is kept and the button
    // stays usable for another try.
    EXPECT_EQ(GameDataTool::CheckIsHoldingBreakLevelData(), !isTableRead);
    EXPECT_TRUE(GameStage::FindOpen(isTableRead ? "MainMenuView" : "MainScenePanel"));
  }
}

TEST(MainScene, ANewVersionIsOfferedBeforeTheLogin) {
  GameStage stage;
  ASSERT_TRUE(stage.RunUntil([] { return GameStage::FindOpen("Loading"); }, 30));
  ApplicationInfo::NewVersionAvailable = true;
  const bool isOffered = stage.WaitFor("PackageUpdateView");
  // Reset before the assertion, which leaves the test when it fails; the static flag would then
  // stay set for the tests after it.
  ApplicationInfo::NewVersionAvailable = false;
  ASSERT_TRUE(isOffered);
  EXPECT_FALSE(AccountManager::Instance().IsLogin);
  GameStage::FindOpen("PackageUpdateView")->Get<Button>("Root/bg/Close")->Click();
  EXPECT_TRUE(stage.WaitFor("MainScenePanel"));
}

TEST(MainScene, TheFirstSceneTellsOfADownload) {
  GameStage stage;
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  // A copy of its own, driven by events alone, as the stage is past its loading by now.
  Transform& view = Assets::Load<ObjectTemplate>("Startup/Hotfix")->Copy().GetTransform();
  EXPECT_FALSE(view.Find("Progress")->Owner().IsActive());
  EventManager_::Instance().DispatchEvent(
      UIEvent::MainLoadingSceneTip{"Hotfix_Downloading", true, 0.5f, "1.75", "3.50"});
  EXPECT_TRUE(view.Find("Progress")->Owner().IsActive());
  EXPECT_FALSE(view.Find("Wait")->Owner().IsActive());
  EXPECT_EQ(view.Find("Tips")->GetComponent<Text>()->GetText(), "Downloading the update: 1.75 of 3.50 MB");
  // Even a progress of 0 hides the view, since from then on the loading itself is shown.
  EventManager_::Instance().DispatchEvent(UIEvent::LoadingProgress{0});
  EXPECT_FALSE(view.Owner().IsActive());
}
