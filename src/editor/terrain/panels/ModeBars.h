// The editor's rows of buttons.
#pragma once

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Its children are buttons that are named after the values of an enumeration. The current one is coloured.
class ModeBar : public Component {
 public:
  Color selectColor;
  FIELDS(ModeBar, selectColor)
  void OnStart() override;

 private:
  virtual const EnumInfo& Modes() const = 0;
  virtual int Current() const = 0;
  virtual void Switch(int mode) = 0;
  void UpdateDisplay() const;
};

class ToolBarView : public ModeBar {
 public:
  FIELDS_EXTENDING(ToolBarView, ModeBar)

 private:
  const EnumInfo& Modes() const override;
  int Current() const override;
  void Switch(int mode) override;
};

// Chooses what the palette offers.
class TileSelectBarView : public ModeBar {
 public:
  FIELDS_EXTENDING(TileSelectBarView, ModeBar)

 private:
  const EnumInfo& Modes() const override;
  int Current() const override;
  void Switch(int mode) override;
};

// A button that turns the tiles that are still to be placed. Its "Sign" shows how far.
class PreRotateView : public Component {
 public:
  void OnCreate() override;

 private:
  void Btn_PreRotate();
};

}  // namespace game
