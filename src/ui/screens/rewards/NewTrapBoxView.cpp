/*
 * Runs a gift box through its stages: it drops, waits for a tap, plays its opening animation and
 * gives way to the trap's card. Each stage starts the next from a callback, and m_isWaitTrigger
 * lets a tap through only while the box is waiting. Closing the card closes this view too.
 */
#include "ui/screens/rewards/NewTrapBoxView.h"

#include "engine/animation/Animator.h"
#include "engine/picture/Camera.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "story/cameras/CameraController.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/rewards/NewTrapView.h"

namespace game {

REGISTER_CLASS(NewTrapBoxView)

void NewTrapBoxView::InitOnce() {
  // Leaving the opening state is the sign that the box is open, so the card follows the
  // animation's own length.
  m_model->left.Add([this](Animator&, const AnimatorStateInfo& state) {
    if (state.name == "Default") ShowCard();
  });
}

void NewTrapBoxView::Init() {
  CameraController::Instance().AttachToMainCamera(m_camera);
  m_isWaitTrigger = false;
  m_hint->SetActive(false);
  Drop();
  AudioManager::Instance().PlayAudio(AudioType::box_fall);
}

void NewTrapBoxView::Drop() {
  Transform& box = m_model->GetTransform();
  box.SetLocalPosition({0, 4.8f, 0});
  box.SetLocalScale(Vec3::One());
  // A drop still running from before would move the same box.
  m_sequence.StopImmediately();
  // The box falls in 0.3 seconds, then squashes and recovers in 0.15 each before it accepts a tap.
  m_sequence = EasyTween::Sequence(this)
                   .Append(DoLocalTranslateY(box, 0, 0.3f, TweenMode::Accelerated))
                   .AddCallback([this] { m_landing->Play(); })
                   .Append(DoScale(box, {1.2f, 0.8f, 1.2f}, 0.15f, TweenMode::Parabola))
                   .Append(DoScale(box, Vec3::One(), 0.15f, TweenMode::Accelerated))
                   .AddCallback([this] {
                     m_waiting->Play();
                     m_hint->SetActive(true);
                     m_isWaitTrigger = true;
                   })
                   .SetIsUnscaleMode(true)
                   .Play();
}

void NewTrapBoxView::Trigger() {
  // Reads and clears the flag in one step, so a second tap can't open the box again.
  if (!std::exchange(m_isWaitTrigger, false)) return;
  m_hint->SetActive(false);
  m_waiting->Stop();
  m_opening->Play();
  m_model->Play("Default");
  AudioManager::Instance().PlayAudio(AudioType::box_open);
}

void NewTrapBoxView::ShowCard() {
  // The animator may leave the state after closing or more than once; neither may open another
  // card.
  if (IsClosed() || m_card.IsOpen()) return;
  // Hides the box but keeps the view open, as it still has to hear the card close.
  Owner().SetActive(false);
  m_card = UIManager::OpenView<NewTrapView>({UIParameters().TrapID, 1},
                                            {.closed = {this, &NewTrapBoxView::CloseSelf}});
}

void NewTrapBoxView::Clear() {
  m_sequence.StopImmediately();
  // Undoes the attachment made in Init.
  CameraController::Instance().RemoveAtMainCamera(m_camera);
}

}  // namespace game
