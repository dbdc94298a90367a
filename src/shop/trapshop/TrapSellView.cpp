/*
 * Puts the shop together from child views and switches between its two tabs. Init opens the parts
 * under their roots, and from then on the toggles call ShowTab, which shows one root and hides the
 * other.
 */
#include "shop/trapshop/TrapSellView.h"

#include "core/UIViewName.h"
#include "engine/interface/Toggle.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "shop/counters/CoinView.h"
#include "traplab/TrapLabManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TrapSellView)

void TrapSellView::InitOnce() {
  m_packTab->Changed().Add([this](bool isOn) {
    if (isOn) ShowTab(true);
  });
  m_trapTab->Changed().Add([this](bool isOn) {
    if (isOn) ShowTab(false);
  });
}

void TrapSellView::Init() {
  m_parts.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{});
  const bool hasPacks = TrapLabManager::Instance().GetPackCount() > 0;
  SetMask(!hasPacks);
  if (hasPacks) {
    // A view is only made where it is seen.
    m_packRoot->Owner().SetActive(true);
    // The detail and scroll roots lie below this one, so it has to be on for their views too.
    m_trapRoot->Owner().SetActive(true);
    m_parts.Open(UIViewName::TrapPackView, m_packRoot);
    m_parts.Open(UIViewName::TrapLabs, m_trapRoot);
    m_parts.Open(UIViewName::TrapDetailView, m_detailRoot);
    m_parts.Open(UIViewName::TrapBuySelectView, m_scrollRoot);
  }
  const bool beginsWithPacks = GameDataTool::IsViewedTutorial(TutorialRecord::INTERFACE_InLab);
  (beginsWithPacks ? m_packTab : m_trapTab)->SetIsOn(true);
  // Sets the roots directly, so they are right even if the toggle was already on and reports no
  // change.
  ShowTab(beginsWithPacks);
}

void TrapSellView::ShowTab(bool isPacks) {
  m_packRoot->Owner().SetActive(isPacks);
  m_trapRoot->Owner().SetActive(!isPacks);
}

}  // namespace game
