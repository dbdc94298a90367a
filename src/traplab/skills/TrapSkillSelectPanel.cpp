/*
 * Lets the player pick one skill from an offer. Init opens a card for each skill and selects the
 * first, and ShowAnimation takes the mask away once the panel has appeared. A press on a card
 * moves the selection; the sure button records the choice, flies that card to the trap's icon and
 * closes the panel.
 */
#include "traplab/skills/TrapSkillSelectPanel.h"

#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "traplab/GrowthRules.h"
#include "ui/UIAnimation.h"
#include "ui/UISpriteResources.h"
#include "ui/ViewMotions.h"

namespace game {

REGISTER_CLASS(TrapSkillSelectPanel)

void TrapSkillSelectPanel::Init() {
  const Params& offer = UIParameters();
  if (offer.skillIDList.empty()) return CloseSelf();
  m_hasChosen = false;
  m_mask->SetActive(true);
  m_skillsRoot->SetEnabled(true);
  for (int index = 0; const int skill : offer.skillIDList)
    skillInfosList.Open(UIViewName::SkillSelectInfoView, &m_skillsRoot->GetTransform(),
                        SkillSelectInfoParams{skill, index++, {this, &TrapSkillSelectPanel::SetSelect}});
  m_trapIcon->SetSprite(UISpriteResources::TrapIcon(offer.trapID));
  SetSelect(0);
  GrowthRules::RecordOffer(offer.trapID, offer.skillIDList);
}

Routine TrapSkillSelectPanel::ShowAnimation() {
  m_background->SetAlpha(0);
  m_background->GetTransform().SetLocalScale({});
  co_await RealSeconds(waitTime);
  UIAnimation::PopIn(m_background->GetTransform(), showPanelTime, TweenMode::Smooth);
  // PopIn isn't awaited, so it runs beside the fade for 0.25 seconds, and the mask goes about 0.85
  // seconds after the start.
  co_await ViewMotions::Fade(m_background, 1, showPanelTime);
  m_mask->SetActive(false);
}

void TrapSkillSelectPanel::SetSelect(int index) {
  selectSkillIndex = static_cast<size_t>(index);
  for (SkillSelectInfoView* card : skillInfosList.All())
    card->SetSelect(card->UIParameters().skillIndex == index);
}

void TrapSkillSelectPanel::OnSureBtnClick() {
  // A second press during the flight would record another choice.
  if (std::exchange(m_hasChosen, true)) return;
  m_mask->SetActive(true);
  const Params& offer = UIParameters();
  GrowthRules::ChooseSkill(offer.trapID, offer.skillIDList, offer.skillIDList[selectSkillIndex]);
  // The layout would otherwise keep control of the card's position while it flies.
  m_skillsRoot->SetEnabled(false);
  Transform& card = skillInfosList.At(selectSkillIndex)->GetTransform();
  // After 0.1 seconds the move, the shrinking and the fade run side by side for 0.5, so the panel
  // closes at 0.6.
  m_flight =
      EasyTween::Sequence(this)
          .Wait(0.1f)
          .Append(DoTranslate(card, m_trapIcon->GetTransform().Position(), 0.5f, TweenMode::Accelerated))
          .Insert(0.1f, DoScale(card, Vec3::One() * 0.3f, 0.5f))
          .Insert(0.1f, DoAlpha(*card.GetComponent<WidgetGroup>(), 0, 0.5f, TweenMode::Smooth))
          .SetIsUnscaleMode(true)
          .OnCompleted({this, &TrapSkillSelectPanel::CloseSelf})
          .Play();
}

void TrapSkillSelectPanel::Clear() { m_flight.StopImmediately(); }

}  // namespace game
