// What the player's fingers, or the mouse in their place, do to a view:
//
//   m_hand.Read();
//   if (m_hand.Begins() && UIUtilities::IsOverUI()) m_hand.Ignore();
//   if (m_hand.Fingers() == 1) MoveBy(m_hand.Moved());
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

// A gesture counts from its first touch, and only for a reader who saw that: what begins in a show, behind a
// menu or while the game moves the view isn't taken up later.
class GestureReader {
 public:
  // Call it in each frame in which the player may move the view.
  void Read();

  // In the frame of a new touch, in which nothing has moved yet.
  bool Begins() const { return m_begins; }
  // What has begun isn't meant for this view.
  void Ignore() { m_fingers = 0; }
  // 0: there is no gesture that counts.
  int Fingers() const { return m_fingers; }

  // In this frame. The pointer, which is the first finger, in pixels;
  Vec2 Moved() const { return m_fingers > 0 ? m_moved : Vec2(); }
  // by how many pixels two fingers have parted, and by how many degrees they have turned.
  float Parted() const { return m_fingers >= 2 ? m_parted : 0; }
  float Turned() const { return m_fingers == 2 ? m_turned : 0; }

 private:
  int m_frame = -1;  // of the last reading
  int m_fingers = 0;
  bool m_begins = false;
  Vec2 m_pointer, m_moved;
  float m_parted = 0, m_turned = 0;
};

}  // namespace game
