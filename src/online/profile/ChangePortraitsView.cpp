/*
 * Shows the portraits of the config table in reused cells and sends the chosen id to the server. A
 * tap dispatches a PortraitClick that this view also receives; the handler stores the id and
 * refreshes the list, which moves the mark. While the server's answer is awaited, m_waitFlag swaps
 * the button's label for the waiting sign.
 */
#include "online/profile/ChangePortraitsView.h"

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "core/EventManager_.h"
#include "engine/interface/RecyclingList.h"
#include "engine/interface/WidgetGroup.h"
#include "online/AccountManager.h"
#include "online/ServerError.h"
#include "online/profile/AvatarView.h"
#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(ChangePortraitsView)

void ChangePortraitsView::InitOnce() {
  for (const AvatarConfig& portrait : CfgManager::GetTable<AvatarConfigTable>())
    m_avatarIDList.push_back(portrait.ID);
  m_list->SetCells([this](UIRect& group) -> SceneObject& { return Copy(*m_cell, &group); },
                   {this, &ChangePortraitsView::ShowPortrait});
  m_list->SetCount(m_avatarIDList.size());
  OnClick(m_confirm, [this] { OnConfirmBtnClick(this); });
  BindActiveFrom(m_label, m_waitFlag, true);
  BindActiveFrom(m_waiting, m_waitFlag);
}

void ChangePortraitsView::Init() {
  m_subscriptions.Add<UIEvent::PortraitClick>({this, &ChangePortraitsView::OnSeleteItem});
  selectedIndex.reset();
  m_list->Refresh();
}

// Cells go from portrait to portrait, so the mark is set with the picture.
void ChangePortraitsView::ShowPortrait(size_t index, SceneObject& cell) {
  // The index is a place in the list, not an id: with ids 3 and 7 in the table, index 1 shows
  // portrait 7.
  const int id = m_avatarIDList[index];
  cell.SetActive(true);
  cell.SetName(Format("Portrait{0}", id));
  Get<Image>(&cell.GetTransform(), "Icon")->SetSprite(AvatarView::SpriteOf(id));
  // An empty selectedIndex equals no id, so nothing is marked before the first tap.
  Get<SceneObject>(&cell.GetTransform(), "Select")->SetActive(id == selectedIndex);
  // A reused cell still has the handler of its former portrait; without clearing, one tap would
  // dispatch both ids.
  OnClick(ClearEvents(*cell.Get<Button>()),
          [id] { EventManager_::Instance().DispatchEvent(UIEvent::PortraitClick{id}); });
}

void ChangePortraitsView::OnSeleteItem(const UIEvent::PortraitClick& event) {
  selectedIndex = event.index;
  m_list->Refresh();
}

Task<> ChangePortraitsView::OnConfirmBtnClick(Ref<ChangePortraitsView> self) {
  // A second click during a request ends here and sends nothing.
  if (self->m_waitFlag.Value()) co_return;
  self->m_waitFlag = true;
  auto& account = AccountManager::Instance();
  // Without a tap, the account's present portrait is sent again.
  const int result = co_await account.SetAvatar(self->selectedIndex.value_or(account.Avatar));
  if (!self) co_return;
  self->m_waitFlag = false;
  if (result == ServerError::SUCCESS)
    self->CloseSelf();
  else
    UIUtilities::ShowTip(ServerError::ToErrorString(result));
}

Routine ChangePortraitsView::ShowAnimation() { co_await UIAnimation::ZoomIn(m_root, 0.7f, 0.25f); }
Routine ChangePortraitsView::HideAnimation() { co_await UIAnimation::ZoomOut(m_root, 0.7f, 0.2f); }

}  // namespace game
