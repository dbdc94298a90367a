/*
 * Shows the player's coins beside a button whose action comes from the opener.
 */
#include "shop/CoinView.h"

#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(CoinView)

void CoinView::InitOnce() {
  OnClick(*m_add, [this] {
    // Read at each click, since InitOnce doesn't run again for new parameters.
    if (const Action onAdd = UIParameters().OnClickAdd) onAdd();
  });
}

void CoinView::Init() { m_add->Owner().SetActive(!UIParameters().HideBtn); }

void CoinView::Refresh() { m_value->SetText(ToText(GameDataTool::GetCoin())); }

}  // namespace game
