#include "ui/ingame/props/ItemBar.h"

#include "core/UIViewName.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/GamingPanel.h"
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
                                  .OnBuyStart = &OnBuyStart,
                                  .OnBuyFinish = &OnBuyFinish,
                                  .IsInGameProp = true});
  GetComponent<UIRect>()->RebuildLayout();
}

void ItemBar::Clear() { m_views.Close(); }

void ItemBar::OnBuyStart() {
  if (LevelManager::Instance().IsInGame) LevelManager::Instance().Pause("Default");
  GamingPanel::HideIfOpen();
}

void ItemBar::OnBuyFinish() {
  LevelManager::Instance().Resume("Default");
  GamingPanel::ShowIfOpen();
}

}  // namespace game
