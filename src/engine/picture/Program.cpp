/*
 * Compiles and links a pair of shaders and sets their values by name. The constructor lists the
 * uniforms whose names begin with "_" or a capital letter, together with the material's number for
 * each name, so SetAll can look them up by number. Set finds the place of a name through a cache
 * instead. Use has to come first, since glUniform works on the program in use.
 */
#include "engine/picture/Program.h"

#include <epoxy/gl.h>

#include "engine/base/Log.h"
#include "engine/picture/GpuStore.h"
#include "engine/picture/Material.h"

namespace engine {

namespace {

// Unit 0 holds the picture, and SceneLight::Set puts its two maps on 1 and 2.
constexpr int kFirstFreeUnit = 3;  // of those that textures can be bound to

GLuint Compile(const std::string& name, GLenum kind, const std::string& source) {
  const GLuint shader = glCreateShader(kind);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  GLint sound = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &sound);
  // A failed shader is still returned; linking with it fails too, and then m_sound is false.
  if (!sound) {
    char message[2000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    Log::Error("[Picture] shader '{0}': {1}", name, message);
  }
  return shader;
}
}  // namespace

Program::Program(const std::string& name, const std::string& vertexShader, const std::string& fragmentShader)
    : m_id(glCreateProgram()) {
  const GLuint shaders[] = {Compile(name, GL_VERTEX_SHADER, vertexShader),
                            Compile(name, GL_FRAGMENT_SHADER, fragmentShader)};
  for (const GLuint shader : shaders) glAttachShader(m_id, shader);
  glLinkProgram(m_id);
  // Shaders still attached are only marked here; GL frees them along with the program.
  for (const GLuint shader : shaders) glDeleteShader(shader);
  GLint sound = 0;
  glGetProgramiv(m_id, GL_LINK_STATUS, &sound);
  m_sound = sound;
  GLint count = 0;
  glGetProgramiv(m_id, GL_ACTIVE_UNIFORMS, &count);
  for (GLint i = 0; i < count; ++i) {
    char own[100] = "";
    GLint size = 0;
    GLenum type = 0;
    glGetActiveUniform(m_id, GLuint(i), sizeof own, nullptr, &size, &type, own);
    // The engine's own begin with a small letter.
    if (own[0] == '_' || std::isupper(own[0]))
      m_values.push_back({MaterialProperties::NameNumber(own), PlaceOf(own), type});
  }
}

Program::~Program() { glDeleteProgram(m_id); }

void Program::Use() const { glUseProgram(m_id); }

int Program::PlaceOf(const std::string& name) {
  // The driver is asked once for each name. A missing one is kept as -1, which glUniform silently
  // ignores.
  const auto [place, added] = m_places.try_emplace(name, 0);
  if (added) place->second = glGetUniformLocation(m_id, name.c_str());
  return place->second;
}

void Program::Set(const std::string& name, int value) { glUniform1i(PlaceOf(name), value); }
void Program::Set(const std::string& name, float value) { glUniform1f(PlaceOf(name), value); }
void Program::Set(const std::string& name, Vec2 value) { glUniform2f(PlaceOf(name), value.x, value.y); }
void Program::Set(const std::string& name, Vec3 value) {
  glUniform3f(PlaceOf(name), value.x, value.y, value.z);
}
void Program::Set(const std::string& name, Vec4 value) {
  glUniform4f(PlaceOf(name), value.x, value.y, value.z, value.w);
}
void Program::Set(const std::string& name, const Matrix& value) {
  glUniformMatrix4fv(PlaceOf(name), 1, GL_FALSE, value.values.data());
}

void Program::SetAll(std::initializer_list<const MaterialProperties*> properties, GpuStore& store) {
  // Each sampler takes the next unit, so two textures land on 3 and 4.
  int unit = kFirstFreeUnit;
  for (const Value& value : m_values) {
    const MaterialProperties::Entry* entry = nullptr;
    for (const MaterialProperties* given : properties)
      if (given && !entry) entry = given->FindNumber(value.name);
    // A name that none of them has is set to zeros, or else the program would keep the value of an
    // earlier draw.
    const Vec4 v = entry ? entry->value : Vec4();
    switch (value.type) {
      case GL_FLOAT:
        glUniform1f(value.place, v.x);
        break;
      case GL_INT:
      case GL_BOOL:
        glUniform1i(value.place, static_cast<GLint>(v.x));
        break;
      case GL_FLOAT_VEC2:
        glUniform2f(value.place, v.x, v.y);
        break;
      case GL_FLOAT_VEC3:
        glUniform3f(value.place, v.x, v.y, v.z);
        break;
      case GL_FLOAT_VEC4:
        glUniform4f(value.place, v.x, v.y, v.z, v.w);
        break;
      case GL_SAMPLER_2D: {
        const unsigned texture = store.TextureName(entry ? entry->texture : nullptr);
        glActiveTexture(GLenum(GL_TEXTURE0 + unit));
        glBindTexture(GL_TEXTURE_2D, texture);
        // Later calls to glBindTexture mean the picture on unit 0.
        glActiveTexture(GL_TEXTURE0);
        glUniform1i(value.place, unit++);
        break;
      }
      default:
        break;
    }
  }
}

}  // namespace engine
