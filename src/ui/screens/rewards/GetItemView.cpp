#include "ui/screens/rewards/GetItemView.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "core/UIViewName.h"
#include "engine/base/Text.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "fx/sound/AudioManager.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(GetItemView)
REGISTER_CLASS(GetItemSItemView)

void GetItemView::Init() {
  DimmingView::Init();
  AudioManager::Instance().PlayAudio(AudioType::get_item);
  const Params& reward = UIParameters();
  SetUsingFont(m_notice).SetText(reward.Notice);
  for (const auto& [id, count] : reward.m_ItemInfoDic) {
    const GetItemSItemView::Params item{.itemID = id, .itemCount = count, .itemScale = reward.ItemScale};
    m_parts.push_back(UIManager::OpenView(UIViewName::GetItemSItemView, item, {.parent = m_bottom}));
  }
  if (reward.ShowTranslatedInfo)
    m_parts.push_back(UIManager::OpenView("TranslatedCoinTip", {.parent = m_tipRoot}));
}

void GetItemView::Clear() {
  if (const Action closed = UIParameters().callBack) closed();
  for (const OpenedView& part : std::exchange(m_parts, {})) UIManager::CloseView(part);
  DimmingView::Clear();
}

void GetItemSItemView::Init() {
  const Params& item = UIParameters();
  m_count->SetText(ToText(item.itemCount));
  GetTransform().SetLocalScale(Vec3::One() * (item.itemScale > 0 ? item.itemScale : 1));
  const ROIItemConfig* row = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(item.itemID);
  if (!row) return;
  SetTextAndFont(m_name, row->NameKey);
  if (row->Icon.size() == 2) m_icon->SetSprite(UISpriteResources::LoadSprite(row->Icon[0], row->Icon[1]));
}

}  // namespace game
