// The name of something and what it is, opened below the widget that it explains:
//
//   UIManager::OpenView(UIViewName::Tips, TipsView::Params{.nameID = "Enemy_Name_1", .detailID =
//   "Enemy_Info_1"},
//                       {.parent = m_icon});
#pragma once

#include "ui/UIView.h"

namespace game {

struct TipsParams {
  std::string nameID, detailID;  // keys of texts
};

class TipsView : public UIView<TipsParams> {
 public:
  void Init() override;

 private:
  PoppingPart m_pop{this, ""};
  Widget<Text> m_name{this, "Background/Text (TMP)-Name"}, m_info{this, "Background/Text (TMP)-Info"};
};

}  // namespace game
