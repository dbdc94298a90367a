// A list whose cells are views:
//
//   m_ranks->BindDataFrom(m_model->Ranks).SetItemViewName(UIViewName::RankListItem);
//   ArrayBindableObject<RankListItem::Params> Ranks;  // in the model; the record has an operator==
//
// There are only as many cells as can be seen. How they lie is said in the template:
//
//   FlexibleScrollView: {layout: Grid, constraint: [3, 0], spacing: [8, 8], alignment: UpperCenter}
#pragma once

#include "engine/interface/RecyclingList.h"
#include "ui/UIManager.h"
#include "ui/binding/BindableObject.h"

namespace game {

class FlexibleScrollView : public RecyclingList {
 public:
  // From their next change on.
  template <class TParams>
  FlexibleScrollView& BindDataFrom(ArrayBindableObject<TParams>& data) {
    m_parametersOf = [&data](size_t index) { return std::any(data[static_cast<int>(index)]); };
    data.OnValueChanged(this, [this, &data] { SetCount(static_cast<size_t>(data.Length())); });
    return *this;
  }
  // Closes the cells that there are. The list is empty until its data change next.
  void SetItemViewName(std::string viewName);

 private:
  std::function<std::any(size_t index)> m_parametersOf;
  std::vector<OpenedView> m_items;
};

}  // namespace game
