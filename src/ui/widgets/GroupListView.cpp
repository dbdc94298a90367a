/*
 * Rolls the credits. Init puts the list back to its start, runs one sequence that ends by closing
 * the view, and replaces the background music; Clear undoes all that, however the view was closed.
 */
#include "ui/widgets/GroupListView.h"

#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/binding/Bindings.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(GroupListView)

void GroupListView::InitOnce() {
  m_startPos = m_list->LocalPosition();
  for (Transform* picture : m_pictures->Children())
    PointerEventTrigger::Of(*picture).OnClick([picture] {
      DoScale(*picture, Vec3::One() * 1.2f, 0.6f).SetIsUnscaleTime(true).SetCustomCurve("Bounce3");
    });
  OnClick(m_background, [this] {
    // Asked at the tap, not when hooked up, since InitOnce runs before the parameters of later
    // openings are known.
    if (UIParameters().canClose) CloseSelf();
  });
}

void GroupListView::Init() {
  m_list->SetLocalPosition(m_startPos);
  // The last line ends where the first one began.
  const float way = m_startPoint->LocalPosition().y - m_endPoint->LocalPosition().y;
  // With the title at y 0 and the thanks at -6000, the list moves by 6000 in 70 s. With both waits
  // the view closes after 74.6 s.
  m_seq = EasyTween::Sequence(this)
              .SetIsUnscaleMode(true)
              .Wait(1.6f)
              .Append(DoLocalTranslateY(m_list, m_startPos.y + way, 70))
              .Wait(3)
              .OnCompleted({this, &GroupListView::CloseSelf})
              .Play();
  auto& audio = AudioManager::Instance();
  m_musicPause = audio.Pause(AudioLevel::bgm);
  m_bgm = audio.PlayAudio(AudioType::normal_bgm_1,
                          {.loop = true, .audioLevel = AudioLevel::bgm, .noMulty = false});
}

void GroupListView::Clear() {
  // Stopped first, so that a view closed early gets no second CloseSelf from the sequence.
  m_seq.StopImmediately();
  AudioManager::Instance().StopAudio(m_bgm);
  m_musicPause.clear();
}

}  // namespace game
