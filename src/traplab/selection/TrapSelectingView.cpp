/*
 * Lets the player fill the slots with traps from a grid of cards. InitOnce opens one TrapCard2 for
 * each listed trap that has a config; every Init then resets, unlocks and sorts those cards and
 * fills the slots, and goes straight on to Rush when all usable traps fit. A click on a card comes
 * back through OnCardClick, which moves the trap in or out, while trapCardsInSlot holds the
 * choice. Clicks also send an event that brings the trap's text and skills into the information
 * area. Rush closes the view and sends the choice out.
 */
#include "traplab/selection/TrapSelectingView.h"

#include "config/CfgManager.h"
#include "core/MathExt.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "core/events/TrapEvent.h"
#include "core/events/ui/TrapSelecting.h"
#include "engine/input/Input.h"
#include "engine/interface/PointerModule.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/AdditionalConfigManager.h"
#include "savedata/GameDataTool.h"
#include "story/cameras/CameraController.h"
#include "traplab/LabCatalogue.h"
#include "traplab/TrapSkillItemView.h"
#include "traplab/selection/TrapCard2.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/LevelExits.h"
#include "ui/ingame/placing/TrapCard.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(TrapSelectingView)

namespace {

// Local heights of the card panel: where it rests when seen, and where it goes for the look at the
// map.
constexpr float kPanelShownY = 479, kPanelAwayY = 1296;

// The "Ground" tab has no test of its own and falls through to the last line, which takes in the
// traps on water too. A water trap thus appears under "Ground" and "Total".
bool IsOnTab(TrapType type, std::string_view tab) {
  if (tab == "Wall") return EnumExt::Contains(type, TrapType::OnWall);
  if (tab == "Replace") return EnumExt::Contains(type, TrapType::Replace);
  if (tab == "Sky") return EnumExt::Contains(type, TrapType::Sky);
  return tab == "Total" || SiteOf(type) == TrapSite::Ground || SiteOf(type) == TrapSite::Water;
}

bool IsAmong(const std::vector<int>& ids, int id) { return std::ranges::count(ids, id) > 0; }

}  // namespace

// Making it

void TrapSelectingView::InitOnce() {
  OpenCards();
  BindTabs();
  BindInfo();
  BindValueFrom(m_coins, m_levelVM->Coins);
}

void TrapSelectingView::OpenCards() {
  for (const TrapInfo& row : CfgManager::GetTable<TrapInfoTable>()) {
    if (!LabCatalogue::IsListed(row)) continue;
    const auto config = TrapInfoConfigManager::Instance().GetConfig(row.ID, false);
    if (!config) continue;
    // The id is copied into the callback, as the row is only the loop's. The result goes back to
    // the card, where false takes the selection mark off again.
    const auto clicked = [this, id = row.ID](bool isSelected) { return OnCardClick(id, isSelected); };
    trapCards[row.ID] = UIManager::OpenView<TrapCard2>(
        {.trapInfo = config, .btnClickCallback = clicked, .showLevel = true}, {.parent = m_cardList});
  }
}

// Null for a trap without a card, which can happen for ids that come from the parameters. Ids
// taken from trapCards have one.
TrapCard2* TrapSelectingView::CardOf(int trapID) const {
  const OpenedView* card = trapCards.Find(trapID);
  return card ? card->As<TrapCard2>() : nullptr;
}

void TrapSelectingView::BindTabs() {
  for (const std::string tab : {"Total", "Ground", "Wall", "Replace", "Sky"}) {
    Get<Toggle>(m_tabs, "Toggle-" + tab)->Changed().Add([this, tab](bool isOn) {
      AudioManager::Instance().PlayClickCommonAudio();
      // Switching tabs tells both toggles. Only the one going on may set the cards, or the one
      // going off would filter by the tab just left.
      if (!isOn) return;
      for (const auto& [id, card] : trapCards) card->Owner().SetActive(IsOnTab(CardOf(id)->TrapType(), tab));
    });
  }
}

void TrapSelectingView::BindInfo() {
  BindValueFrom(m_name, m_trapVM->TrapName);
  BindValueFrom(m_type, m_trapVM->Type);
  BindValueFrom(m_description, m_trapVM->TrapDescription);
  BindSpriteFrom(m_typeIcon, m_trapVM->TypeIcon);
  BindSpriteFrom(m_icon, m_trapVM->Icon);
  BindValueFrom(m_skillName, m_skillVM->SkillName);
  BindValueFrom(m_skillText, m_skillVM->SkillContent);
  // The flag shows either the trap's own text or the skill's: this binding is reversed, the next
  // one isn't.
  BindActiveFrom(*m_contents, IsSelectedSkill, true);
  BindActiveFrom(*m_skillInfo, IsSelectedSkill);
}

// Opening

void TrapSelectingView::Show() {
  IUIView::Show();
  if (IsClosed() || m_camera) return;
  // These handlers last until Hide clears them. TrapCard2 sends the second event on every click,
  // whether or not the trap then gets a slot.
  m_whileSeen.Add<UIEvent::OnTrapCardInfoShow>({this, &TrapSelectingView::OnTrapCardInfoShow});
  m_whileSeen.Add<UIEvent::TrapSelectingView_ShowTrapInfo>(
      [this](const auto& event) { ShowTrapInfo(event.trapinfoConfig->BaseInfo.ID); });
  m_camera = CameraController::Instance().HoldCamera(false);
  UIUtilities::ForgetPress();  // a tap on the map hides the traps
}

void TrapSelectingView::Hide() {
  IUIView::Hide();
  m_whileSeen.Clear();
  m_camera.Release();
}

void TrapSelectingView::Init() {
  const Params& choice = UIParameters();
  // Starts as if in preview with the panel away, so that the toggle below turns it round and
  // slides the cards in.
  isPreview = true;
  TransformExt::SetLocalPositionY(m_panel->GetTransform(), kPanelAwayY);
  TogglePreview();
  m_levelVM->UpdateVM();
  if (!choice.holdTraps.empty()) ShowTrapInfo(choice.holdTraps[0]);
  m_back->GetTransform().Parent()->Owner().SetActive(choice.isShowBackBtn);
  Get<Toggle>(m_tabs, "Toggle-Total")->SetIsOn(true);
  // The order matters. UnlockCards wipes the marks and sets the locks; SortCards ranks by those
  // locks, and FillSlots takes the unlocked cards and puts the selection marks back on.
  UnlockCards();
  SortCards();
  if (!FillSlots()) return;
  EventManager_::Instance().DispatchEvent<UIEvent::TrapSelectingView_SkipSelecting>();
  Rush();
}

void TrapSelectingView::UnlockCards() {
  const Params& choice = UIParameters();
  for (const auto& [id, view] : trapCards) {
    TrapCard2& card = *CardOf(id);
    // Owning goes before lending: a trap in both lists counts as held and gets no try-use flag.
    const bool isHeld = IsAmong(choice.holdTraps, id), isLent = !isHeld && IsAmong(choice.trialTraps, id);
    // One that the level or a card has brought stays in its slot, and can be taken back into it.
    const bool isGiven = IsAmong(choice.selectedTraps, id);
    card.UpdateSelf();
    card.SetLock(!isHeld && !isLent && !isGiven);
    card.SetTryUse(isLent);
    // Only held traps are marked as banned here; AddToSlot marks any banned trap on its slot card.
    card.BanTrapTemp(isHeld && choice.bannedTraps.contains(id));
  }
}

// Lent traps first, then the player's best, then those that can still be got.
void TrapSelectingView::SortCards() {
  const Params& choice = UIParameters();
  // Ranks ascend, since the loop at the end turns the order round: locked before unlocked, then by
  // level, then by quality.
  const auto rankOf = [&](int id) {
    return std::tuple(!CardOf(id)->IsLocked(), GameDataTool::GetTrapLevel(id),
                      GameDataTool::GetTrapQuality(id));
  };
  std::vector<int> ids;
  // Locked cards that can't be got are left out. They are never moved to the front and so end up
  // behind all the others.
  for (const auto& [id, card] : trapCards)
    if (!card->As<TrapCard2>()->IsLocked() || !CfgManager::GetTable<TrapInfoTable>().GetRecord(id)->IsCantGet)
      ids.push_back(id);
  std::ranges::stable_sort(ids, {}, rankOf);
  // Lent traps are in the list already and come in a second time; the later move decides their
  // place.
  for (const int id : choice.trialTraps)
    if (CardOf(id) && CardOf(id)->CheckIsTryUse()) ids.push_back(id);
  // Each card goes in front of those before it, so the last id ends up first. Sorted ids 4, 2, 9
  // with 2 lent make 4, 2, 9, 2 and show as 2, 9, 4.
  for (const int id : ids) CardOf(id)->GetTransform().SetAsFirstSibling();
}

bool TrapSelectingView::FillSlots() {
  const Params& choice = UIParameters();
  // The map is emptied first, so the slots count as free when AddToSlot fills them again.
  for (const auto& [id, card] : std::exchange(trapCardsInSlot, {})) UIManager::CloseView(card);
  // A negative trapNum becomes 0 before the cast, which would otherwise make it huge. Asking for 8
  // with 6 places in the bar gives 6.
  limited = std::min(static_cast<size_t>(std::max(choice.trapNum, 0)), m_slotBar->ChildCount());
  for (size_t i = 0; i < m_slotBar->ChildCount(); ++i) m_slotBar->Child(i)->Owner().SetActive(i < limited);

  std::vector<int> usable;
  for (const auto& [id, card] : trapCards)
    if (!CardOf(id)->IsLocked()) usable.push_back(id);
  // With 4 usable traps and 6 slots all go in and nothing is left to choose; with 9 only the
  // preselected ones go in, and the player picks the rest.
  const bool takesAll = usable.size() <= limited;
  // The preselected traps go first to keep their order. When the rest follow, AddToSlot refuses
  // those already there.
  for (const int id : choice.selectedTraps)
    if (IsAmong(usable, id)) AddToSlot(id, true);
  if (takesAll)
    for (const int id : usable) AddToSlot(id, true);
  ShowReadiness();
  return takesAll;
}

// Slots

bool TrapSelectingView::OnCardClick(int trapID, bool isSelected) {
  // Taking a trap out is always accepted; only putting one in can fail.
  if (!isSelected) {
    RemoveFromSlot(trapID);
    return true;
  }
  if (!AddToSlot(trapID, false)) {
    UIUtilities::ShowTip("TrapSelectingView_Full");
    return false;
  }
  AudioManager::Instance().PlayClickCommonAudio();
  return true;
}

// The trap must have a card in the grid, because its selection mark is set here without a check.
// The new slot card goes into the place numbered by the present count, which works because
// RemoveFromSlot leaves no gap.
bool TrapSelectingView::AddToSlot(int trapID, bool isDelayShowUnlock) {
  if (trapCardsInSlot.size() >= limited || trapCardsInSlot.Contains(trapID)) return false;
  const OpenedView card =
      UIManager::OpenView<TrapCard>({.trapInfo = TrapInfoConfigManager::Instance().GetConfig(trapID, false),
                                     .btnClickCallback = [this, trapID](bool) { RemoveFromSlot(trapID); },
                                     .maskRoot = m_maskRoot.Get(),
                                     .isUseUnlockEffect = IsAmong(UIParameters().trialTraps, trapID),
                                     .isDelayShowUnlock = isDelayShowUnlock},
                                    {.parent = m_slotBar->Child(trapCardsInSlot.size())});
  if (UIParameters().bannedTraps.contains(trapID)) card.As<TrapCard>()->BanTrapInGame(true);
  trapCardsInSlot[trapID] = card;
  CardOf(trapID)->SetSelected(true);
  ShowReadiness();
  return true;
}

// Its place goes behind the others, which close up.
void TrapSelectingView::RemoveFromSlot(int trapID) {
  const OpenedView* card = trapCardsInSlot.Find(trapID);
  if (!card) return;
  // With 5 slots and traps a, b, c, d, taking out b moves its place to index 4. The others then
  // lie at 0 to 2, and the next trap goes to index 3.
  AudioManager::Instance().PlayClickCloseAudio();
  (*card)->GetTransform().Parent()->SetSiblingIndex(limited - 1);
  // The pointer leads into the map, so the card is closed before its entry is removed.
  UIManager::CloseView(*card);
  trapCardsInSlot.Remove(trapID);
  // Needed when the click came from the slot card, as the card in the grid hasn't heard of it.
  CardOf(trapID)->SetSelected(false);
  ShowReadiness();
}

// The ways out

void TrapSelectingView::Rush() {
  AudioManager::Instance().PlayAudio(AudioType::ui_click_start);
  // After the first press the view is closed, so a second one sends no second choice.
  if (trapCardsInSlot.empty() || IsClosed()) return;
  TrapEvent::FinishSelectingTraps choice;
  for (const auto& [id, card] : trapCardsInSlot) choice.trapIDs.push_back(id);
  // Copied before CloseSelf, so that the call at the end doesn't lean on the parameters of a
  // closed view.
  const Action completed = UIParameters().onCompleted;
  CloseSelf();
  EventManager_::Instance().DispatchEvent(choice);
  if (completed) completed();
}

// It stays open, or the level would begin while the screen is being covered.
void TrapSelectingView::Leave() {
  AudioManager::Instance().PlayClickCloseAudio();
  LevelExits::AskToLeave();
}

// Cancelling opens the pause menu and leaves the choice as it stands.
void TrapSelectingView::Cancel() { UIManager::OpenView(UIViewName::PauseMenu); }

// The look at the map

void TrapSelectingView::Refresh() {
  if (UIUtilities::CheckClick()) OnPreviewClick();
  ReadPointedCard();
}

void TrapSelectingView::OnPreviewClick() {
  AudioManager::Instance().PlayClickCommonAudio();
  TogglePreview();
}

void TrapSelectingView::TogglePreview() {
  isPreview = !isPreview;
  // The last slide away left the panel at alpha 0, so it has to be made visible before it slides
  // back.
  m_panel->SetAlpha(1);
  // In preview the panel lets the pointer through to what lies behind it.
  m_panel->SetBlocksPointer(!isPreview);
  m_previewArrow->SetLocalEulerAngles({0, 0, isPreview ? 180.0f : 0});
  SetTextAndFont(m_previewText, isPreview ? "TrapSelectingView_SeeTraps" : "TrapSelectingView_SeeMap");
  DoLocalTranslateY(m_panel->GetTransform(), isPreview ? kPanelAwayY : kPanelShownY, 0.2f,
                    isPreview ? TweenMode::Accelerated : TweenMode::Parabola)
      .SetIsUnscaleTime(true)
      .OnCompleted([this] { m_panel->SetAlpha(isPreview ? 0 : 1); });
  // An empty Hold takes the place of the old one and lets go of the camera for the look at the
  // map.
  m_camera = isPreview ? Hold() : CameraController::Instance().HoldCamera();
}

// The trap that was clicked or pointed at last

// Who rests the pointer on a card reads about its trap without taking it.
void TrapSelectingView::ReadPointedCard() {
  constexpr float kRest = 0.25f;
  const auto hits = PointerModule::HitTest(Input::PointerPosition());
  const TrapCard2* card = hits.empty() ? nullptr : hits.front()->GetComponentInParents<TrapCard2>();
  // 0 stands for no card, and a locked card counts as none.
  const int trap = card && !card->IsLocked() ? card->ID() : 0;
  // Moving to another card, or off the cards, starts the time again.
  if (std::exchange(m_pointedTrap, trap) != trap) m_pointedTime = 0;
  // Taken before the time is added, so the text opens once per rest: a frame that goes from 0.24
  // to 0.26 opens it, and the next finds it read.
  const bool wasRead = m_pointedTime >= kRest;
  m_pointedTime += Time::UnscaledDelta();
  if (trap && !wasRead && m_pointedTime >= kRest) ShowTrapInfo(trap);
}

void TrapSelectingView::ShowTrapInfo(int trapID) {
  const auto config = TrapInfoConfigManager::Instance().GetConfig(trapID, false);
  // Without a config the information of the trap before stays.
  if (!config) return;
  // A skill picked for the last trap would otherwise keep its text over the new trap's.
  selectedSkillID = 0;
  IsSelectedSkill = false;
  m_trapVM->UpdateInfo(config);
  TrapInfoDetailView::OpenRows(detailViews, *config, {.textColor = detailTextColor},
                               &m_details->GetTransform());
  m_details->SetAlpha(detailViews.Count() > 0 ? 1 : 0);
  SetSkillIcon(trapID);
}

void TrapSelectingView::SetSkillIcon(int trapID) {
  trapSkillItemView.Close();
  auto skills = GameDataTool::GetTrapSkillMsg(trapID);
  // Every trap gets three icons: one with a single skill has two empty entries added, and entries
  // past the third are cut.
  skills.resize(SKILL_SLOT_NUM);
  for (int rank = 0; const auto& skill : skills) {
    // The skill is copied, because the list is gone by the time of a click.
    const auto clicked = [this, skill](int skillID) { OnSelectSkill(skillID, *skill); };
    TrapSkillItemView* icon = trapSkillItemView.Open(UIViewName::TrapSkillItemView, m_skillRow,
                                                     TrapSkillItemView::Params{.clickAction = clicked,
                                                                               .trapID = trapID,
                                                                               .skillRank = rank++,
                                                                               .skill = skill,
                                                                               .isSkipInitSelect = true,
                                                                               .showBg = true});
    icon->GetTransform().SetLocalScale(Vec3::One() * 0.5f);
  }
}

// A second click goes back to the trap's own text.
void TrapSelectingView::OnSelectSkill(int skillID, const AdditionalPowerConfigBase& skill) {
  // Clicking 12 selects 12; 12 again gives 0 and hides the skill text, while 15 goes straight over
  // to 15.
  selectedSkillID = skillID == selectedSkillID ? 0 : skillID;
  IsSelectedSkill = selectedSkillID != 0;
  for (TrapSkillItemView* icon : trapSkillItemView.All()) icon->CancelSelect(selectedSkillID);
  m_skillVM->UpdateInfo(skill);
}

// Their glitter would shine through the information above a slot.
void TrapSelectingView::OnTrapCardInfoShow(const UIEvent::OnTrapCardInfoShow& event) {
  for (TrapSkillItemView* icon : trapSkillItemView.All())
    event.isShow ? icon->HideBorderEffect() : icon->ShowBorderEffect();
}

}  // namespace game
