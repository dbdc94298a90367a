/*
 * Shows one skill as a card: bindings made once carry each update of the view model to the texts
 * and icon, Init adds the look of the quality, and a press goes back to the opener with the card's
 * index.
 */
#include "traplab/skills/SkillSelectInfoView.h"

#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "savedata/AdditionalConfigManager.h"
#include "traplab/TrapSkillItemView.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(SkillSelectInfoView)

void SkillSelectInfoView::InitOnce() {
  BindValueFrom(m_name, mVM->SkillName);
  BindValueFrom(m_description, mVM->SkillContent);
  BindSpriteFrom(m_icon, mVM->SkillIcon);
}

void SkillSelectInfoView::Init() {
  m_group->SetAlpha(1);
  SetUsingFont(m_name);
  SetUsingFont(m_description);
  const auto skill = AdditionalConfigManager::Instance().GetConfig(UIParameters().skillID);
  // For an unknown skill the model, the background and the effects stay untouched.
  if (!skill) return;
  mVM->UpdateInfo(*skill);
  m_bg->SetSprite(UISpriteResources::LoadSprite("SelectSkillItemBg",
                                                Format("selectSkillBg_{0}", skill->BaseInfo.Quality)));
  ShowQualityEffect(effectList, skill->BaseInfo.Quality);
}

void SkillSelectInfoView::OnSelectBtnClick() {
  AudioManager::Instance().PlayClickCommonAudio();
  if (const auto pressed = UIParameters().call) pressed(UIParameters().skillIndex);
}

}  // namespace game
