// The prototype's way from its menu to the map, and what is always there while it is edited.
#pragma once

#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"

namespace game::prototype {

class EditorMainMenu : public UIView<> {
 public:
  void InitOnce() override;

 private:
  Widget<Button> m_create{this, "Image/Button-Create"};
};

// Asks for the number and the size of a new level.
class LevelBaseInfoView : public UIView<> {
 public:
  void InitOnce() override;

 private:
  void Create();

  TBindableValue<int> LevelID, LevelSize_Width, LevelSize_Length;
  Widget<InputField> m_level{this, "Image/InputField-LevelID"}, m_width{this, "Image/InputField-Width"},
      m_length{this, "Image/InputField-Length"};
  Widget<Button> m_back{this, "Button-Back"}, m_create{this, "Button-Create"};
};

// A tab for the tiles and one for the enemies; each brings its tool and that tool's view.
class LevelEditorPanel : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  template <class TTool>
  void BindTab(Toggle& tab, const char* viewName);

  Widget<Toggle> tileTab{this, "Tabs/Toggle-Tile"}, enemyTab{this, "Tabs/Toggle-Enemy"};
  Widget<Button> m_save{this, "Button-Save"};
};

// Chooses the camera, as Tab does, and makes the present view the one to come back to.
class CameraToolUI : public UIView<> {
 public:
  void InitOnce() override;
  void Refresh() override;

 private:
  Widget<Toggle> restrictiveMode{this, "CameraMode/Toggle-Restrictive"},
      freeMode{this, "CameraMode/Toggle-Free"};
  Widget<Button> m_set{this, "Button-Set"};
};

}  // namespace game::prototype
