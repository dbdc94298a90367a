#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/OrderedMap.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct GetItemParams {
  OrderedMap<int, int> m_ItemInfoDic;  // counts by id, in the order in which they are shown
  Action callBack;                     // when it has closed
  std::string Notice;                  // a line below
  float ItemScale = 0;                 // 0: as they are
  bool ShowTranslatedInfo = false;     // tells that screwdrivers have become coins

  // A queue drops no gift.
  bool operator==(const GetItemParams&) const { return false; }
};

// Shows what the player has been given, page by page. It gives nothing: see Rewards.h.
class GetItemView : public BlurBackgroundViewBase<GetItemParams> {
 public:
  float Delay = 0.5f;  // until the player can go on, besides the time for each item
  int everyRowItemMaxCount = 3;
  float maskAlpha = 0.95f;
  float xDis = 0, yDis = 0;  // from cell to cell
  Vec2 startPos;
  float oneRowStartPosY = -30, moreThanOneRowPosY = 0;
  FIELDS_EXTENDING(GetItemView, DimmingView, Delay, everyRowItemMaxCount, maskAlpha, xDis, yDis, startPos,
                   oneRowStartPosY, moreThanOneRowPosY)

  void Init() override;
  Routine ShowAnimation() override;
  void AfterAnimationInit() override;
  void Cancel() override;
  void OnClose() override;
  void Clear() override;

 private:
  using Page = std::vector<Int2>;  // ids with counts
  void MakePages();
  void ShowNextPage();
  Vec2 PlaceOf(int cell, int cellCount) const;
  Routine LiftMask();

  Widget<WidgetGroup> m_group{this, ""};
  Widget<Transform> m_bottom{this, "Content/Bottom"}, m_tipRoot{this, "TranslatedTipRoot"};
  Widget<SceneObject> m_shine{this, "Content/Shine"}, m_inputMask{this, "Mask"};
  Widget<Text> m_notice{this, "Notice"};
  ChildViews<> itemsList{this}, m_tip{this};
  std::vector<Page> tempDicList;
  size_t pageIndex = 0;  // the next one
  Action m_callBack;
  RoutineHandle m_waiting;
};

}  // namespace game
