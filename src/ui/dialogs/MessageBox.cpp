/*
 * Shows a message with up to five buttons, according to its parameters. InitOnce binds the labels
 * and attaches the clicks a single time; Init then only swaps the bound texts, colours and visible
 * buttons for each opening. The click handlers look up their action when pressed, so they serve
 * whichever parameters are current.
 */
#include "ui/dialogs/MessageBox.h"

#include <tuple>

#include "core/EventManager_.h"
#include "core/events/ADEvent.h"
#include "engine/interface/Text.h"
#include "engine/scene/Time.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(MessageBox)

namespace {

// Ties references without copying, so the result is valid only while the parameters live. The
// actions take no part: two requests with the same wording and colours are equal even if they
// would do different things.
auto Look(const MessageBoxParams& params) {
  return std::tie(params.TitleContent, params.TitleKey, params.TitleColor, params.ContentKey,
                  params.ContentColor, params.Content, params.ConfirmButtonKey, params.CancelButtonKey);
}

}  // namespace

bool operator==(const MessageBoxParams& a, const MessageBoxParams& b) { return Look(a) == Look(b); }

void MessageBox::InitOnce() {
  // The template's colours are kept because Init overwrites them, and a later message without its
  // own colour needs them back.
  m_titleColor = m_titleText->GetColor();
  m_contentColor = m_contentText->GetColor();
  BindValueFrom(m_titleText, m_title);
  BindValueFrom(m_contentText, m_content);
  BindValueFrom(m_confirmText, m_confirm);
  BindValueFrom(m_cancelText, m_cancel);

  const auto closeAndRun = [this](Action Params::*action) {
    return [this, action] {
      // Copied first, as closing may end the parameters it stands in. The box closes before the
      // action runs, so the action can open another one.
      const Action chosen = UIParameters().*action;
      CloseSelf();
      if (chosen) chosen();
    };
  };
  OnClick(m_confirmBtn, closeAndRun(&Params::OnConfirm));
  OnClick(m_cancelBtn, closeAndRun(&Params::OnCancel));
  OnClick(m_buyBtn, closeAndRun(&Params::OnBuy));
  OnClick(m_vipBtn, closeAndRun(&Params::OnVipClick));
}

void MessageBox::Init() {
  m_openedAt = Time::UnscaledNow();
  if (!Parameters().has_value()) return CloseSelf();  // there is nothing to say
  const Params& params = UIParameters();
  const auto plain = [](const std::string& text) { return std::make_shared<I18NBO_PlainText>(text); };
  m_title = params.TitleKey.empty() ? plain(params.TitleContent) : I18NVM::GetPlainText(params.TitleKey);
  m_titleText->SetColor(params.TitleColor.value_or(m_titleColor));
  // Here the literal text wins over the key, while for the title the key wins: with both given,
  // Content is shown but TitleContent is not.
  const bool isKey = params.Content.empty() && !params.ContentKey.empty();
  m_content = isKey ? I18NVM::GetPlainText(params.ContentKey) : plain(params.Content);
  m_contentText->SetColor(params.ContentColor.value_or(m_contentColor));

  m_confirm = I18NVM::GetPlainText(params.ConfirmButtonKey.empty() ? "Confirm" : params.ConfirmButtonKey);
  m_cancel = I18NVM::GetPlainText(params.CancelButtonKey.empty() ? "Cancel" : params.CancelButtonKey);
  if (params.CoinNum != 0) m_coinNum->SetText(ToText(params.CoinNum));
  const std::pair<Button&, const Action&> buttons[] = {{m_confirmBtn, params.OnConfirm},
                                                       {m_cancelBtn, params.OnCancel},
                                                       {m_watchAdBtn, params.OnWatchAd},
                                                       {m_buyBtn, params.OnBuy},
                                                       {m_vipBtn, params.OnVipClick}};
  // A button is seen only if its action is set: with OnConfirm alone, the other four are hidden.
  for (const auto& [button, action] : buttons) button.Owner().SetActive(static_cast<bool>(action));
}

// The other way round from the buttons: the callback runs while the box is still open.
void MessageBox::OnClose() {
  if (const Action close = UIParameters().OnClose) close();
  CloseSelf();
}

// It may come up below a pointer that clicks on, and doesn't mean the ad.
void MessageBox::WatchAd() {
  constexpr float kTimeToSeeIt = 0.6f;
  if (Time::UnscaledNow() - m_openedAt < kTimeToSeeIt) return;
  // The answer may come when the box is gone, so it is reached through the opened view and not
  // through this. An ad that wasn't watched leaves the box open for another try.
  const auto reward = [opened = OpenedView(this)](bool isWatched) {
    const MessageBox* box = opened.As<MessageBox>();
    if (!isWatched || !box) return;
    if (const Action watched = box->UIParameters().OnWatchAd) watched();
    // Asked again, because the action just run may have closed the box itself.
    if (opened.IsOpen()) opened->CloseSelf();
  };
  EventManager_::Instance().DispatchEvent(
      ADEvent::ShowRewardAD{reward, ViewName() + "_" + m_titleText->GetText()});
}

}  // namespace game
