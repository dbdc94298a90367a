/*
 * Logs each message and floats it as a label from one marked place in the scene to another. AddTip
 * makes an object for each message and hands it to Float, which waits, fades and moves it, and
 * then destroys it. Tips share no state, so several can be under way at once.
 */
#include "editor/TipManager.h"

#include "core/GameFunction.h"
#include "editor/EditorWidgets.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"

namespace game {

REGISTER_CLASS(TipManager)

void TipManager::AddTip(const std::string& text) {
  Log::Info("{0}", text);
  const Transform *start = GetTransform().FindDeep("StartPoint"), *end = GetTransform().FindDeep("EndPoint");
  if (!start || !end) return;  // a scene without a place for tips
  SceneObject& tip = EditorWidgets::Make("TerrainEdit/UI/TipView", &GetTransform());
  tip.GetTransform().SetPosition(start->Position());
  EditorWidgets::SetLabel(tip, text);
  StartRoutine(Float(&tip, start->Position(), end->Position()));
}

Routine TipManager::Float(Ref<SceneObject> tip, Vec3 from, Vec3 to) {
  constexpr float kStay = 2, kFade = 0.35f;
  Graphic &text = *tip->GetInChildren<Text>(true), &picture = *tip->GetInChildren<Image>(true);
  // Each step blends from these first colours, not from the half faded ones.
  const Color textColor = text.GetColor(), pictureColor = picture.GetColor();
  co_await RealSeconds(kStay);
  for (float time = 0; time < kFade;) {
    time += Time::UnscaledDelta();
    // The last frame may overshoot: 0.34 + 0.03 seconds gives 0.37, which the clamp turns into
    // exactly 1.
    const float t = Clamp01(time / kFade);
    text.SetColor(Lerp(textColor, GameFunction::Transparent, t));
    picture.SetColor(Lerp(pictureColor, GameFunction::Transparent, t));
    tip->GetTransform().SetPosition(Lerp(from, to, GameFunction::smoothLerp(t)));
    co_await NextFrame();
  }
  Destroy(tip);
}

}  // namespace game
