#include "ui/screens/rewards/NewTrapBoxView.h"

#include "savedata/GameDataTool.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(NewTrapBoxView)

void NewTrapBoxView::Init() {
  const int trap = UIParameters().TrapID;
  m_icon->SetSprite(UISpriteResources::LoadSprite("TrapIcons", Format("trap-{0}", trap)));
  SetTextAndFont(*m_name, Format("Trap_Name_{0}", trap));
  GameDataTool::ViewNewTrapTips(trap);
}

}  // namespace game
