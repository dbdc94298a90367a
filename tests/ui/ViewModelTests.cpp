/*
 * Checks that view models keep in step with what they stand for: settings with the store, the
 * sound and the size of texts, and the loading screen with its progress and tips. Settings go both
 * ways: a write to a property reaches GlobalInfos and AudioManager at once, and a write to
 * GlobalInfos is seen in the property after a step.
 */
#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "core/GlobalInfos.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Text.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "tests/ui/ViewStage.h"
#include "ui/LoadingVM.h"
#include "ui/SettingInfoVM.h"

using namespace game;

namespace {

// With the settings of a new player.
struct SettingStage : ViewStage {
  // The member settings is initialised before this body, so the view model is already registered
  // when Init puts the stored values in place.
  SettingStage() {
    GameDataTool::Init();
    TakeLog();  // there are no saves yet
  }
  SettingInfoVM& settings = ViewModelManager::RegisterViewModel<SettingInfoVM>();
};

}  // namespace

TEST(SettingInfoVM, MirrorsTheStoredSettings) {
  SettingStage stage;
  SettingInfoVM& settings = stage.settings;
  stage.Step();
  EXPECT_EQ(settings.UIEffectVolume.Value(), 1);
  EXPECT_EQ(AudioManager::Instance().UIVolume(), 1);

  int changes = 0;
  settings.BgmVolume.OnValueChanged(&settings, [&] { ++changes; });
  settings.BgmVolume = 0.3f;
  EXPECT_EQ(GlobalInfos::Get(GameDataAttribute::Setting_BGMVolume), 0.3f);
  EXPECT_EQ(AudioManager::Instance().BgmVolume(), 0.3f);
  stage.Step();
  // The stored value must not come back to the property as a second change.
  EXPECT_EQ(changes, 1);

  GlobalInfos::Set(GameDataAttribute::Setting_GraphicsQuality, 2);
  stage.Step();
  EXPECT_EQ(settings.GraphicsQuality.Value(), 2);
  settings.ResetSetting();
  EXPECT_EQ(settings.GraphicsQuality.Value(), 1);
  // The reset takes the music volume back from 0.3, which is the one further change.
  EXPECT_EQ(changes, 2);
}

TEST(I18NTextPropertyModify, GivesTextsTheSizeOfTheLanguage) {
  SettingStage stage;
  SettingInfoVM& settings = stage.settings;
  Assets::Write("Sized",
                "class: ObjectTemplate\nUIRect:\nText:\nI18NTextPropertyModify: {I18NUIConigName: Title}");
  const Text& text = *Assets::Load<ObjectTemplate>("Sized")->Copy().Get<Text>();
  settings.LanguageIndex = static_cast<int>(Language::Russian);
  stage.Step();
  // A new copy gets its size by the next step; after that a change of language acts at once.
  EXPECT_EQ(text.FontSize(), 40);
  settings.LanguageIndex = static_cast<int>(Language::English);
  EXPECT_EQ(text.FontSize(), 46);
}

TEST(LoadingVM, MovesTowardsTheProgressUntilItIsFull) {
  ViewStage stage;
  auto& loading = SceneObject::Create("Loading").Add<LoadingVM>();
  struct {
    float from, progress, now;
    // A progress of 0.5 moves the bar from 0 to 50. From 99.2 it still fills up although the
    // progress is 0, so a bar that is nearly full isn't drawn back.
    bool isFull;
  } const steps[] = {{0, 0.5f, 50, false}, {99.2f, 0, 100, true}, {98.5f, 1, 100, true}};
  for (const auto& step : steps) {
    loading.Progress = step.from;
    EXPECT_EQ(loading.UpdateProgress(step.progress, 1), step.isFull);
    EXPECT_EQ(loading.Progress.Value(), step.now);
  }
  EXPECT_THAT(loading.ProgressText.Value()->GetText(), testing::HasSubstr("100%"));
}

TEST(GameTipsVM, GivesEachTipOnceBeforeItBeginsAgain) {
  ViewStage stage;
  auto& model = SceneObject::Create("Loading").Add<GameTipsVM>();
  const auto draw = [&](int levelID) {
    model.UpdateTips(levelID);
    return model.Tips.Value().get();
  };
  CfgManager::Instance().Store<TipsTable>({});
  EXPECT_EQ(draw(-1), nullptr);

  CfgManager::Instance().Store<TipsTable>({{1, "Confirm", 0}, {2, "Cancel", 0}, {3, "Exit_Game", 3}});
  const std::set<AI18NBO*> all = {draw(-1), draw(5), draw(-1)};
  // Three different pointers mean that no tip came twice; the next three draws must give the same
  // ones, in whatever order.
  EXPECT_EQ(all.size(), 3u);
  const std::set<AI18NBO*> again = {draw(-1), draw(-1), draw(-1)};
  EXPECT_EQ(again, all);
}
