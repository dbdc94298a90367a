#include "story/cameras/GestureReader.h"

#include <algorithm>
#include <utility>

#include "engine/input/Input.h"
#include "engine/scene/Time.h"

namespace game {

void GestureReader::Read() {
  const auto& touches = Input::Touches();
  const int fingers = static_cast<int>(touches.size());
  const bool hasWatched = std::exchange(m_frame, Time::FrameCount()) == Time::FrameCount() - 1;
  const Vec2 pointer = Input::PointerPosition();
  const Vec2 way = pointer - std::exchange(m_pointer, pointer);
  m_moved = {};
  m_parted = m_turned = 0;

  m_begins = std::ranges::count(touches, TouchPhase::Began, &Touch::phase) > 0;
  if (m_begins) m_fingers = fingers;
  // The wheel's pinch is over as soon as it shows, while a finger that is lifted no longer drags.
  const bool isLifted = fingers == 1 && touches[0].phase == TouchPhase::Ended;
  if (!m_begins && (!hasWatched || fingers != m_fingers || isLifted)) m_fingers = 0;
  if (m_begins || m_fingers == 0) return;

  m_moved = way;
  if (fingers < 2) return;
  const Vec2 between = touches[1].position - touches[0].position;
  const Vec2 before = between - (touches[1].delta - touches[0].delta);
  const float parted = between.Length() - before.Length();
  // A turn is never quite round.
  if (std::abs(parted) > 0.01f) m_parted = parted;
  if (between.Normalized() != before.Normalized()) m_turned = SignedAngle(before, between, Vec3::Forward());
}

}  // namespace game
