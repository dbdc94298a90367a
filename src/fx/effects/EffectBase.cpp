/*
 * Runs one play of an effect from Play to Clear. Play reads the row of ID and starts the clock;
 * OnFrame follows the parent and counts the time. The end comes through Stop, which calls
 * OnCompleted, or straight through Clear, which switches the object off and hands it to
 * EffectManager.
 */
#include "fx/effects/EffectBase.h"

#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"

namespace game {

void EffectBase::OnCreate() {
  m_originScale = GetTransform().LocalScale();
  m_originRotation = GetTransform().LocalRotation();
  SetPartsActive(false);
}

void EffectBase::Play() {
  if (m_isPlaying) return;
  const EffectInfo* info = CfgManager::GetTable<EffectInfoTable>().GetRecord(ID);
  m_isPlaying = true;
  ++m_playNumber;
  m_isFollowing = info && info->IsFollow;
  // -1 means no end; a missing row counts as that too.
  m_duration = info ? info->Duration : -1;
  m_isEndless = m_duration == -1;
  m_isAutoFadeOut = false;
  m_timer = 0;
  SetPartsActive(true);
  Owner().SetActive(true);
}

bool EffectBase::Stop() {
  if (!m_isPlaying) return false;
  // The event is emptied before it is called, so a Stop from a listener doesn't call the others
  // again.
  std::exchange(OnCompleted, {})();
  Clear();
  return true;
}

void EffectBase::Clear() {
  if (!std::exchange(m_isPlaying, false)) return;
  OnClear();
  SetPartsActive(false);
  isFollowRotation = false;
  m_offset = {};
  parent = nullptr;
  GetTransform().SetLocalRotation(m_originRotation);
  OnCompleted.Clear();
  Owner().SetActive(false);
  // Last, because the object may be destroyed or go back to a pool here.
  if (EffectManager::Exists()) EffectManager::Instance().Recycle(*this);
}

void EffectBase::SetDuration(float seconds, bool isFadeOut) {
  // m_isEndless tells of the row, so the duration can be set again and then counts from that
  // moment.
  if (seconds <= 0 || !m_isEndless) return;
  m_timer = 0;
  m_duration = seconds;
  m_isAutoFadeOut = isFadeOut;
}

void EffectBase::SetScale(Vec3 scale) { GetTransform().SetLocalScale(scale * m_originScale); }

void EffectBase::SetOffset(Vec3 offset) {
  // The parent has to be set before.
  m_offset = parent ? parent->InverseTransformDirection(offset) : offset;
}

void EffectBase::OnFrame() {
  if (!m_isPlaying) return;
  if (m_isFollowing) Follow();
  if (m_duration != -1) {
    m_timer += Time::Delta();
    if (m_timer > m_duration) m_isAutoFadeOut ? FadeOut() : Stop();
  }
  // Following or the time may have ended it just now.
  if (m_isPlaying) OnUpdate();
}

void EffectBase::Follow() {
  if (!parent) {
    Stop();
    return;
  }
  GetTransform().SetPosition(parent->Position() + parent->TransformDirection(m_offset));
  if (isFollowRotation) GetTransform().SetRotation(parent->Rotation());
}

void EffectBase::SetPartsActive(bool active) {
  for (const auto& part : OverrideEffectRoot)
    if (part) part->SetActive(active);
}

}  // namespace game
