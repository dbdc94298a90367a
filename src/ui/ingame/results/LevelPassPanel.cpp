/*
 * Stages the win: Init puts a copy of the level's last stand before a camera of its own, switches
 * candies, sounds and medal to match the result, and only then starts the timeline.
 * OnTimelineFinish stamps the medal and pulses the continue mark. Clear takes the panel's camera
 * away, brings the AO back and destroys the copied objects, so it must be kept in step with Init.
 */
#include "ui/ingame/results/LevelPassPanel.h"

#include "config/LevelTables.h"
#include "core/GameFunction.h"
#include "core/UIViewName.h"
#include "core/events/ui/Occlusion.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Layers.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "level/EnvironmentManager.h"
#include "level/LevelManager.h"
#include "level/scenery/AnimationTerminal.h"
#include "story/cameras/CameraController.h"
#include "story/timelines/AudioManagerAsset.h"
#include "ui/Medals.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/coins/CoinFlight.h"
#include "ui/ingame/notices/LevelTitleView.h"

namespace game {

REGISTER_CLASS(LevelPassPanel)

namespace {

// Parents without keeping the world position, then zeroes position and rotation; the object's own
// scale stays as it was.
void PutOnStage(SceneObject& object, Transform& place) {
  object.GetTransform().SetParent(&place, false);
  object.GetTransform().SetLocalPosition({});
  object.GetTransform().SetLocalRotation({});
  GameFunction::SetGameObjectChildrenLayer(object, Layers::Find("SubUI_1"));
}

}  // namespace

void LevelPassPanel::Init() {
  const Params& pass = UIParameters();
  LevelManager::Instance().HideHudForGood();
  CameraController& cameras = CameraController::Instance();
  cameras.RemoveAtMainCamera(UIManager::UICamera());  // the stand lies between the level and the interface
  cameras.AttachToMainCamera(*camera);
  cameras.AttachToMainCamera(UIManager::UICamera());
  SetTextAndFont(m_finish, pass.IsPerfect ? "Perfect_Finish" : "Normal_Finish");
  SetTextAndFont(m_title, LevelTitleView::TitleKeyOf(pass.Level, pass.Mode));
  m_continue->Owner().SetActive(false);
  ShowCandies();
  CopyStand();
  ChooseSounds();
  ChooseMedal();
  // Rewound and evaluated first, so the opening frame is in place before playing starts; the sound
  // tracks have been switched by now.
  director->SetTime(0);
  director->Evaluate();
  director->Play();
  EventManager_::Instance().DispatchEvent<UIEvent::HideAO>();
}

void LevelPassPanel::ShowCandies() {
  for (SceneObject* effect : perfectEffect) effect->SetActive(UIParameters().IsPerfect);
  // The count restarts for each list: with 2 candies, slots 1 and 2 light up in both and the rest
  // go dark.
  for (const auto* slots : {&candies, &shine})
    for (int count = 1; SceneObject * slot : *slots) slot->SetActive(UIParameters().Candy >= count++);
}

void LevelPassPanel::CopyStand() {
  const AnimationTerminal* stand = EnvironmentManager::Instance().GetLastStageTerminal();
  if (!stand) return;
  CloneTerminalModel& copy = stand->CloneModel();
  m_cloneTerminal = &copy;
  PutOnStage(*copy.Model, *modelRoot);
  // Held between 0 and the number of places, so the index into modelCandy below is valid: 5
  // candies on 3 places show 3, a negative count shows none.
  const size_t shown = std::min(static_cast<size_t>(std::max(UIParameters().Candy, 0)), modelCandy.size());
  for (size_t i = 0; i < copy.Candy.size(); ++i) {
    copy.Candy[i]->SetActive(i < shown);
    if (i < shown) PutOnStage(*copy.Candy[i], *modelCandy[i]);
  }
}

// Each candy that comes has a track of its own.
void LevelPassPanel::ChooseSounds() {
  const auto enable = [this](const std::string& name, bool isEnable) {
    for (const auto& track : director->timeline->tracks)
      for (const auto& clip : track->clips)
        if (auto* sound = dynamic_cast<AudioManagerAsset*>(clip.get()); sound && track->name == name)
          sound->IsEnable = isEnable;
  };
  // Each track is switched on or off anew: with 2 candies out of 3, Candy_1 and Candy_2 sound and
  // Candy_3 is muted.
  for (int count = 1; count <= static_cast<int>(candies.size()); ++count)
    enable(Format("Candy_{0}", count), UIParameters().Candy >= count);
  enable("Perfect Boom", UIParameters().IsPerfect);
}

void LevelPassPanel::ChooseMedal() {
  const Params& pass = UIParameters();
  const int allCandy = LevelInfoTableExtension::GetMaxCandy(pass.Level);
  // With a maximum of 3: a last count of 0 is new, 2 is new if the finish is perfect, 3 and -1 are
  // not.
  showNew = pass.lastCandy == 0 || (pass.lastCandy > 0 && pass.lastCandy < allCandy && pass.IsPerfect);
  // At -1 the medal isn't plain even without a perfect finish.
  const bool isPlain = pass.lastCandy != -1 && !pass.IsPerfect;
  m_medal->SetSprite(MedalSprite(pass.Mode, !isPlain));
  m_medal->Owner().SetActive(false);
}

void LevelPassPanel::OnTimelineFinish() {
  if (UIParameters().Candy > 0) StampMedal();
  ViewMotions::Pulse(m_continue);
}

void LevelPassPanel::StampMedal() {
  Transform& medal = m_medal->GetTransform();
  medal.Owner().SetActive(true);
  medal.SetLocalScale(Vec3::One() * ViewMotions::kStampScale);
  m_newMark->SetAlpha(0);
  EffectManager::Instance().Play(CoinFlight::kGlitter, {.pos = medal.Position()});
  AudioManager::Instance().PlayAudio(AudioType::盖章);
  // The mark follows once the medal has landed, and only where ChooseMedal found something new.
  ViewMotions::ScaleTo(medal, 1, 0.2f, TweenMode::Accelerated).OnCompleted([this] {
    if (showNew) ViewMotions::Fade(m_newMark, 1, 0.15f);
  });
}

void LevelPassPanel::OnContinue() {
  if (const Action next = UIParameters().OnContinue) next();
  CloseSelf();
}

void LevelPassPanel::Cancel() { UIManager::OpenView(UIViewName::PauseMenu); }

void LevelPassPanel::Clear() {
  EventManager_::Instance().DispatchEvent<UIEvent::ShowAO>();
  ViewMotions::StopPulse(m_continue);
  director->Stop();
  CameraController::Instance().RemoveAtMainCamera(*camera);
  // The parts stand in this view, which outlives the scene of the copy.
  for (Transform* place : modelCandy)
    for (Transform* candy : place->Children()) Destroy(&candy->Owner());
  for (Transform* model : modelRoot->Children()) Destroy(&model->Owner());
  // Emptied before the call, so a second Clear finds nothing to destroy.
  if (CloneTerminalModel* copy = std::exchange(m_cloneTerminal, nullptr)) copy->Destroy();
}

}  // namespace game
