/*
 * Lists the flags of the config table and hands the name of the tapped one to the opener. Init
 * gives the items a callback to OnClickItem, which passes the name on to the opener's callback and
 * then closes the list.
 */
#include "online/profile/ChoiceFlagView.h"

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/TextTables.h"
#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "online/profile/FlagView.h"
#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"

namespace game {

// One flag of the list.
class FlagChoiceItem : public UIView<FlagChoiceItemParams> {
 public:
  void InitOnce() override {
    OnClick(m_button, [this] {
      // The copy keeps name and callback alive during the call, which closes the list this item
      // belongs to.
      if (const Params item = UIParameters(); item.callback) item.callback(item.flagName);
    });
  }
  void Init() override {
    m_flag->SetSprite(FlagView::SpriteOf(UIParameters().flagName));
    ShowName();
  }

 private:
  // A flag without a text of its own is called by its id.
  void ShowName() {
    const std::string& flag = UIParameters().flagName;
    const std::string key = "Flag_" + flag;
    // For a flag named abc the key is Flag_abc; if the text table has no such row, the label reads
    // abc.
    if (CfgManager::GetTable<I18NTable>().GetRecord(key))
      SetTextAndFont(m_name, key);
    else
      m_name->SetText(flag);
  }

  Widget<Button> m_button{this, ""};
  Widget<Image> m_flag{this, "Flag"};
  Widget<Text> m_name{this, "Name"};
};

REGISTER_CLASS(FlagChoiceItem)
REGISTER_CLASS(ChoiceFlagView)

void ChoiceFlagView::InitOnce() {
  // The list is bound once to rankDatas, so Init has no more to do than set the array.
  m_list->BindDataFrom(rankDatas).SetItemViewName(UIViewName::FlagChoiceItem);
}

void ChoiceFlagView::Init() {
  std::vector<FlagChoiceItemParams> items;
  for (const FlagsConfig& flag : CfgManager::GetTable<FlagsConfigTable>())
    items.push_back({flag.Name, {this, &ChoiceFlagView::OnClickItem}});
  rankDatas.SetArray(items);
}

void ChoiceFlagView::OnClickItem(std::string name) {
  // Stops a further tap on a closed list from calling the opener again.
  if (IsClosed()) return;
  if (const auto chosen = UIParameters().callback) chosen(name);
  CloseSelf();
}

Routine ChoiceFlagView::ShowAnimation() { co_await UIAnimation::ZoomIn(m_root, 0.7f, 0.25f); }
Routine ChoiceFlagView::HideAnimation() { co_await UIAnimation::ZoomOut(m_root, 0.7f, 0.2f); }

}  // namespace game
