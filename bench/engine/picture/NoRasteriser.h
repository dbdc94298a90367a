// The driver's own work isn't ours, least of all that of a software rasteriser.
#pragma once

#include <epoxy/gl.h>

inline void DrawNothing() {
  epoxy_glDrawElementsInstanced = [](GLenum, GLsizei, GLenum, const void*, GLsizei) {};
  epoxy_glDrawElements = [](GLenum, GLsizei, GLenum, const void*) {};
  epoxy_glDrawArrays = [](GLenum, GLint, GLsizei) {};
  epoxy_glClear = [](GLbitfield) {};
  epoxy_glBlitFramebuffer = [](GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLbitfield, GLenum) {};
}
