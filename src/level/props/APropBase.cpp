/*
 * Opens a prop's view under Root and ties the two together. OnCompleted has to be called earlier,
 * since the view gets the callback stored at that moment.
 */
#include "level/props/APropBase.h"

#include "ui/UIManager.h"

namespace game {

IPropEffect* IPropPlayable::OpenEffect(std::string_view viewName, std::any parameters) {
  auto* effect = UIManager::OpenView(viewName, std::move(parameters), {.parent = Root}).As<IPropEffect>();
  if (effect) effect->Set(shared_from_this(), m_callback);
  return effect;
}

}  // namespace game
