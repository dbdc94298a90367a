// The current round's interval and its sets of buffs, a page for each. The catalogue adds to the one shown.
#pragma once

#include <optional>

#include "editor/prototype/model/Rounds.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game::prototype {

class BuffsListInfoVM : public ViewModelBase {
 public:
  TBindableValue<float> Interval{-1};
  TBindableValue<int> Page, TotalPage;  // from 1; 0 without a set
  // Copied only when another set is shown. The panel's cards keep up with its own changes.
  TBindableValue<std::optional<std::vector<BuffValue>>> Buffs;

  BuffsListInfoVM() { Watch(Interval); }
  void UpdateProperties() override;
  void OnValueChanged() override;
  // So that it reads all anew.
  void Forget() { ShowSet(nullptr); }

 private:
  void ShowSet(std::shared_ptr<BuffSet> set);

  std::shared_ptr<BuffSet> buffs;
  float m_readInterval = -1;  // only another one is the designer's wish: the round may have changed since
};

class BuffSettingView : public UIView<> {
 public:
  void InitOnce() override;
  void Clear() override { buffsListInfoVM->Forget(); }

 private:
  int ShownSet() const { return buffsListInfoVM->Page.Value() - 1; }
  void AddBuff(const std::string& name);
  void ShowBuffs();
  void AddSetCard(const BuffValue& buff);

  Widget<BuffsListInfoVM> buffsListInfoVM{this, ""};
  Widget<Transform> totalCardsContent{this, "BuffCardsList/Viewport/Content"},
      buffsContent{this, "Buffs/Viewport/Content"};
  Widget<InputField> m_interval{this, "Buffs/Bottom/InputField"};
  Widget<Slider> m_slider{this, "Buffs/Bottom/Slider"};
  Widget<Text> m_page{this, "Buffs/Bottom/Text-Page"};
  Widget<Button> m_remove{this, "Buffs/Bottom/Button-Remove"}, m_add{this, "Buffs/Bottom/Button-Add"};
  ChildViews<> buffCards;
};

}  // namespace game::prototype
