/*
 * Asks for a name in a view and gives it to the SignIn that waits for it: Confirm stores the
 * trimmed name and closes, Clear passes it to OnClosed, and that completes the awaited task.
 */
#include "online/signin/SignInView.h"

#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(SignInView)

namespace {

class SignInByName : public SignInService {
 public:
  Task<std::optional<SignedInUser>> SignIn(SignInRequest) override {
    // The delegate captures a copy, which has to share its result with this one for the await to
    // end.
    const TaskSource<std::string> answer;
    UIManager::OpenView<SignInView>({[answer](std::string name) { answer.SetResult(name); }});
    const std::string name = co_await answer.GetTask();
    if (name.empty()) co_return std::nullopt;
    co_return SignedInUser{.id = name, .authCode = name};
  }
  void SignOut() override {}  // it keeps nobody signed in
};

}  // namespace

std::shared_ptr<SignInService> SignInView::MakeService() { return std::make_shared<SignInByName>(); }

void SignInView::InitOnce() {
  m_input->Submitted().Add([this](const std::string&) { Confirm(); });
}

void SignInView::Init() {
  // A name left from before would be reported as the answer when the view closes without a
  // confirmation.
  m_name.clear();
  m_input->SetText("");
}

void SignInView::AfterAnimationInit() { m_input->Focus(); }

void SignInView::Confirm() {
  m_name = Trim(m_input->GetText());
  if (m_name.empty()) return m_input->Focus();
  CloseSelf();
}

void SignInView::Clear() {
  if (const auto closed = UIParameters().OnClosed) closed(m_name);
}

}  // namespace game
