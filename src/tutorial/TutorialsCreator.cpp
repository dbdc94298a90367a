/*
 * Decides which lessons to set up, from a table row and from what the save says has been viewed.
 * CreateInGame looks up the level's row, CreateInSelectionPage the scene's, and the row's name
 * picks the lesson. The menu and lab lessons have no row: Check functions compare records, and the
 * functions that create lessons ask them first. Lessons go in stages, where a viewed record of one
 * opens the next.
 */
#include "tutorial/TutorialsCreator.h"

#include "config/CfgManager.h"
#include "config/TutorialTables.h"
#include "core/EditInfo.h"
#include "core/GlobalInfos.h"
#include "engine/assets/WrittenAssets.h"
#include "savedata/GameDataTool.h"
#include "traplab/LabCatalogue.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/lessons/Phrases.h"

namespace game {

namespace {

namespace Lessons = TarnwickTutorial;
using Record = TutorialRecord;
constexpr int kBalloonThief = 5;

bool IsNew(Record lesson) { return !GameDataTool::IsViewedTutorial(lesson); }

// Whether the player draws the level's map. Lessons point at cells, and wait until those are used.
bool IsDesigned(int level) {
  // True while this very level is being edited, or once a map has been written for it: level 105
  // looks for TerrainData/Level105.csv.
  const EditInfo& edit = EditInfo::Instance();
  return (edit.isTerrainEditMode && edit.Level == level) ||
         WrittenAssets::Exists(Format("TerrainData/Level{0}.csv", level));
}

// Where the lesson wants its trap. One outside the map ends it.
Int2 CellOf(const TutorialsLevelMap& row) {
  // The tests run left to right, so nothing is read from an empty list. Params of {{4, 7}} give
  // the cell (4, 7); a missing or short entry gives (-1, -1).
  return row.Params.empty() || row.Params[0].size() < 2 ? Int2{-1, -1}
                                                        : Int2{row.Params[0][0], row.Params[0][1]};
}

void TeachProp(const TutorialsLevelMap& row, const std::string& key, int tips, Record record) {
  // A viewed record means no lesson is created, and so its giveCount isn't passed on either.
  if (!IsNew(record)) return;
  Lessons::Tutorial_UseInGameProp::CreateInGamePropCommon(
      {.propID = row.UnlockPropID,
       .createKey = key + "_Create",
       .bornPrefix = key + "_E_B",
       .tipKeyA = Format("Tutorial_InGameProp_Tip_P{0}_1", tips),
       .tipKeyB = Format("Tutorial_InGameProp_Tip_P{0}_2", tips),
       .record = record,
       .giveCount = row.GiveAmount});
}

void MapInGameTutorial(const TutorialsLevelMap& row) {
  using Operation = Lessons::Tutorial_Operation;
  const std::string& name = row.TutorialName;
  if (name == "Teach") Lessons::Tutorial_ForLevel::Create_TeachLevel();
  if (name == "Teach2") Lessons::Tutorial_ForLevel::Create_TeachLevel2();
  // The two teaching levels are handled above this test, so they get their lesson on a drawn map
  // too; the lessons below don't.
  if (IsDesigned(row.Index)) return;
  if (name == "WallTrap" && IsNew(Record::OP_CreateWallTrap)) Operation::CreateBuildWallTrap(CellOf(row));
  if (name == "Op_MoveTrap" && IsNew(Record::OP_MoveTrap)) Operation::CreateMoveTrap(CellOf(row));
  if (name == "Op_ReplaceTrap" && IsNew(Record::OP_CreateReplaceTrap))
    Operation::CreateBuildReplaceTrap(CellOf(row));
  if (name == "FEATURE_Fan" && IsNew(Record::FEATURE_Fan)) Lessons::Tutorial_Feature::CreateFanTip();
  if (name == "InProp_Slingshot") {
    // Two lessons can come from one row. The one on flying enemies drops out once the kind has
    // been met, while the prop's depends on its own record alone.
    if (IsNew(Record::FEATURE_AttackFly) && !GameDataTool::IsMetEnemy(kBalloonThief))
      Lessons::Tutorial_Feature::AttackFly(kBalloonThief);
    TeachProp(row, "SlingShot", 1, Record::IN_PROP_Slingshot);
  }
  if (name == "InProp_FreezenBomb") TeachProp(row, "FreezenBomb", 2, Record::IN_PROP_FreezenBomb);
  if (name == "InProp_Bomb") TeachProp(row, "Bomb", 3, Record::IN_PROP_Bomb);
  // Tied to no name: each row that gets this far brings it until it has been viewed.
  if (IsNew(Record::OP_UpgradeTrap)) Operation::CreateUpgradeTrap();
}

void MapSelectionTutorial(const TutorialsLevelMap& row, bool isFromReselect) {
  // The table's number is cast straight to the record, so TutorialID must be a value of that enum.
  const auto record = static_cast<Record>(row.TutorialID);
  const std::string& name = row.TutorialName;
  if (IsNew(record) && (name == "PreProp_AddCoin" || name == "PreProp_AddTrap" || name == "PreProp_CDProp"))
    Lessons::Tutorial_PreSelectProp::CreatePreSelectProp({row.UnlockPropID, row.GiveAmount, record},
                                                         row.DialogKey, isFromReselect);
}

}  // namespace

void TutorialsCreator::CreateInGame(int levelID) {
  TutorialManager& manager = TutorialManager::Instance();  // it listens in levels without a lesson too
  const TutorialsLevelMap* row = CfgManager::GetTable<TutorialsLevelMapTable>().GetRecord(levelID);
  if (!row) return;
  // Has to come before the new lessons are made, since it would stop routines they start as well.
  manager.StopAllRoutines();
  MapInGameTutorial(*row);
}

void TutorialsCreator::CreateInSelectionPage(int sceneIndex, bool isFromReselection) {
  // Scenes share the table with levels under negative keys: scene 3 reads record -3. Without a row
  // nothing happens.
  if (const TutorialsLevelMap* row = CfgManager::GetTable<TutorialsLevelMapTable>().GetRecord(-sceneIndex))
    MapSelectionTutorial(*row, isFromReselection);
}

void TutorialsCreator::CreateLeaveSettlementToLabTutorial() {
  // Once the lab's own lesson has been viewed there is no need to lead the player there, even if
  // this one never ran.
  if (IsNew(Record::INTERFACE_InLab) && IsNew(Record::INTERFACE_LeaveSettlementToLab))
    Lessons::Tutorial_Menu::CreateLeaveSettlement();
}

void TutorialsCreator::CreateLeaveSettlementToLabTutorial2() {
  if (IsNew(Record::INTERFACE_InLab2) && IsNew(Record::INTERFACE_LeaveSettlementToLab2))
    Lessons::Tutorial_Menu::CreateLeaveSettlement2();
}

void TutorialsCreator::CreateLeaveSettlementToLabTutorial3() {
  if (IsNew(Record::INTERFACE_InLab3) && IsNew(Record::INTERFACE_LeaveSettlementToLab3))
    Lessons::Tutorial_Menu::CreateLeaveSettlement3();
}

bool TutorialsCreator::CheckQuickStartTutorial() {
  // The last test wants an exact match, so playing another level afterwards makes the lesson not
  // due.
  return IsNew(Record::INTERFACE_QuickStart) && IsNew(Record::INTERFACE_OverViewPanel) &&
         !GameDataTool::IsLevelPassed(102, false) && GameDataTool::IsLevelPassed(201, false) &&
         GlobalInfos::Get(GameDataAttribute::LastPlayLevelIndex) == 200;
}

bool TutorialsCreator::CheckLabTutorial() {
  // Due between two records: the way to the lab has been shown, the lesson inside it hasn't.
  return !IsNew(Record::INTERFACE_LeaveSettlementToLab) && IsNew(Record::INTERFACE_InLab);
}

// These two wait until the player can pay for what they teach.
bool TutorialsCreator::CheckLabTutorial2() {
  // Owning the trap is enough whatever the coins; otherwise a sum equal to the price will do.
  return !IsNew(Record::INTERFACE_LeaveSettlementToLab2) && IsNew(Record::INTERFACE_InLab2) &&
         (GameDataTool::HasTrap(Lessons::kDeskFan) ||
          GameDataTool::GetCoin() >= LabCatalogue::PriceOf(Lessons::kDeskFan));
}

bool TutorialsCreator::CheckLabTutorial3() {
  return !IsNew(Record::INTERFACE_LeaveSettlementToLab3) && IsNew(Record::INTERFACE_InLab3) &&
         GameDataTool::IsTrapCanBreak(Lessons::kPins);
}

bool TutorialsCreator::IsLabLessonDue() {
  // Asks the same three checks as CreateLabTutorial, so it is true just when that would create a
  // lesson. A new stage has to go into both.
  return CheckLabTutorial() || CheckLabTutorial2() || CheckLabTutorial3();
}

void TutorialsCreator::QuickStartTutorial() {
  if (CheckQuickStartTutorial()) Lessons::Tutorial_Menu::CreateQuickStart();
}

void TutorialsCreator::LabTutorialLogic() {
  if (CheckLabTutorial()) Lessons::Tutorial_Menu::CreateToLab();
}

void TutorialsCreator::LabTutorialLogic2() {
  if (CheckLabTutorial2()) Lessons::Tutorial_Menu::CreateToLab2();
}

void TutorialsCreator::LabTutorialLogic3() {
  if (CheckLabTutorial3()) Lessons::Tutorial_Menu::CreateToLab3();
}

void TutorialsCreator::CreateLabTutorial() {
  // At most one lesson is created per call. When the first and second are both due, the second
  // wins, and the third comes only if neither is.
  if (CheckLabTutorial2())
    Lessons::Tutorial_Menu::CreateInLab2();
  else if (CheckLabTutorial())
    Lessons::Tutorial_Menu::CreateInLab();
  else if (CheckLabTutorial3())
    Lessons::Tutorial_Menu::CreateInLab3();
}

}  // namespace game
