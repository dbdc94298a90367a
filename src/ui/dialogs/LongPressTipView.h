// The explanation that is seen while the player holds a finger on something:
//
//   LongPressTipHelper::ExplainOnPress(m_icon, [] { LongPressTipHelper::Open("Month_VIP_Name", {1050, 790});
//   });
#pragma once

#include "engine/base/Text.h"
#include "engine/interface/Layout.h"
#include "ui/UIView.h"

namespace game {

struct LongPressTipParams {
  std::string content;
  std::string addition;    // a second text, if there is one
  Vec2 offset;             // from the lower left corner of the screen, which is taken for 1920 × 1080 wide
  bool isUnfixed = false;  // the offset counts in the units of the popups' canvas instead
  bool useWorldPos = false;
  Vec3 worldPos;                                  // in place of the offset
  Alignment tipShowPivot = Alignment::UpperLeft;  // which point of the tip lies there
};

class LongPressTipView : public UIView<LongPressTipParams> {
 public:
  // The second text, which is seen from now on.
  Text& UseAdditionContent();

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Widget<UIRect> m_tipNode{this, "Tip"}, m_labelNode{this, "Tip/TextLabel"};
  Widget<Text> m_tipText{this, "Tip/TextLabel/Text (TMP)"}, m_additionContent{this, "Tip/TextLabel/Addition"};
  Widget<UIRect> m_mask{this, "Mask"};
  Vec3 m_dialogOriginScale;
};

// There is one tip at most: a new one takes the place of the old one.
struct LongPressTipHelper {
  // While a finger lies on the area, the player sees the tip that this opens.
  static void ExplainOnPress(const Component& area, Action openTip);

  static LongPressTipView* Open(LongPressTipParams tip);
  // The texts of keys. The first may have a place for a parameter; an empty second one is left out.
  static LongPressTipView* Open(std::string_view tipKey, Vec2 offset, bool isUnfixed = false,
                                Alignment tipShowPivot = Alignment::UpperLeft);
  template <class T>
  static LongPressTipView* Open(std::string_view tipKey, std::string_view addedKey, const T& param,
                                Vec2 offset, bool isUnfixed = false,
                                Alignment tipShowPivot = Alignment::UpperLeft) {
    return Open({.content = Format(TextOf(tipKey), param),
                 .addition = TextOf(addedKey),
                 .offset = offset,
                 .isUnfixed = isUnfixed,
                 .tipShowPivot = tipShowPivot});
  }
  // Without useWorld it lies in the screen's lower left corner.
  static LongPressTipView* OpenByWorldPos(std::string_view tipKey, Vec3 worldPos, bool useWorld = true,
                                          Alignment tipShowPivot = Alignment::UpperLeft) {
    return Open({.content = TextOf(tipKey),
                 .useWorldPos = useWorld,
                 .worldPos = worldPos,
                 .tipShowPivot = tipShowPivot});
  }
  template <class T>
  static LongPressTipView* OpenByWorldPos(std::string_view tipKey, std::string_view addedKey, const T& param,
                                          Vec3 worldPos, bool useWorld = true,
                                          Alignment tipShowPivot = Alignment::UpperLeft) {
    return Open({.content = Format(TextOf(tipKey), param),
                 .addition = TextOf(addedKey),
                 .useWorldPos = useWorld,
                 .worldPos = worldPos,
                 .tipShowPivot = tipShowPivot});
  }
  static void Close();

 private:
  static std::string TextOf(std::string_view key);
};

}  // namespace game
