#include "core/Game.h"
#include "engine/interface/ScrollView.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Shows marks beside a scroll view while there is more above or below.
class ScrollRectExtension : public Component {
 public:
  bool autoFitContentVerticalPosition = false;  // a content of a new height is shown from its beginning
  Ref<SceneObject> upTip, downTip;
  float tipThreshold = 10;  // what may be hidden without a mark
  FIELDS(ScrollRectExtension, autoFitContentVerticalPosition, upTip, downTip, tipThreshold)

  void OnFrame() override {
    ScrollView* view = GetComponent<ScrollView>();
    if (!view || !view->Content()) return;
    const Rect content = view->Content()->LocalRect(), seen = view->Viewport().LocalRect();
    if (autoFitContentVerticalPosition && std::abs(content.height - m_lastHeight) > 0.01f) {
      view->StopMovement();
      view->SetVerticalPosition(content.height < seen.height ? 0.5f : 1);
    }
    m_lastHeight = content.height;
    const float shift = view->Content()->LocalPosition().y;
    if (upTip) upTip->SetActive(content.Max().y + shift - seen.Max().y > tipThreshold);
    if (downTip) downTip->SetActive(seen.Min().y - content.Min().y - shift > tipThreshold);
  }

 private:
  float m_lastHeight = 0;
};
REGISTER_CLASS(ScrollRectExtension)

}  // namespace game
