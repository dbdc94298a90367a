// Where the player chooses the traps for a level. The choice goes out as TrapEvent::FinishSelectingTraps; who
// has no more traps than slots isn't asked.
#pragma once

#include <set>
#include <vector>

#include "core/Hold.h"
#include "core/Subscriptions.h"
#include "core/events/ui/Placing.h"
#include "engine/base/OrderedMap.h"
#include "level/LevelViews.h"
#include "traplab/SkillInfoVM.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/ingame/LevelInfoVM.h"
#include "ui/ingame/trapinfo/TrapIconVM.h"

namespace game {

class TrapCard2;
class TrapSkillItemView;

class TrapSelectingView : public UIView<TrapSelectingParams> {
 public:
  static constexpr int SKILL_SLOT_NUM = 3;

  Color detailTextColor;
  FIELDS_EXTENDING(TrapSelectingView, IUIView, detailTextColor)

  // Confirms the choice, unless it is empty.
  void Rush();
  // Slides the cards away so that the map can be seen, or back.
  void TogglePreview();

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Show() override;
  void Hide() override;
  void Cancel() override;

 private:
  void OpenCards();
  void BindTabs();
  void BindInfo();
  void UnlockCards();
  void SortCards();
  // True when there was nothing to choose.
  bool FillSlots();
  TrapCard2* CardOf(int trapID) const;
  bool OnCardClick(int trapID, bool isSelected);
  // False when it is there already, or the slots are full.
  bool AddToSlot(int trapID, bool isDelayShowUnlock);
  void RemoveFromSlot(int trapID);
  // Nobody goes without a trap.
  void ShowReadiness() { m_start->SetInteractable(!trapCardsInSlot.empty()); }
  void OnPreviewClick();
  void Leave();

  void ReadPointedCard();
  void ShowTrapInfo(int trapID);
  void SetSkillIcon(int trapID);
  void OnSelectSkill(int skillID, const AdditionalPowerConfigBase& skill);
  void OnTrapCardInfoShow(const UIEvent::OnTrapCardInfoShow& event);

  Widget<LevelInfoVM> m_levelVM{this, ""};
  Widget<TrapIconVM> m_trapVM{this, ""};
  Widget<SkillInfoVM> m_skillVM{this, ""};
  Widget<Transform> m_slotBar{this, "BottomBar/BotBg/TrapSlots"},
      m_maskRoot{this, "BottomBar/BotBg/TrapMask"};
  Widget<WidgetGroup> m_panel{this, "Background"};
  Widget<Transform> m_cardList{this, "Background/Scroll View/Viewport/Content"};
  Widget<Transform> m_tabs{this, "Background/Toggle Group"};
  Widget<SceneObject> m_contents{this, "Background/Image-InfoBackground/Contents"};
  Widget<Image> m_details{this, "Background/Image-InfoBackground/Contents/Details"};
  Widget<Text> m_description{
      this, "Background/Image-InfoBackground/Contents/Scroll/Viewport/Content/Text (TMP)-Description"};
  Widget<Text> m_name{this, "Background/Image-InfoBackground/Text (TMP)-Name"};
  Widget<Text> m_type{this, "Background/Image-InfoBackground/Image-Line/TrapType/Text (TMP)"};
  Widget<Image> m_typeIcon{this, "Background/Image-InfoBackground/Image-Line/TrapType/Icon"};
  Widget<Image> m_icon{this, "Background/Image-InfoBackground/Image-Icon"};
  Widget<Transform> m_skillRow{this, "Background/Image-InfoBackground/SkillIcons"};
  Widget<SceneObject> m_skillInfo{this, "Background/Image-InfoBackground/SkillInfo"};
  Widget<Text> m_skillName{this, "Background/Image-InfoBackground/SkillInfo/name"};
  Widget<Text> m_skillText{this, "Background/Image-InfoBackground/SkillInfo/Scroll View/Viewport/desc"};
  Widget<Button> m_start{this, "Button-Start", {this, &TrapSelectingView::Rush}},
      m_back{this, "Button-Back/Button", {this, &TrapSelectingView::Leave}};
  Widget<Button> m_previewBtn{this, "Image-Title/Button-Toggle", {this, &TrapSelectingView::OnPreviewClick}};
  Widget<Transform> m_previewArrow{this, "Image-Title/Button-Toggle/Icon"};
  Widget<Text> m_previewText{this, "Image-Title/Button-Toggle/Text (TMP)"};
  Widget<Text> m_coins{this, "Coins/Text (TMP)-Coins"};

  OrderedMap<int, OpenedView> trapCards, trapCardsInSlot;  // the latter in the order of the choice
  ChildViews<> detailViews;
  ChildViews<TrapSkillItemView> trapSkillItemView;
  TBindableValue<bool> IsSelectedSkill;
  Subscriptions m_whileSeen{this};
  Hold m_camera;  // while it is seen
  size_t limited = 0;
  int selectedSkillID = 0;
  int m_pointedTrap = 0;
  float m_pointedTime = 0;
  bool isPreview = false;
};

}  // namespace game
