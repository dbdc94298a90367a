#include "ui/ingame/placing/TrapOperationView.h"

#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "core/UIViewName.h"
#include "core/events/TrapEvent.h"
#include "core/events/TutorialEvent.h"
#include "fx/VibrationManager.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/OperatorMaskEnum.h"
#include "savedata/GameDataTool.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "tutorial/TutorialLevelLogic.h"
#include "ui/UIAnimation.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/trapinfo/TrapUpgradeInfoView.h"

namespace game {

REGISTER_CLASS(TrapOperationVM)
REGISTER_CLASS(TrapOperationView)

void TrapOperationVM::UpdateInfo(TrapBase& trap, bool IsTutorial) {
  TrapManager& traps = TrapManager::Instance();
  CurrTrap = &trap;
  HasNextLevel = TrapInfoConfigManager::Instance().GetConfig(trap.Info->BaseInfo.NextLevelID) != nullptr;
  UpgradePrice = IsTutorial || !HasNextLevel ? 0 : traps.GetTrapUpgradePrice(trap);
  SellPrice = traps.GetTrapSellPrice(trap);
  UpdateProperties();
}

void TrapOperationVM::UpdateProperties() {
  if (!CurrTrap) return;
  CanUpgrade = HasNextLevel && GlobalInfos::Get<int>(LevelLogicAttribute::Coins) >= UpgradePrice.Value();
  ReplaceCDRatio = CurrTrap->ReplaceCDShare();
  ReplaceCD = CurrTrap->CheckMove() ? Format("{0}s", std::ceil(CurrTrap->ReplaceCD)) : "";
  AutoAttackBtnColor = CurrTrap->IsAutoAttack() ? Color{1, 0.8784314f, 0.3960785f, 1} : Color{};
}

void TrapOperationView::InitOnce() {
  BindFilledFrom(m_replaceCD, trapOperationVM->ReplaceCDRatio);
  BindValueFrom(replaceCDText, trapOperationVM->ReplaceCD);
  BindValueFrom(sellPriceText, trapOperationVM->SellPrice, [](int price) { return Format("+{0}", price); });
  BindValueFrom(upgradePriceText, trapOperationVM->UpgradePrice);
  BindColorFrom(m_autoAttack, trapOperationVM->AutoAttackBtnColor);
  originPriceColor = upgradePriceText->GetColor();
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
  target = &trap->GetTransform();
  trapOperationVM->UpdateInfo(*trap, UIParameters().isTutorial);
  if (!TrapInfoConfigManager::Instance().GetBaseConfig(trap->ID())->detailInfoDatas.empty())
    m_info = UIManager::OpenView(UIViewName::TrapUpgradeInfoView,
                                 TrapUpgradeInfoView::Params{.trapbase = trap}, {.parent = top});
  UIManager::BringViewToTop(*this);
  Refresh();
  ShowTutorialPointers();
}

TrapBase* TrapOperationView::FilterTrapBase(const std::vector<Ref<TrapBase>>& traps) {
  std::vector<TrapBase*> standing;
  for (TrapBase* trap : traps)
    if (trap && !trap->IsDestroy()) standing.push_back(trap);
  if (standing.empty()) return nullptr;
  auto next = std::ranges::find_if(
      standing, [this](TrapBase* trap) { return !ViewMemory.contains(trap->InstanceId()); });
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
  upgradeBtn->SetInteractable(trapOperationVM->CanUpgrade);
  upgradePriceText->SetColor(trapOperationVM->CanUpgrade ? originPriceColor : Color_CoinNotEnough);
  moveBtn->SetInteractable(trapOperationVM->ReplaceCDRatio.Value() < 0.0001f && trap->CheckMove());
  replaceCDText->Owner().SetActive(!moveBtn->Interactable());
  UpdateButtonStatus(*trap);
  Place();
}

void TrapOperationView::UpdateButtonStatus(const TrapBase& trap) {
  const auto offers = [&](OperatorMaskEnum allowed, TrapOperation forbidden) {
    return (LevelManager::Instance().TrapOperatorMask & static_cast<int>(allowed)) &&
           !EnumExt::Contains(trap.OperationMask, forbidden);
  };
  upgradeBtn->Owner().SetActive(offers(OperatorMaskEnum::upgrade, TrapOperation::Upgrade) &&
                                trapOperationVM->HasNextLevel);
  sellBtn->Owner().SetActive(offers(OperatorMaskEnum::sell, TrapOperation::Sell));
  moveBtn->Owner().SetActive(offers(OperatorMaskEnum::move, TrapOperation::Move));
  autoAttackBtn->Owner().SetActive(offers(OperatorMaskEnum::autoAttack, TrapOperation::AutoAttack) &&
                                   trap.Info->IsAutoAttack && GameDataTool::HasData() &&
                                   GameDataTool::IsUnlockAutoAttack());
}

// Around the trap as far as the screen allows, with the information on the side that has more room.
void TrapOperationView::Place() {
  constexpr float kEdge = 16;
  UpdateViewPosition();
  UIRect& rect = *GetComponent<UIRect>();
  ViewMotions::KeepOnScreen(rect, kEdge);
  if (!m_info.IsOpen()) return;
  UIRect& sheet = m_info.As<TrapUpgradeInfoView>()->Sheet();
  const float side = rect.Position().x > 0 ? -1 : 1;
  sheet.SetAnchoredPosition({side * (rect.Size().x + sheet.Size().x) / 2, 0});
  ViewMotions::KeepOnScreen(sheet, kEdge);
}

void TrapOperationView::ShowTutorialPointers() {
  auto& bus = EventManager_::Instance();
  const auto* lesson = dynamic_cast<const TutorialLevelLogic*>(LevelManager::Instance().Logic.get());
  if (lesson) bus.DispatchEvent<TrapEvent::TrapOperate>();
  const int mask = lesson ? lesson->TutorialPointerMask : 0;
  const std::pair<Button*, int> bits[] = {{moveBtn, 0}, {upgradeBtn, 2}, {autoAttackBtn, 3}, {sellBtn, 4}};
  for (const auto& [button, bit] : bits)
    if (auto* arrow = Get<SceneObject>(&button->GetTransform(), "Arrow")) arrow->SetActive(mask >> bit & 1);
  bus.DispatchEvent<TutorialEvent::OnOperateTrap>();
}

Routine TrapOperationView::ShowAnimation() { return UIAnimation::Scale(true, Vec3::One(), &GetTransform()); }
Routine TrapOperationView::HideAnimation() { return UIAnimation::Scale(false, Vec3::One(), &GetTransform()); }

void TrapOperationView::PreClear() {
  TrapBase* trap = std::exchange(trapOperationVM->CurrTrap, nullptr);
  if (trap && !trap->IsDestroy()) trap->UnSelected();
}

void TrapOperationView::Clear() { UIManager::CloseView(std::exchange(m_info, {})); }

// Buttons

void TrapOperationView::Upgrade(TrapBase& trap) {
  VibrationManager::Vibrate(VibrateType::Medium);
  trap.Upgrade(trapOperationVM->UpgradePrice.Value());
  CloseSelf();
}

void TrapOperationView::Sell(TrapBase& trap) {
  trap.Sell(trapOperationVM->SellPrice.Value());
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapSell{.trap = &trap});
  CloseSelf();
}

void TrapOperationView::Move(TrapBase& trap) {
  if (!trap.Move()) return;
  VibrationManager::Vibrate(VibrateType::Medium);
  AudioManager::Instance().PlayClickCommonAudio();
  CloseSelf();
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapMoving{.trap = &trap});
}

void TrapOperationView::ToggleAutoAttack(TrapBase& trap) {
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapAutoAttack{.trap = &trap});
  AudioManager::Instance().PlayClickCommonAudio();
  trap.ToggleAutoAttackState();
}

}  // namespace game
