#pragma once

#include <string>
#include <vector>

#include "ui/UIView.h"

namespace game {

struct RuleNoticeParams {
  std::string TitleKey;
  std::string ContentKey;
  std::vector<std::string> ContentArgs;  // fill the content's places, if there are at least two
};

// Explains a rule or an offer. A tap closes it.
class RuleNotice : public UIView<RuleNoticeParams> {
 public:
  void Init() override;

 private:
  Widget<Button> m_mask{this, "Mask", {this, &RuleNotice::CloseSelf}};
  PoppingPart _root{this, "Bg", 0.2f, 0.15f, TweenMode::Smooth, TweenMode::Smooth};
  Widget<Text> _title{this, "Bg/Title"}, _contentText{this, "Bg/Content"};
};

}  // namespace game
