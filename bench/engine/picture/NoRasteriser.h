#pragma once

#include <epoxy/gl.h>

#include <tuple>

// While it lives nothing is drawn: the driver's own work isn't ours, least of all that of a software
// rasteriser. Benchmarks that come later draw again.
class NoRasteriser {
 public:
  NoRasteriser() {
    epoxy_glDrawElementsInstanced = [](GLenum, GLsizei, GLenum, const void*, GLsizei) {};
    epoxy_glDrawElements = [](GLenum, GLsizei, GLenum, const void*) {};
    epoxy_glDrawArrays = [](GLenum, GLint, GLsizei) {};
    epoxy_glClear = [](GLbitfield) {};
    epoxy_glBlitFramebuffer = [](GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLbitfield, GLenum) {
    };
  }
  NoRasteriser(const NoRasteriser&) = delete;
  ~NoRasteriser() { s_calls = m_real; }

 private:
  static inline auto s_calls = std::tie(epoxy_glDrawElementsInstanced, epoxy_glDrawElements,
                                        epoxy_glDrawArrays, epoxy_glClear, epoxy_glBlitFramebuffer);
  const std::tuple<PFNGLDRAWELEMENTSINSTANCEDPROC, PFNGLDRAWELEMENTSPROC, PFNGLDRAWARRAYSPROC, PFNGLCLEARPROC,
                   PFNGLBLITFRAMEBUFFERPROC>
      m_real = s_calls;
};
