/*
 * Shows a tip beside a target while it is pressed. The helper ties opening and closing to the
 * pointer events of an area, and the view itself checks in Refresh whether it should still be
 * there. Placement is worked out anew each time, so the tip follows a moving target.
 */
#include "ui/dialogs/LongPressTipView.h"

#include "core/UIViewName.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "ui/PlaceBeside.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(LongPressTipView)

void LongPressTipView::Init() {
  const Params& tip = UIParameters();
  m_openedIn = Time::FrameCount();
  SetUsingFont(m_tipText).SetText(tip.content);
  SetUsingFont(m_additionContent).SetText(tip.addition);
  m_additionContent->Owner().SetActive(!tip.addition.empty());
  // Places the tip at once, without waiting for the next Refresh.
  LongPressTipView::Refresh();
}

// Its size follows its text. The next press closes it, and is heard by whatever lies there.
void LongPressTipView::Refresh() {
  const UIRect* target = UIParameters().target.Get();
  // The press that opened the tip still counts as going down in that frame; without the comparison
  // it would close the tip immediately.
  const bool isPressed = Input::WentDown(0) && Time::FrameCount() != m_openedIn;
  if (isPressed || !target || !target->Owner().IsActive()) return CloseSelf();
  const UIRect& view = *GetComponent<UIRect>();
  const Vec2 screen = view.Size();
  // The target's rectangle is converted to the view's space, the same space as the bounds, which
  // run from 0, 0 to the view's size.
  m_tipNode->SetAnchoredPosition(
      PlaceBeside(RectWithin(view, *target), m_labelNode->Size(), {0, 0, screen.x, screen.y}));
}

// For a caller that fills the second text itself after opening: Init has hidden it if the addition
// was empty.
Text& LongPressTipView::UseAdditionContent() {
  m_additionContent->Owner().SetActive(true);
  return m_additionContent;
}

void LongPressTipHelper::ExplainOnPress(const Component& area, Action openTip) {
  LongPressToUpTrigger::Of(area).OnPointerDown(std::move(openTip)).OnPointerUp(&Close);
}

void LongPressTipHelper::ExplainOnPress(const Component& area, const char* textKey) {
  // The area and the key are held by reference and pointer, so both must outlive the trigger; a
  // literal suits the key. The text is looked up at each press and so comes in the language of
  // that moment.
  ExplainOnPress(area, [&area, textKey] { Open(area, I18NVM::TextOf(textKey)); });
}

LongPressTipView* LongPressTipHelper::Open(const Component& target, std::string content,
                                           std::string addition) {
  return UIManager::OpenView(
             UIViewName::LongPressTipView,
             LongPressTipParams{std::move(content), std::move(addition), target.GetTransform().As<UIRect>()})
      .As<LongPressTipView>();
}

void LongPressTipHelper::Close() { UIManager::CloseView(UIViewName::LongPressTipView); }

}  // namespace game
