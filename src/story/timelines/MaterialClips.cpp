/*
 * Lets timeline clips change materials and puts the old look back afterwards. Two of the
 * behaviours dress renderers through a Costume, which adds copies of materials or puts them in
 * place of the worn ones; they ask for it while the clip plays, and IsWorn keeps them from
 * dressing twice. The third changes the values of a shared material itself and keeps the first
 * values to restore them. The behaviours refer to their assets, which have to outlive them.
 */
#include "story/timelines/MaterialClips.h"

#include "core/roles/IDressable.h"
#include "engine/picture/Renderer.h"
#include "story/timelines/PlayableBehaviourBase.h"

namespace game {

namespace {

using MaterialList = std::vector<std::shared_ptr<Material>>;

// Copies of materials that renderers wear for a while.
class Costume {
 public:
  bool IsWorn() const { return !m_wearers.empty(); }

  void PutOn(const std::vector<Ref<Renderer>>& renderers, const MaterialList& materials, bool isAdd) {
    for (const auto& material : materials)
      if (material) m_copies.push_back(material->Copy());
    if (m_copies.empty()) return;
    for (const Ref<Renderer>& renderer : renderers) {
      if (!renderer) continue;
      MaterialList worn = renderer->SharedMaterials();
      // When adding, nothing needs to be remembered, as the old materials stay on the renderer.
      // Otherwise they move into the wearer's record, which leaves the list empty for the copies.
      m_wearers.push_back({renderer, isAdd ? MaterialList() : std::exchange(worn, {})});
      worn.insert(worn.end(), m_copies.begin(), m_copies.end());
      renderer->SetSharedMaterials(std::move(worn));
    }
  }

  // What others have put on meanwhile stays.
  void TakeOff() {
    // The list of wearers is emptied at once, so IsWorn is false afterwards and a second call
    // changes no renderer.
    for (auto& [renderer, worn] : std::exchange(m_wearers, {})) {
      if (!renderer) continue;
      // What was replaced comes first, then all that isn't a copy of this costume. If [A, B] gave
      // way to [C] and another costume added D, then [C, D] becomes [A, B, D].
      for (const auto& material : renderer->SharedMaterials())
        if (!std::count(m_copies.begin(), m_copies.end(), material)) worn.push_back(material);
      renderer->SetSharedMaterials(std::move(worn));
    }
    m_copies.clear();
  }

 private:
  struct Wearer {
    Ref<Renderer> renderer;
    MaterialList replaced;
  };
  std::vector<Wearer> m_wearers;
  MaterialList m_copies;
};

class EnemyMaterialModifyBehaviour : public PlayableBehaviourBase {
 public:
  EnemyMaterialModifyBehaviour(const EnemyMaterialModifyAsset& asset, Director&) : m_asset(asset) {}

 private:
  void OnPlaying(Object* bound) override {
    // Once the costume is worn, the unit isn't even looked up.
    auto* unit = m_costume.IsWorn() ? nullptr : ObjectAs<IDressable>(bound);
    if (unit) m_costume.PutOn(unit->GetRenderers(), m_asset.Materials, m_asset.IsAdd);
  }
  void OnClipEnd() override { m_costume.TakeOff(); }

  const EnemyMaterialModifyAsset& m_asset;
  Costume m_costume;
};

class ModifyMaterialBehaviour : public ClipBehaviour {
 public:
  ModifyMaterialBehaviour(const ModifyMaterialAsset& asset, Director& director)
      : m_asset(asset), m_renderer(director.Resolve<Renderer>(asset.renderer)) {}

  void OnFrame(Object*) override {
    if (m_renderer && !m_costume.IsWorn()) m_costume.PutOn({m_renderer}, {m_asset.material}, m_asset.IsAdd);
  }
  void OnPause() override {
    // A clip that has nearly run out counts as ended: of 5 seconds, a pause at 4.5 undresses the
    // renderer, while one at 3 leaves the costume on.
    if (LocalTime() > 0.8 * Duration()) m_costume.TakeOff();
  }
  // Covers the timeline that is taken down after a pause in the earlier part of the clip.
  void OnDestroy() override { m_costume.TakeOff(); }

 private:
  const ModifyMaterialAsset& m_asset;
  Ref<Renderer> m_renderer;
  Costume m_costume;
};

class MaterialPropertyModifyBehaviour : public PlayableBehaviourBase {
 public:
  MaterialPropertyModifyBehaviour(const MaterialPropertyModifyAsset& asset, Director&) : m_asset(asset) {}

  void OnGraphStart() override {
    // The values have to be kept before OnPlaying first writes to the material, since it changes
    // the shared one and not a copy.
    if (m_asset.material) m_origin = *m_asset.material;
  }
  void OnDestroy() override {
    PlayableBehaviourBase::OnDestroy();
    Material* material = m_asset.material.get();
    if (!material) return;
    // The keys that the clip runs are the only ones put back, so changes that others made to the
    // rest of the material stay.
    for (const auto& state : m_asset.colorState)
      material->SetColor(state.MaterialKey, m_origin.GetColor(state.MaterialKey));
    for (const auto& state : m_asset.floatState)
      material->SetFloat(state.MaterialKey, m_origin.Float(state.MaterialKey));
    for (const auto& state : m_asset.vector4State)
      material->SetVector(state.MaterialKey, m_origin.Vector(state.MaterialKey));
  }

 private:
  void OnPlaying(Object*) override {
    Material* material = m_asset.material.get();
    if (!material) return;
    // Start 0.2 and End 1 give 0.6 at half the progress. The clamp keeps a progress outside 0 to 1
    // from running past either end.
    const auto now = [&](const auto& state) { return Lerp(state.Start, state.End, Clamp01(GetProgress())); };
    for (const auto& state : m_asset.colorState) material->SetColor(state.MaterialKey, now(state));
    for (const auto& state : m_asset.floatState) material->SetFloat(state.MaterialKey, now(state));
    for (const auto& state : m_asset.vector4State) material->SetVector(state.MaterialKey, now(state));
  }

  const MaterialPropertyModifyAsset& m_asset;
  MaterialProperties m_origin;
};

}  // namespace

PLAIN_TRACK(EnemyTrack)
CLIP_BEHAVIOUR(EnemyMaterialModifyAsset, EnemyMaterialModifyBehaviour)
CLIP_BEHAVIOUR(ModifyMaterialAsset, ModifyMaterialBehaviour)
CLIP_BEHAVIOUR(MaterialPropertyModifyAsset, MaterialPropertyModifyBehaviour)

}  // namespace game
