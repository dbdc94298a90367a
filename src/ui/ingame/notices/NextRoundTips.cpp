/*
 * Shows one of two banners, for a normal or a super round, with the sound that belongs to it, and
 * closes after the given duration. The texts are bound once; each opening only chooses between
 * them.
 */
#include "ui/ingame/notices/NextRoundTips.h"

#include "fx/sound/AudioManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(NextRoundInfoVM)
REGISTER_CLASS(NextRoundTips)

void NextRoundInfoVM::UpdateBuff(const std::string& buffType, float value) {
  const auto text = std::make_shared<I18NBO_ParamsText>();
  // The sign of a negative value comes from the number itself: 15 gives "+15%", -10 gives "-10%"
  // and 0 gives "0%".
  text->SetGroup(I18NVM::GetPlainText("GamingPanel_LevelBuff_" + buffType + "_Detail_WithValue"), "FF0000",
                 Format("{0}{1}%", value > 0 ? "+" : "", value));
  BuffDetail = text;
}

void NextRoundTips::InitOnce() {
  BindValueFrom(m_normalText, I18NVM::GetBindableText("GamingPanel_NextRoundTips_Text"));
  BindValueFrom(m_superText, I18NVM::GetBindableText("GamingPanel_NextSuperRoundTips_Text"));
}

void NextRoundTips::Init() {
  const bool isSuper = UIParameters().isSuperRound;
  CloseAfter(UIParameters().duration);
  // Both are set each time, so the banner of an earlier round can't stay visible.
  normalRound->SetActive(!isSuper);
  superRound->SetActive(isSuper);
  AudioManager::Instance().PlayAudio(isSuper ? AudioType::SuperWaveWarning : AudioType::NewWaveWarning,
                                     {.isHighlight = true});
}

}  // namespace game
