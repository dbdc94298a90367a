/*
 * Copies the look of the effect's own material into the materials of characters and switches it on
 * there with _BuffControl. Dye remembers each actor with its renderers that have the corresponding
 * shader; SetStateProgress, DyeBack and OnClear work on this list and reach only those. An actor
 * leaves it through DyeBack or OnClear, or when a later Dye finds that it has been destroyed.
 */
#include "fx/effects/CharacterSkinEffect.h"

#include "engine/picture/Renderer.h"

namespace game {

REGISTER_CLASS(CharacterSkinEffect)

namespace {

template <class Call>
void ForEachMaterial(const std::vector<Ref<Renderer>>& renderers, Call&& call) {
  for (const auto& renderer : renderers)
    if (renderer) call(*renderer->OwnMaterial());
}

void SwitchBuffEffect(bool on, const std::vector<Ref<Renderer>>& renderers) {
  ForEachMaterial(renderers,
                  [on](Material& material) { material.SetFloat("_BuffControl", on ? 1.0f : 0.0f); });
}

}  // namespace

void CharacterSkinEffect::OnCreate() {
  EffectBase::OnCreate();
  auto* renderer = GetComponent<Renderer>();
  m_material = renderer->SharedMaterial()->Copy();
  // The renderer only supplies the material whose values Dye reads; it isn't to be seen itself.
  renderer->SetEnabled(false);
}

// The pointer leads into the list and holds only until the list changes.
CharacterSkinEffect::Character* CharacterSkinEffect::Find(const Transform& actor) {
  for (Character& character : m_showingCharacters)
    if (character.actor == &actor) return &character;
  return nullptr;
}

bool CharacterSkinEffect::Dye(Transform& actor, const std::vector<Ref<Renderer>>& renderers) {
  Character* character = Find(actor);
  // An actor that is dyed already keeps its entry and just has the values written again.
  if (!character) {
    std::vector<Ref<Renderer>> fitting;
    for (const auto& renderer : renderers)
      if (renderer && renderer->SharedMaterial()->shader == correspondingShader) fitting.push_back(renderer);
    if (fitting.empty()) return false;
    // Done before the new entry is added, since erasing moves later entries and would leave
    // character pointing at the wrong place.
    std::erase_if(m_showingCharacters, [](const Character& other) { return !other.actor; });
    character = &m_showingCharacters.emplace_back(Character{&actor, std::move(fitting)});
  }
  ForEachMaterial(renderers, [this](Material& material) {
    material.SetColor("_BuffColor", m_material->GetColor("_MainColor"));
    for (const char* key : {"_EdgeColor", "_FlowColor"}) material.SetColor(key, m_material->GetColor(key));
    for (const char* key : {"_Speed", "_Range", "_OutlineThred"})
      material.SetFloat(key, m_material->Float(key));
  });
  SwitchBuffEffect(true, character->renderers);
  for (const MaterialStateFloat& state : floatState)
    ForEachMaterial(character->renderers, [&](Material& material) { state.Restore(material); });
  return true;
}

void CharacterSkinEffect::DyeBack(Transform& actor) {
  const Character* character = Find(actor);
  if (!character) return;
  SwitchBuffEffect(false, character->renderers);
  // The distance from the start of the storage is the index: the second entry gives 1.
  m_showingCharacters.erase(m_showingCharacters.begin() + (character - m_showingCharacters.data()));
}

void CharacterSkinEffect::SetStateProgress(Transform& actor, std::string_view name, float progress) {
  const Character* character = Find(actor);
  if (!character) return;
  for (const MaterialStateFloat& state : floatState)
    if (state.Name == name)
      ForEachMaterial(character->renderers,
                      [&](Material& material) { state.SetProgress(material, progress); });
}

void CharacterSkinEffect::OnClear() {
  for (const Character& character : std::exchange(m_showingCharacters, {}))
    SwitchBuffEffect(false, character.renderers);
}

}  // namespace game
