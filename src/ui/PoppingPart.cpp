/*
 * Wraps the two scale tweens in routines, with the durations and modes given at construction.
 */
#include "ui/PoppingPart.h"

#include "ui/UIAnimation.h"

namespace game {

Routine PoppingPart::Grow() const { co_await UIAnimation::PopIn(*this, m_growing, m_growingMode); }
Routine PoppingPart::Shrink() const { co_await UIAnimation::PopOut(*this, m_shrinking, m_shrinkingMode); }

}  // namespace game
