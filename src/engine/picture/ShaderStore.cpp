#include "engine/picture/ShaderStore.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/picture/Material.h"
#include "engine/picture/Shaders.h"

namespace engine {

namespace {
std::shared_ptr<Program> Make(const std::string& name, const std::string& vertexShader,
                              const std::string& paint, const char* fragmentShader) {
  return std::make_shared<Program>(name, vertexShader, kFragmentHead + paint + fragmentShader);
}
}  // namespace

ShaderStore::ShaderStore()
    : m_plain{
          Make("shapes", std::string(kShapePlace) + kShapeVertexShader, kPlainPaint, kShapeFragmentShader),
          Make("flats", kFlatVertexShader, kPlainPaint, kFlatFragmentShader)} {}

ShaderStore::Pair& ShaderStore::Find(const Material* material) {
  if (!material || !material->HasOwnShader()) return m_plain;
  const auto [place, added] = m_pairs.try_emplace(material->shader, m_plain);
  Pair& pair = place->second;
  if (!added) return pair;
  const std::string path = "Shaders/" + material->shader;
  const auto text = Assets::LoadBuiltIn<TextAsset>(path);
  if (!text) {
    Log::Warning("[Picture] there is no shader '{0}'; its materials are painted plainly.", path);
    return pair;
  }
  const Pair own{Make(path, std::string(kShapePlace) + kShapeVertexShader, text->text, kShapeFragmentShader),
                 Make(path, kFlatVertexShader, text->text, kFlatFragmentShader)};
  if (own.shapes->IsSound() && own.flats->IsSound()) pair = own;
  return pair;
}

}  // namespace engine
