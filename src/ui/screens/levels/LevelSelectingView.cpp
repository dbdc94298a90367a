/*
 * Keeps the marks over the globe in step with the levels, the chapters and the camera. Init opens
 * a tag per level preset, selects one and opens the entries of the revealed chapters; later
 * changes of the chapter states arrive through the view model. While the camera moves, Refresh
 * sets the size and stacking of the marks and then places the unfolded card. Newly unlocked levels
 * come as an event and are passed on to their tags one by one.
 */
#include "ui/screens/levels/LevelSelectingView.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/ui/LevelSelecting.h"
#include "engine/interface/Toggle.h"
#include "ui/PlaceBeside.h"
#include "ui/screens/globe/LevelSelector.h"
#include "ui/screens/levels/SmashEntryView.h"

namespace game {

REGISTER_CLASS(LevelSelectingView)

namespace {

// Nearer ones are larger, and lie over the others.
void StackMarks(std::vector<GlobeMark*> marks, float maxSize) {
  // Scales of 1, 0.4 and 0.7 are put in the order 0.4, 0.7, 1, and the last sibling lies on top.
  // The stable sort keeps marks of equal scale from changing places.
  std::ranges::stable_sort(marks, {}, [](GlobeMark* mark) { return mark->GetTransform().LocalScale().x; });
  for (GlobeMark* mark : marks) {
    mark->MaxSize = maxSize;
    mark->GetTransform().SetAsLastSibling();
  }
}

Transform* GlobeTransform() { return &LevelSelector::Instance().Controller->GetTransform(); }

}  // namespace

void LevelSelectingView::InitOnce() {
  levelOverviewInfoVM->SmashEntryState.OnValueChanged(this, &LevelSelectingView::UpdateSmashEntries);
}

void LevelSelectingView::Init() {
  // Closes entries left from an earlier opening before new ones are made.
  Clear();
  GetTransform().SetAsFirstSibling();  // it belongs to the globe, and lies below the menu
  OpenTags();
  levelOverviewInfoVM->UpdateProperties();
  // Called directly as well, since states that have not changed may announce nothing while the
  // entries are still closed.
  UpdateSmashEntries();
  m_subscriptions.Add<UIEvent::UnlockNextLevel>({this, &LevelSelectingView::OnUnlockNextLevel});
}

void LevelSelectingView::Clear() {
  // The list is emptied before the first view closes, so nothing can find a half-closed entry in
  // it.
  for (const OpenedView& entry : std::exchange(smashEntries, {})) UIManager::CloseView(entry);
}

void LevelSelectingView::OpenTags() {
  // No tag is on while they are being opened, so the group must allow that until one has been
  // selected below.
  levelSelectorsGroup->SetAllowsAllOff(true);
  for (const auto& [levelID, preset] : UIParameters().levelPresets)
    tags.Open(UIViewName::LevelSelectorTag, &levelSelectorsGroup->GetTransform(),
              LevelSelectorTagParams{levelID - 1, preset, Vec3::Up() * LevelTagOffset,
                                     levelSelectorsGroup.Get(), GlobeTransform()});
  LevelSelectorTag* played = FindTag(GlobalInfos::Get(GameDataAttribute::LastPlayLevelIndex));
  // If the last played level has no tag here, the first tag takes its place; without tags nothing
  // is selected.
  if (LevelSelectorTag* first = played ? played : tags.At(0)) first->SetFirstActive();
  levelSelectorsGroup->SetAllowsAllOff(false);
}

LevelSelectorTag* LevelSelectingView::FindTag(int levelIndex) const {
  for (LevelSelectorTag* tag : tags.All())
    if (tag->LevelIndex() == levelIndex) return tag;
  return nullptr;
}

void LevelSelectingView::UpdateSmashEntries() {
  // The model's callback stays registered after closing and must not open entries then.
  if (IsClosed()) return;
  const ArrayBindableObject<int>& states = *levelOverviewInfoVM->SmashEntryState.Value();
  const auto& roots = UIParameters().samshEntryRoot;
  // Limits the entries to chapters that have both a root and a state: 3 roots and 5 states give 3.
  smashEntries.resize(std::min(roots.size(), static_cast<size_t>(states.Length())));
  for (size_t i = 0; i < smashEntries.size(); ++i) {
    if (states[static_cast<int>(i)] != LevelOverviewInfoVM::kRevealed)
      UIManager::CloseView(std::exchange(smashEntries[i], {}));
    else if (!smashEntries[i].IsOpen())
      smashEntries[i] = UIManager::OpenView(
          UIViewName::SmashEntryView, SmashEntryParams{roots[i], Vec3::Forward() * 0.17f, GlobeTransform()},
          {.parent = m_entryRoot});
  }
}

std::vector<GlobeMark*> LevelSelectingView::Entries() const {
  std::vector<GlobeMark*> entries;
  for (const OpenedView& entry : smashEntries)
    if (entry.IsOpen()) entries.push_back(entry.As<GlobeMark>());
  return entries;
}

void LevelSelectingView::Refresh() {
  const std::vector<GlobeMark*> entries = Entries();
  // One that has just been won comes while the globe stands still.
  if (!GlobeMark::IsViewMoving() && std::ranges::none_of(entries, &GlobeMark::IsResizing)) return;
  const auto distance =
      EventManager::Instance().DispatchUniqueEvent(CameraEvent::SphereCamera_GetScaleFactor);
  // At distance 0 the size is 1, at 1 it is farTagSize; with 0.6 for that, halfway gives 0.8. If
  // nobody answers the event, the tags get full size.
  const float size = Lerp(1, farTagSize, distance.value_or(0));
  StackMarks(entries, size);
  const std::vector<LevelSelectorTag*> all = tags.All();
  StackMarks({all.begin(), all.end()}, size);
  // After the stacking, because PlaceCard lifts the card's own tag above the others again.
  if (AutoLevelInfoPanel* card = AutoLevelInfoPanel::ShowingPanel) PlaceCard(*card);
}

// Beside its own tag, where it hides no other and no way to the hard mode.
void LevelSelectingView::PlaceCard(AutoLevelInfoPanel& card) {
  const UIRect& view = *GetComponent<UIRect>();
  const auto* own = card.GetComponentInParents<LevelSelectorTag>();
  // The card is a child of its tag and can cover the other tags only if that tag is the last
  // sibling.
  own->GetTransform().SetAsLastSibling();
  std::vector<GlobeMark*> marks = Entries();
  for (LevelSelectorTag* tag : tags.All()) marks.push_back(tag);
  std::vector<Rect> others;
  for (const GlobeMark* mark : marks)
    if (mark != own && mark->GetTransform().LocalScale().x > 0) others.push_back(mark->RectIn(view));
  const Rect screen = view.LocalRect();
  // The card shrinks with its tag: 300 wide at scale 0.6 takes up 180.
  const Vec2 place = PlaceBeside(own->RectIn(view), card.Card().Size() * own->GetTransform().LocalScale().x,
                                 {0, 0, screen.width, screen.height}, std::move(others));
  // The screen was passed with its corner at 0, so the real corner is added back: a place of (100,
  // 50) with a corner at (-960, -540) becomes (-860, -490).
  card.MoveTo(view.TransformPoint(place + screen.Min()));
}

void LevelSelectingView::OnUnlockNextLevel() {
  const auto* levels = GlobalInfos::Get(GameDataAttribute::UnlockNextLevelID);
  if (!levels || levels->empty()) return;
  // The event's list holds ids, while FindTag expects the index, one less. A level without a tag
  // is skipped.
  LevelSelector::Instance().UnlockNewLevel({levels->begin(), levels->end()}, [this](int levelID) {
    if (LevelSelectorTag* tag = FindTag(levelID - 1)) tag->Unlock();
  });
}

}  // namespace game
