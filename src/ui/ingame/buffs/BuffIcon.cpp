/*
 * Shows one buff as a picture with a sentence and slides it in and out. Init gives the view model
 * its type, which picks the sprite, and UpdateInfo then sets the value and builds the sentence
 * from both. The widgets follow through the bindings made in InitOnce.
 */
#include "ui/ingame/buffs/BuffIcon.h"

#include "core/TransformExt.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(BuffIconVM)
REGISTER_CLASS(BuffIcon)

namespace {
constexpr float kOffScreen = -650;
}

void BuffIconVM::UpdateIcon(std::string buffType) {
  BuffType = std::move(buffType);
  Icon = UISpriteResources::LoadSprite("BuffIcons", "ingame_buff-" + BuffType);
  // An icon used again must not show the sentence of its last buff until UpdateInfo brings a new
  // one.
  BuffDetail = std::make_shared<I18NBO_ParamsText>();
}

void BuffIconVM::UpdataValue(float newValue) {
  BuffValue = newValue;
  BuffValueStr = UIUtilities::SignedPercent(newValue);
}

void BuffIcon::InitOnce() {
  BindSpriteFrom(m_icon, buffIconVM->Icon);
  BindValueFrom(m_text, buffIconVM->BuffDetail);
}

void BuffIcon::UpdateInfo(float value, bool showDetail) {
  // Stores the new value and compares the old one. The record starts at 0 and Clear resets it, so
  // a first value of 0 changes nothing.
  if (std::exchange(buffValueRec, value) == value) return;
  buffIconVM->UpdataValue(value);
  if (!showDetail) return;
  const auto sentence = std::make_shared<I18NBO_ParamsText>();
  // For "Health" the key is LevelBuff_Health_Detail_WithValue, and the value goes in as text such
  // as "+20%".
  sentence->SetGroup(I18NVM::GetPlainText("LevelBuff_" + buffIconVM->BuffType + "_Detail_WithValue"),
                     buffIconVM->BuffValueStr.Value());
  buffIconVM->BuffDetail = sentence;
}

Routine BuffIcon::ShowAnimation() {
  // Set at once, so that the slide starts outside wherever the icon was left.
  TransformExt::SetLocalPositionX(*m_aniRoot, kOffScreen);
  co_await DoLocalTranslateX(*m_aniRoot, 0, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

Routine BuffIcon::HideAnimation() {
  co_await DoLocalTranslateX(*m_aniRoot, kOffScreen, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

}  // namespace game
