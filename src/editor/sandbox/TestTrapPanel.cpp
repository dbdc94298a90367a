/*
 * Keeps the bar of trap cards and lets traps be placed from it while a test runs. A card's click
 * gets a trap from TrapManager and gives it to the trap control view; a placed trap that is being
 * moved gets there by an event. While a trap is in hand, isCreatingTrap keeps taps on other traps
 * from being handled here, and the game runs at the time scale of the global settings. That lasts
 * until the creation ends or Reset is called. Init has to come before taps and trap events count,
 * and Clear ends that.
 */
#include "editor/sandbox/TestTrapPanel.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/TrapTables.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "editor/EditorWidgets.h"
#include "editor/TipManager.h"
#include "editor/sandbox/TrapTestManager.h"
#include "engine/interface/InputField.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"
#include "ui/ingame/placing/TrapCard.h"
#include "ui/ingame/placing/TrapControlView.h"

namespace game {

REGISTER_CLASS(TestTrapPanel)

void TestTrapPanel::OnCreate() {
  TSceneSingleton<TestTrapPanel>::OnCreate();
  EditorWidgets::OnClick(*this, "ManageTrapView/Add", [this] { AddTrap(m_curTrapID); });
  EditorWidgets::OnClick(*this, "ManageTrapView/Remove", [this] { RemoveTrap(m_curTrapID); });
  EditorWidgets::OnClick(*this, "ManageTrapView/Clear", {this, &TestTrapPanel::ClearTraps});
  auto& input = EditorWidgets::Part<InputField>(*this, "ManageTrapView/InputField");
  input.EditEnded().Add({this, &TestTrapPanel::onTrapIDChange});
  input.Changed().Add({this, &TestTrapPanel::ShowName});
  // The label has to match the text that the field starts with, before anything is typed.
  ShowName(input.GetText());
}

void TestTrapPanel::Init() {
  m_isInit = true;
  // If Init runs twice without Clear, each event would otherwise be handled twice.
  m_subscriptions.Clear();
  m_subscriptions.Add<TrapEvent::TrapCreateEnd>([this](const auto&) { SetCreating(false); });
  m_subscriptions.Add<TrapEvent::TrapMoving>([this](const auto& event) { TakeInHand(event.trap, false); });
}

void TestTrapPanel::Reset() {
  UIManager::CloseView(UIViewName::TrapControl);
  UIManager::CloseView(UIViewName::TrapOperationView);
  // SetCreating also puts the base time scale to 1, so it is left alone when no trap is in hand.
  if (isCreatingTrap) SetCreating(false);
}

void TestTrapPanel::Clear() {
  Reset();
  m_isInit = false;
  m_subscriptions.Clear();
}

void TestTrapPanel::OnFrame() {
  if (m_isInit && !isCreatingTrap && TrapTestManager::Instance().IsTesting())
    LevelManager::OperateTappedTraps();
}

// The cards

void TestTrapPanel::onTrapIDChange(std::string text) {
  // Any number from 0 up is kept here. Whether a trap has that id is asked only in AddTrap.
  if (int id = 0; ParseInt(text, id) && id >= 0) {
    m_curTrapID = id;
    return;
  }
  EditorWidgets::Part<InputField>(*this, "ManageTrapView/InputField").SetText(ToText(m_curTrapID), false);
  // The label followed the refused text while it was typed, so it has to go back too.
  ShowName(ToText(m_curTrapID));
  TipManager::Tell("Sandbox_NoSuchTrap");
}

void TestTrapPanel::ShowName(const std::string& typedID) const {
  int id = 0;
  // Text that is no number, or an id without a row, empties the label.
  const TrapInfo* row = ParseInt(typedID, id) ? CfgManager::GetTable<TrapInfoTable>().GetRecord(id) : nullptr;
  EditorWidgets::SetLabel(EditorWidgets::Node(*this, "ManageTrapView/Name"), row ? row->Note : "");
}

void TestTrapPanel::AddTrap(int id) {
  // One card for each id: a second one would push the first out of m_traps, and RemoveTrap could
  // no longer reach it.
  if (m_traps.contains(id)) return TipManager::Tell("Sandbox_TrapIsThere");
  auto& sandbox = TrapTestManager::Instance();
  const auto config = sandbox.GetTrapInfo(id);
  if (!config) return TipManager::Tell("Sandbox_BadID");
  Transform& bar = EditorWidgets::Node(*this, "TrapButtonBar").GetTransform();
  TrapCard& card = *EditorWidgets::Make("TerrainEdit/UI/TrapCard", &bar).Get<TrapCard>();
  m_traps[id] = &card;

  auto& input = EditorWidgets::Part<InputField>(card, "DamageInput");
  input.SetText(ToText(config->Damage), false);
  input.EditEnded().Add([&input, &sandbox, id](std::string text) {
    // SetTrapDamage ignores a negative number, and text that is no number doesn't get there.
    // Reading the damage back then shows the one in force: after 30, typing "-5" brings back 30.
    if (float damage = 0; ParseFloat(text, damage)) sandbox.SetTrapDamage(id, damage);
    input.SetText(ToText(sandbox.GetTrapDamage(id)), false);
  });
  // Cards can be added at any time, but they give out traps only during a test.
  card.Init_OnTrapTest({.trapInfo = config, .btnClickCallback = [this, &sandbox, id](bool isDrag) {
                          if (sandbox.IsTesting()) CreateTrap(id, isDrag);
                        }});
}

void TestTrapPanel::RemoveTrap(int id) {
  // Taking the entry out of the map is also what lets the loop in ClearTraps come to its end.
  const auto entry = m_traps.extract(id);
  if (!entry) return;
  entry.mapped()->Clear();
  Destroy(&entry.mapped()->Owner());
}

void TestTrapPanel::ClearTraps() {
  while (!m_traps.empty()) RemoveTrap(m_traps.begin()->first);
}

// The trap in hand

void TestTrapPanel::CreateTrap(int trapID, bool isDrag) {
  SceneObject* object = TrapManager::Instance().GetTrap(trapID);
  // An id for which TrapManager has no object does nothing, and the trap already in hand stays
  // there.
  if (!object) return;
  UIManager::CloseView(UIViewName::TrapControl);  // withdraws the one before
  AudioManager::Instance().PlayAudio(AudioType::Selection);
  const TerrainManager& map = TerrainManager::Instance();
  // The way to the grid index and back puts the trap on a cell near the middle of the map, not
  // just on the middle of its box.
  object->GetTransform().SetPosition(
      map.GridIndex2Position(map.Position2GridIndex(map.BoundingBox().center, true)));
  TakeInHand(object->GetInChildren<TrapBase>(), isDrag);
}

void TestTrapPanel::TakeInHand(TrapBase* trap, bool isDrag) {
  UIManager::OpenView(UIViewName::TrapControl,
                      TrapControlView::Params{.OperatingTrap = trap, .IsDragCreate = isDrag});
  SetCreating(true);
}

void TestTrapPanel::SetCreating(bool isCreating) {
  isCreatingTrap = isCreating;
  // With nothing in hand the scale goes to 1, whatever it was before the trap was taken.
  TimeManager::Instance().SetBaseTimeScale(isCreating ? GlobalSetting::Get().TimeScale : 1);
}

}  // namespace game
