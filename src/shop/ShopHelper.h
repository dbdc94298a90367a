// What the shop's rules and views all need.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "config/ConstantContainer.h"
#include "engine/base/Text.h"
#include "ui/IUIView.h"
#include "ui/binding/I18NVM.h"

namespace game {

enum class AudioType;

// How a thing on sale is shown.
struct ItemLook {
  std::string atlas, sprite, nameKey;
  // Of an item, or of a trap: those have the ids below 1000. Empty for what the tables don't know.
  static ItemLook Of(int id);
  std::shared_ptr<Sprite> Icon() const;
};

namespace ShopHelper {

constexpr int kNormalChest = 5012, kRareChest = 5013;
constexpr bool IsTrap(int id) { return id < 1000; }
constexpr int TrapOfTool(int toolID) { return toolID - ConstantContainer::BREAK_TOOL_BASE_INDEX_OFFSET; }

// The server's clock, in Unix seconds.
int64_t Now();
// Whether the calendar shows a later day, or another hour, than when the stamp was set.
bool IsNewDay(const std::string& stamp);
bool IsNewHour(const std::string& stamp);
void Stamp(const std::string& stamp);
// As the player reads it.
std::string TimeUntilMidnight();

// Numbers from the server, kept to what can be granted and added up.
int SoundCount(int itemID, int count);
int SoundWeight(int weight);
int Times(int value, int count);

// Shows a text in the player's language, with its places filled.
void Write(Text& text, std::string content);
template <class... Args>
void Say(Text& text, std::string_view key, const Args&... args) {
  Write(text, key.empty() ? "" : I18NVM::TextOf(key, args...));
}
void Play(AudioType sound);
// Ids with counts in the children of a row, which are copies of Shop/Slot. Those that are left over are
// hidden.
void ShowItems(Transform& row, const std::vector<Int2>& items);

UIRect& RectOf(const IUIView& view);
// Moves a part that has just been opened to the place with that number, if there is one.
void Place(const IUIView* part, const std::vector<Vec2>& places, size_t number);

// An icon hops and comes back to where it rests.
void Hop(Transform& icon, float restHeight, float height, float seconds);

}  // namespace ShopHelper

}  // namespace game
