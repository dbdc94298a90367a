/*
 * Opens one tab for each trap group, with keys counted from 0, and hands them all the same toggle
 * group.
 */
#include "shop/trapshop/TrapLabs.h"

#include "core/UIViewName.h"
#include "engine/interface/Toggle.h"
#include "shop/trapshop/TrapTypeLab.h"
#include "traplab/TrapLabManager.h"

namespace game {

REGISTER_CLASS(TrapLabs)

void TrapLabs::Init() {
  for (int key = 0; key < TrapLabManager::Instance().GetTabCount(); ++key)
    m_typeLabs.Open(UIViewName::TrapTypeLab, &GetTransform(), TrapTypeLab::Params{m_toggleGroup.Get(), key});
}

}  // namespace game
