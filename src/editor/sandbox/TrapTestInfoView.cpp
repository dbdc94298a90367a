/*
 * Sums up the damage of one trap over a window of time and lists the result per second, in a view
 * that stays at the trap's place on the screen. A hit with no window open starts a timer; when
 * that ends, it closes the window and adds a row. Init has to come first, as it names the trap to
 * follow.
 */
#include "editor/sandbox/TrapTestInfoView.h"

#include "core/TimeManager.h"
#include "editor/EditorWidgets.h"
#include "editor/sandbox/TrapTestManager.h"
#include "engine/interface/UIRect.h"
#include "engine/picture/Camera.h"
#include "traps/TrapBase.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(TrapTestInfoView)

void TrapTestInfoView::Init(TrapBase& trap) {
  m_trap = &trap;
  EditorWidgets::SetLabel(EditorWidgets::Node(*this, "Content/Title/Name"),
                          I18NVM::TextOf(trap.Info->BaseInfo.Name));
  EditorWidgets::OnClick(*this, "Min", [this] { Expand(true); });
  EditorWidgets::OnClick(*this, "Content/Close/CloseBtn", [this] { Expand(false); });
  Expand(false);
}

void TrapTestInfoView::Expand(bool isExpanded) const {
  EditorWidgets::Node(*this, "Content").SetActive(isExpanded);
  EditorWidgets::Node(*this, "Min").SetActive(!isExpanded);
}

void TrapTestInfoView::OnCountDamage(float damage) {
  // A hit of 0 still opens a window; only negative ones are left out.
  if (damage < 0) return;
  if (!std::exchange(m_timerFlag, true)) {
    m_totalDamage = 0;
    const auto close = [view = Ref(this)](auto&&...) {
      // The timer can outlast the view, for instance when the test is reset within the window.
      if (!view) return;
      view->m_timerFlag = false;
      // The fraction is cut off: 25 damage in a window of 2 seconds is listed as 12.
      view->AddDPS(std::trunc(view->m_totalDamage / TrapTestManager::Instance().DPSTime()));
    };
    TimeManager::Instance().AddTimer(TrapTestManager::Instance().DPSTime(), close, 1, false);
  }
  // Comes after the total is set to 0, so that the hit that opens the window counts in it.
  m_totalDamage += damage;
}

void TrapTestInfoView::AddDPS(float dps) {
  SceneObject& first = EditorWidgets::Node(*this, "Content/DPSList/DPS");
  // The row that is already in the view takes the first entry, and is the model for the later
  // ones.
  SceneObject& row = m_DPSList.empty() ? first : Copy(first, first.GetTransform().Parent());
  EditorWidgets::SetLabel(EditorWidgets::Node(row.GetTransform(), "Value"), ToText(dps));
  m_DPSList.push_back(dps);
}

void TrapTestInfoView::OnFrame() {
  // Without the trap or a main camera the view stays where it was last.
  if (m_trap && Camera::Main())
    GetComponent<UIRect>()->SetAnchors(
        Camera::Main()->WorldToViewport(m_trap->GetTransform().Position()).XY());
}

}  // namespace game
