/*
 * Finds its renderer at the start and writes the unscaled time into that renderer's material
 * properties in each frame.
 */
#include "core/components/ShaderUnscaleTime.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(ShaderUnscaleTime)

void ShaderUnscaleTime::OnStart() {
  m_renderer = GetComponent<Renderer>();
  // Without a renderer there is nothing to feed, so the component removes itself.
  if (!m_renderer) Destroy(this);
}

void ShaderUnscaleTime::OnFrame() {
  if (!m_renderer) return;
  // Taken, changed and set back as a whole, so that the renderer's other properties are kept.
  MaterialProperties properties = m_renderer->Properties();
  properties.SetFloat("_UnscaleTime", Time::UnscaledNow());
  m_renderer->SetProperties(std::move(properties));
}

}  // namespace game
