// Lets what is brightest in a frame shine over its surroundings. Only the sources of this folder use it.
#pragma once

#include <vector>

#include "engine/picture/Program.h"

namespace engine {

struct Bloom;

class BloomPainter {
 public:
  BloomPainter();
  ~BloomPainter();

  // The frame is bound afterwards.
  void Draw(const Bloom& bloom, unsigned frame, Int2 size);

 private:
  struct Step {
    Int2 size;
    unsigned frame = 0, texture = 0;
  };
  void MakeSteps(Int2 size);
  void FreeSteps();
  void Blur(const Step& from, unsigned frame, Int2 size, float threshold, float gain);

  Program m_blur;
  std::vector<Step> m_steps;  // a copy of the frame, then pictures of half the size each
};

}  // namespace engine
