// The palette: a tab for each type of tile, a card for each kind, and the strokes. The keys 1 to 3 choose
// those, and the arrows turn the tile in hand.
#pragma once

#include "config/TileTables.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game::prototype {

struct TileCardParams {
  int tileID = 0;
};

class TileCard : public UIView<TileCardParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  Widget<Button> m_button{this, ""};
  Widget<Image> thumbnail{this, ""};
  Widget<Text> m_name{this, "Name"};
};

class TileBrushToolUI : public UIView<> {
 public:
  void InitOnce() override;
  void InitOnceLate() override;
  void Init() override;
  void Refresh() override;

 private:
  Toggle& TabOf(TileType_ type) const;
  void SwitchCards(TileType_ type);
  void ReadKeys() const;

  ChildViews<> tileCards;
  Widget<Transform> content{this, "TileCardsList/Viewport/Content"};
  Widget<Image> currTile{this, "Image-CurrTile/Image"};
  Widget<Toggle> penTool{this, "ToolGroup/Toggle-Pen"}, brushTool{this, "ToolGroup/Toggle-Brush"},
      eraserTool{this, "ToolGroup/Toggle-Eraser"};
};

}  // namespace game::prototype
