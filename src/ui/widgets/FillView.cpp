/*
 * Places numbers along a bar and fills it up to the player's value. Init works out the positions
 * from the width of the background, and AddPoint opens a FillPoint for each, which is larger and
 * lit once its value is reached.
 */
#include "ui/widgets/FillView.h"

#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "engine/base/Text.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(FillView)
REGISTER_CLASS(FillPoint)

void FillView::Init() {
  const auto [current, key, max, scale] = UIParameters();
  // A max of 0 counts as 1 here, which avoids a division by zero.
  const float width = m_fillBg->Size().x, perValue = width / static_cast<float>(std::max(max, 1));
  const auto placeOf = [&](int value) { return static_cast<float>(value) * perValue * scale; };
  AddPoint(0, 0);
  if (current < key) AddPoint(key, placeOf(key));
  AddPoint(max, static_cast<float>(max) * perValue);

  float place = current < max ? 0 : width;
  if (0 < current && current < max) {
    constexpr float kRoom = 100;  // between numbers
    const float from = placeOf(current < key ? 0 : key), to = placeOf(current < key ? key : max);
    // Keeps the number clear of its neighbours. With a width of 600, max 30, key 10 and scale 1.5,
    // the key lies at 300; a current value of 2 would lie at 60 and is moved to 100, so a sixth of
    // the bar is filled.
    place = std::min(std::max(placeOf(current), from + kRoom), to - kRoom);
    AddPoint(current, place);
  }
  m_fill->SetFillAmount(place / width);
}

void FillView::AddPoint(int value, float x) {
  const FillPoint::Params point{.isReached = UIParameters().CurrentValue >= value, .Num = value};
  TransformExt::SetLocalPositionX(
      m_viewPoints.Open(UIViewName::FillPoint, m_fillPointRoot, point)->GetTransform(), x);
}

void FillPoint::Init() {
  constexpr float kReachedSize = 40, kUnreachedSize = 30;
  m_on->SetActive(UIParameters().isReached);
  m_num->SetText(ToText(UIParameters().Num));
  m_num->SetFontSize(UIParameters().isReached ? kReachedSize : kUnreachedSize);
}

}  // namespace game
