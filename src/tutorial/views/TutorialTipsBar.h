// The column beside the map that reminds of what the player has been told, and hasn't tried yet.
#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/interface/WidgetGroup.h"
#include "savedata/OperationTipType.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/binding/BindableObject.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class TutorialTipsCollectVM : public ViewModelBase {
 public:
  ArrayBindableObject<int> TipTypesInt;
  void InitValue();
};

struct TutorialTipParams {
  OperationTipType operationType{};
};

// One reminder, "TutorialTipIcon". A tap explains the operation again, and takes it off the bar.
class TutorialTip : public UIView<TutorialTipParams> {
 public:
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  void ShowTips();

  Widget<Transform> m_root{this, "Root"};
  Widget<Button> m_button{this, "Root/BG", {this, &TutorialTip::ShowTips}};
  Widget<Text> m_title{this, "Root/Text (TMP)"};
};

class TutorialTipsBar : public UIView<> {
 public:
  Vec2 startPos, endPos;
  float startAlpha = 0;
  FIELDS_EXTENDING(TutorialTipsBar, IUIView, startPos, endPos, startAlpha)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  void UpdateTipInfo();

  Widget<TutorialTipsCollectVM> tipsVM_{this, ""};
  Widget<WidgetGroup> canvasGroup_{this, ""};
  ChildViews<> tips_{this};
};

}  // namespace game
