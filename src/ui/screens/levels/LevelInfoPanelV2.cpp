#include "ui/screens/levels/LevelInfoPanelV2.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "startup/scenes/SceneManager.h"
#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(LevelInfoPanelV2)

void LevelInfoPanelV2::InitOnce() {
  OnClick(*m_play, {this, &LevelInfoPanelV2::PlayLevel});
  for (Button* button : {m_back.Get(), m_outside.Get()})
    OnClick(*button, {this, &LevelInfoPanelV2::CloseSelf});
}

void LevelInfoPanelV2::Init() {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(UIParameters().levelIndex + 1);
  if (!level) return;
  SetTextAndFont(*m_name, level->Title.empty() ? "" : level->Title[0]);
  m_number->SetText(Format("{0}-{1}", level->ChapterAndLevel.x, level->ChapterAndLevel.y));
}

Routine LevelInfoPanelV2::ShowAnimation() { co_await UIAnimation::Scale(true, Vec3::One(), m_panel.Get()); }

void LevelInfoPanelV2::PlayLevel() {
  const int level = UIParameters().levelIndex;
  CloseSelf();
  SceneManager::Instance().TryEnterLevelScene(level);
}

}  // namespace game
