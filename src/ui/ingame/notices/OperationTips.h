// A list of keys and what they do. Nothing opens it.
#pragma once

#include <string>
#include <vector>

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

struct KeyboardMapParams {
  std::string KeyName;
  std::string OperationKey;  // of a text
};

// One line of it: the view "KeyboardMap".
class KeyboardMapView : public UIView<KeyboardMapParams> {
 public:
  void Init() override;

 private:
  Widget<Text> m_key{this, "Icon/Text (TMP)"}, m_text{this, "Operation/Operation"};
};

struct KeyboardOperation {
  std::string KeyName, OperationKey;
  bool IsEnable = false;
};

struct OperationTipsParams {
  std::vector<KeyboardOperation> Operations;
};

class OperationTips : public UIView<OperationTipsParams> {
 public:
  void Init() override;
  void Clear() override;

 private:
  Widget<Transform> m_containerRoot{this, "Container"};
  ChildViews<> m_keys{this};
};

}  // namespace game
