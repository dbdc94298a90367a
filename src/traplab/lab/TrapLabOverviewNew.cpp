/*
 * Runs the trap lab's first screen on top of LabOverview. A card gets its trap's config and its
 * index; OpenPage receives that index from the card, stores it as the current selection and opens
 * the trap's page. The sell panel, the page, the shop and a resumed skill choice lead back to
 * RefreshCardsArrange, so the cards are arranged again after each.
 */
#include "traplab/lab/TrapLabOverviewNew.h"

#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "traplab/lab/TrapCard_LabNew.h"
#include "tutorial/TutorialsCreator.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/MessageBox.h"

namespace game {

REGISTER_CLASS(TrapLabOverviewNew)

void TrapLabOverviewNew::InitOnce() {
  LabOverview::InitOnce();
  OnClick(m_trapShop, [this] {
    UIManager::OpenView(UIViewName::TrapSellPanel, ViewOptions{.closed = [this] { RefreshCardsArrange(); }});
  });
}

void TrapLabOverviewNew::Init() {
  Begin();
  m_subscriptions.Add<UIEvent::OnCloseShopView>({this, &TrapLabOverviewNew::OnCloseShopView});
  // When this returns true, the tip and the tutorial wait for a later Init; the tip's flag is
  // still set, so the tip is not lost.
  if (LabParts::ResumeSkillChoice([this] { RefreshCardsArrange(); })) return;
  if (GameDataTool::GetShowTrapLabTip()) {
    UIManager::OpenView<MessageBox>({.TitleKey = "Common_Explain", .ContentKey = "TrapLabUpdate_Tip"});
    GameDataTool::SetShowTrapLabTip(false);
  }
  TutorialsCreator::CreateLabTutorial();
}

void TrapLabOverviewNew::OpenCard(int trapID, size_t index) {
  _trapCards.Open(UIViewName::TrapCard_LabNew, _cardsContent,
                  TrapCard_LabNew::Params{.trapInfo = LabParts::ConfigOf(trapID),
                                          .btnClickCallback = {this, &TrapLabOverviewNew::OpenPage},
                                          .trapIndex = static_cast<int>(index)});
}

void TrapLabOverviewNew::OpenPage(int index) {
  // Stored before PageParams() is called, since that call is given no index.
  _currentSelTrapIndex = static_cast<size_t>(index);
  UIManager::OpenView(UIViewName::TrapInfoInTrapLab, PageParams(),
                      {.closed = [this] { RefreshCardsArrange(); }});
}

}  // namespace game
