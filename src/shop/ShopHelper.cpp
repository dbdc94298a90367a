/*
 * Looks up how items are shown, compares stamps with the clock, bounds numbers and fills or moves
 * small parts of views. Setting a stamp and testing it both go through Now, so they share the
 * server's clock and the device's own doesn't matter.
 */
#include "shop/ShopHelper.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/TrapTables.h"
#include "engine/interface/UIRect.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "shop/StrengthHelper.h"
#include "ui/TimeFormatHelper.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

ItemLook ItemLook::Of(int id) {
  constexpr int kRandomTrap = 7001;
  // This id isn't below 1000, so IsTrap would say no and the item table would be asked for it; it
  // has to be caught first.
  if (id == kRandomTrap) return {"Shop/Sprites", "RandomTrap", "Shop_RandomTrap"};
  if (ShopHelper::IsTrap(id)) {
    if (!CfgManager::GetTable<TrapInfoTable>().GetRecord(id)) return {};
    return {"TrapIcons", Format("trap-{0}", id), Format("Trap_Name_{0}", id)};
  }
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(id);
  // The icon is an atlas followed by a sprite, and both are read below, so a row with fewer than
  // two entries counts as unknown.
  if (!item || item->Icon.size() < 2) return {};
  return {item->Icon[0], item->Icon[1], item->NameKey};
}

std::shared_ptr<Sprite> ItemLook::Icon() const {
  return atlas.empty() ? nullptr : UISpriteResources::LoadSprite(atlas, sprite);
}

namespace ShopHelper {

int64_t Now() { return ServerManager::Instance().ServerTimestamp; }
bool IsNewDay(const std::string& stamp) { return GameDataTool::CheckPointColdDown(stamp, Now(), 1); }
bool IsNewHour(const std::string& stamp) { return GameDataTool::CheckPointColdDownHour(stamp, Now()); }
void Stamp(const std::string& stamp) { GameDataTool::SetPointTimestamp(stamp, Now()); }

std::string TimeUntilMidnight() {
  return TimeFormatHelper::GetTimeRemain(TimeFormatHelper::GetTodayRestSecond(Now()));
}

int SoundCount(int itemID, int count) {
  // What is drawn or opened piece by piece would keep the game busy.
  const bool isOneByOne =
      itemID == kNormalChest || itemID == kRareChest || itemID == StrengthHelper::EnergyCrystalID() ||
      itemID == StrengthHelper::RandomBreakToolID() || itemID == StrengthHelper::RandomLowCrystalID() ||
      itemID == StrengthHelper::RandomHighCrystalID();
  // 5000 normal chests become 999, while 5000 of an ordinary item stay as they are. A negative
  // count becomes 0.
  return Clamp(count, 0, isOneByOne ? 999 : 10'000'000);
}

int SoundWeight(int weight) { return Clamp(weight, 0, 1'000'000); }

int Times(int value, int count) {
  // Multiplies in 64 bits, since 50,000 times 50,000 is 2.5 billion and would overflow an int;
  // here it ends at the largest int instead. A negative product becomes 0.
  return static_cast<int>(std::clamp<int64_t>(int64_t{value} * count, 0, std::numeric_limits<int>::max()));
}

void Write(Text& text, std::string content) { SetUsingFont(text).SetText(std::move(content)); }

void Play(AudioType sound) { AudioManager::Instance().PlayAudio(sound); }

void ShowItems(Transform& row, const std::vector<Int2>& items) {
  for (size_t i = 0; i < row.ChildCount(); ++i) {
    Transform& slot = *row.Child(i);
    slot.Owner().SetActive(i < items.size());
    // The row never grows: with four slots and six items the first four are shown. With fewer
    // items than slots, this keeps the lines below from reading past the end of the list.
    if (i >= items.size()) continue;
    slot.Find("Icon")->GetComponent<Image>()->SetSprite(ItemLook::Of(items[i].x).Icon());
    slot.Find("Num")->GetComponent<Text>()->SetText(ToText(items[i].y));
  }
}

UIRect& RectOf(const IUIView& view) { return *view.GetTransform().As<UIRect>(); }

void Place(const IUIView* part, const std::vector<Vec2>& places, size_t number) {
  if (part && number < places.size()) RectOf(*part).SetAnchoredPosition(places[number]);
}

void Hop(Transform& icon, float restHeight, float height, float seconds) {
  const Vec3 place = icon.LocalPosition();
  // Starts from the given rest height, not from the current one, so a hop that interrupts another
  // doesn't let the icon drift upwards. x and z stay as they are.
  icon.SetLocalPosition({place.x, restHeight, place.z});
  DoLocalTranslateY(icon, restHeight + height, seconds).SetCustomCurve("UI_Pingpong").SetIsUnscaleTime(true);
}

}  // namespace ShopHelper

}  // namespace game
