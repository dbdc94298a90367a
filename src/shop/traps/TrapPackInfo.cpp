/*
 * Pages through the traps of a pack in a circle. Init sets the starting place and draws it with an
 * offset of 0; the arrows call ShowTrapInfo with -1 or 1, which moves the place and renews the
 * markers, the texts and the model.
 */
#include "shop/traps/TrapPackInfo.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "config/TrapTables.h"
#include "core/UIViewName.h"
#include "shop/ShopHelper.h"
#include "traplab/preview/TrapModelUIShow.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TrapPackInfo)

void TrapPackInfo::InitOnce() {
  OnClick(m_left, [this] { ShowTrapInfo(-1); });
  OnClick(m_right, [this] { ShowTrapInfo(1); });
}

void TrapPackInfo::Init() {
  const TrapLabSellPackConfig* pack = UIParameters().trapPackInfo;
  // ShowTrapInfo divides by the number of traps, so an empty pack has to stop here.
  if (!pack || pack->Trap.empty()) return CloseSelf();
  ShopHelper::Say(m_packName, pack->Name);
  trapIndex = UIParameters().trapIndex;
  ShowTrapInfo(0);
}

void TrapPackInfo::ShowTrapInfo(int offset) {
  const std::vector<int>& traps = UIParameters().trapPackInfo->Trap;
  const int count = static_cast<int>(traps.size());
  // In C++ the remainder keeps the sign of the dividend, hence the second step: with 4 traps, left
  // from 0 gives -1 % 4 = -1, then (-1 + 4) % 4 = 3. A starting place outside the pack is folded
  // into it the same way.
  trapIndex = ((trapIndex + offset) % count + count) % count;
  for (int i = 0; i < static_cast<int>(indexSelectLab->ChildCount()); ++i) {
    Transform* marker = indexSelectLab->Child(i);
    marker->Owner().SetActive(i < count);
    Get<SceneObject>(marker, "On")->SetActive(i == trapIndex);
  }
  // Closed before the lookup, so a trap without a config shows no model instead of the previous
  // one.
  m_showModelView.Close();
  const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(traps[trapIndex]);
  ShopHelper::Say(m_trapName, trap ? trap->Name : "");
  ShopHelper::Say(m_info, trap ? trap->Info : "");
  if (const auto config = TrapInfoConfigManager::Instance().GetConfig(traps[trapIndex], true))
    m_showModelView.Open(UIViewName::TrapModelShow, m_modelRoot, TrapModelUIShow::Params{config});
}

}  // namespace game
