#pragma once

#include "ui/UIView.h"

namespace game {

struct CandyCountRewardPackConfig;

// A milestone in the row of the CandyRewardPanel, which works it.
class CandyRewardPack : public UIView<> {
 public:
  std::vector<Color> FontColorList;  // of its label: reached, and not yet
  FIELDS_EXTENDING(CandyRewardPack, IUIView, FontColorList)

  void InitOnce() override;
  // The first place of the row is a gap.
  void SetData(int listIndex);
  void OnRefresh();

 private:
  bool CanGet() const;
  void Explain();

  Widget<Text> m_label{this, "Stop/Level"}, m_needed{this, "Needed/Count"}, ItemNum{this, "Card/Num"};
  Widget<Image> m_card{this, "Card"}, Item{this, "Card/Item"};
  Widget<Button> m_claim{this, "GetBtn"};
  Widget<SceneObject> m_got{this, "Card/Got"}, m_reached{this, "Stop/Reached"};
  int id = -1;
  const CandyCountRewardPackConfig* m_pack = nullptr;
  bool IsUnLocked = false;
};

}  // namespace game
