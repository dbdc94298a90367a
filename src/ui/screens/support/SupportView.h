/*
 * Declares the feedback form and the record it sends, whose three texts become the JSON in the
 * request's context.
 */
#pragma once

#include "engine/scene/Task.h"
#include "ui/UIView.h"

namespace game {

// The order must match the texts Support_Problem1 to Support_Problem4, because Submit casts the
// dropdown's index: the third option, index 2, is IdeasAndSuggestions. The value is sent as text.
enum class ProblemType { AbnormalProblew, PersonalDataAndProgress, IdeasAndSuggestions, OtherIssues };
ENUM_NAMES(ProblemType, AbnormalProblew, PersonalDataAndProgress, IdeasAndSuggestions, OtherIssues)

// The form by which players write to us, at most every half hour.
class SupportView : public UIView<> {
 public:
  struct SendData {
    std::string Problem, Context, Email;
    FIELDS(SendData, Problem, Context, Email)
  };

  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  void Appear();
  void ShowDescriptionNotice(bool isEmpty, bool isTooLong);
  bool Validate();
  void Submit();
  // Static, with its arguments by value, because it outlives the call to Submit and perhaps the
  // view; self tells whether the view still exists.
  static Task<> Send(Ref<SupportView> self, SendData form);

  Widget<WidgetGroup> m_root{this, "Root"};
  Widget<UIRect> m_leftTop{this, "LeftTop"};
  Widget<Button> m_submit{this, "Root/SubmitBtn", {this, &SupportView::Submit}};
  Widget<Dropdown> m_problem{this, "Root/Problem"};
  Widget<InputField> m_description{this, "Root/Description"}, m_email{this, "Root/Email"};
  Widget<SceneObject> m_problemNotice{this, "Root/ProblemNotice"}, m_emailNotice{this, "Root/EmailNotice"};
  Widget<Text> m_descriptionNotice{this, "Root/DescriptionNotice"}, m_uid{this, "Root/UID"};
  Vec2 m_leftTopOriginPos;
  bool m_isSending = false;
};

}  // namespace game
