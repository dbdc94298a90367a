/*
 * A click asks the level selector to switch the mode at this object; the callback pulses it
 * towards 1.4 times its size, if it still exists.
 */
#include "ui/screens/globe/SmashEntry.h"

#include "engine/scene/SceneObject.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/screens/globe/LevelSelector.h"

namespace game {

REGISTER_CLASS(SmashEntry)

void SmashEntry::Click() {
  LevelSelector::Instance().SwitchModeAt(GetTransform(), [entry = Ref(&GetTransform())] {
    if (!entry) return;
    StopTween(*entry, TweenValue::Scale);
    DoScale(*entry, entry->LocalScale() * 1.4f, 0.2f).SetIsUnscaleTime(true).SetCustomCurve("UI_Pingpong");
  });
}

}  // namespace game
