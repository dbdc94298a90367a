#include "shop/counters/EnergyView.h"

#include "engine/base/Text.h"
#include "engine/interface/Text.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(EnergyView)

void EnergyView::Refresh() { m_value->SetText(ToText(GameDataTool::GetEnergy())); }

}  // namespace game
