/*
 * Condenses the map of heights into a texture of half its size that tells what surrounds each
 * place. The constructor only makes the names of texture and frame; GatherSurroundings gives them
 * storage when the size changes and then fills them in one pass.
 */
#include "engine/picture/SkyMap.h"

#include <epoxy/gl.h>

#include "engine/picture/Shaders.h"

namespace engine {

SkyMap::SkyMap()
    : DepthMap(false), m_gathering("surroundings", kWholeFrameVertexShader, kSurroundingsFragmentShader) {
  glGenTextures(1, &surroundings);
  glGenFramebuffers(1, &m_frame);
}

SkyMap::~SkyMap() {
  glDeleteFramebuffers(1, &m_frame);
  glDeleteTextures(1, &surroundings);
}

void SkyMap::GatherSurroundings() {
  // Rounded up, so that a resolution of 1 still gives 1 pixel and not 0.
  const int size = (resolution + 1) / 2;  // the darkening is soft anyway
  glBindFramebuffer(GL_FRAMEBUFFER, m_frame);
  // m_gathered starts at 0, so the first call makes the storage too.
  if (std::exchange(m_gathered, size) != size) {
    glBindTexture(GL_TEXTURE_2D, surroundings);
    SetOpenEdges();
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA16, size, size, 0, GL_RGBA, GL_UNSIGNED_SHORT, nullptr);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, surroundings, 0);
  }
  glViewport(0, 0, size, size);
  m_gathering.Use();
  m_gathering.Set("heights", 0);
  m_gathering.Set("away", 0.6f * kReach / (texel * static_cast<float>(resolution)));
  glBindTexture(GL_TEXTURE_2D, texture);
  // The frame and viewport stay as set here; whatever draws next must set its own.
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

}  // namespace engine
