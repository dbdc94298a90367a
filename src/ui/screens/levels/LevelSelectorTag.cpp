/*
 * Shows a level's state on its tag and turns a selection into either an open panel or an unfolded
 * card. The view model's values drive the lock, the texts and the background; changes that affect
 * visibility set m_isStale, so that Refresh acts even if the globe stands still. The toggle is the
 * common entry for taps and for the game: firstInit tells onToggleChanged which of the two it was.
 * Tags share AutoLevelInfoPanel::ShowingPanel and hide the card found there before they unfold
 * their own.
 */
#include "ui/screens/levels/LevelSelectorTag.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "ui/Medals.h"
#include "ui/PlaceBeside.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/levels/LevelInfoPanelV2.h"

namespace game {

REGISTER_CLASS(LevelSelectorTag)

LevelSelectorTag::TagStatus LevelSelectorTag::StatusOf(int levelID, bool isSmash) {
  // A mode that is not open counts as 0 candies, whatever is stored for it.
  const auto kept = [=](LevelMode mode) {
    return GameDataTool::IsLevelOpened(levelID, mode) ? GameDataTool::GetCandyCount(mode, levelID) : 0;
  };
  const auto isFull = [&](LevelMode mode) {
    // The first test keeps a level without candies from counting as full through 0 == 0.
    return kept(mode) > 0 && kept(mode) == LevelInfoTableExtension::GetMaxCandy(levelID);
  };
  if (isSmash) return isFull(LevelMode::Hard) ? TagStatus::Perfect : TagStatus::Normal;
  if (kept(LevelMode::Easy) <= 0) return TagStatus::Normal;
  // The number of full modes is the enum value, so the order Normal, Prefer, Perfect matters. With
  // a maximum of 3, Easy 3 and Normal 2 add up to 1, which is Prefer.
  return static_cast<TagStatus>(isFull(LevelMode::Easy) + isFull(LevelMode::Normal));
}

void LevelSelectorTag::InitOnce() {
  LevelDetailInfoVM& level = levelDetailVM;
  toggle->Changed().Add({this, &LevelSelectorTag::onToggleChanged});
  BindActiveFrom(toggle->Owner(), level.IsLevelOpen);
  BindActiveFrom(*m_lock, level.IsLevelOpen, true);
  BindValueFrom(m_number, level.LevelIDText);
  BindValueFrom(m_candies, level.LevelCandyText);
  m_candies->Owner().SetActive(false);  // the hidden level has none
  level.MaxHealth.OnValueChanged(this,
                                 [this](int, int candies) { m_candies->Owner().SetActive(candies > 0); });
  level.IsLevelOpen.OnValueChanged(this, &LevelSelectorTag::onOpenStateChanged);
  level.NormalModePassed.OnValueChanged(this, &LevelSelectorTag::OnModePassed);
  level.IsHardMode.OnValueChanged(this, &LevelSelectorTag::OnModePassed);
}

void LevelSelectorTag::Init() {
  const Params& tag = UIParameters();
  Owner().SetName(Format("LevelSelectorTag_{0}", tag.levelIndex + 1));
  m_subscriptions.Add<UIEvent::SelectLevel>({this, &LevelSelectorTag::OnSelectLevel});
  toggle->SetGroup(tag.group);
  // Opened before Describe, whose changes can reach OnModePassed and look for this card.
  _autoView.Open(UIViewName::AutoLevelInfo, m_autoPanelRoot)->HidePage(0);
  levelDetailVM->Describe(tag.levelIndex);
  // Called directly too, because a reused tag whose values stay the same gets no notice.
  OnModePassed();
  // IsListed reads IsHardMode, so this has to follow Describe.
  Follow(tag.target, tag.offset, tag.FollowSphere, IsListed());
}

void LevelSelectorTag::Clear() {
  // Leaves the group first, since the group insists on one toggle being on and could keep this one
  // from going off.
  toggle->SetGroup(nullptr);
  toggle->SetIsOn(false);
}

// What stands there is about as high as its label.
Rect LevelSelectorTag::RectIn(const UIRect& view) const {
  Rect rect = RectWithin(view, *toggle->GetComponent<UIRect>());
  rect.height *= 2;
  return rect;
}

bool LevelSelectorTag::IsListed() const {
  const int id = LevelIndex() + 1;
  // A level without generator data for the present mode gets no tag at all. Otherwise the hard
  // look lists locked levels too, while the story lists the first level and those already open.
  if (!LevelManager::HasGeneratorInfo(id, LevelManager::Instance().CurrentLevelMode)) return false;
  return levelDetailVM->IsHardMode.Value() || LevelIndex() == 0 ||
         GameDataTool::IsLevelOpened(id, LevelMode::Easy);
}

void LevelSelectorTag::Refresh() {
  TrackingView::Refresh();
  // The order counts: a closed tag returns before the exchange and keeps its mark, while an open
  // one clears it even when the globe is moving.
  if (IsClosed() || !FollowSphere || (!std::exchange(m_isStale, false) && !IsViewMoving())) return;
  const bool isSeen = FacesCamera() && IsListed();
  Resize(isSeen);
  if (isSeen && levelDetailVM->IsLevelOpen.Value()) FollowMiddle();
}

void LevelSelectorTag::FollowMiddle() {
  AutoLevelInfoPanel* panel = _autoView.At(0);
  if (!panel) return;
  const Vec2 screen = UIManager::GetReferenceResolution(UIViewType::PopupWnd);
  const Vec2 place = GetTransform().Position().XY() - windowCentre;
  // The middle reaches 20 percent of the width and 10 percent of the height to each side of
  // windowCentre: 384 and 108 at 1920 by 1080.
  const bool isInMiddle = std::abs(place.x) < 0.2f * screen.x && std::abs(place.y) < 0.1f * screen.y;
  AutoLevelInfoPanel* shown = AutoLevelInfoPanel::ShowingPanel;
  if (shown == panel) {
    if (!isInMiddle) panel->HidePage(0.1f);
    return;
  }
  // Of several in the middle, the selected one has the right of way.
  if (!isInMiddle || (shown && !toggle->IsOn())) return;
  if (shown) shown->HidePage(0.1f);
  panel->ShowPage(LevelIndex(), LevelManager::Instance().CurrentLevelMode);
}

void LevelSelectorTag::OnModePassed() {
  const TagStatus status =
      StatusOf(LevelIndex() + 1, LevelManager::Instance().CurrentLevelMode == LevelMode::Hard);
  m_normalBg->SetActive(status == TagStatus::Normal);
  m_preferBg->SetActive(status == TagStatus::Prefer);
  m_perfectBg->SetActive(status == TagStatus::Perfect);
  if (AutoLevelInfoPanel* panel = _autoView.At(0)) panel->HidePage(0);  // it shows the other look's medals
  m_isStale = true;
}

void LevelSelectorTag::SetFirstActive() {
  // Makes onToggleChanged skip the click sound and the panel, and unfold the card instead.
  firstInit = true;
  toggle->SetIsOn(true);
  firstInit = false;
}

// The second argument asks for a silent switch: the caller is already opening the panel, and a
// notice would lead back to TurnToAndOpen.
void LevelSelectorTag::MarkSelected() { toggle->SetIsOn(true, false); }

void LevelSelectorTag::onToggleChanged(bool isOn) {
  // Going off, for instance because another tag was chosen, needs no answer.
  if (!isOn) return;
  if (!firstInit) {
    AudioManager::Instance().PlayAudio(AudioType::ui_click_start);
    return LevelInfoPanelV2::TurnToAndOpen(LevelIndex() + 1, "Map");
  }
  if (AutoLevelInfoPanel::ShowingPanel) AutoLevelInfoPanel::ShowingPanel->HidePage(0);
  // A locked level unfolds no card, but the camera is still reset.
  if (AutoLevelInfoPanel* panel = _autoView.At(0); panel && levelDetailVM->IsLevelOpen.Value())
    panel->ShowPage(LevelIndex(), LevelManager::Instance().CurrentLevelMode);
  EventManager::Instance().DispatchEvent(CameraEvent::SphereCamera_Reset, true);
}

void LevelSelectorTag::onOpenStateChanged() {
  m_isStale = true;
  // A locked level must not stay selected.
  if (!levelDetailVM->IsLevelOpen.Value()) toggle->SetIsOn(false);
}

// As a tap on the tag: a toggle that is on already stays on, and says so once.
void LevelSelectorTag::OnSelectLevel(const UIEvent::SelectLevel& event) {
  if (event.levelID != LevelIndex()) return;
  toggle->SetIsOn(false);
  toggle->SetIsOn(true);
}

void LevelSelectorTag::Unlock() {
  // Must come first: SetFirstActive unfolds the card only if IsLevelOpen already holds the new
  // state.
  levelDetailVM->UpdateViewValues();
  SetFirstActive();
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(LevelIndex() + 1);
  if (level && level->PassSetting == "EasterEgg")
    UIManager::EnqueuePopupWindow(UIManager::kGlobeQueue, UIViewName::UnlockNewGameView);
}

}  // namespace game
