#pragma once

#include "traplab/LabParts.h"

namespace game {

// A trap as both screens of the old lab show it: its model, its title, its description and its values.
class TrapSheet : public Component {
 public:
  Color _detailTextColor;
  int _qualitySize = 44;
  Ref<Transform> _showModelRoot, _trapDetailRB;
  Ref<Text> _qualityAndNameText, m_description;
  Ref<Button> m_left, m_right;
  FIELDS(TrapSheet, _detailTextColor, _qualitySize, _showModelRoot, _trapDetailRB, _qualityAndNameText,
         m_description, m_left, m_right)

  // The arrows call it with -1 and 1.
  void OnStep(Delegate<void(int direction)> step);
  void ShowTrapInfo(int trapID);
  void Clear();
  void OnFrame() override;

 private:
  ChildViews<> _detailViews, _showModelView;
  int m_trapID = 0;  // whose model it shows
  int m_quality = 0;
};

}  // namespace game
