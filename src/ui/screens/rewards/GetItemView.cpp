/*
 * Splits the received items into pages and shows them one after another, each cell popping in a
 * little later than the one before. Init builds the pages, AfterAnimationInit opens the first, and
 * each close request moves to the next until none is left and the view really closes. A mask
 * blocks Cancel until the first wait is over.
 */
#include "ui/screens/rewards/GetItemView.h"

#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/rewards/GetItemSItemView.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(GetItemView)

namespace {
constexpr size_t kItemsOnPage = 6, kToolsOnPage = 3;
constexpr float kSecondsPerCell = 0.12f;
}  // namespace

void GetItemView::Init() {
  SetDimming(maskAlpha);
  const Params& reward = UIParameters();
  // Kept in a member so that Clear can hand it out once.
  m_callBack = reward.callBack;
  const auto& items = reward.m_ItemInfoDic;
  const bool isCoins = items.size() == 1 && items.begin()->first == ROIGlobalConfig::Get().CoinItemID;
  AudioManager::Instance().PlayAudio(isCoins ? AudioType::get_diamond : AudioType::get_item);
  m_shine->SetActive(false);
  m_inputMask->SetActive(true);
  SetUsingFont(m_notice).SetText(reward.Notice);
  if (reward.ShowTranslatedInfo) m_tip.Open(UIViewName::TranslatedCoinTip, m_tipRoot);
  MakePages();
}

void GetItemView::MakePages() {
  tempDicList.clear();
  pageIndex = 0;
  // Ordinary items come first and tools after them, never on the same page, as their cells differ.
  // Eight items and four tools give pages of 6, 2, 3 and 1.
  for (const bool tools : {false, true}) {
    size_t placed = 0;
    for (const auto& [id, count] : UIParameters().m_ItemInfoDic) {
      if (UIUtilities::CheckIsBreakUpTool(id) != tools) continue;
      // Starts a page at the first item of its kind and whenever the last one is full.
      if (placed++ % (tools ? kToolsOnPage : kItemsOnPage) == 0) tempDicList.emplace_back();
      tempDicList.back().push_back({id, count});
    }
  }
}

Routine GetItemView::ShowAnimation() {
  m_group->SetAlpha(0);
  co_await DoAlpha(*m_group, 1, 0.12f, TweenMode::Smooth).SetIsUnscaleTime(true);
}

void GetItemView::AfterAnimationInit() {
  if (!tempDicList.empty()) ShowNextPage();
  m_shine->SetActive(UIParameters().m_ItemInfoDic.size() == 1);
  m_waiting = StartRoutine(LiftMask());
}

Routine GetItemView::LiftMask() {
  // Counts the items of all pages: three give 0.5 + 3 * 0.12 = 0.86 seconds by default. The mask
  // isn't raised again for later pages.
  co_await RealSeconds(Delay + kSecondsPerCell * static_cast<float>(UIParameters().m_ItemInfoDic.size()));
  m_inputMask->SetActive(false);
}

void GetItemView::ShowNextPage() {
  itemsList.Close();
  // Must be called only while a page is left; the index then points to the one after it.
  const Page& page = tempDicList[pageIndex++];
  for (int n = 0; const auto& [id, count] : page) {
    // The first cell waits 0.12 seconds, the second 0.24, and so on.
    const GetItemSItemParams item{kSecondsPerCell * static_cast<float>(n + 1), id, count,
                                  UIParameters().ItemScale};
    const bool isTool = UIUtilities::CheckIsBreakUpTool(id);
    IUIView* cell = itemsList.Open(isTool ? UIViewName::GetBreakToolEffectView : UIViewName::GetItemSItemView,
                                   m_bottom, item);
    cell->GetTransform().SetLocalPosition(PlaceOf(n++, static_cast<int>(page.size())));
  }
}

// A row fills from its middle outwards.
Vec2 GetItemView::PlaceOf(int cell, int cellCount) const {
  const int row = cell / everyRowItemMaxCount, column = cell % everyRowItemMaxCount;
  const int inRow = std::min(everyRowItemMaxCount, cellCount - row * everyRowItemMaxCount);
  const float side = column % 2 == 1 ? 1 : -1;
  // In an odd row the first cell takes the middle, the second goes right and the third left. In an
  // even row the two sit half a step to either side. This suits rows of up to three: five cells
  // make a row of three, then a pair.
  const float x = inRow % 2 == 0 ? side * xDis / 2 : column == 0 ? 0 : side * xDis;
  const float top = cellCount > everyRowItemMaxCount ? moreThanOneRowPosY : oneRowStartPosY;
  return {startPos.x + x, top + yDis * static_cast<float>(row)};
}

// Closing turns the page as long as one is left.
void GetItemView::OnClose() { pageIndex < tempDicList.size() ? ShowNextPage() : CloseSelf(); }

void GetItemView::Cancel() {
  if (!m_inputMask->IsActiveSelf()) DimmingView::Cancel();
}

// The callback comes last: it may open this very view again.
void GetItemView::Clear() {
  // The routine would otherwise go on to touch the mask after the view has closed.
  m_waiting.Stop();
  tempDicList.clear();
  // The member is emptied before the call, so a callback set by a reopened view isn't lost.
  if (const Action closed = std::exchange(m_callBack, nullptr)) closed();
}

}  // namespace game
