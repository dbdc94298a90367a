#include "shop/ShopHelper.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/TrapTables.h"
#include "core/UIViewName.h"
#include "engine/interface/UIRect.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "shop/StrengthHelper.h"
#include "ui/TimeFormatHelper.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/TipsMessageView.h"

namespace game {

ItemLook ItemLook::Of(int id) {
  if (ShopHelper::IsTrap(id)) {
    if (!CfgManager::GetTable<TrapInfoTable>().GetRecord(id)) return {};
    return {"TrapIcons", Format("trap-{0}", id), Format("Trap_Name_{0}", id)};
  }
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(id);
  if (!item || item->Icon.size() < 2) return {};
  return {item->Icon[0], item->Icon[1], item->NameKey};
}

std::shared_ptr<Sprite> ItemLook::Icon() const {
  return atlas.empty() ? nullptr : UISpriteResources::LoadSprite(atlas, sprite);
}

namespace ShopHelper {

int64_t Now() { return ServerManager::Instance().ServerTimestamp; }
bool IsNewDay(const std::string& stamp) { return GameDataTool::CheckPointColdDown(stamp, Now(), 1); }
void Stamp(const std::string& stamp) { GameDataTool::SetPointTimestamp(stamp, Now()); }

std::string TimeUntilMidnight() {
  return TimeFormatHelper::GetTimeRemain(TimeFormatHelper::GetTodayRestSecond(Now()));
}

int SoundCount(int itemID, int count) {
  // What is drawn or opened piece by piece would keep the game busy.
  const bool isOneByOne = itemID == kNormalChest || itemID == kRareChest ||
                          itemID == StrengthHelper::EnergyCrystalID() ||
                          itemID == StrengthHelper::RandomBreakToolID() ||
                          itemID == StrengthHelper::RandomLowCrystalID() ||
                          itemID == StrengthHelper::RandomHighCrystalID();
  return Clamp(count, 0, isOneByOne ? 999 : 10'000'000);
}

int SoundWeight(int weight) { return Clamp(weight, 0, 1'000'000); }

int Times(int value, int count) {
  return static_cast<int>(std::clamp<int64_t>(int64_t{value} * count, 0, std::numeric_limits<int>::max()));
}

std::string TextOf(std::string_view key) { return key.empty() ? "" : I18NVM::GetPlainText(key)->GetText(); }
void Write(Text& text, std::string content) { SetUsingFont(text).SetText(std::move(content)); }

void Tell(std::string key) {
  UIManager::OpenView(UIViewName::TipsMessageView, TipsMessageView::Params{.ContentKey = std::move(key)});
}

void Play(AudioType sound) { AudioManager::Instance().PlayAudio(sound); }

OpenedView OpenPart(std::string_view viewName, std::any parameters, Transform* parent) {
  return UIManager::OpenView(viewName, std::move(parameters), {.parent = parent});
}

OpenedView OpenPart(std::string_view viewName, std::any parameters, Transform* parent, Vec2 place) {
  const OpenedView part = OpenPart(viewName, std::move(parameters), parent);
  if (part) RectOf(*part).SetAnchoredPosition(place);
  return part;
}

void CloseParts(std::vector<OpenedView>& parts) {
  for (const OpenedView& part : std::exchange(parts, {})) UIManager::CloseView(part);
}

UIRect& RectOf(const IUIView& view) { return *view.GetTransform().As<UIRect>(); }

Routine PopIn(Ref<Transform> panel, float seconds) {
  panel->SetLocalScale({0, 0, 0});
  co_await DoScale(*panel, Vec3::One(), seconds, TweenMode::Smooth).SetIsUnscaleTime(true);
}

Routine PopOut(Ref<Transform> panel, float seconds) {
  co_await DoScale(*panel, {0, 0, 0}, seconds, TweenMode::Accelerated).SetIsUnscaleTime(true);
}

void Hop(Transform& icon, float restHeight, float height, float seconds) {
  const Vec3 place = icon.LocalPosition();
  icon.SetLocalPosition({place.x, restHeight, place.z});
  DoLocalTranslateY(icon, restHeight + height, seconds).SetCustomCurve("UI_Pingpong").SetIsUnscaleTime(true);
}

}  // namespace ShopHelper

}  // namespace game
