#include "ui/screens/levels/LevelSelectorTag.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "engine/interface/Text.h"
#include "engine/interface/UIRect.h"
#include "engine/picture/Camera.h"
#include "savedata/GameDataTool.h"
#include "startup/globe/LevelSelector.h"
#include "story/cameras/CameraController.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"

namespace game {

REGISTER_CLASS(LevelSelectorTag)

void LevelSelectorTag::Init() {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(UIParameters().levelID);
  if (level) m_number->SetText(Format("{0}-{1}", level->ChapterAndLevel.x, level->ChapterAndLevel.y));
}

void LevelSelectorTag::Refresh() {
  const auto& [level, preset] = UIParameters();
  const Camera* camera = CameraController::Instance().MainCamera();
  const bool isSeen = preset && camera && GameDataTool::IsLevelOpened(level, LevelMode::Easy) &&
                      Dot(preset->Up(), camera->GetTransform().Forward()) < -0.35f;
  m_root->SetActive(isSeen);
  if (!isSeen) return;
  const Vec2 size = UIManager::GetReferenceResolution(UIViewType::CtrlViews);
  const Vec3 place = preset->Position() - camera->GetTransform().Up() * 0.25f;
  GetTransform().SetLocalPosition(UIUtilities::WorldPositionToScreenPosition(place, size, *camera) -
                                  size * 0.5f);
}

}  // namespace game
