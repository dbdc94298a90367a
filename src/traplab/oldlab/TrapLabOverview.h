#pragma once

#include "core/events/ui/TrapSelecting.h"
#include "traplab/LabOverview.h"
#include "traplab/oldlab/TrapSheet.h"

namespace game {

// The first screen of the old lab: the cards at the left, and the selected trap at the right with the one
// thing that the player can do with it. Only a lost level leads here.
class TrapLabOverview : public LabOverview {
 public:
  Color _normalSourceTextColor, _disableTextColor;  // of a price
  FIELDS_EXTENDING(TrapLabOverview, IUIView, _normalSourceTextColor, _disableTextColor)

  void InitOnce() override;
  void Show() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

  // To the lucky wheel and back.
  void ClickBreakStoneAdd();

 private:
  std::vector<int> ListTraps() const override { return LabCatalogue::List(false); }
  void OpenCard(int trapID, size_t index) override;
  void OnTabChanged() override;
  bool Locate(int trapID) override;
  int TrapID() const { return _trapIndex2ID[_currentSelTrapIndex]; }
  void Select(size_t index);
  void Step(size_t from, int direction);
  void Rebuild();
  void SetTrapBtnState();
  void OpenEnhancePanel(bool isGoBreak);
  void OnCardClicked(const UIEvent::TrapSelectingView_ShowTrapInfo& event);

  Widget<TrapSheet> m_sheet{this, "Background/TrapInfo"};
  Widget<Button> _coinBtn{this, "Background/TrapInfo/Button/BuyBtn"},
      _packBtn{this, "Background/TrapInfo/Button/GoToShop"};
  Widget<Button> _levelBtn{this, "Background/TrapInfo/Button/ShowLevel"},
      _enhanceBtn{this, "Background/TrapInfo/Button/Enhance"};
  Widget<Button> _enhanceAbleBtn{this, "Background/TrapInfo/Button/EnhanceAble"};
  Widget<Button> _breakAbleBtn{this, "Background/TrapInfo/Button/BreakAble"};
  Widget<Text> _trapCoinPrice{this, "Background/TrapInfo/Button/BuyBtn/price"};
  Widget<Text> _trapPackSource{this, "Background/TrapInfo/Button/GoToShop/Pack"};
  Widget<Text> _trapLevelSource{this, "Background/TrapInfo/Button/ShowLevel/Level"};
  int _coinPrice = 0;
  bool _isHold = false;
};

}  // namespace game
