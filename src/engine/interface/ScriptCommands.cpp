// What a play script does to widgets, with the pointer and the keys as a person would:
//
//   click "MessageBox/Content/Confirm"
//   drag "Settings/Music" 200 0          by so many units to the right and up
//   scroll "Shop/Packs" -3               by notches of the wheel
//   type "Molly"                         into the field with the cursor
//   wait-for widget "Shop/Packs" 5       until it can be clicked, for so many seconds at the most. Further
//                                        paths name widgets that are clicked whenever they turn up meanwhile
//   click "Shop/Packs" 5                 waits for it like that, and clicks it
//   meanwhile "Card/Close" "Ad/Close"    such widgets for all waits to come; without any, no more
//
// Of two clicks at the same place within half a second, the second counts only for the same widget: wait
// before you click what has come there.
//
// A path begins with the name of any active object. What can't be reached ends the script.
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/InputField.h"
#include "engine/interface/PointerModule.h"
#include "engine/interface/Text.h"
#include "engine/scene/Time.h"
#include "engine/script/PlayScript.h"

namespace engine {

namespace {

std::string PathOf(const SceneObject& object) {
  std::string path = object.Name();
  for (const Transform* at = object.GetTransform().Parent(); at && at->Parent(); at = at->Parent())
    path = at->Owner().Name() + "/" + path;
  return path;
}

// "#2" in a path stands for the second active child: the cells of a list are all named alike.
Transform* Follow(Transform* at, std::string_view path) {
  while (at && !path.empty()) {
    const std::string_view name = path.substr(0, path.find('/'));
    path.remove_prefix(std::min(path.size(), name.size() + 1));
    int number = 0;
    if (!name.starts_with('#') || !ParseInt(name.substr(1), number)) {
      at = at->Find(name);
      continue;
    }
    const auto counts = [&](Transform* child) { return child->Owner().IsActive() && --number == 0; };
    const auto child = std::find_if(at->Children().begin(), at->Children().end(), counts);
    at = child == at->Children().end() ? nullptr : *child;
  }
  return at;
}

// The newest wins, as it is mostly the one in sight.
UIRect& FindWidget(const std::string& path) {
  UIRect* found = nullptr;
  for (UIRect* start : FindComponents<UIRect>()) {
    const std::string& name = start->Owner().Name();
    if (!path.starts_with(name) || (path.size() > name.size() && path[name.size()] != '/')) continue;
    Transform* end = path.size() > name.size() ? Follow(start, path.substr(name.size() + 1)) : start;
    if (end && end->Owner().IsActive() && end->As<UIRect>()) found = end->As<UIRect>();
  }
  if (!found) throw ScriptError("there is no '" + path + "' to be seen");
  return *found;
}

// The middle of the widget on the screen, when the pointer reaches it there.
Vec2 Reach(const UIRect& widget, const std::string& path) {
  if (!PointerModule::Current()) throw ScriptError("'" + path + "' hears nothing: the interface is deaf");
  const Vec2 place = Canvas::LocalToScreen(widget, widget.LocalRect().Center());
  const auto hits = PointerModule::HitTest(place);
  if (hits.empty()) throw ScriptError("the pointer can't reach '" + path + "'");
  const SceneObject& top = hits[0]->Owner();
  if (!top.GetTransform().IsChildOf(widget)) throw ScriptError("'" + PathOf(top) + "' covers '" + path + "'");
  return place;
}

Task<> Press(Vec2 place) {
  Input::MovePointer(place);
  Input::SetButton(0, true);
  co_await NextFrame();
}

std::optional<Vec2> TryReach(const std::string& path) {
  try {
    return Reach(FindWidget(path), path);
  } catch (const ScriptError&) {
    return std::nullopt;
  }
}

std::vector<std::string> usualObstacles;

Task<> MeanwhileCommand(ScriptArguments arguments) {
  usualObstacles.clear();
  for (size_t i = 0; i < arguments.Count(); ++i) usualObstacles.push_back(arguments.Text(i));
  co_return;
}

Task<> WaitForWidgetCommand(ScriptArguments arguments) {
  std::vector<std::string> obstacles = usualObstacles;
  for (size_t i = 2; i < arguments.Count(); ++i) obstacles.push_back(arguments.Text(i));
  const std::string path = arguments.Text(0);
  const float end = Time::UnscaledNow() + arguments.Number(1);
  for (std::optional<Vec2> before;;) {
    const std::optional<Vec2> place = TryReach(path);
    if (place && before && *place == *before) break;  // it has stopped moving
    before = place;
    if (Time::UnscaledNow() > end) Reach(FindWidget(path), path);  // tells why
    if (Time::UnscaledNow() > end + 10) throw ScriptError("'" + path + "' doesn't come to rest");
    for (const std::string& other : obstacles) {
      const std::optional<Vec2> obstacle = place ? std::nullopt : TryReach(other);
      if (!obstacle) continue;
      co_await Press(*obstacle);
      co_await PlayScript::Release();
      before.reset();
    }
    co_await NextFrame();
  }
}

Task<> ClickCommand(ScriptArguments arguments) {
  if (arguments.Count() > 1) co_await WaitForWidgetCommand(arguments);
  const std::string path = arguments.Text(0);
  const UIRect& widget = FindWidget(path);
  const Vec2 place = Reach(widget, path);
  const Control* control = widget.Owner().GetInParents<Control>();
  if (control && !control->IsWorking()) throw ScriptError("'" + path + "' is switched off");
  co_await Press(place);
  co_await PlayScript::Release();
}

// expect text Panel/Title "Settings": the first text on or below the widget, with its tags.
Task<> ExpectTextCommand(ScriptArguments arguments) {
  const Text* text = FindWidget(arguments.Text(0)).Owner().GetInChildren<Text>();
  if (!text) throw ScriptError("it has no text");
  if (text->GetText() != arguments.Text(1)) throw ScriptError("it reads '" + text->GetText() + "'");
  co_return;
}

Task<> DragCommand(ScriptArguments arguments) {
  constexpr int kSteps = 10;
  const std::string path = arguments.Text(0);
  const UIRect& widget = FindWidget(path);
  const Vec2 from = Reach(widget, path);
  const Vec2 way = Vec2{arguments.Number(1), arguments.Number(2)} * Canvas::Above(widget)->Scale();
  co_await Press(from);
  for (int step = 1; step <= kSteps; ++step) {
    Input::MovePointer(from + way * (static_cast<float>(step) / kSteps));
    co_await NextFrame();
  }
  co_await PlayScript::Release();
}

Task<> ScrollCommand(ScriptArguments arguments) {
  const std::string path = arguments.Text(0);
  Input::MovePointer(Reach(FindWidget(path), path));
  Input::Scroll({0, arguments.Number(1)});
  co_await NextFrame();
  co_await NextFrame();
}

Task<> TypeCommand(ScriptArguments arguments) {
  if (!InputField::Focused()) throw ScriptError("there is no field to write into: click one first");
  Input::Type(arguments.Text(0));
  co_await NextFrame();
  co_await NextFrame();
}

AT_START(PlayScript::AddCommand("meanwhile", MeanwhileCommand));
AT_START(PlayScript::AddCommand("expect text", ExpectTextCommand));
AT_START(PlayScript::AddCommand("click", ClickCommand) && PlayScript::AddCommand("drag", DragCommand) &&
         PlayScript::AddCommand("wait-for widget", WaitForWidgetCommand) &&
         PlayScript::AddCommand("scroll", ScrollCommand) && PlayScript::AddCommand("type", TypeCommand));

}  // namespace

}  // namespace engine
