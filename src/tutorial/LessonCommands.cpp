// What a play script does in lessons:
//
//   follow KEY 30         waits for that tip ("-": one without words), then does what its finger shows, or
//                         taps it away. It fails when something that the tip points at isn't there,
//                         when the words hide it, or when the finger leads out of the window
//   wait-for tip KEY 30   only waits for it
//   forget 13 15          those lessons are due again, by their TutorialRecord
//   expect viewed 13
//   enter 104             that level, with the lessons that are due
#include "core/UIViewName.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/script/PlayScript.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "tutorial/views/DialogTipView.h"
#include "ui/PlaceBeside.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

namespace game {

namespace {

DialogTipView* OpenTip() { return UIManager::FindOpen<DialogTipView>(UIViewName::DialogTipView); }

// Succeeds once the right tip has been open, with neither mask view present, for kReadingTime
// without a break, and its targets pass the checks below. FollowCommand runs it first with the
// same arguments.
Task<> WaitForTipCommand(ScriptArguments arguments) {
  constexpr float kReadingTime = 0.7f;
  const std::string key = arguments.Text(0) == "-" ? "" : arguments.Text(0);
  // The limit is 10 seconds unless the script gives another, in unscaled time, so slowing or
  // pausing the game doesn't stretch it.
  const float end = Time::UnscaledNow() + arguments.Number(1, 10);
  // A frame with no tip, the wrong one or a mask sets since back to now. A tip that appears 9.5
  // seconds into a limit of 10 therefore fails, as it would need until 10.2.
  for (float since = Time::UnscaledNow(); Time::UnscaledNow() - since < kReadingTime;) {
    const DialogTipView* tip = OpenTip();
    if (!tip || tip->UIParameters().dialogKey != key || UIManager::FindOpen(UIViewName::NoClickMaskView) ||
        UIManager::FindOpen(UIViewName::Mask))
      since = Time::UnscaledNow();
    if (Time::UnscaledNow() > end)
      throw ScriptError(tip ? "the tip is '" + tip->UIParameters().dialogKey + "'" : "there is no tip");
    co_await NextFrame();
  }
  // The loop ends right after waiting for a frame, in which the tip may have closed. Nothing below
  // waits, so one check is enough.
  if (!OpenTip()) throw ScriptError("the tip has just gone");
  const UIRect& canvas = *OpenTip()->GetComponent<UIRect>();
  const Rect words = RectWithin(canvas, *OpenTip()->Get<UIRect>("Tip/TextLabel"));
  for (const Hollow& hollow : OpenTip()->UIParameters().hollows) {
    Transform* target = hollow.Find();
    const std::string name = hollow.targetName + "/" + hollow.uiSetting.relativePath;
    if (!target) throw ScriptError("the tip points in vain at '" + name + "'");
    // A tip without words has nothing to hide its target with, and only a target in the interface
    // is compared as a UIRect.
    if (!key.empty() && hollow.isForUI && words.Overlaps(RectWithin(canvas, *target->As<UIRect>())))
      throw ScriptError("the tip hides '" + name + "'");
  }
}

Task<> FollowCommand(ScriptArguments arguments) {
  co_await WaitForTipCommand(arguments);
  const UIRect& canvas = *OpenTip()->GetComponent<UIRect>();
  // Places are measured from the canvas's corner but LocalToScreen wants them from its middle, so
  // the middle itself becomes (0, 0).
  const auto onScreen = [&canvas](Vec2 place) {
    return Canvas::LocalToScreen(canvas, place - canvas.Size() / 2);
  };
  // Without a finger the way starts and ends in the middle, which makes it a tap.
  const auto way = OpenTip()->FingerWay().value_or(std::pair(canvas.Size() / 2, canvas.Size() / 2));
  const Rect window{0, 0, canvas.Size().x, canvas.Size().y};
  if (!window.Contains(way.first) || !window.Contains(way.second))
    throw ScriptError("the finger leads out of the window");
  // Both points are worked out before the next wait, because canvas belongs to a tip that may
  // close.
  const Vec2 from = onScreen(way.first), to = onScreen(way.second);
  // A tap needs few frames, while a drag is spread over 30 and is halfway at frame 15. The number
  // is a divisor below, so it can't be 0.
  const int frames = from == to ? 2 : 30;
  Input::MovePointer(from);
  // The pointer rests at its start for a frame before the button goes down.
  co_await NextFrame();
  Input::SetButton(0, true);
  for (int frame = 0; frame <= frames + 1; ++frame) {
    co_await NextFrame();
    Input::MovePointer(Lerp(from, to, static_cast<float>(frame) / static_cast<float>(frames)));
  }
  co_await PlayScript::Release();
}

Task<> ForgetCommand(ScriptArguments arguments) {
  std::vector<TutorialRecord> viewed;
  // Everything is cleared below and the remaining records are viewed again: with 12, 13 and 15
  // viewed, "forget 13 15" leaves 12. Challenge_Enter has to be the highest record, or those above
  // it would be lost too.
  for (int id = 0; id <= static_cast<int>(TutorialRecord::Challenge_Enter); ++id)
    if (GameDataTool::IsViewedTutorial(static_cast<TutorialRecord>(id)))
      viewed.push_back(static_cast<TutorialRecord>(id));
  for (size_t i = 0; i < arguments.Count(); ++i)
    std::erase(viewed, static_cast<TutorialRecord>(arguments.WholeNumber(i)));
  GameDataTool::ClearViewedTutorial();
  for (const TutorialRecord record : viewed) GameDataTool::ViewTutorial(record);
  co_return;
}

Task<> ExpectViewedCommand(ScriptArguments arguments) {
  if (!GameDataTool::IsViewedTutorial(static_cast<TutorialRecord>(arguments.WholeNumber(0))))
    throw ScriptError("that lesson is still due");
  co_return;
}

Task<> EnterCommand(ScriptArguments arguments) {
  const int id = arguments.WholeNumber(0);
  // The level is unlocked first, so that a script can enter one that the save hasn't reached.
  // TryEnterLevelScene gets one less than the script's number: 104 goes in as 103.
  GameDataTool::UnlockLevel(id);
  SceneManager::Instance().TryEnterLevelScene(id - 1);
  co_await NextFrame();
}

AT_START(PlayScript::AddCommand("follow", FollowCommand));
AT_START(PlayScript::AddCommand("wait-for tip", WaitForTipCommand));
AT_START(PlayScript::AddCommand("forget", ForgetCommand));
AT_START(PlayScript::AddCommand("expect viewed", ExpectViewedCommand));
AT_START(PlayScript::AddCommand("enter", EnterCommand));

}  // namespace

}  // namespace game
