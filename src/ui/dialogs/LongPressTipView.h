// The explanation that is seen while the player holds a finger on something:
//
//   LongPressTipHelper::ExplainOnPress(m_icon, "Month_Pass");
#pragma once

#include "engine/base/Text.h"
#include "ui/UIView.h"

namespace game {

struct LongPressTipParams {
  std::string content;
  std::string addition;  // a second text, if there is one
  Ref<UIRect> target;    // the tip stands beside it, and goes with it
};

class LongPressTipView : public UIView<LongPressTipParams> {
 public:
  // The second text, which is seen from now on.
  Text& UseAdditionContent();

  void Init() override;
  void Refresh() override;

 private:
  PoppingPart m_pop{this, "Tip/TextLabel"};
  Widget<UIRect> m_tipNode{this, "Tip"}, m_labelNode{this, "Tip/TextLabel"};
  Widget<Text> m_tipText{this, "Tip/TextLabel/Text (TMP)"}, m_additionContent{this, "Tip/TextLabel/Addition"};
  int m_openedIn = 0;  // the frame
};

// There is one tip at most: a new one takes the place of the old one.
struct LongPressTipHelper {
  // While a finger lies on the area, the player sees the tip that this opens.
  static void ExplainOnPress(const Component& area, Action openTip);
  static void ExplainOnPress(const Component& area, const char* textKey);
  static LongPressTipView* Open(const Component& target, std::string content, std::string addition = "");
  static void Close();
};

}  // namespace game
