#include "ui/screens/levels/LevelSelectingView.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/UIEvent.h"
#include "savedata/GameDataTool.h"
#include "startup/globe/LevelSelector.h"
#include "startup/globe/SphereController.h"
#include "ui/UIManager.h"
#include "ui/screens/levels/LevelInfoPanelV2.h"
#include "ui/screens/levels/LevelSelectorTag.h"

namespace game {

REGISTER_CLASS(LevelSelectingView)

void LevelSelectingView::Init() {
  GetTransform().SetAsFirstSibling();  // the numbers belong to the globe, and lie below the menu
  auto& events = EventManager_::Instance();
  events.AddEventListener<UIEvent::SelectLevel>({this, &LevelSelectingView::OnSelectLevel});
  events.AddEventListener<UIEvent::UnlockNextLevel>({this, &LevelSelectingView::OnUnlockNextLevel});
  for (const auto& [level, preset] : UIParameters().levelPresets)
    m_tags.push_back(UIManager::OpenView(
        UIViewName::LevelSelectorTag, LevelSelectorTag::Params{level, preset}, {.parent = &GetTransform()}));
}

void LevelSelectingView::Clear() {
  auto& events = EventManager_::Instance();
  events.RemoveEventListener<UIEvent::SelectLevel>({this, &LevelSelectingView::OnSelectLevel});
  events.RemoveEventListener<UIEvent::UnlockNextLevel>({this, &LevelSelectingView::OnUnlockNextLevel});
  for (const OpenedView& tag : std::exchange(m_tags, {})) UIManager::CloseView(tag);
}

void LevelSelectingView::OnSelectLevel(const UIEvent::SelectLevel& event) {
  LevelSelector::Instance().SelectLevel(event.levelID,
                                        [this, level = event.levelID](LevelMode) { OpenLevelInfo(level); });
}

void LevelSelectingView::OpenLevelInfo(int levelIndex) {
  UIManager::ActiveInput(true);
  UIManager::OpenView(UIViewName::LevelInfoPanelV2, LevelInfoPanelV2::Params{.levelIndex = levelIndex},
                      {.closed = &LevelSelectingView::LeaveLevelInfo});
}

void LevelSelectingView::LeaveLevelInfo() {
  EventManager::Instance().DispatchEvent(CameraEvent::SphereCamera_Reset, true);
  LevelSelector::Instance().Controller->SetEnabled(true);
}

void LevelSelectingView::OnUnlockNextLevel() {
  const auto* levels = GlobalInfos::Get<std::set<int>*>(GameDataAttribute::UnlockNextLevelID);
  if (!levels || levels->empty()) return;
  LevelSelector::Instance().UnlockNewLevel({levels->begin(), levels->end()}, &GameDataTool::UnlockLevel);
}

}  // namespace game
