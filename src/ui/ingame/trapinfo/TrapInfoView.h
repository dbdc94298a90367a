/*
 * Declares the view that describes one trap, with its parameters, its widgets and the colours and
 * styles they use. The texts come through the bound TrapBaseInfoVM, while level, skills and
 * property rows are filled directly.
 */
#pragma once

#include <vector>

#include "engine/interface/Text.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/ingame/trapinfo/TrapBaseInfoVM.h"

namespace game {

struct TrapInfoViewParams {
  // If null, the view closes itself in Init.
  std::shared_ptr<const TrapinfoConfigBase> trapInfo;
};

// All about a trap, above its card while that is held.
class TrapInfoView : public UIView<TrapInfoViewParams> {
 public:
  // SetTrapSkillinfo fits the list of skills to this number, whatever the trap has.
  static constexpr int SKILL_SLOT_NUM = 3;

  // The first is for the names of the properties, the second for their values.
  Color detailTypeTextColor, detailDataTextColor;
  std::vector<std::shared_ptr<TextStyle>> fontMatList;  // of the level, by quality
  FIELDS_EXTENDING(TrapInfoView, IUIView, detailTypeTextColor, detailDataTextColor, fontMatList)

  void InitOnce() override;
  void Init() override;
  void PreClear() override;
  void OnLateFrame() override;

 private:
  void SetTrapSkillinfo(int trapID);
  void ShowLevel(int trapID);

  PoppingPart m_pop{this, "", 0.15f, 0.1f};
  Widget<TrapBaseInfoVM> trapBaseInfoVM{this, ""};
  Widget<UIRect> background{this, "Background"};
  Widget<Text> m_name{this, "Background/Top/Text (TMP)-Name"}, m_type{this, "Background/Top/Text (TMP)-Type"};
  Widget<Text> m_info{this, "Background/Text (TMP)-Info"};
  Widget<Text> m_upgradeText{this, "Background/Bottom/Text (TMP)-UpgradeText"};
  Widget<SceneObject> bottom{this, "Background/Bottom"}, line{this, "Background/Image-Line"};
  Widget<SceneObject> m_whyDearer{this, "Background/WhyDearer"};
  Widget<Transform> details{this, "Background/Bottom/InfoDetails"};
  Widget<Transform> mSkillIconRoot{this, "Background/SkillIcons"};
  Widget<Text> mLevelTxt{this, "Background/Top/LevelQuality/LevelText"};
  Widget<Image> mLevelBg{this, "Background/Top/LevelQuality/Bg"};
  // The place that OnLateFrame returns the background to before it is kept on the screen.
  Vec2 backgroundOriginPos;
  // Property rows and skill slots are held apart, since the number of property rows alone decides
  // whether the lower part is shown.
  ChildViews<> detailViews{this}, trapSkillItemView{this};
};

}  // namespace game
