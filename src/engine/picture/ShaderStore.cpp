/*
 * Joins pieces of shader text into programs and keeps each under its shader's name and its
 * settings. A request first finds the shader's entry, then the program in it, and compiles only
 * when that is not there yet. A paint that does not compile gives way to the plain one.
 */
#include "engine/picture/ShaderStore.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/picture/Material.h"
#include "engine/picture/Shaders.h"

namespace engine {

namespace {
std::string Define(const char* name, int value) {
  return std::string("#define ") + name + " " + std::to_string(value) + "\n";
}
}  // namespace

Program& ShaderStore::ForShapes(const Material* material, ShapeNeeds needs) {
  return ProgramOf(material,
                   Define("SHADOW_SAMPLES", needs.shadowSamples) + Define("SKY_SAMPLES", needs.skySamples) +
                       Define("GRADING", needs.grading) + Define("SHINE", needs.shine) +
                       Define("TEXTURE", needs.texture) + Define("HOLES", needs.holes),
                   true);
}

Program& ShaderStore::ForFlats(const Material* material, FlatLook look) {
  return ProgramOf(material, Define("LOOK", static_cast<int>(look)), false);
}

// The entry is added even when the text is not found, so the warning comes once per name and later
// calls return the plain paint at once.
ShaderStore::Shader& ShaderStore::Find(const Material* material) {
  const bool isOwn = material && material->HasOwnShader();
  const auto [place, added] = m_shaders.try_emplace(isOwn ? material->shader : "");
  Shader& shader = place->second;
  if (!added) return shader;
  shader.name = isOwn ? "Shaders/" + material->shader : "plain";
  shader.paint = kPlainPaint;
  if (!isOwn) return shader;
  if (const auto text = Assets::LoadBuiltIn<TextAsset>(shader.name))
    shader.paint = text->text;
  else
    Log::Warning("[Picture] there is no shader '{0}'; its materials are painted plainly.", shader.name);
  return shader;
}

// Shapes and flat things share one map per shader, so the settings text alone must tell their
// programs apart. It does, since only flat ones define LOOK.
Program& ShaderStore::ProgramOf(const Material* material, const std::string& settings, bool forShapes) {
  Shader& shader = Find(material);
  std::unique_ptr<Program>& program = shader.programs[settings];
  if (program) return *program;
  // Reads shader.paint when called, so the second call takes the plain paint.
  const auto make = [&] {
    const std::string vertices =
        forShapes ? std::string(kShapePlace) + kShapeVertexShader : kFlatVertexShader;
    return std::make_unique<Program>(
        shader.name, vertices,
        kFragmentHead + settings + shader.paint + (forShapes ? kShapeFragmentShader : kFlatFragmentShader));
  };
  program = make();
  if (program->IsSound()) return *program;
  shader.paint = kPlainPaint;  // its mistakes have been told
  program = make();
  return *program;
}

}  // namespace engine
