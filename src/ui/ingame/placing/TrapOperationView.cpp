/*
 * Shows a ring of buttons around one standing trap and carries out the one that is clicked. Init
 * picks the trap and hands it to the view model, whose bound values fill the texts and the
 * cooldown image. Refresh then asks TrapActions which buttons to offer and lays out ring, buttons
 * and information sheet. The handlers go through TrapActions too, and a successful upgrade, sale
 * or move closes the view. CurrTrap links all of this: it is set in Init, emptied in PreClear, and
 * a click without it does nothing.
 */
#include "ui/ingame/placing/TrapOperationView.h"

#include "core/MathExt.h"
#include "core/UIViewName.h"
#include "core/events/TerrainEvent.h"
#include "core/events/TrapEvent.h"
#include "core/events/TutorialEvent.h"
#include "engine/picture/Camera.h"
#include "fx/VibrationManager.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "level/TrapActions.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "tutorial/TutorialLevelLogic.h"
#include "ui/UIAnimation.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/ScreenMargins.h"
#include "ui/ingame/trapinfo/TrapUpgradeInfoView.h"

namespace game {

REGISTER_CLASS(TrapOperationVM)
REGISTER_CLASS(TrapOperationView)

void TrapOperationVM::UpdateInfo(TrapBase& trap, bool IsTutorial) {
  CurrTrap = &trap;
  m_isTutorial = IsTutorial;
  UpdateProperties();
}

void TrapOperationVM::UpdateProperties() {
  // Once PreClear has emptied CurrTrap, the values stay as they were last shown.
  if (!CurrTrap) return;
  TrapManager& traps = TrapManager::Instance();
  const TrapRefusal refusal = TrapActions::CheckUpgrade(*CurrTrap, m_isTutorial);
  // Only the highest level counts as having no next one. With another refusal the price is still
  // worked out and shown.
  HasNextLevel = refusal != TrapRefusal::HighestLevel;
  CanUpgrade = refusal == TrapRefusal::None;
  // A lesson's upgrade shows 0. At the highest level the price isn't even asked for.
  UpgradePrice = m_isTutorial || !HasNextLevel ? 0 : traps.GetTrapUpgradePrice(*CurrTrap);
  SellPrice = traps.GetTrapSellPrice(*CurrTrap);
  ReplaceCDRatio = CurrTrap->ReplaceCDShare();
  // Rounded up, so that 2.1 seconds left read as 3 and the count doesn't show 0 while time
  // remains.
  ReplaceCD = CurrTrap->CheckMove() ? Format("{0}s", std::ceil(CurrTrap->ReplaceCD)) : "";
  AutoAttackBtnColor = CurrTrap->IsAutoAttack() ? Color{1, 0.8784314f, 0.3960785f, 1} : Color{};
}

void TrapOperationView::InitOnce() {
  BindFilledFrom(m_replaceCD, trapOperationVM->ReplaceCDRatio);
  BindValueFrom(replaceCDText, trapOperationVM->ReplaceCD);
  BindValueFrom(sellPriceText, trapOperationVM->SellPrice, [](int price) { return Format("+{0}", price); });
  BindValueFrom(upgradePriceText, trapOperationVM->UpgradePrice);
  BindColorFrom(m_autoAttack, trapOperationVM->AutoAttackBtnColor);
  // Has to be read before Refresh first changes the color, which it later sets back from here.
  originPriceColor = upgradePriceText->GetColor();
  // PlaceButtons counts from these homes and not from where a button is now, so repeated refreshes
  // don't add up.
  for (Button* button : {upgradeBtn.Get(), sellBtn.Get(), moveBtn.Get(), autoAttackBtn.Get()}) {
    UIRect& rect = *button->GetComponent<UIRect>();
    m_buttonHomes.emplace_back(&rect, rect.AnchoredPosition());
  }
  // The trap is looked up at the click, since the bindings are made before Init has chosen one. A
  // click on a destroyed trap is dropped.
  const auto bind = [this](Button& button, void (TrapOperationView::*act)(TrapBase&)) {
    OnClick(button, [this, act] {
      if (TrapBase* trap = trapOperationVM->CurrTrap; trap && !trap->IsDestroy()) (this->*act)(*trap);
    });
  };
  bind(upgradeBtn, &TrapOperationView::Upgrade);
  bind(sellBtn, &TrapOperationView::Sell);
  bind(moveBtn, &TrapOperationView::Move);
  bind(autoAttackBtn, &TrapOperationView::ToggleAutoAttack);
}

void TrapOperationView::Init() {
  TrapBase* trap = FilterTrapBase(UIParameters().trapList);
  if (!trap) return CloseSelf();
  trap->SetSelected();
  trap->ShowAttackArea(true);
  target = &trap->Shown();
  // Must come before Refresh, which closes the view when CurrTrap is empty.
  trapOperationVM->UpdateInfo(*trap, UIParameters().isTutorial);
  // Opened before Refresh, so that Place can lay the sheet out at once. A trap without detail data
  // gets no sheet.
  if (!TrapInfoConfigManager::Instance().GetBaseConfig(trap->ID())->detailInfoDatas.empty())
    m_info = UIManager::OpenView<TrapUpgradeInfoView>({.trapbase = trap}, {.parent = top});
  UIManager::BringViewToTop(*this);
  Refresh();
  ShowTutorialPointers();
}

// Lets repeated taps on overlapping traps go through them in turn. With traps 5 and 8 the first
// tap gives 5 and the second 8; the third finds both in ViewMemory, clears it and gives 5 again.
TrapBase* TrapOperationView::FilterTrapBase(const std::vector<Ref<TrapBase>>& traps) {
  std::vector<TrapBase*> standing;
  for (TrapBase* trap : traps)
    if (trap && !trap->IsDestroy()) standing.push_back(trap);
  if (standing.empty()) return nullptr;
  std::set<int> offered;
  for (const TrapBase* trap : standing) offered.insert(trap->InstanceId());
  // The exchange stores the new ids and returns the old ones to compare. As these are sets, the
  // order of the list doesn't matter, but one trap more or less starts the round anew.
  if (std::exchange(m_offered, offered) != offered) ViewMemory.clear();
  auto next = std::ranges::find_if(
      standing, [this](TrapBase* trap) { return !ViewMemory.contains(trap->InstanceId()); });
  // Everyone has had a turn. The first one exists, because an empty list has returned above.
  if (next == standing.end()) {
    ViewMemory.clear();
    next = standing.begin();
  }
  ViewMemory.insert((*next)->InstanceId());
  return *next;
}

void TrapOperationView::Refresh() {
  TrapBase* trap = trapOperationVM->CurrTrap;
  if (!trap || trap->IsDestroy()) return CloseSelf();
  UpdateButtonStatus(*trap);
  upgradePriceText->SetColor(trapOperationVM->CanUpgrade ? originPriceColor : Color_CoinNotEnough);
  // Reads what UpdateButtonStatus has just set, so it has to come after it.
  replaceCDText->Owner().SetActive(!moveBtn->Interactable());
  Place();
}

// What will never be possible isn't offered at all.
void TrapOperationView::UpdateButtonStatus(TrapBase& trap) {
  // Any refusal but these two leaves the button in view, only not clickable.
  const auto offer = [](Button& button, TrapRefusal refusal) {
    button.Owner().SetActive(refusal != TrapRefusal::Forbidden && refusal != TrapRefusal::HighestLevel);
    button.SetInteractable(refusal == TrapRefusal::None);
  };
  offer(upgradeBtn, TrapActions::CheckUpgrade(trap, UIParameters().isTutorial));
  offer(sellBtn, TrapActions::CheckSell(trap));
  offer(moveBtn, TrapActions::CheckMove(trap));
  offer(autoAttackBtn, TrapActions::CheckAutoAttack(trap));
  // Without a single button the ring goes as well. Place looks at this to decide how close the
  // sheet may come.
  m_ring->SetActive(
      std::ranges::any_of(std::initializer_list<Button*>{upgradeBtn, sellBtn, moveBtn, autoAttackBtn},
                          [](const Button* button) { return button->Owner().IsActiveSelf(); }));
}

// Around the trap as far as the screen allows, with the information on the side that has more room. The ring
// stays around the trap in any case.
void TrapOperationView::Place() {
  constexpr float kEdge = 16, kTrap = 160;
  UpdateViewPosition();
  UIRect& rect = *GetComponent<UIRect>();
  // Taken before KeepOnScreen may shift the view, so that the ring can be put back around the
  // trap.
  const Vec3 trap = rect.Position();
  ViewMotions::KeepOnScreen(rect, kEdge);
  m_ring->GetTransform().SetPosition(trap);
  PlaceButtons();
  if (!m_info.IsOpen()) return;
  UIRect& sheet = m_info.As<TrapUpgradeInfoView>()->Sheet();
  // Right of the middle the sheet goes to the left, otherwise to the right.
  const float side = rect.Position().x > 0 ? -1 : 1;
  const float between = m_ring->IsActive() ? rect.Size().x : kTrap;  // without a ring it is close to its trap
  // Half of both widths together: a ring view 400 wide and a sheet 300 wide give an offset of 350.
  sheet.SetAnchoredPosition({side * (between + sheet.Size().x) / 2, 0});
  ViewMotions::KeepOnScreen(sheet, kEdge, kUpperBar - kEdge);
}

// Just below the level's upper buttons all of them move down, so that each is found where it always is.
void TrapOperationView::PlaceButtons() {
  constexpr float kAbove = 200;
  // Place calls this after KeepOnScreen, because the height has to be the view's final one.
  const float place = GetTransform().Position().y - UIManager::UICamera().GetTransform().Position().y;
  const float room = UIManager::UICamera().Reach(1).y - kUpperBar - place;
  // With 150 of room the buttons go down by 50; with 200 or more the offset is 0 and they stay at
  // home.
  for (const auto& [button, home] : m_buttonHomes)
    button->SetAnchoredPosition(home + Vec2{0, std::min(0.0f, room - kAbove)});
}

void TrapOperationView::ShowTutorialPointers() {
  auto& bus = EventManager_::Instance();
  const auto* lesson = dynamic_cast<const TutorialLevelLogic*>(LevelManager::Instance().Logic.get());
  if (lesson) bus.DispatchEvent<TrapEvent::TrapOperate>();
  // Outside a lesson the mask is 0, which switches off arrows left from an earlier one. It is read
  // after TrapOperate has gone out; keep that order in case a lesson sets it in answer.
  const int mask = lesson ? lesson->TutorialPointerMask : 0;
  // The second number is the bit in the mask: a mask of 4 shows only the arrow at the upgrade
  // button, one of 5 also that at the move button.
  const std::pair<Button*, int> bits[] = {{moveBtn, 0}, {upgradeBtn, 2}, {autoAttackBtn, 3}, {sellBtn, 4}};
  for (const auto& [button, bit] : bits)
    if (auto* arrow = Get<SceneObject>(&button->GetTransform(), "Arrow")) arrow->SetActive(mask >> bit & 1);
  bus.DispatchEvent<TutorialEvent::OnOperateTrap>();
}

Routine TrapOperationView::ShowAnimation() { return UIAnimation::Scale(true, Vec3::One(), &GetTransform()); }
Routine TrapOperationView::HideAnimation() { return UIAnimation::Scale(false, Vec3::One(), &GetTransform()); }

void TrapOperationView::PreClear() {
  // Emptied first, so that from here on clicks and UpdateProperties find no trap to work on.
  TrapBase* trap = std::exchange(trapOperationVM->CurrTrap, nullptr);
  if (trap && !trap->IsDestroy()) trap->UnSelected();
  // A trap in hand shows its own reach by now.
  if (!UIManager::FindOpen(UIViewName::TrapControl))
    EventManager_::Instance().DispatchUniqueEvent<TerrainEvent::HideTrapAttackArea>();
}

// The handle is emptied along with closing, so a next trap without details doesn't find an old
// sheet in Place.
void TrapOperationView::Clear() { UIManager::CloseView(std::exchange(m_info, {})); }

// Buttons

void TrapOperationView::Upgrade(TrapBase& trap) {
  // When refused, the menu stays open and nothing vibrates.
  if (!TrapActions::Upgrade(trap, UIParameters().isTutorial)) return;
  VibrationManager::Vibrate(VibrateType::Medium);
  CloseSelf();
}

void TrapOperationView::Sell(TrapBase& trap) {
  if (TrapActions::Sell(trap)) CloseSelf();
}

void TrapOperationView::Move(TrapBase& trap) {
  if (!TrapActions::Move(trap)) return;
  VibrationManager::Vibrate(VibrateType::Medium);
  AudioManager::Instance().PlayClickCommonAudio();
  CloseSelf();
}

void TrapOperationView::ToggleAutoAttack(TrapBase& trap) {
  // The menu stays open here. The tip reads the state after the switch, so it names the new one.
  if (!TrapActions::ToggleAutoAttack(trap)) return;
  AudioManager::Instance().PlayClickCommonAudio();
  UIUtilities::ShowTip(trap.IsAutoAttack() ? "Trap_AutoAttack_On" : "Trap_AutoAttack_Off");
}

}  // namespace game
