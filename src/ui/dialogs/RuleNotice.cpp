#include "ui/dialogs/RuleNotice.h"

#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(RuleNotice)

void RuleNotice::InitOnce() { OnClick(m_mask, {this, &RuleNotice::CloseSelf}); }

void RuleNotice::Init() {
  const Params& rule = UIParameters();
  SetTextAndFont(_title, rule.TitleKey);
  SetTextAndFont(_contentText, rule.ContentKey);
  if (rule.ContentArgs.size() >= 2)
    _contentText->SetText(FormatTexts(_contentText->GetText(), rule.ContentArgs));
}

Routine RuleNotice::ShowAnimation() { co_await UIAnimation::PopIn(_root, 0.2f, TweenMode::Smooth); }
Routine RuleNotice::HideAnimation() { co_await UIAnimation::PopOut(_root, 0.15f, TweenMode::Smooth); }

}  // namespace game
