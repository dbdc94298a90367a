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
}  // namespace

void DecalEffect::Init(int width, int height, Vec3 offset) {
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
  ground.GetTransform().SetPosition(offset + Vec3(m_side / 2, 0.02f, -m_side / 2));
  ground.shape = ShapeKind::Plane;
  ground.size = {m_side, 1, m_side};
  ground.castsShadows = false;
  const auto material = cubeMaterial->Copy();
  material->SetTexture("_MainTex", m_mask);
  ground.SetSharedMaterial(material);
}

void DecalEffect::OnFrame() {
  if (!m_mask || m_fadesLeft == 0) return;
  m_fadeTimer += Time::Delta();
  if (m_fadeTimer < kFadeInterval) return;
  m_fadeTimer = 0;
  --m_fadesLeft;
  Picture::Blit(m_mask, *m_fading);
}

Vec2 DecalEffect::PosToUV(Vec3 position) const {
  return {(position.x - m_leftUp.x) / m_side, 1 - (m_leftUp.y - position.z) / m_side};
}

void DecalEffect::SetDecal(Vec3 position) {
  if (!m_mask) return;
  const Vec2 place = PosToUV(position);
  m_brush->SetVector("_Vector2", {place.x, place.y, 0, 0});
  m_brush->SetFloat("_Rotate", static_cast<float>(Random::Range(0, 100)));
  m_brush->SetFloat("_Scale", Random::Range(ScaleRange.x, ScaleRange.y));
  Picture::Blit(m_mask, *m_brush);
  m_fadesLeft = kFades;
}

void DecalEffect::Clear() { m_mask = nullptr; }

}  // namespace game
