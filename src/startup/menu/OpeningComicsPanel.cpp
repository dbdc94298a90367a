/*
 * Plays the comic group by group, with its sounds, and closes after the last group. Refresh drives
 * it: it moves the clocks, calls Next when a group has been over for long enough, and sets the
 * speed. Taps reach Next too, where they cut a running group short and bring up the skip button.
 * m_curIndex and the index inside m_tweenCtrl go up together in BeginGroup, so both mean the same
 * group. Init takes over the music volume, the base camera and the time scale's use, and Clear
 * gives them back.
 */
#include "startup/menu/OpeningComicsPanel.h"

#include "core/EventManager_.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/events/TutorialEvent.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Time.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/ATweenPlayer.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "fx/tweens/ValueTween.h"
#include "story/cameras/CameraController.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(OpeningComicsPanel)

namespace {

constexpr float kHold = 0.3f;  // a finger that stays longer makes the comic faster
constexpr float kFast = 4;
constexpr float kFirstPause = 0.2f;  // before the first picture

// The comic opens before the loading screen goes, and before the mask that follows it has.
bool IsHidden() { return UIManager::FindSeen(UIViewName::Loading) || UIManager::FindSeen(UIViewName::Mask); }

void FadeMusic(float volume) {
  auto& audio = AudioManager::Instance();
  ValueTween::To(
      &audio, [&audio] { return audio.BgmVolume(); }, [&audio](float now) { audio.SetBgmVolume(now); },
      volume, 1, TweenMode::Smooth)
      .SetIsUnscaleTime(true);
}

}  // namespace

void OpeningComicsPanel::InitOnce() {
  TweenPlayerController::Groups groups;
  for (const ElementSet& set : m_comicsElements) {
    // Each set gets a group, even if it has no player, so that an index fits both m_comicsElements
    // and the controller.
    auto& group = groups.emplace_back();
    for (const ElementInfo& element : set.Elements) {
      if (!element.Player) continue;
      group.push_back(element.Player);
      // The element is captured as a copy, so the callback doesn't depend on the vector.
      if (element.SFX != AudioType{}) element.Player->OnStartTween([this, element] { PlaySFX(element); });
    }
  }
  m_tweenCtrl.Init(std::move(groups));
  PointerEventTrigger::Of(*m_interactive)
      .OnClick({this, &OpeningComicsPanel::Next})
      .OnPointerDown({this, &OpeningComicsPanel::OnPointerDown})
      .OnPointerUp({this, &OpeningComicsPanel::OnPointerUp});
  OnClick(*m_skip, {this, &OpeningComicsPanel::Skip});
}

void OpeningComicsPanel::Init() {
  m_pointerPressTime = -1;
  m_autoPlayTimer = m_sfxTimer = m_sfxEndTimestamp = 0;
  m_isSkipped = m_isShowSkip = false;
  for (const PageInfo& page : m_switchPageInfo) page.Page->Owner().SetActive(true);
  // Goes before RevertAll: PlaySFX stays silent below 0, should reverting start a tween.
  m_curIndex = -1;
  m_tweenCtrl.RevertAll(0, true);
  m_cg->SetAlpha(0);
  m_cg->Owner().SetActive(false);
  // Must be read before the fade starts, or Clear would bring back the wrong volume.
  m_originBGM = AudioManager::Instance().BgmVolume();
  FadeMusic(0);
  CameraController::Instance().DisableBaseCameraRender();
}

void OpeningComicsPanel::Clear() {
  auto& audio = AudioManager::Instance();
  for (const PlayingAudio& sound : std::exchange(m_sfxInfo, {})) audio.StopAudio(sound);
  m_untilMap.clear();
  FadeMusic(m_originBGM);
  CameraController::Instance().EnableBaseCameraRender();
  StopAllTween(*m_cg, true);
  m_tweenCtrl.Stop();
  EventManager_::Instance().DispatchEvent(
      TutorialEvent::OnTimelineStep{.sceneName = "Comics", .isSkip = m_isSkipped});
  // The comic may close while a finger still holds it at the fast speed.
  TimeManager::Instance().ResetTimeScale();
}

void OpeningComicsPanel::Refresh() {
  m_sfxTimer += Time::Delta();
  m_autoPlayTimer += Time::Delta();
  RefreshSkip();
  m_tweenCtrl.Update(Time::UnscaledDelta());

  const bool isProcessing = IsProcessing();
  m_waitRoot->SetActive(isProcessing);
  // The pause counts from the end of a group. While the comic is hidden, the timer is held just
  // kFirstPause short of its goal: with an AutoPlayTime of 1 it stays at 0.8, so the first group
  // begins about 0.2 seconds after the cover is gone.
  if (isProcessing)
    m_autoPlayTimer = 0;
  else if (IsHidden())
    m_autoPlayTimer = AutoPlayTime - kFirstPause;
  else if (m_autoPlayTimer > AutoPlayTime)
    Next();
  // Next may have closed the panel just now. Setting the speed after that could undo the reset in
  // Clear.
  if (IsClosed()) return;
  if (IsFastPlay())
    TimeManager::Instance().SetTimeScaleFactor(kFast);
  else
    TimeManager::Instance().ResetTimeScale();
}

// The player's finger

void OpeningComicsPanel::OnPointerDown() { m_pointerPressTime = Time::UnscaledNow(); }

bool OpeningComicsPanel::IsFastPlay() const {
  // Without the first test, the -1 of a lifted finger would look like a press from long ago.
  return m_pointerPressTime >= 0 && Time::UnscaledNow() - m_pointerPressTime > kHold;
}

void OpeningComicsPanel::Skip() {
  m_isSkipped = true;
  CloseSelf();
}

void OpeningComicsPanel::ShowSkip() {
  // A tap while the button shows doesn't make it stay longer.
  if (std::exchange(m_isShowSkip, true)) return;
  m_showTimer = 0;
  m_cg->SetAlpha(0);
  m_cg->Owner().SetActive(true);
  DoAlpha(*m_cg, 1, 0.6f, TweenMode::Smooth).SetIsUnscaleTime(true);
}

void OpeningComicsPanel::RefreshSkip() {
  if (!m_isShowSkip) return;
  m_showTimer += Time::UnscaledDelta();
  if (m_showTimer <= m_skipDuration) return;
  m_isShowSkip = false;
  DoAlpha(*m_cg, 0, 0.4f, TweenMode::Smooth).SetIsUnscaleTime(true).OnCompleted([this] {
    m_cg->Owner().SetActive(false);
  });
}

// The groups

bool OpeningComicsPanel::IsProcessing() const {
  // Sounds hold a group only if they can be heard. With the effects muted, the tweens alone
  // decide.
  return m_tweenCtrl.IsPlaying() ||
         (AudioManager::Instance().SfxVolume() != 0 && m_sfxTimer < m_sfxEndTimestamp);
}

void OpeningComicsPanel::StopCurrent() {
  m_tweenCtrl.StopCurrent();
  // Equal times end the wait, as IsProcessing asks for less. The sound itself isn't stopped here.
  m_sfxTimer = m_sfxEndTimestamp;
}

void OpeningComicsPanel::Next() {
  // Refresh calls this only when nothing is in progress, so the skip button comes up through taps
  // alone.
  if (IsProcessing()) {
    StopCurrent();
    ShowSkip();
  } else if (m_tweenCtrl.IsFinish()) {
    CloseSelf();
  } else {
    BeginGroup();
  }
}

void OpeningComicsPanel::BeginGroup() {
  // Raised before PlayNext, so that sounds started by the new group already see its index.
  ++m_curIndex;
  for (const PageInfo& page : m_switchPageInfo)
    if (page.Index == m_curIndex) page.Page->Owner().SetActive(false);
  auto& audio = AudioManager::Instance();
  if (m_comicsElements[static_cast<size_t>(m_curIndex)].SwitchPageSFX)
    audio.PlayAudio(AudioType::Comics_SwitchPage);
  // A sound with StopUntilIndex 2 ends here when the third group begins.
  if (const auto sound = m_untilMap.find(m_curIndex); sound != m_untilMap.end())
    audio.StopAudio(sound->second);
  m_tweenCtrl.PlayNext();
}

// Sounds

void OpeningComicsPanel::PlaySFX(const ElementInfo& element) {
  if (m_curIndex < 0) return;
  // The sound may start after the panel is gone, hence the Ref and its test.
  const auto onStart = [self = Ref(this), isWait = element.WaitSFX](AudioSource& source) {
    if (self) self->OnSoundStarts(source, isWait);
  };
  const PlayingAudio sound = AudioManager::Instance().PlayAudio(element.SFX, {.playCallback = onStart});
  m_sfxInfo.push_back(sound);
  // A later sound with the same index takes the place in the map. The earlier one is still in
  // m_sfxInfo, and Clear stops it.
  if (element.StopUntilIndex != 0) m_untilMap[element.StopUntilIndex] = sound;
}

void OpeningComicsPanel::OnSoundStarts(const AudioSource& source, bool isWait) {
  // With the timer at 5 and a clip of 2 seconds, the group goes on until 7.
  if (isWait && source.clip) m_sfxEndTimestamp = m_sfxTimer + source.clip->Length();
}

}  // namespace game
