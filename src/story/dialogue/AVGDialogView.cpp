/*
 * Puts the nodes that AVGDialogVM announces on the screen and turns clicks, keys and answers into
 * steps through the dialogue. InitOnce ties the widgets to the view model, Init starts a dialogue,
 * and each NodeShown picks the side, the portrait and whether the player may simply go on. When no
 * node is left, Finish notes the dialogue as seen and CloseAndTell closes the view, sends EndAVG
 * and lets waiting dialogues have their turn. Clear also serves a view closed early, which
 * m_isOver tells apart.
 */
#include "story/dialogue/AVGDialogView.h"

#include "core/events/ui/Dialogue.h"
#include "core/events/ui/Loading.h"
#include "engine/input/Input.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/ValueTween.h"
#include "story/dialogue/VornDialogManager.h"
#include "story/dialogue/VornDialogNodeCanvas.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(AVGDialogView)
REGISTER_CLASS(AVGDialogTipStyleView)
REGISTER_CLASS(AVGChoiceButtonView)

void AVGDialogViewBase::InitOnce() {
  // Read before HidePortraits, which writes this scale back to both portraits.
  ordinalScale = m_left->GetTransform().LocalScale();
  HidePortraits();
  BindActiveFrom(*textContainer, avgDialogVM->HasText);
  OnClick(CommitBtn, Action(this, &AVGDialogViewBase::Next));
  avgDialogVM->NodeShown.Add({this, &AVGDialogViewBase::BackShowContainer});
}

void AVGDialogViewBase::ShowLineIn(Text& text) {
  BindValueFrom(text, avgDialogVM->Content);
  // The handler keeps a reference, so the text must live as long as the view model's event. A
  // change of language shows the node anew and so sets the font again.
  avgDialogVM->NodeShown.Add([&text](const VornBaseDialogNode&) { SetUsingFont(text); });
}

void AVGDialogViewBase::Init() {
  m_subscriptions.Add<AVGEvent::AVGNext>({this, &AVGDialogViewBase::MulityNext});
  EventManager_::Instance().RemoveEvent<UIEvent::MaskEnd>();
  m_isOver = false;
  // With nothing to show it closes without ResumeBack, so the dialogue is not noted as seen.
  if (!avgDialogVM->InitVornDialog(UIParameters().dialogID, ButtonParent)) CloseAndTell();
}

void AVGDialogViewBase::Refresh() {
  // The button is off while answers are offered, so the keys cannot pass over a choice either.
  if (CommitBtn->Interactable() && (Input::WentDown(Key::Space) || Input::WentDown(Key::KeypadEnter)) &&
      !UIManager::IsCovered(*this))
    Next();
}

void AVGDialogViewBase::Next() {
  // The first press only completes a line that is still being typed; the next one goes on.
  if (avgDialogVM->IsInWordPop()) return avgDialogVM->JumpWordPop();
  AudioManager::Instance().PlayAudio(AudioType::ui_click_page);
  if (!avgDialogVM->Next()) Finish();
}

void AVGDialogViewBase::MulityNext(const AVGEvent::AVGNext& choice) {
  AudioManager::Instance().PlayAudio(AudioType::ui_click_page);
  if (!avgDialogVM->MultyNext(choice.select)) Finish();
}

void AVGDialogViewBase::Finish() {
  avgDialogVM->ResumeBack();
  CloseAndTell();
}

void AVGDialogViewBase::CloseAndTell() {
  // Whoever hears that it has closed may open the next one in this view.
  const UIEvent::EndAVG end{.avgID = UIParameters().dialogID};
  // Set before closing: Clear takes an unset flag for a dialogue left early and drops the waiting
  // ones, which GoOn still needs.
  m_isOver = true;
  CloseSelf();
  EventManager_::Instance().DispatchEvent(end);
  VornDialogManager::Instance().GoOn();
}

void AVGDialogViewBase::Clear() {
  m_subscriptions.Clear();  // whoever hears of the end may choose in the next one
  HidePortraits();
  avgDialogVM->clear();
  avgDialogVM->ReleaseCamera();
  if (!m_isOver && VornDialogManager::Exists()) VornDialogManager::Instance().GiveUpWaiting();
  // Copied before the call, since the callback may open another dialogue in this view and so
  // replace the parameters.
  if (const Action completed = UIParameters().OnCompleted) completed();
}

void AVGDialogViewBase::HidePortraits() {
  // A tween left running would colour the portraits again after they are hidden.
  TextTween.StopImmediately();
  for (Image* portrait : {m_left.Get(), m_right.Get()}) {
    StopAllTweenImmediately(portrait->GetTransform());
    portrait->GetTransform().SetLocalScale(ordinalScale);
    portrait->SetSprite(nullptr);
    portrait->SetColor({0, 0, 0, 0});
  }
}

void AVGDialogViewBase::BackShowContainer(const VornBaseDialogNode& node) {
  const bool isLeft = node.Side() == 0;
  CommitBtn->SetInteractable(!dynamic_cast<const VornDialogMultiOptionsNode*>(&node));
  m_leftBox->SetActive(isLeft);
  m_rightBox->SetActive(!isLeft);
  Image& speaker = isLeft ? *m_left : *m_right;
  // Only the speaker's picture changes; the listener keeps the one from their own last line.
  speaker.SetSprite(node.CharacterPotrait);
  if (node.CharacterPotrait) speaker.SetNativeSize();
  Highlight(speaker, isLeft ? *m_right : *m_left);
}

void AVGDialogViewBase::Highlight(Image& speaker, Image& listener) {
  const auto light = [](Image& portrait, float brightness) {
    portrait.SetColor(portrait.GetSprite() ? Color{brightness, brightness, brightness, 1}
                                           : Color{0, 0, 0, 0});
  };
  // As the speaker goes from 0.5 to 1, the listener goes from 1 to 0.5, so a change of speaker
  // starts from the colours already shown. The tween outlives this call, hence the copy of light.
  const auto show = [light, &speaker, &listener](float brightness) {
    light(speaker, brightness);
    light(listener, Clamp01(1.5f - brightness));
  };
  TextTween.StopImmediately();
  TextTween = ValueTween::To(
                  this, [&speaker] { return speaker.GetColor().r; }, show, 1, 0.1f)
                  .SetIsUnscaleTime(true);
  DoScale(speaker.GetTransform(), ordinalScale, 0.2f).SetIsUnscaleTime(true);
  DoScale(listener.GetTransform(), ordinalScale * 0.7f, 0.2f).SetIsUnscaleTime(true);
}

void AVGDialogView::InitOnce() {
  AVGDialogViewBase::InitOnce();
  ShowLineIn(m_line);
  avgDialogVM->NodeShown.Add([this](const VornBaseDialogNode& node) {
    m_more->SetActive(!dynamic_cast<const VornDialogMultiOptionsNode*>(&node));
  });
}

void AVGDialogTipStyleView::InitOnce() {
  AVGDialogViewBase::InitOnce();
  ShowLineIn(m_leftLine);
  ShowLineIn(m_rightLine);
}

void AVGChoiceButtonView::InitOnce() {
  // The index is read at the click, not when bound, so a button opened again with another answer
  // sends the right one.
  OnClick(button, Action([this] {
            EventManager_::Instance().DispatchEvent(AVGEvent::AVGNext{.select = UIParameters().choiceIndex});
          }));
}

void AVGChoiceButtonView::Init() { SetUsingFont(text).SetText(UIParameters().text); }

}  // namespace game
