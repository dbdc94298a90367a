#include "engine/picture/Picture.h"

#include <epoxy/gl.h>

#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Window.h"

namespace engine {

bool Picture::OpenWindow(const std::string& title, Int2 size) { return Window::Open(title, size); }
bool Picture::HasWindow() { return Window::IsOpen(); }
void Picture::Close() { Window::Close(); }

Bitmap Picture::Draw() {
  if (!Window::MakeContext()) return {};
  const Int2 size = Screen::Size();
  Bitmap image(size.x, size.y);
  GLuint frame = 0, colors = 0;
  glGenFramebuffers(1, &frame);
  glGenRenderbuffers(1, &colors);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glBindRenderbuffer(GL_RENDERBUFFER, colors);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, size.x, size.y);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colors);
  const Camera* camera = Camera::Main();
  const Color background = camera ? camera->background : Color{0, 0, 0, 1};
  glClearColor(background.r, background.g, background.b, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
  glDeleteFramebuffers(1, &frame);
  glDeleteRenderbuffers(1, &colors);
  return image;
}

bool Picture::SaveFrame(const std::string& path) { return Draw().SavePng(path); }

}  // namespace engine
