// A small map (see TrapStage) seen from above, with the views over it and a hand that works them. No level's
// routine runs: the stage answers for it.
#pragma once

#include <gmock/gmock.h>

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/EventIds.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Camera.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "story/cameras/CameraController.h"
#include "tests/traps/TrapStage.h"
#include "tests/ui/ViewStage.h"
#include "ui/ingame/GamingPanel.h"
#include "ui/ingame/placing/TrapCard.h"

namespace game {

// Tests write the level's answers into the four public containers, and listeners look them up
// whenever a view asks, so a changed entry counts from the next question on. The pointer methods
// build on one another: Click is Press and Release, Drag puts a Point between them, and each runs
// frames so that the views can react.
struct HudStage : TrapStage {
  static constexpr int kBoard = 3, kBoltDoor = 9;

  // The view's middle is (2, 3).
  HudStage() : TrapStage({"XXXXXXX", "XX#XXXX", "S.....C", "X.....X", "XXXXXXX"}) {
    // The size is fixed before the views start; tests compare screen places with these numbers.
    Screen::SetSize({1920, 1080});
    ViewStage::StartViews();
    TimeManager::Instance().Init();
    AddCamera();
    AnswerForLevel();
    Level().SetCoins(500);
  }
  // Views are cleared while the containers they may ask still exist. The level manager is shared
  // by all tests, so its flag has to be put back for the next one.
  ~HudStage() {
    UIManager::ClearAllView();
    LevelManager::Instance().IsInGame = false;
  }

  // The reference is valid only until the panel closes; a test that opens it again needs the new
  // one.
  GamingPanel& OpenHud(GamingPanelParams params = {.trapIDs = {kSpike, kBoard, kBoltDoor}}) {
    UIManager::OpenView(UIViewName::GamingPanel, std::move(params));
    Run(0.4);
    return *GamingPanel::Opened();
  }

  static IUIView* Open(std::string_view view) { return ViewStage::FindOpen(view); }
  static SceneObject& Part(std::string_view view, std::string_view path) {
    // A view that isn't open and a wrong path both end in an exception that names them, instead of
    // a null pointer in the test.
    Transform* part = Open(view) ? Open(view)->GetTransform().Find(path) : nullptr;
    if (!part) throw std::runtime_error(Format("There is no {0}/{1}", view, path));
    return part->Owner();
  }
  static std::string TextOf(std::string_view view, std::string_view path) {
    return Part(view, path).Get<Text>()->GetText();
  }
  // The centre in the widget's own space, turned into screen pixels, which is what the pointer
  // works in.
  static Vec2 On(const SceneObject& widget) {
    const UIRect& rect = *widget.Get<UIRect>();
    return Canvas::LocalToScreen(rect, rect.LocalRect().Center());
  }
  Vec2 On(Int2 cell) const { return Camera::Main()->WorldToScreen(Place(cell)).XY(); }
  static std::vector<TrapCard*> Cards() { return FindComponents<TrapCard>(); }
  static Vec2 OnCard(int trapID) {
    for (const TrapCard* card : Cards())
      if (card->ID() == trapID) return On(card->Owner());
    throw std::runtime_error("There is no such card");
  }
  // Works only while something answers for the trap being placed, as the answer is used unchecked.
  static TrapBase* InHand() {
    return EventManager_::Instance().DispatchUniqueEvent<TrapEvent::GetOperationTrap>()->trap;
  }
  Int2 CellOf(const TrapBase& trap) const {
    return Terrain().Position2GridIndex(trap.GetTransform().Position());
  }

  void Point(Vec2 place) {
    Input::MovePointer(place);
    Run(0.04);
  }
  void Press(Vec2 place) {
    Point(place);
    Input::SetButton(0, true);
    // The button stays down for at least one frame, so that the press is noticed before a release
    // can follow.
    Step();
  }
  void Release() {
    Input::SetButton(0, false);
    Run(0.06);
  }
  void Click(Vec2 place) {
    Press(place);
    Release();
  }
  void Click(std::string_view view, std::string_view path) { Click(On(Part(view, path))); }
  void Drag(Vec2 from, Vec2 to) {
    Press(from);
    Point(to);
    Release();
  }

  // An attribute that no test has set reads as 0, and an object as an empty std::any.
  std::map<int, int> numbers;  // the level's, by attribute
  std::map<int, float> fractions;
  // Placing is allowed unless a test takes the flag out.
  std::set<int> flags{LevelLogicAttribute::TrapPlaceEnable};
  // Holds pointers to data owned by the test. std::any converts nothing, so the pointer's type
  // must be exactly the one the reader casts to, const included.
  std::map<int, std::any> objects;

 private:
  void AddCamera() {
    SceneObject& eye = SceneObject::Create("Main Camera");
    eye.SetTag("MainCamera");
    eye.Add<Camera>();
    // Nine above the middle and looking straight down, so a cell's place on the screen follows
    // from its row and column alone.
    eye.GetTransform().SetPositionAndRotation(Place({2, 3}) + Vec3{0, 9, 0}, Quat::Euler(90, 0, 0));
    CameraController::Instance().levelCamera.AndroidParams.mClickLimitZoom = {-0.5f, 0.5f, 0.5f, -0.5f};
    Transform* center = &SceneObject::Create("Center").GetTransform();
    center->SetPosition(Place({2, 3}));
    EventManager::Instance().AddEventListener(CameraEvent::LevelCamera_GetCenter,
                                              [center] { return center; });
    EventManager::Instance().AddEventListener(CameraEvent::LevelCamera_LockMovement,
                                              [](bool) { return true; });
  }
  void AnswerForLevel() {
    LevelManager::Instance().IsInGame = true;
    EventManager& events = EventManager::Instance();
    events.AddEventListener(LevelLogicEvent_::GetValue_int, [this](int id) {
      // Coins come from the stage's level, so an entry for them in numbers has no effect.
      return id == LevelLogicAttribute::Coins ? Level().Coins() : numbers[id];
    });
    events.AddEventListener(LevelLogicEvent_::GetValue_float, [this](int id) { return fractions[id]; });
    events.AddEventListener(LevelLogicEvent_::GetValue_bool, [this](int id) { return flags.contains(id); });
    events.AddEventListener(LevelLogicEvent_::GetValue, [this](int id) { return objects[id]; });
  }
};

}  // namespace game
