/*
 * Checks that a setting changed on screen reaches the stored values, the engine and a level in
 * progress, and that it is still there after a restart. The tests press the controls by name, let
 * the game run so that the change can spread, and then read the result from another place than the
 * control itself. Settings carry over from one press to the next within a test, so the order of
 * the presses is part of what is expected. The last test needs no settings and slides two pages
 * built from a small text.
 */
#include "core/GameFunction.h"
#include "core/GlobalInfos.h"
#include "engine/interface/Dropdown.h"
#include "engine/picture/Camera.h"
#include "engine/picture/QualitySettings.h"
#include "engine/picture/Screen.h"
#include "engine/sound/AudioSource.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "tests/level/RunStage.h"
#include "tests/online/OnlineStage.h"
#include "tests/ui/screens/Screens.h"
#include "traps/TrapBase.h"
#include "ui/SettingInfoVM.h"
#include "ui/graphics/QualityManager.h"
#include "ui/ingame/placing/TrapControlView.h"
#include "ui/screens/settings/SwitchItem.h"
#include "ui/screens/settings/TabsItem.h"

using namespace game;

TEST(Settings, TakeEffectAtOnceAndOutliveTheGame) {
  using namespace GameDataAttribute;
  OnlineStage game;
  // Gathers fourteen settings as numbers, so that one comparison covers them all: three volumes,
  // five switches, then six choices. The expected list below has to keep this order.
  const auto values = [] {
    std::vector<float> all;
    for (const auto id : {Setting_BGMVolume, Setting_GameEffectVolume, Setting_UIEffectVolume})
      all.push_back(GlobalInfos::Get(id));
    for (const auto id : {Setting_Vibration, Setting_EnemyEffect, Setting_TrapEffect,
                          Setting_OpenTrapSelectHelperView, Setting_AutoAdjustCameraOpen})
      all.push_back(GlobalInfos::Get(id));
    for (const auto id : {Setting_FrameLock, Setting_GraphicsQuality, Setting_RenderQuality,
                          Setting_ShadowQuality, Setting_ControllerSensitivity, Setting_Language})
      all.push_back(static_cast<float>(GlobalInfos::Get(id)));
    return all;
  };
  // Half volume does not count as on. The switch therefore starts off, and its one press takes the
  // music to 1.
  ViewModelManager::RegisterViewModel<SettingInfoVM>().BgmVolume = 0.5f;
  QualityManager::Instance().Init();
  game.Step();
  UIManager::OpenView("SettingPanel");
  game.Step();
  EXPECT_FALSE(Screens::Part("SettingPanel", "Contents/Basic/Music/Switch").Get<SwitchItem>()->IsOn());
  // Graphics is pressed twice to arrive at 3, the end of its choices, where its Next arrow has to
  // vanish. Shadow goes down to 0 and loses its Last arrow in the same way.
  for (const char* control :
       {"Basic/Music/Switch", "Basic/Sounds/Switch", "Basic/Vibration/Toggle", "Tabs/Graphic",
        "Graphic/EnemyEffect/Toggle", "Graphic/TrapEffect/Toggle", "Graphic/TrapCamera/Toggle",
        "Graphic/AutoCamera/Toggle", "Graphic/FrameLock/Choice/Next", "Graphic/Graphics/Choice/Next",
        "Graphic/Graphics/Choice/Next", "Graphic/Render/Choice/Last", "Graphic/Shadow/Choice/Last",
        "Graphic/Sensitivity/Choice/Next"}) {
    Screens::Press("SettingPanel", std::string("Contents/") + control);
    game.Step();
  }
  Screens::Part("SettingPanel", "Contents/Basic/Language/Dropdown").Get<Dropdown>()->SetValue(5);
  game.Run(0.1);
  EXPECT_FALSE(Screens::Shows("SettingPanel", "Contents/Graphic/Graphics/Choice/Next"));
  EXPECT_FALSE(Screens::Shows("SettingPanel", "Contents/Graphic/Shadow/Choice/Last"));
  EXPECT_EQ(Screens::Reads("SettingPanel", "Contents/Graphic/Shadow/Choice/Window"), "低");
  // One press of Sounds turns off two volumes, the second and third values. The 1, 3, 1, 0, 2 near
  // the end are frame lock, graphics, render, shadow and sensitivity, and the 5 is the language
  // picked in the dropdown.
  const std::vector<float> changed{1, 0, 0, false, false, false, true, false, 1, 3, 1, 0, 2, 5};
  EXPECT_EQ(values(), changed);
  EXPECT_EQ(Time::TargetFrameRate(), 40);
  EXPECT_TRUE(QualitySettings::Get().shadows);
  EXPECT_EQ(QualitySettings::Get().shadowResolution, 256);
  EXPECT_EQ(Screen::Resolution().x, Screen::Size().x * 3 / 4);
  Screens::Press("SettingPanel", "LeftTop/BackBtn");
  game.Restart();
  EXPECT_EQ(values(), changed);
}

TEST(Settings, ReachTheLevelThatIsBeingPlayed) {
  RunStage game;
  game.Play("level 104\nanswer off\nwait 3");
  const Transform& eye = Camera::Main()->GetTransform();
  using Measure = std::function<float()>;
  // The sound starts when the table of cases is built, and both measurements read that same sound.
  // It so proves that the switch reaches what is already playing, while an effect is played afresh
  // for each measurement.
  const auto loudness = [](AudioType type, AudioLevel level) -> Measure {
    const PlayingAudio sound = AudioManager::Instance().PlayAudio(type, {.loop = true, .audioLevel = level});
    return [sound] { return sound->audioSource->volume; };
  };
  const auto shows = [](int effect) -> Measure {
    return [effect] { return EffectManager::Instance().Play(effect, {}).Effect() ? 1.0f : 0.0f; };
  };
  // Measures how far the camera moves within a second of the action, starting from a reset so that
  // the second measurement does not depend on the first. The action is copied into the returned
  // function, because the parameter is gone by the time that is called. A trap still held is put
  // back, so that the next action starts with free hands.
  const auto cameraWay = [&](std::function<void()> act) -> Measure {
    return [&, act] {
      EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, false);
      const Vec3 from = eye.Position();
      act();
      game.Run(1);
      if (game.FindOpen("TrapControl")) Screens::Press("TrapControl", "Button-Cancel");
      return Distance(from, eye.Position());
    };
  };
  const auto dragMap = [&] {
    game.Hand::Press({0, 0});
    game.MoveTo({300, 0});
    game.Release();
  };
  const auto takeTrap = [&] { game.Play("drag-card 1 4 3"); };
  const auto takeTrapToEdge = [&] {
    takeTrap();
    auto& control = *Screens::AllOpen("TrapControl").at(0)->As<TrapControlView>();
    TrapBase& trap = *control.UIParameters().OperatingTrap;
    // Puts the held trap on the ground beneath a point 20 pixels from the left edge of the screen,
    // where the camera has to follow it if it adjusts itself.
    trap.GetTransform().SetPosition(GameFunction::RaycastXOZPanel(Camera::Main()->ScreenRay({20, 540}), 0));
    control.AdjustBtnShow();
  };
  constexpr int kHurt = 1004, kTrapPlaced = 1006;
  // The cases share one level and keep each other's changes. TrapCamera has to come last: once it
  // is on, taking a trap moves the camera by itself, and AutoCamera could no longer bring the
  // distance to 0.
  const struct {
    std::string page, control;
    Measure measure;
    bool isRaised = false;  // else the control puts an end to what is measured
  } cases[] = {
      {"Basic", "Music/Switch", loudness(AudioType::normal_bgm_2, AudioLevel::bgm)},
      {"Basic", "Sounds/Switch", loudness(AudioType::trap_hit_wind, AudioLevel::effect)},
      {"Graphic", "EnemyEffect/Toggle", shows(kHurt)},
      {"Graphic", "TrapEffect/Toggle", shows(kTrapPlaced)},
      {"Graphic", "Sensitivity/Choice/Next", cameraWay(dragMap), true},
      {"Graphic", "AutoCamera/Toggle", cameraWay(takeTrapToEdge)},
      {"Graphic", "TrapCamera/Toggle", cameraWay(takeTrap), true},
  };
  for (const auto& [page, control, measure, isRaised] : cases) {
    SCOPED_TRACE(control);
    const float before = measure();
    UIManager::OpenView("SettingPanel");
    // The last part is made a std::string by hand, since all elements of such a list must have one
    // type.
    for (const std::string& part :
         {"Contents/Tabs/" + page, "Contents/" + page + "/" + control, std::string("LeftTop/BackBtn")}) {
      game.Run(0.5);
      Screens::Press("SettingPanel", part);
    }
    game.Run(0.5);
    const float after = measure();
    if (isRaised) {
      EXPECT_GT(after, before + 0.05f);
    } else {
      // Without this, something that was silent or still from the beginning would pass as switched
      // off.
      EXPECT_GT(before, 0.05f);
      EXPECT_NEAR(after, 0, 0.001);
    }
  }
}

TEST(Settings, PresetsAreOfferedOnlyToFastDevices) {
  OnlineStage game;
  const auto& settings = ViewModelManager::RegisterViewModel<SettingInfoVM>();
  const int former = GlobalInfos::Get(GameDataAttribute::Setting_GraphicsQuality);
  GlobalInfos::Set(GameDataAttribute::Setting_FrameLock, 2);
  QualityManager::Instance().DefaultQuality = 1;
  UIManager::OpenView("QualityPanel");
  // With a default quality of 1 the panel does not stay open, yet the question counts as settled.
  // With 3 it opens and previews that quality at once.
  EXPECT_FALSE(game.FindOpen("QualityPanel"));
  EXPECT_TRUE(GlobalInfos::Get(GameDataAttribute::Setting_SetDefaultQuality));
  QualityManager::Instance().DefaultQuality = 3;
  UIManager::OpenView("QualityPanel");
  game.Step();
  EXPECT_EQ(settings.GraphicsQuality.Value(), 3);
  EXPECT_TRUE(Screens::Shows("QualityPanel", "Panel/Options/High/Recommended"));
  // Each choice is previewed at once. Closing returns to the quality from before the first
  // preview, not to the recommended 3, and leaves the frame lock at 2. Confirming keeps 0 and
  // takes the frame lock to 0 as well.
  for (const auto& [button, quality, frameLock] :
       {std::tuple{"Panel/CloseBtn", former, 2}, {"Panel/ConfirmBtn", 0, 0}}) {
    UIManager::OpenView("QualityPanel");
    Screens::Press("QualityPanel", "Panel/Options/Least");
    game.Step();
    EXPECT_EQ(settings.GraphicsQuality.Value(), 0);
    Screens::Press("QualityPanel", button);
    game.Run(0.5);
    EXPECT_EQ(settings.GraphicsQuality.Value(), quality) << button;
    EXPECT_EQ(settings.FrameLock.Value(), frameLock) << button;
  }
  QualityManager::Instance().DefaultQuality = -1;  // a later start
  UIManager::OpenView("QualityPanel");
  EXPECT_FALSE(Screens::Shows("QualityPanel", "Panel/Options/High/Recommended"));

  Screens::Press("QualityPanel", "Panel/Options/Highest");
  // The preview of 3 is in force during the pause but was never confirmed, so the restart has to
  // bring back the confirmed 0.
  World::Get().SetApplicationPaused(true);  // the window is closed, or only minimised
  EXPECT_EQ(GlobalInfos::Get(GameDataAttribute::Setting_GraphicsQuality), 3);
  game.Restart();
  EXPECT_EQ(GlobalInfos::Get(GameDataAttribute::Setting_GraphicsQuality), 0);
}

TEST(Settings, TwoPagesTakeTurns) {
  ViewStage game;
  game.AddView("Pages", R"(PlainView: {viewType: PopupWnd}
children:
  One: {PageItem: {Left: true}}
  Two: {PageItem: }
  Tabs:
    TabsItem: {Left: L, Right: R, Page1: /One, Page2: /Two, SelectItem: Marker, MaskItem: Window, MoveRoot: Window/Words}
    children: {L: {Button: }, R: {Button: }, Marker: {}, Window: {children: {Words: {}}}})");
  UIManager::OpenView("Pages");
  const auto x = [](const char* part) {
    return Screens::Part("Pages", part).GetTransform().LocalPosition().x;
  };
  game.Run(0.6);
  EXPECT_EQ(x("One"), 0);
  // Places are measured from the middle, so a page at 0 is in view, and one beyond 1920 on either
  // side is out of sight. Page One leaves to the left while Two comes in from the right.
  EXPECT_GT(x("Two"), 1920);
  Screens::Press("Pages", "Tabs/R");
  game.Run(0.6);
  EXPECT_LT(x("One"), -1920);
  EXPECT_EQ(x("Two"), 0);
  EXPECT_EQ(x("Tabs/Marker"), 105);
}
