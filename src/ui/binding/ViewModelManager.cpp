/*
 * Logs a request for an unregistered view model, then throws std::out_of_range with the same
 * message, so GetViewModel never returns without one.
 */
#include "ui/binding/ViewModelManager.h"

namespace game {

REGISTER_CLASS(ViewModelManager)

void ViewModelManager::ThrowUnknown(const ClassInfo& model) {
  const std::string message = Format("[{0}]: View model '{1}' is not exist, please register first.",
                                     "ViewModelManager", model.shortName);
  Log::Write(LogLevel::Error, message);
  throw std::out_of_range(message);
}

}  // namespace game
