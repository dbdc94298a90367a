// The card that introduces an enemy whom the player meets for the first time. After a short wait any key or
// touch closes it.
#pragma once

#include <string>
#include <vector>

#include "ui/UIView.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"
#include "ui/widgets/EnemyManualAbilityItem.h"

namespace game {

class NewEnemyVM : public ViewModelBase {
 public:
  TBindableObject<AI18NBO> Title, Introduction, HP, Speed;
  TBindableValue<std::shared_ptr<Sprite>> Avatar;
  TBindableValue<bool> HasSkill;

  // The callback gets the keys of the enemy's skills, if it has some.
  void UpdateInfo(int EnemyID, Delegate<void(const std::vector<std::string>&)> callback = nullptr);
  // "Low", "Middle" or "High".
  static std::string CompareThreshold(const std::vector<float>& threshold, float target);
};

struct NewEnemyParams {
  int enemyID = 0;
};

class NewEnemyView : public UIView<NewEnemyParams> {
 public:
  float CanCloseTime = 2.5f;
  FIELDS_EXTENDING(NewEnemyView, IUIView, CanCloseTime)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;
  // Does nothing before the wait is over.
  void CloseCurrent();

 private:
  void ShowAbilities();
  void FitBackgrounds();
  void ClickBelow() const;

  Widget<NewEnemyVM> newEnemyVM{this, ""};
  Widget<Image> m_cover{this, "Cover"};
  Widget<UIRect> m_panel{this, "GBackground"};
  Widget<UIRect> m_infoRect{this, "GBackground/TextBackground/Info"};
  Widget<Text> m_title{this, "GBackground/TextBackground/Info/NameAndType"};
  Widget<Text> m_introText{this, "GBackground/TextBackground/Info/Container/Introduction"};
  Widget<Image> m_avatar{this, "GBackground/EnemyContainer/Enemy"};
  Widget<EnemyManualAbilityItem> m_Hp{this, "GBackground/TextBackground/Info/Labels/HPRoot/Root"};
  Widget<EnemyManualAbilityItem> m_Speed{this, "GBackground/TextBackground/Info/Labels/SpeedRoot/Root"};
  Widget<Image> m_blueBG{this, "GBackground/TextBackground/TextBackgroundImage"};
  Widget<Image> m_whiteBG{this, "GBackground/TextBackground/GBackgroundImage"};
  Widget<Button> mOkBtn{this, "GBackground/Button"};
  Widget<SceneObject> mBtnMask{this, "GBackground/Button/Mask"};
  Widget<Image> mBtnMaskProgress{this, "GBackground/Button/Mask/Image"};
  Vec3 m_originPos;
  float mCanCloseTimer = 0;
  bool mCanClose = false;
};

}  // namespace game
