/*
 * Keeps the template's number of points, so that a line emptied by OnClear or ClearPoints can be
 * filled again after the next Play.
 */
#include "fx/effects/LineRendererEffect.h"

#include "engine/picture/LineRenderer.h"

namespace game {

REGISTER_CLASS(LineRendererEffect)

void LineRendererEffect::OnCreate() {
  EffectBase::OnCreate();
  m_line = GetComponentInChildren<LineRenderer>(true);
  m_pointCount = m_line->points.size();
}

void LineRendererEffect::Play() {
  EffectBase::Play();
  // Before SetPosition, which sets points by index and doesn't add any.
  m_line->SetPointCount(m_pointCount);
  m_line->SetEnabled(true);
}

void LineRendererEffect::ClearPoints() { m_line->SetPointCount(0); }

void LineRendererEffect::SetPosition(int index, Vec3 pos) {
  m_line->SetPoint(static_cast<size_t>(index), pos);
}

void LineRendererEffect::OnClear() {
  ClearPoints();
  m_line->SetEnabled(false);
}

}  // namespace game
