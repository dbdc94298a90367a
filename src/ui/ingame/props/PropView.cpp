/*
 * Runs a prop's slot, from the press on it to the choice, use or purchase that follows. The
 * pointer handlers share m_press and m_detailView: a press held long enough opens the info bubble
 * in Refresh, a short one becomes a tap, and pulling the pointer off the slot becomes a drag. Tap
 * and drag meet in OnSelected, which turns away locked props, sends empty slots to Buy and
 * otherwise tells the owner through the parameters' delegates. The limited slot puts its own check
 * in front of that.
 */
#include "ui/ingame/props/PropView.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "core/events/ui/Props.h"
#include "engine/input/Input.h"
#include "engine/picture/ParticleSystem.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/props/BuyPropView.h"
#include "ui/ingame/props/ItemBar.h"
#include "ui/ingame/props/PropInfoView.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(PropView)
REGISTER_CLASS(LimitPropView)

void PropView::OpenChoice(ChildViews<PropView>& slots, Transform* root) {
  for (const int prop : ROIGlobalConfig::Get().PreSelectPropID) {
    // The index is taken before Open adds the slot, so the first callback keeps 0 and the second
    // 1. The list is held by reference and must outlive the callbacks.
    const auto select = [&slots, slot = slots.Count()](bool isSelected, int id) {
      slots.At(slot)->SetSelect(isSelected);
      LevelManager& levels = LevelManager::Instance();
      isSelected ? levels.AddSelectedProp(id) : levels.RemoveSelectedProp(id);
    };
    slots.Open(UIViewName::PropView, root, Params{.ID = prop, .OnSelected = select});
  }
}

void PropView::InitOnce() {
  m_vm->Count.OnValueChanged(this, [this](int, int count) { m_isEmpty = count == 0; });
  m_vm->IsLocked.OnValueChanged(
      this, [this](bool, bool isLocked) { UIUtilities::SetImageGray(*m_icon, isLocked); });
  // The callback above runs on changes, so the state the lock starts with is applied by hand.
  UIUtilities::SetImageGray(*m_icon, m_vm->IsLocked.Value());
  BindSpriteFrom(*m_icon, m_vm->Icon);
  BindValueFrom(*m_count, m_vm->Count);
  BindActiveFrom(*m_count, m_isEmpty, true);
  BindActiveFrom(*m_lock, m_vm->IsLocked);
  BindActiveFrom(*m_add, m_isEmpty, m_vm->IsLocked, true, false, true);
  PointerEventTrigger::Of(*m_background)
      .OnPointerDown([this] { m_press = PressBegin::Now(); })
      .OnPointerUp({this, &PropView::OnPointerUp})
      .OnClick({this, &PropView::OnTap})
      .OnPointerExit({this, &PropView::OnPointerExit});
  m_lasting.Add<TutorialEvent::ShowPropUnlockEffect>({this, &PropView::ShowUnlockEffect});
}

void PropView::Init() {
  m_vm->UpdateInfo(UIParameters().ID);
  SetSelect(false);
  m_lock->SetActive(m_vm->IsLocked.Value());
  Owner().SetActive(!(UIParameters().IsInGameProp && m_vm->IsLocked.Value()));
}

void PropView::SetSelect(bool isOn) {
  m_isSelected = isOn;
  m_select->SetActive(isOn);
}

SceneObject& PropView::Clone(Transform* parent) const {
  return Copy(Owner(), GetTransform().Position(), GetTransform().Rotation(), parent);
}

void PropView::ShowUnlockEffect(const TutorialEvent::ShowPropUnlockEffect& event) {
  if (!Owner().IsActive() || event.propID != UIParameters().ID) return;
  m_lock->SetActive(!event.isReady);
  if (event.isReady) m_unlockEffect->Play();
}

// The pointer

void PropView::Refresh() {
  const bool isHeld = m_press && Input::IsHeld(0) && m_press->HasLasted(CLICK_TIME_THRESHOLD);
  // An open bubble stops this from opening another in every frame of the hold.
  if (!isHeld || m_detailView.IsOpen()) return;
  const bool isInBar = GetTransform().Parent()->GetComponent<ItemBar>() != nullptr;
  m_detailView = UIManager::OpenView<PropInfoView>({UIParameters().ID, isInBar}, {.parent = m_InfoRoot});
}

void PropView::OnPointerUp() {
  // Not by the time: where frames are long, the shortest tap seems to last.
  m_isTap = m_press.has_value() && !m_detailView.IsOpen();
  // Comes after the tap is judged, because it clears both the press and the bubble.
  CloseDetail();
}

void PropView::OnTap() {
  // Using up the flag keeps one press from counting as two taps.
  if (std::exchange(m_isTap, false)) OnSelected(false);
}

void PropView::OnPointerExit() {
  // Read before CloseDetail resets m_press. With the press gone, a later pointer-up can't count as
  // a tap.
  const bool isDrag = m_press.has_value() && PointerEventTrigger::Of(*m_background).IsDraggedOff();
  CloseDetail();
  if (isDrag) OnSelected(true);
}

void PropView::CloseDetail() {
  m_press.reset();
  UIManager::CloseView(std::exchange(m_detailView, {}));
}

bool PropView::OnSelected(bool isDrag) {
  const Params slot = UIParameters();
  if (m_vm->IsLocked.Value()) {
    TellLock();
    return false;
  }
  EventManager_::Instance().DispatchEvent(UIEvent::OnClickPropView{slot.ID});
  if (m_isEmpty.Value()) {
    Buy();
    return false;
  }
  if (isDrag && slot.OnDrag) slot.OnDrag(slot.ID);
  if (isDrag) return true;
  // Only a tap flips the choice; a drag has returned by now and leaves it as it was.
  m_isSelected = !m_isSelected;
  if (slot.OnSelected) slot.OnSelected(m_isSelected, slot.ID);
  return true;
}

void PropView::TellLock() const {
  const ROIItemConfig* prop = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(UIParameters().ID);
  const LevelInfo* level =
      prop ? CfgManager::GetTable<LevelInfoTable>().GetRecord(prop->UnlockLevel) : nullptr;
  if (!level) return;
  UIUtilities::ShowTipText(
      I18NVM::TextOf("Prop_Unlock_Tip", level->ChapterAndLevel.x, level->ChapterAndLevel.y));
}

void PropView::Buy() {
  const Params slot = UIParameters();
  if (slot.OnBuyStart) slot.OnBuyStart();
  // The slot may be gone when the purchase view closes, so its parameters are copied and
  // OnBuyFinish is called either way. A prop bought during a level isn't chosen by itself.
  const Action closed = [view = OpenedView(this), slot] {
    if (slot.OnBuyFinish) slot.OnBuyFinish();
    if (view.IsOpen() && !slot.IsInGameProp) view.As<PropView>()->TakeBought();
  };
  UIManager::OpenView<BuyPropView>(
      {.FromUIName = ViewName(), .ID = slot.ID, .TitleKey = "Prop_BuyProp", .isFreeGet = true},
      {.closed = closed});
}

// Who buys it before a level wants to bring it along.
void PropView::TakeBought() {
  const Params slot = UIParameters();
  // The purchase view also closes without a purchase, and then the count is still 0. A slot that's
  // already chosen isn't reported twice.
  if (m_isSelected || GameDataTool::GetROIItemCount(slot.ID) == 0) return;
  m_isSelected = true;
  if (slot.OnSelected) slot.OnSelected(true, slot.ID);
}

// With a limit

void LimitPropView::InitOnce() {
  PropView::InitOnce();
  BindActiveFrom(*m_limitLock, m_limitVM->IsRunOut);
  BindValueFrom(*m_limit, m_limitVM->LimitCount);
}

void LimitPropView::Init() {
  PropView::Init();
  m_limitVM->UpdateInfo(UIParameters().ID);
}

// The limit is checked before lock and count, so no purchase is offered for a prop that can't be
// used again in this level.
bool LimitPropView::OnSelected(bool isDrag) {
  if (!m_limitVM->IsRunOut.Value()) return PropView::OnSelected(isDrag);
  UIUtilities::ShowTip("Prop_OnLimit");
  return false;
}

}  // namespace game
