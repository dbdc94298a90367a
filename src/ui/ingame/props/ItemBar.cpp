/*
 * Opens one slot for each prop ID and passes taps and drags on to the bar's owner. A slot's
 * purchase calls back at its start and end, and between them the level stands still and the HUD is
 * hidden.
 */
#include "ui/ingame/props/ItemBar.h"

#include "core/UIViewName.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"
#include "ui/ingame/props/PropView.h"

namespace game {

REGISTER_CLASS(ItemBar)

void ItemBar::Init() {
  const Params& bar = UIParameters();
  for (const int id : bar.PropIDs)
    m_views.Open(bar.IsPropLimited ? UIViewName::LimitPropView : UIViewName::PropView, &GetTransform(),
                 PropView::Params{.ID = id,
                                  .OnSelected = [use = bar.OnSelected](bool, int id) { use(id); },
                                  .OnDrag = bar.OnDrag,
                                  .OnBuyStart = {this, &ItemBar::OnBuyStart},
                                  .OnBuyFinish = {this, &ItemBar::OnBuyFinish},
                                  .IsInGameProp = true});
  GetComponent<UIRect>()->RebuildLayout();
}

// Lets go of both holds if the bar closes while a purchase is still open.
void ItemBar::Clear() { OnBuyFinish(); }

void ItemBar::OnBuyStart() {
  if (LevelManager::Instance().IsInGame) m_pause = LevelManager::Instance().HoldStill("BuyProp");
  m_hud = LevelManager::Instance().HideHud();
}

void ItemBar::OnBuyFinish() {
  m_pause.Release();
  m_hud.Release();
}

}  // namespace game
