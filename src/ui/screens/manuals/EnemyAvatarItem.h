#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

struct EnemyIntroduction;

// A thief in the manual's list. One whom the player hasn't met is a shadow.
class EnemyAvatarItem : public Component {
 public:
  Color SelectedColor, HideColor;
  Ref<Image> m_portrait, m_background;
  Ref<Text> m_name;
  Ref<SceneObject> m_newFlag, m_selectFlag;
  Ref<Button> m_open, m_gift;
  FIELDS(EnemyAvatarItem, SelectedColor, HideColor, m_portrait, m_background, m_name, m_newFlag, m_selectFlag,
         m_open, m_gift)

  int EnemyID() const { return m_enemyID; }
  void SetData(const EnemyIntroduction& enemy);
  // The first time, this pays the reward.
  void SetSelected(bool active);

 private:
  bool isCollect() const;
  bool isNew() const;

  int m_enemyID = 0;
};

}  // namespace game
