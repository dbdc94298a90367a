#pragma once

#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "ui/UIView.h"
#include "ui/screens/manuals/EnemyAvatarItem.h"
#include "ui/screens/manuals/Pager.h"
#include "ui/widgets/EnemyManualAbilityItem.h"

namespace game {

// The thieves, six to a page, and all about the one that the player has opened.
class EnemyManualPanel : public UIView<> {
 public:
  LevelMode m_compareMode = LevelMode::Easy;  // whose values are rated
  FIELDS_EXTENDING(EnemyManualPanel, IUIView, m_compareMode)

  // His skills and what else there is to say, with tags.
  static std::string SkillDetail(const EnemyIntroduction& enemy);

  void InitOnce() override;
  void Init() override;

 private:
  void changePage(int page);
  void onClickItem(EnemyAvatarItem& cell);
  void ChangeSelect(const EnemyIntroduction& enemy);
  void UpdateEnemyBaseAbility(int enemyID);
  void Highlight();

  Widget<Transform> m_list{this, "List"};
  Widget<Pager> m_pager{this, "Pager"};
  Widget<SceneObject> m_detailRoot{this, "Detail"}, m_hint{this, "Hint"};
  Widget<Image> m_avatar{this, "Detail/Portrait/Avatar"};
  Widget<Text> m_name{this, "Detail/Name"}, m_typeText{this, "Detail/Type"}, m_info{this, "Detail/Info"};
  Widget<Text> m_skills{this, "Detail/Skills/Text/Viewport/Content"};
  Widget<EnemyManualAbilityItem> m_Hp{this, "Detail/Health/Stars"}, m_Speed{this, "Detail/Speed/Stars"};
  std::vector<Ref<EnemyAvatarItem>> m_avatarItem;
  std::vector<const EnemyIntroduction*> m_enemies;
  int m_curSelected = 0;  // the enemy's id
};

}  // namespace game
