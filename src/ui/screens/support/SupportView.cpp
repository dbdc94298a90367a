/*
 * Runs the feedback form. InitOnce hooks up the notices, Init prepares the form for an opening,
 * and Clear empties the typed fields. The notices double as the form's state, since Validate reads
 * whether they are shown. Submit goes through three gates in turn, a request under way, the
 * half-hour pause and Validate, and then starts Send, which waits for the server on its own and
 * reports by a tip.
 */
#include "ui/screens/support/SupportView.h"

#include "core/ApplicationInfo.h"
#include "engine/device/Application.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Time.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "online/AccountManager.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "online/TextRules.h"
#include "online/messages/CommonMessages.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(SupportView)

namespace {
constexpr int kLongestDescription = 200;
constexpr int64_t kAdviceCoolDown = 30 * 60 * 1000;
}  // namespace

void SupportView::InitOnce() {
  // Kept here, before Appear first moves the widget. Read at a later opening, it could be a point
  // halfway through the slide.
  m_leftTopOriginPos = m_leftTop->AnchoredPosition();
  m_problem->Changed().Add([this](int index) { m_problemNotice->SetActive(index < 0); });
  m_description->Changed().Add([this](const std::string& text) {
    ShowDescriptionNotice(text.empty(), TextRules::GetStrLength(text) > kLongestDescription);
  });
  m_email->Changed().Add([this](const std::string& text) {
    // The address is optional: an empty field raises no notice and does not hold up the form.
    m_emailNotice->SetActive(!text.empty() && !TextRules::IsEmailAddress(text));
  });
  BindSubmitTo(m_email, m_submit);
}

void SupportView::Init() {
  std::vector<std::string> problems;
  for (int i = 1; i <= 4; ++i) problems.push_back(I18NVM::TextOf(Format("Support_Problem{0}", i)));
  m_problem->SetOptions(problems);
  m_problem->ChooseNothing();
  m_problemNotice->SetActive(true);
  // The form opens without complaining about the description; its notice waits until the player
  // types or submits.
  ShowDescriptionNotice(false, false);
  m_uid->SetText(ToText(AccountManager::Instance().m_uid));
  Appear();
}

void SupportView::Appear() {
  m_leftTop->SetAnchoredPosition(m_leftTopOriginPos + Vec2{0, 150});
  m_root->SetAlpha(0);
  DoAlpha(m_root, 1, 0.25f, TweenMode::Smooth).SetIsUnscaleTime(true);
  DoAnchoredTranslate(m_leftTop, m_leftTopOriginPos, 0.2f).SetIsUnscaleTime(true);
}

void SupportView::Clear() {
  m_description->SetText("");
  m_email->SetText("");
}

void SupportView::ShowDescriptionNotice(bool isEmpty, bool isTooLong) {
  m_descriptionNotice->Owner().SetActive(isEmpty || isTooLong);
  SetTextAndFont(m_descriptionNotice, isEmpty ? "Support_DescEmpty" : "Support_WordLimit");
}

bool SupportView::Validate() {
  const int length = Utf16Length(m_description->GetText());
  // Measured again because Init hides this notice whatever the text is. A length of 200 passes,
  // 201 does not. The e-mail notice needs no such check, as each change of the field sets it.
  ShowDescriptionNotice(length == 0, length > kLongestDescription);
  return m_problem->Value() >= 0 && !m_descriptionNotice->Owner().IsActiveSelf() &&
         !m_emailNotice->IsActiveSelf();
}

void SupportView::Submit() {
  if (m_isSending) return;
  // On the title, before a login, there is no record that could remember the last one.
  const int64_t last = GameDataTool::HasData() ? GameDataTool::GetLastAdviceTimestamp() : 0;
  const int64_t since = Time::UnixMilliseconds() - last;  // below 0 when the clock was ahead
  // The limit is inclusive: after 1,800,000 ms the form is still held back, one millisecond later
  // it goes. With last at 0 the difference is far larger, and a negative one passes, so a clock
  // that was set back cannot lock the player out.
  if (since >= 0 && since <= kAdviceCoolDown) return UIUtilities::ShowTip("Support_TimeCold");
  if (!Validate()) return UIUtilities::ShowTip("Support_Fail");
  Send(this, {ToText(ProblemType(m_problem->Value())), m_description->GetText(), m_email->GetText()});
}

Task<> SupportView::Send(Ref<SupportView> self, SendData form) {
  const SendAdviceRequest request{.uid = AccountManager::Instance().m_uid,
                                  .create_time = Time::UnixMilliseconds(),
                                  .context = ToJson(form),
                                  .package_name = Application::Identifier(),
                                  .package_version = ApplicationInfo::FullVersion()};
  self->m_isSending = true;
  const auto answer = co_await ServerManager::Instance()
                          .SendJsonAsync<CommonRespond>(request, ServerManager::kTries, false)
                          .OrNone();
  // The view may be gone when the answer arrives. The steps below do without it.
  if (self) self->m_isSending = false;
  const bool isAccepted = answer.respond.code == ServerError::SUCCESS;
  // Only an accepted message starts the pause, so a failed one can be sent again at once.
  if (isAccepted && GameDataTool::HasData()) GameDataTool::SetLastAdviceTimestamp(Time::UnixMilliseconds());
  UIUtilities::ShowTip(isAccepted ? "Support_Succ" : "Support_Fail");
}

}  // namespace game
