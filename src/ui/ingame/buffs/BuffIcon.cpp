#include "ui/ingame/buffs/BuffIcon.h"

#include "core/TransformExt.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(BuffIcon)

namespace {
constexpr float kOffScreen = -650;
}

void BuffIcon::Init() {
  m_icon->SetSprite(UISpriteResources::LoadSprite("BuffIcons", "ingame_buff-" + UIParameters().buffType));
  SetUsingFont(*m_text).SetText("");
}

void BuffIcon::UpdateInfo(float value, bool showDetail) {
  const std::string number = Format("{0}{1}%", value > 0 ? "+" : "", value);
  m_text->SetText(showDetail
                      ? I18NVM::TextOf("LevelBuff_" + UIParameters().buffType + "_Detail_WithValue", number)
                      : number);
}

Routine BuffIcon::ShowAnimation() {
  TransformExt::SetLocalPositionX(*m_aniRoot, kOffScreen);
  co_await DoLocalTranslateX(*m_aniRoot, 0, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

Routine BuffIcon::HideAnimation() {
  co_await DoLocalTranslateX(*m_aniRoot, kOffScreen, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

}  // namespace game
