#include "startup/globe/Banner.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "core/EventManager_.h"
#include "core/Operation.h"
#include "core/events/UIEvent.h"
#include "engine/scene/SceneObject.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "startup/globe/LevelSelector.h"
#include "startup/globe/SphereController.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(Banner)
REGISTER_CLASS(SmashEntry)

namespace {

// What the player must have collected for the hard mode of the level's chapter.
int NeededCandy(int levelID) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  const auto& needed = GlobalSetting::Get().SmashCandy;
  const size_t chapter = level ? static_cast<size_t>(level->ChapterAndLevel.x) : 0;
  return chapter > 0 && chapter <= needed.size() ? needed[chapter - 1] : 0;
}

}  // namespace

void Banner::Click() {
  if (m_levelIndex < 0 || !UIManager::CheckIsUIInputActive()) return;
  if (LevelManager::Instance().CurrentLevelMode == LevelMode::Hard) {
    const int needed = NeededCandy(m_levelIndex + 1);
    if (GameDataTool::GetTotalCandyCount() < needed) {
      const std::string text = I18NVM::GetPlainText("SmashUnlockCandyNotEnough")->GetText();
      UIUtilities::ShowTipText(Format(text, needed));
      return;
    }
  }
  EventManager_::Instance().DispatchEvent(UIEvent::SelectLevel{.levelID = m_levelIndex});
}

void SmashEntry::Click() {
  LevelSelector& selector = LevelSelector::Instance();
  SphereController& globe = *selector.Controller;
  if (globe.IsLocked()) return;
  const Vec3 direction = selector.DirectionOf(GetTransform());
  if (Angle(direction, selector.GetFocusDirecttion()) > 5)
    globe.Rotate(direction, selector.GetFocusDirecttion(), 0.5f);

  Operation::StartChain(RepeatType::Fixed)
      .BindTo(&Owner())
      .Wait([&globe] { return globe.IsLocked(); })
      .Append([this, &selector] {
        const bool isHard = LevelManager::Instance().CurrentLevelMode == LevelMode::Hard;
        if (!selector.SwitchMode(isHard ? LevelMode::Easy : LevelMode::Hard, true)) return;
        Transform& transform = GetTransform();
        StopTween(transform, TweenValue::Scale);
        DoScale(transform, transform.LocalScale() * 1.4f, 0.2f)
            .SetIsUnscaleTime(true)
            .SetCustomCurve("UI_Pingpong");
      });
}

}  // namespace game
