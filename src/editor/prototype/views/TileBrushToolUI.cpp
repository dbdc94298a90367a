/*
 * Turns clicks on the palette into events for the tool, which holds the chosen stroke and tile;
 * the view asks it for the present tile at each refresh. Switching on a tab fills the list with
 * the cards of its type. A card's click goes to the tool and, through the event manager, back to
 * the palette, which then leaves the eraser. The handlers are bound before the first tab and
 * stroke are switched on, so that these reach them.
 */
#include "editor/prototype/views/TileBrushToolUI.h"

#include "core/UIViewName.h"
#include "editor/prototype/model/TileManager.h"
#include "editor/prototype/tools/ATool.h"
#include "engine/input/Input.h"
#include "ui/binding/Bindings.h"

namespace game::prototype {

REGISTER_CLASS(TileCard)
REGISTER_CLASS(TileBrushToolUI)

namespace {

void BindStroke(Toggle& toggle, TileBrushType type) {
  BindEvent(toggle, type == TileBrushType::Eraser, [type](bool isOn, Toggle&) {
    ATool::DispatchEvent(ToolEvent::TileBrushTool_SetBrushType, type, isOn);
  });
}

}  // namespace

void TileCard::InitOnce() {
  OnClick(m_button, [this] {
    ATool::DispatchEvent(ToolEvent::TileBrushTool_SetTileBrush, UIParameters().tileID);
    EventManager::Instance().DispatchEvent(ToolEvent::TileBrushTool_TileChosen, UIParameters().tileID);
  });
}

void TileCard::Init() {
  const TileManager& tiles = TileManager::Instance();
  thumbnail->SetSprite(tiles.GetTileThumbnail(UIParameters().tileID));
  const auto tile = tiles.GetTileInfo(UIParameters().tileID);
  // A tile without a row in the table gets an empty name.
  m_name->SetText(tile ? tile->Name : "");
}

void TileBrushToolUI::InitOnce() {
  using enum TileType_;
  for (const auto type : {Road, Water, NormalWall, DecorativeWall, StartPoint, GoalPoint, Track, MoveWall})
    BindEvent(TabOf(type), false, [this, type](bool isOn, Toggle&) {
      if (isOn) SwitchCards(type);
    });
  BindStroke(penTool, TileBrushType::Pen);
  BindStroke(brushTool, TileBrushType::Brush);
  BindStroke(eraserTool, TileBrushType::Eraser);
}

// By now the tool listens.
void TileBrushToolUI::InitOnceLate() {
  // Fills the list for the first time, through the handler that leads to SwitchCards.
  TabOf(TileType_::Road).SetIsOn(true);
  penTool->SetIsOn(true);
}

void TileBrushToolUI::Init() {
  m_subscriptions.Add(ToolEvent::TileBrushTool_TileChosen, [this](int) { eraserTool->SetIsOn(false); });
}

Toggle& TileBrushToolUI::TabOf(TileType_ type) const {
  return *Get<Toggle>("TileCardsList/Tabs/EditorCardToggle-" + ToText(type));
}

void TileBrushToolUI::SwitchCards(TileType_ type) {
  // Otherwise the new cards would join those of the tab before.
  tileCards.Close();
  for (const TileInfo_* row : TileManager::Instance().GetTileInfos(type))
    tileCards.Open(UIViewName::TileCard, content, TileCard::Params{row->ID});
}

void TileBrushToolUI::Refresh() {
  // If nothing answers, the id is -1, and the image is hidden below.
  const int id = ATool::DispatchEvent(ToolEvent::TileBrushTool_GetCurrTileID).value_or(-1);
  currTile->SetSprite(TileManager::Instance().GetTileThumbnail(id));
  currTile->SetEnabled(id != -1);
  ReadKeys();
}

void TileBrushToolUI::ReadKeys() const {
  // 1 and 2 only switch their stroke on, while 3 also switches the eraser off again.
  if (Input::WentDown(Key::Digit1) && !penTool->IsOn())
    penTool->SetIsOn(true);
  else if (Input::WentDown(Key::Digit2) && !brushTool->IsOn())
    brushTool->SetIsOn(true);
  else if (Input::WentDown(Key::Digit3))
    eraserTool->SetIsOn(!eraserTool->IsOn());
  // The event carries true for left and false for right; if both go down in one frame, left wins.
  if (Input::WentDown(Key::Left) || Input::WentDown(Key::Right))
    ATool::DispatchEvent(ToolEvent::TileBrushTool_RotateTile, Input::WentDown(Key::Left));
}

}  // namespace game::prototype
