/*
 * Shows one chest of a row, tap by tap or, with isSkip, all at once. Both ways end in
 * ShowEndPanel, which tells the caller; a further tap then runs doneShowCallBack or closes the
 * panel.
 */
#include "ui/ingame/chests/OpenChestPanel.h"

#include "engine/animation/Animator.h"
#include "engine/picture/ParticleSystem.h"
#include "ui/binding/Bindings.h"
#include "ui/widgets/LerpImage.h"

namespace game {

REGISTER_CLASS(OpenChestPanel)

void OpenChestPanel::Init() {
  const Params& chest = UIParameters();
  Fill(chest.rewards, chest.chestType);
  // No drop here, as OnClickSkip goes straight to the end.
  if (chest.isSkip) return OnClickSkip();
  m_skip->SetActive(chest.chestCount >= 3);
  chestIndex->Owner().SetActive(false);
  Drop();
}

void OpenChestPanel::OnClickMask() {
  // OfferBox may ask the player, so it is called only after all is shown.
  if (!m_canClick || IsClosed() || (hasGetAll && OfferBox())) return;
  HideCells();
  if (!hasGetAll)
    OpenChest();
  else if (const Action done = UIParameters().doneShowCallBack)
    done();
  else
    CloseSelf();
}

void OpenChestPanel::ShowEndPanel() {
  ChestView::ShowEndPanel();
  if (UIParameters().showEndCallBack) UIParameters().showEndCallBack();
  if (UIParameters().isEndClickDelay) BlockClicks(endShowingTime);
}

void OpenChestPanel::OnClickSkip() {
  m_skip->SetActive(false);
  chestIndex->Owner().SetActive(true);
  chestIndex->SetText(ToText(UIParameters().mIndex));
  TotalCount->SetText(Format("/{0}", UIParameters().chestCount));
  StopWaiting();
  HideChest();
  HideCells();
  // Runs before ShowEndPanel, so the caller hears of the skip before showEndCallBack.
  if (UIParameters().skipCallBack) UIParameters().skipCallBack();
  ShowEndPanel();
}

}  // namespace game
