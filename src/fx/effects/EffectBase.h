// A visual effect: the component on the root of its template. EffectManager plays it and takes it back when
// it ends, by its row's duration, with the object that it follows, or by Stop.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"

namespace game {

class EffectBase : public Component {
 public:
  // Does nothing while it plays.
  virtual void Play();
  // False when it isn't playing.
  bool Stop();
  virtual bool FadeOut() { return Stop(); }
  // Ends it without telling anybody.
  void Clear();
  bool IsPlaying() const { return m_isPlaying; }
  // Tells one play from the next ones of the same object.
  int PlayNumber() const { return m_playNumber; }

  // For an effect whose row sets no end, after it has begun to play.
  void SetDuration(float seconds, bool isFadeOut = false);
  // Relative to the template.
  void SetScale(Vec3 scale);
  // From the parent; given as a direction in the world, it turns with the parent from then on.
  void SetOffset(Vec3 offset);

  int ID = 0;  // of its row
  Ref<Transform> parent;
  bool isFollowRotation = false;
  Event<> OnCompleted;  // forgets its listeners after each play

  std::vector<Ref<SceneObject>> OverrideEffectRoot;  // parts that are switched on only while it plays
  FIELDS(EffectBase, OverrideEffectRoot)

  void OnCreate() override;
  void OnFrame() override;

 protected:
  // Each frame while it plays.
  virtual void OnUpdate() {}
  // It has ended: gives back what it took.
  virtual void OnClear() {}

 private:
  void Follow();
  void SetPartsActive(bool active);

  bool m_isPlaying = false;
  int m_playNumber = 0;
  bool m_isFollowing = false;
  bool m_isEndless = false;  // by its row
  bool m_isAutoFadeOut = false;
  float m_duration = -1;
  float m_timer = 0;
  Vec3 m_originScale{1, 1, 1};
  Quat m_originRotation;
  Vec3 m_offset;  // in the parent's directions
};

}  // namespace game
