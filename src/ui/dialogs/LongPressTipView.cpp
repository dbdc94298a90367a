#include "ui/dialogs/LongPressTipView.h"

#include "core/UIViewName.h"
#include "ui/UIAnimation.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(LongPressTipView)

namespace {

constexpr Vec2 kDesignSize{1920, 1080};

// Callers count on the odd ones at the lower edge.
Vec2 PivotOf(Alignment alignment) {
  if (alignment == Alignment::LowerCenter) return {0, 0.5f};
  if (alignment == Alignment::LowerRight) return {1, 1};
  return {ShareFromLeft(alignment), 1 - ShareFromTop(alignment)};
}

}  // namespace

void LongPressTipView::InitOnce() {
  m_dialogOriginScale = m_labelNode->LocalScale();
  PointerEventTrigger::Of(m_mask).OnPointerUp(&LongPressTipHelper::Close);
}

void LongPressTipView::Init() {
  const Params& tip = UIParameters();
  SetUsingFont(m_tipText).SetText(tip.content);
  SetUsingFont(m_additionContent).SetText(tip.addition);
  m_additionContent->Owner().SetActive(!tip.addition.empty());
  if (tip.useWorldPos) {
    m_tipNode->SetPosition(tip.worldPos);
  } else {
    const Vec2 canvas = UIManager::GetReferenceResolution(UIViewType::PopupWnd);
    const Vec2 scale = tip.isUnfixed ? Vec2{1, 1} : Vec2{canvas.x / kDesignSize.x, canvas.y / kDesignSize.y};
    m_tipNode->SetAnchoredPosition(tip.offset * scale);
  }
  m_labelNode->SetPivot(PivotOf(tip.tipShowPivot));
}

// Its size follows its text. What would lie beyond the screen's edge moves the tip inward.
void LongPressTipView::Refresh() {
  const Rect screen = GetTransform().As<UIRect>()->LocalRect(), label = m_labelNode->LocalRect();
  const Vec2 place = m_tipNode->LocalPosition().XY() + m_labelNode->LocalPosition().XY();
  const Vec2 low = label.Min() + place, high = label.Max() + place;
  const auto inward = [](float from, float to, float low, float high) {
    return low < from ? from - low : std::min(0.0f, to - high);
  };
  m_tipNode->SetAnchoredPosition(m_tipNode->AnchoredPosition() +
                                 Vec2{inward(screen.Min().x, screen.Max().x, low.x, high.x),
                                      inward(screen.Min().y, screen.Max().y, low.y, high.y)});
}

Text& LongPressTipView::UseAdditionContent() {
  m_additionContent->Owner().SetActive(true);
  return m_additionContent;
}

Routine LongPressTipView::ShowAnimation() {
  return UIAnimation::Scale(true, m_dialogOriginScale, m_labelNode.Get());
}
Routine LongPressTipView::HideAnimation() {
  return UIAnimation::Scale(false, m_dialogOriginScale, m_labelNode.Get());
}

void LongPressTipHelper::ExplainOnPress(const Component& area, Action openTip) {
  LongPressToUpTrigger::Of(area).OnPointerDown(std::move(openTip)).OnPointerUp(&Close);
}

LongPressTipView* LongPressTipHelper::Open(LongPressTipParams tip) {
  return UIManager::OpenView(UIViewName::LongPressTipView, std::move(tip)).As<LongPressTipView>();
}

LongPressTipView* LongPressTipHelper::Open(std::string_view tipKey, Vec2 offset, bool isUnfixed,
                                           Alignment tipShowPivot) {
  return Open(
      {.content = TextOf(tipKey), .offset = offset, .isUnfixed = isUnfixed, .tipShowPivot = tipShowPivot});
}

void LongPressTipHelper::Close() { UIManager::CloseView(UIViewName::LongPressTipView); }

std::string LongPressTipHelper::TextOf(std::string_view key) {
  return key.empty() ? "" : I18NVM::TextOf(key);
}

}  // namespace game
