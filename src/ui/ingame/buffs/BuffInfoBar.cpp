#include "ui/ingame/buffs/BuffInfoBar.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"

namespace game {

REGISTER_CLASS(BuffInfoBar)

void BuffInfoBar::Refresh() {
  // A parade ends when the bar is hidden, and leaves its icons behind.
  if (!m_parade.IsRunning()) buffIcons.Close();
  const auto* buffs = GlobalInfos::Get<const Buffs*>(LevelLogicAttribute::EnemyBuffs);
  if (!buffs || *buffs == m_buffs) return;
  Clear();
  m_buffs = *buffs;
  m_parade = StartRoutine(Parade(m_buffs));
}

void BuffInfoBar::Clear() {
  m_parade.Stop();
  buffIcons.Close();
  m_buffs.clear();
}

Routine BuffInfoBar::Parade(Buffs buffs) {
  for (auto next = buffs.begin(); next != buffs.end();) {
    for (int i = 0; i < std::max(MaxItemCount, 1) && next != buffs.end(); ++i, ++next) {
      co_await Seconds(i * 0.1);
      buffIcons.Open(UIViewName::BuffIcon, &GetTransform(), BuffIcon::Params{next->first})
          ->UpdateInfo(next->second, true);
    }
    co_await Seconds(BuffIconDuration);
    buffIcons.Close();
    co_await Seconds(0.3);
  }
}

}  // namespace game
