/*
 * Paints splashes into a square render target and shows it on a ground mesh that covers only the
 * cells with a splash. Init creates both and has to come first. SetDecal paints with the brush and
 * notes for each cell it touches the fade that will clear it. OnFrame fades the whole picture at
 * intervals and drops the cells whose last fade has come.
 */
#include "fx/effects/DecalEffect.h"

#include "engine/base/Random.h"
#include "engine/picture/Picture.h"
#include "engine/picture/RenderTarget.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(DecalEffect)

namespace {
constexpr int kUnitPixel = 64;  // for each cell
// A splash is gone after 10 seconds. The picture is large: smaller steps would cost more than they show.
constexpr float kFadeInterval = 0.25f;
constexpr int kFades = 40;
constexpr float kReach = 0.6f;  // of a splash of size 1, from its middle, in cells
}  // namespace

void DecalEffect::Init(int width, int height, Vec3 offset) {
  // The longer side counts for both: a map of 30 by 20 gets a square of 30 cells, or 1920 pixels.
  const int side = std::max(width, height);
  m_side = static_cast<float>(side);
  m_leftUp = {offset.x, offset.z};
  m_mask = std::make_shared<RenderTarget>(side * kUnitPixel, side * kUnitPixel, true);
  m_brush = DecalMaterial->Copy();
  m_brush->SetFloat("_Float", m_side);
  m_fading = fadeMat->Copy();
  m_fading->SetFloat("_Share", 1.0f / kFades);
  MakeGround(offset);
  Picture::Blit(m_mask, *InitMaskMat);
}

void DecalEffect::MakeGround(Vec3 offset) {
  auto& ground = SceneObject::Create("Ground", &GetTransform()).Add<ShapeRenderer>();
  ground.GetTransform().SetPosition(offset + Vec3(0, 0.02f, 0));
  ground.shape = ShapeKind::Mesh;
  ground.mesh = m_ground = std::make_shared<Mesh>();
  ground.castsShadows = false;
  const auto material = cubeMaterial->Copy();
  material->SetTexture("_MainTex", m_mask);
  ground.SetSharedMaterial(material);
}

void DecalEffect::OnFrame() {
  if (!m_mask || m_splashed.empty()) return;
  m_fadeTimer += Time::Delta();
  if (m_fadeTimer < kFadeInterval) return;
  m_fadeTimer = 0;
  Picture::Blit(m_mask, *m_fading);
  ++m_fades;
  // A cell splashed when m_fades was 7 is noted with 47 and goes at that fade. The mesh is rebuilt
  // only if a cell went.
  if (std::erase_if(m_splashed, [this](const auto& cell) { return cell.second == m_fades; })) CoverSplashes();
}

// What is clear costs as much to draw as what isn't.
void DecalEffect::CoverSplashes() {
  m_ground->vertices.clear();
  m_ground->triangles.clear();
  m_ground->uvs.clear();
  for (const auto& [cell, lastFade] : m_splashed) {
    const int first = static_cast<int>(m_ground->vertices.size());
    for (const Vec2 step : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
      const Vec2 corner = Vec2(cell.first, cell.second) + step;
      // The object stands at the upper left corner while rows count from below, so with a side of
      // 30 row 0 begins at z -30.
      m_ground->vertices.push_back({corner.x, 0, corner.y - m_side});
      m_ground->uvs.push_back(corner / m_side);
    }
    for (const int corner : {0, 1, 2, 0, 2, 3}) m_ground->triangles.push_back(first + corner);
  }
  m_ground->MarkChanged();
}

Vec2 DecalEffect::PosToUV(Vec3 position) const {
  // With a side of 20 and the corner at 0, 0 the position x 5, z -5 gives 0.25, 0.75.
  return {(position.x - m_leftUp.x) / m_side, 1 - (m_leftUp.y - position.z) / m_side};
}

void DecalEffect::SetDecal(Vec3 position) {
  if (!m_mask) return;
  const Vec2 place = PosToUV(position);
  m_brush->SetVector("_Vector2", {place.x, place.y, 0, 0});
  m_brush->SetFloat("_Rotate", static_cast<float>(Random::Range(0, 100)));
  const float scale = Random::Range(ScaleRange.x, ScaleRange.y), reach = scale * kReach;
  m_brush->SetFloat("_Scale", scale);
  Picture::Blit(m_mask, *m_brush);

  const Vec2 first = place * m_side - Vec2(reach, reach), last = place * m_side + Vec2(reach, reach);
  // A middle at 5.2 with a reach of 0.6 spans 4.6 to 5.8, so cells 4 and 5. A cell splashed again
  // gets the later fade.
  for (float x = std::max(std::floor(first.x), 0.0f); x < std::min(last.x, m_side); ++x)
    for (float y = std::max(std::floor(first.y), 0.0f); y < std::min(last.y, m_side); ++y)
      m_splashed[{x, y}] = m_fades + kFades;
  CoverSplashes();
}

// OnFrame and SetDecal return at once without a mask.
void DecalEffect::Clear() { m_mask = nullptr; }

}  // namespace game
