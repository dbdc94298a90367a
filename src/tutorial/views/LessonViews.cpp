/*
 * Fills the small lesson views: an arrow that tracks a place in the world, the guide's dialogue,
 * and a page with picture and title. The view models return true when there is nothing to show,
 * and TutorialView closes on that.
 */
#include "tutorial/views/LessonViews.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/ui/Dialogue.h"
#include "story/dialogue/VornDialogManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(NoClickMaskView)
REGISTER_CLASS(PlaceArrow)
REGISTER_CLASS(TutorialAVGPreloadView)
REGISTER_CLASS(TutorialCoverVM)
REGISTER_CLASS(TutorialVM)
REGISTER_CLASS(TutorialView)

namespace {
constexpr int kGuideDialogue = 10001;
}

void PlaceArrow::Init() {
  isTrackPosition = true;
  trackPosition = UIParameters().pos;
  // Called at once, so the arrow stands in its place as soon as Init is done.
  UpdateViewPosition();
}

void TutorialAVGPreloadView::Init() {
  // Subscribed before the dialogue is loaded, so its end can't be missed.
  m_subscriptions.Add<UIEvent::EndAVG>({this, &TutorialAVGPreloadView::OnEndAVG});
  VornDialogManager::Instance().LoadAVGView("AVG/guidemenu.asset", kGuideDialogue, UIViewName::AVGDialog,
                                            false);
}

void TutorialAVGPreloadView::OnEndAVG(const UIEvent::EndAVG& event) {
  GlobalInfos::Set(GameDataAttribute::IsViewTutorialDialog, true);
  // The end of any dialogue sets the flag above, but only the guide's own closes this view.
  if (event.avgID == kGuideDialogue) CloseSelf();
}

bool TutorialCoverVM::UpdateInfo(const std::string& spriteName) {
  if (!spriteName.empty()) BlackBoard = UISpriteResources::LoadSprite("BlackBoards", spriteName);
  return spriteName.empty();
}

bool TutorialVM::UpdateInfo(const Tutorial& tutorial) {
  // Returns before the title is touched, so a page without a picture leaves both values as they
  // were.
  if (TutorialCoverVM::UpdateInfo(tutorial.SpriteName)) return true;
  Title = I18NVM::GetPlainText(tutorial.TitleID);
  return false;
}

void TutorialView::InitOnce() {
  // Bound once; later pages only change the values in tutorialVM.
  BindValueFrom(m_title, tutorialVM->Title);
  BindSpriteFrom(m_content, tutorialVM->BlackBoard);
  OnClick(*m_confirm, [this] { CloseSelf(); });
}

void TutorialView::Init() {
  if (tutorialVM->UpdateInfo(UIParameters().data)) CloseSelf();
}

}  // namespace game
