/*
 * Does the untyped part of the typed bus: the header's templates turn an event type into its
 * type_info, and the functions here register, remove and log by it. The handler table is keyed by
 * the address of that type_info.
 */
#include "core/EventManager_.h"

#include "engine/base/Log.h"

namespace game {

using engine::detail::RecordName;

namespace {
const std::string& BusName() { return ClassOf<EventManager_>().fullName; }
}  // namespace

RegisteredHandler EventManager_::AddEventListenerImpl(const std::type_info& event, AnyDelegate handler,
                                                      bool isDisposable, bool isUnique) {
  if (!handler) {
    Log::Warning("[{0}] Handler registered for event '{1}' is null.", BusName(), RecordName(event));
    return {&event};
  }
  // Add hands back the handler that stood in the way, or none on success. The table gets a copy,
  // since the original goes into the result.
  const AnyDelegate other = m_table.Add(KeyOf(event), {handler, isDisposable, isUnique});
  if (!other) return {&event, std::move(handler)};
  if (isUnique)
    Log::Warning("[{0}] The unique event '{1}' already had handler '{2}'.", BusName(), RecordName(event),
                 other.Description());
  return {&event};
}

bool EventManager_::RemoveEventListenerImpl(const std::type_info& event, const AnyDelegate& handler) {
  if (handler) return m_table.Remove(KeyOf(event), handler);
  Log::Warning("[{0}] Remove handler for event '{1}' is null.", BusName(), RecordName(event));
  return false;
}

bool EventManager_::RemoveEventListenerGroup(const std::vector<RegisteredHandler>& handlers) {
  bool all = true;
  // A refused registration still carries its event but no handler, so it logs a warning and makes
  // the result false.
  for (const auto& [event, handler] : handlers)
    if (event && !RemoveEventListenerImpl(*event, handler)) all = false;
  return all;
}

void EventManager_::WarnUnanswered(const std::type_info& event) {
  Log::Warning("[{0}] There is no result for event '{1}'. Return default.", BusName(), RecordName(event));
}

void EventManager_::ReportCrowd(const std::type_info& event) {
  Log::Error("[{0}] ERROR: There are more than 1 handlers registered for event '{1}'.", BusName(),
             RecordName(event));
}

// The keys are addresses of type_info objects, which last as long as the program, so they can be
// cast back.
std::string EventManager_::ToString() {
  return m_table.ToString(
      [](HandlerTable::Key key) { return RecordName(*reinterpret_cast<const std::type_info*>(key)); });
}

}  // namespace game
