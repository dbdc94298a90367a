#include "engine/picture/BloomPainter.h"

#include <epoxy/gl.h>

#include "engine/picture/PostProcessing.h"
#include "engine/picture/Shaders.h"

namespace engine {

BloomPainter::BloomPainter() : m_blur("bloom", kWholeFrameVertexShader, kBloomFragmentShader) {}

BloomPainter::~BloomPainter() { FreeSteps(); }

void BloomPainter::FreeSteps() {
  for (const Step& step : std::exchange(m_steps, {})) {
    glDeleteFramebuffers(1, &step.frame);
    glDeleteTextures(1, &step.texture);
  }
}

void BloomPainter::MakeSteps(Int2 size) {
  FreeSteps();
  for (; size.x > 0 && size.y > 0; size = {size.x / 2, size.y / 2}) {
    // The copy must have the frame's format; faint light, spread thin, needs more than bytes.
    const GLint format = m_steps.empty() ? GL_RGBA8 : GL_RGBA16F;
    Step& step = m_steps.emplace_back(Step{size});
    glGenTextures(1, &step.texture);
    glBindTexture(GL_TEXTURE_2D, step.texture);
    glTexImage2D(GL_TEXTURE_2D, 0, format, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenFramebuffers(1, &step.frame);
    glBindFramebuffer(GL_FRAMEBUFFER, step.frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, step.texture, 0);
  }
}

void BloomPainter::Blur(const Step& from, unsigned frame, Int2 size, float threshold, float gain) {
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glViewport(0, 0, size.x, size.y);
  glBindTexture(GL_TEXTURE_2D, from.texture);
  m_blur.Set("threshold", threshold);
  m_blur.Set("gain", gain);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

// The bright parts are halved again and again, and added up on the way back: each step shines twice as far.
void BloomPainter::Draw(const Bloom& bloom, unsigned frame, Int2 size) {
  if (m_steps.empty() || !(m_steps[0].size == size)) MakeSteps(size);
  const int count = std::min(bloom.maxIterations, static_cast<int>(m_steps.size()) - 1);
  if (count < 1) return glBindFramebuffer(GL_FRAMEBUFFER, frame);
  const auto last = static_cast<size_t>(count);

  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_steps[0].frame);
  glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  m_blur.Use();
  for (size_t i = 1; i <= last; ++i)
    Blur(m_steps[i - 1], m_steps[i].frame, m_steps[i].size, i == 1 ? bloom.threshold : 0, 1);
  glEnable(GL_BLEND);
  for (size_t i = last; i > 1; --i) Blur(m_steps[i], m_steps[i - 1].frame, m_steps[i - 1].size, 0, 1);
  // The brighter a pixel is already, the less it gains: so nothing is burnt out.
  glBlendFunc(GL_ONE_MINUS_DST_COLOR, GL_ONE);
  Blur(m_steps[1], frame, size, 0, bloom.intensity / static_cast<float>(count));
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDisable(GL_BLEND);
}

}  // namespace engine
