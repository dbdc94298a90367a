/*
 * Lists the enemies of the config table page by page and shows the details of the one pressed.
 * Init collects pointers to the table's rows, changePage deals a slice of them to the fixed cells,
 * and a press runs onClickItem, which fills the detail part and has Highlight mark the cell. The
 * selection is kept as an enemy's id and not as a cell, so it survives the turning of pages.
 * InitOnce has to gather the cells before the first changePage, because their number is the page
 * size.
 */
#include "ui/screens/manuals/EnemyManualPanel.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/GlobalSetting.h"
#include "core/TransformExt.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/GameDataTool.h"
#include "ui/UIAnimation.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(EnemyManualPanel)

std::string EnemyManualPanel::SkillDetail(const EnemyIntroduction& enemy) {
  const auto heading = [](const char* key) {
    return "<color=#ffffff><size=30px>" + I18NVM::TextOf(key) + "</size></color>";
  };
  std::string text;
  if (!enemy.SkillDetail.empty()) {
    text += heading("SkillDetail") + "\n<color=#dddddd>";
    // The negative indent moves the bullet out to the left, and the indent of 0 brings the text
    // back, so that wrapped lines start below the text and not below the bullet.
    for (const std::string& skill : enemy.SkillDetail)
      text += "<indent=-25px><color=#2c5780>◆</color><indent=0px>" + I18NVM::TextOf(skill) + "\n";
    text += "</color>\n";
  }
  // An entry without details shows the text of the key "None". The line break after the heading is
  // added only if the text doesn't bring its own.
  const std::string detail = I18NVM::TextOf(enemy.Detail.empty() ? "None" : enemy.Detail);
  return text + heading("EnemyDetail") + "<color=#dddddd>" + (detail.starts_with('\n') ? "" : "\n") + detail +
         "\n</color>";
}

// A cell keeps its listeners through all pages: it knows whom it shows.
void EnemyManualPanel::InitOnce() {
  m_pager->Turned = [this](int step) { changePage(m_pager->CurrentPage() + step); };
  // Each child of the list has to carry an EnemyAvatarItem, since its buttons are read at once.
  for (Transform* child : m_list->Children()) {
    EnemyAvatarItem* cell = m_avatarItem.emplace_back(child->GetComponent<EnemyAvatarItem>());
    for (Button* button : {cell->m_open.Get(), cell->m_gift.Get()})
      OnClick(*button, [this, cell] { onClickItem(*cell); });
  }
}

void EnemyManualPanel::Init() {
  // 0 means that nothing is selected, so no enemy may have this id: the Highlight at the end of
  // changePage would mark it and could pay its reward on opening.
  m_curSelected = 0;
  m_detailRoot->SetActive(false);
  m_hint->SetActive(true);
  m_enemies.clear();
  for (const EnemyIntroduction& enemy : CfgManager::GetTable<EnemyIntroductionTable>())
    m_enemies.push_back(&enemy);
  changePage(1);
  GameDataTool::FixUnlockedEnemyIDList();
}

void EnemyManualPanel::changePage(int page) {
  m_pager->Show(page, Pager::PagesFor(m_enemies.size(), m_avatarItem.size()));
  // Show clamps the page, so the current one is read back instead of using the argument. With 6
  // cells and 14 enemies, page 3 starts at (3 - 1) * 6 = 12: two cells are filled and the other
  // four hidden.
  size_t index = static_cast<size_t>(m_pager->CurrentPage() - 1) * m_avatarItem.size();
  for (EnemyAvatarItem* cell : m_avatarItem) {
    cell->Owner().SetActive(index < m_enemies.size());
    if (index >= m_enemies.size()) continue;
    cell->SetData(*m_enemies[index++]);
    Transform& card = cell->GetTransform();
    // A quick turn of pages can catch a card in the middle of its shake, so it's set upright
    // before the next one starts.
    card.SetLocalRotation({});
    UIAnimation::PopIn(card, 0.1f, TweenMode::Parabola);
    DoLocalRotation(card, -10, Vec3::Forward(), 1).SetCustomCurve("AvatarShake");
  }
  Highlight();
}

void EnemyManualPanel::Highlight() {
  // A hidden cell still has the id from an earlier page, so without the check for being active it
  // could match the selection.
  for (EnemyAvatarItem* cell : m_avatarItem)
    cell->SetSelected(cell->Owner().IsActiveSelf() && cell->EnemyID() == m_curSelected);
}

void EnemyManualPanel::onClickItem(EnemyAvatarItem& cell) {
  m_curSelected = cell.EnemyID();
  m_detailRoot->SetActive(true);
  m_hint->SetActive(false);
  ChangeSelect(*CfgManager::GetTable<EnemyIntroductionTable>().GetRecord(m_curSelected));
  UpdateEnemyBaseAbility(m_curSelected);
  Highlight();
}

void EnemyManualPanel::ChangeSelect(const EnemyIntroduction& enemy) {
  AudioManager::Instance().PlaySuspendAudio();
  const EnemyInfo* info = CfgManager::GetTable<EnemyInfoTable>().GetRecord(enemy.ID);
  if (!info) return;
  SetTextAndFont(m_name, info->Name);
  SetUsingFont(m_typeText).SetText(Format("[{0}]", I18NVM::TextOf(Format("EnemyType_{0}", info->Type))));
  SetTextAndFont(m_info, enemy.InfoId);
  SetUsingFont(m_skills).SetText(SkillDetail(enemy));
  m_avatar->SetSprite(UISpriteResources::LoadSprite("EnemyAvatar", enemy.SpriteId));
  // Set low on each change, so that the slide up to 0 plays again for the next enemy.
  TransformExt::SetLocalPositionY(m_avatar->GetTransform(), -300);
  DoLocalTranslateY(m_avatar->GetTransform(), 0, 0.2f).SetCustomCurve("Resilience");
}

void EnemyManualPanel::UpdateEnemyBaseAbility(int enemyID) {
  const EnemyInfo* info = CfgManager::GetTable<EnemyInfoTable>().GetRecord(enemyID);
  if (!info) return;
  m_Hp->Rate(GlobalSetting::Get().HPThreshold, info->HealthSet[m_compareMode]);
  m_Speed->Rate(GlobalSetting::Get().SpeedThreshold, info->MoveSpeedSet[m_compareMode]);
}

}  // namespace game
