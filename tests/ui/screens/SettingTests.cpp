#include "core/GlobalInfos.h"
#include "engine/interface/Dropdown.h"
#include "engine/picture/QualitySettings.h"
#include "engine/picture/Screen.h"
#include "startup/graphics/QualityManager.h"
#include "tests/online/OnlineStage.h"
#include "tests/ui/screens/Screens.h"
#include "ui/SettingInfoVM.h"
#include "ui/screens/settings/SwitchItem.h"
#include "ui/screens/settings/TabsItem.h"

using namespace game;

TEST(Settings, TakeEffectAtOnceAndOutliveTheGame) {
  using namespace GameDataAttribute;
  OnlineStage game;
  const auto values = [] {
    std::vector<float> all;
    for (const int id : {Setting_BGMVolume, Setting_GameEffectVolume, Setting_UIEffectVolume})
      all.push_back(GlobalInfos::Get<float>(id));
    for (const int id : {Setting_Vibration, Setting_EnemyEffect, Setting_TrapEffect,
                         Setting_OpenTrapSelectHelperView, Setting_AutoAdjustCameraOpen})
      all.push_back(GlobalInfos::Get<bool>(id));
    for (const int id : {Setting_FrameLock, Setting_GraphicsQuality, Setting_RenderQuality,
                         Setting_ShadowQuality, Setting_ControllerSensitivity, Setting_Language})
      all.push_back(static_cast<float>(GlobalInfos::Get<int>(id)));
    return all;
  };
  ViewModelManager::RegisterViewModel<SettingInfoVM>().BgmVolume = 0.5f;
  QualityManager::Instance().Init();
  game.Step();
  UIManager::OpenView("SettingPanel");
  game.Step();
  EXPECT_FALSE(Screens::Part("SettingPanel", "Contents/Basic/Music/Switch").Get<SwitchItem>()->IsOn());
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

TEST(Settings, PresetsAreOfferedOnlyToFastDevices) {
  OnlineStage game;
  const auto& settings = ViewModelManager::RegisterViewModel<SettingInfoVM>();
  QualityManager::Instance().DefaultQuality = 1;
  UIManager::OpenView("QualityPanel");
  EXPECT_FALSE(game.FindOpen("QualityPanel"));
  EXPECT_TRUE(GlobalInfos::Get<bool>(GameDataAttribute::Setting_SetDefaultQuality));
  QualityManager::Instance().DefaultQuality = 3;
  UIManager::OpenView("QualityPanel");
  game.Step();
  EXPECT_EQ(settings.GraphicsQuality.Value(), 3);
  EXPECT_TRUE(Screens::Shows("QualityPanel", "Panel/Options/High/Recommended"));
  Screens::Press("QualityPanel", "Panel/Options/Least");
  game.Step();
  EXPECT_EQ(settings.GraphicsQuality.Value(), 0);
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
  EXPECT_GT(x("Two"), 1920);
  Screens::Press("Pages", "Tabs/R");
  game.Run(0.6);
  EXPECT_LT(x("One"), -1920);
  EXPECT_EQ(x("Two"), 0);
  EXPECT_EQ(x("Tabs/Marker"), 105);
}
