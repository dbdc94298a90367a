// How a play script looks at the interface:
//
//   screen 1024 768        the picture's size from now on
//   language Russian       waits until the player is logged in
//   expect fitting         no text that can be seen leaves its rectangle or is cut by the screen's edge
//   watch fitting          looks for that as long as the script plays, and logs an error
#include "core/GameTypes.h"
#include "core/GlobalInfos.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Mask.h"
#include "engine/interface/PointerModule.h"
#include "engine/interface/Text.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/Screen.h"
#include "engine/script/PlayScript.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {

Task<> ScreenCommand(ScriptArguments arguments) {
  Screen::SetSize({arguments.WholeNumber(0), arguments.WholeNumber(1)});
  co_await NextFrame();
}

Task<> LanguageCommand(ScriptArguments arguments) {
  int language = 0;
  while (ToText(static_cast<Language>(language)) != arguments.Text(0))
    if (++language == static_cast<int>(Language::Max)) throw ScriptError("there is no such language");
  while (!GameDataTool::HasData()) co_await NextFrame();
  GlobalInfos::Set(GameDataAttribute::Setting_Language, language);
  co_await NextFrame();
}

bool CanBeRead(const Text& text) {
  if (!text.IsEnabled() || text.CharacterCount() == 0 || text.Alpha() == 0) return false;
  for (const Transform* node = &text.GetTransform(); node; node = node->Parent()) {
    if (const auto* group = node->GetComponent<WidgetGroup>(); group && group->Alpha() == 0) return false;
    if (const auto* canvas = node->GetComponent<Canvas>(); canvas && !canvas->IsEnabled()) return false;
    if (std::abs(node->LocalScale().x) < 0.01f) return false;  // folded away
  }
  return true;
}

// The lower left and the upper right corner of its letters, in its own rectangle.
std::pair<Vec2, Vec2> ExtentOfLetters(const Text& text) {
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (int letter = 0; letter <= text.CharacterCount(); ++letter) {
    // Lines are higher than their letters.
    const Rect place = text.CaretPlace(letter);
    low = {std::min(low.x, place.x), std::min(low.y, place.y + place.height * 0.25f)};
    high = {std::max(high.x, place.x), std::max(high.y, place.y + place.height * 0.75f)};
  }
  return {low, high};
}

// In the dark below a popup, signs of the world stand wherever that has stopped.
bool IsDimmed(const Text& text) {
  const Vec2 place = Canvas::LocalToScreen(text.GetRect(), text.GetRect().LocalRect().Center());
  const Int2 size = Screen::Size();
  const auto hits = PointerModule::HitTest({std::clamp(place.x, 1.0f, static_cast<float>(size.x) - 1),
                                            std::clamp(place.y, 1.0f, static_cast<float>(size.y) - 1)});
  return !hits.empty() && hits[0]->GetComponentInParents<Canvas>() != text.GetComponentInParents<Canvas>();
}

bool Fits(const Text& text) {
  constexpr float kSlack = 12;  // a blank at the end of a line
  const auto [low, high] = ExtentOfLetters(text);
  const Rect room = text.GetRect().LocalRect();
  if (high.x - low.x > room.width + kSlack || high.y - low.y > room.height) return false;
  if (text.GetComponentInParents<Mask>()) return true;  // it scrolls
  const Rect screen{0, 0, static_cast<float>(Screen::Size().x), static_cast<float>(Screen::Size().y)};
  return screen.Contains(Canvas::LocalToScreen(text.GetRect(), low)) ==
         screen.Contains(Canvas::LocalToScreen(text.GetRect(), high));
}

// With their places, so that one that slides out and in again isn't taken for one at rest.
std::string Misfits() {
  std::string misfits;
  for (const Text* text : FindComponents<Text>()) {
    if (!CanBeRead(*text) || Fits(*text) || IsDimmed(*text)) continue;
    const Vec2 place = Canvas::LocalToScreen(text->GetRect(), {});
    misfits += Format("\n  {0}/{1} at {2:N0}, {3:N0}: {4}", text->GetTransform().Parent()->Owner().Name(),
                      text->Owner().Name(), place.x, place.y, text->GetText());
  }
  return misfits;
}

constexpr float kRest = 0.5f;   // what slides in or out comes to rest meanwhile
constexpr float kStep = 0.06f;  // and has moved on after that

Task<> ExpectFittingCommand(ScriptArguments) {
  co_await EndOfFrame();
  co_await PlayScript::WaitUntil([] { return Misfits().empty(); }, kRest,
                                 [] { return "these texts don't fit:" + Misfits(); });
}

Task<> WatchForMisfits() {
  for (std::string before, told;;) {
    co_await RealSeconds(kRest);
    co_await EndOfFrame();
    const std::string now = Misfits();
    co_await RealSeconds(kStep);  // a bar that slides again and again may be met at the same place
    co_await EndOfFrame();
    if (!now.empty() && now == before && now == Misfits() && now != told)
      Log::Error("These texts don't fit:{0}", told = now);
    before = now;
  }
}

Task<> WatchFittingCommand(ScriptArguments) {
  WatchForMisfits();
  co_return;
}

AT_START(PlayScript::AddCommand("screen", ScreenCommand) &&
         PlayScript::AddCommand("language", LanguageCommand) &&
         PlayScript::AddCommand("expect fitting", ExpectFittingCommand) &&
         PlayScript::AddCommand("watch fitting", WatchFittingCommand));

}  // namespace

}  // namespace game
