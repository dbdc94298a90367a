/*
 * Turns the type recorded in a delegate's Kind into text.
 */
#include "engine/base/Delegate.h"

#include "engine/base/Reflection.h"

namespace engine {

std::string AnyDelegate::Description() const { return m_kind ? detail::CppText(*m_kind->function) : "none"; }

}  // namespace engine
