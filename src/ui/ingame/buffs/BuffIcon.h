#pragma once

#include "ui/UIView.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class BuffIconVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> Icon;
  TBindableValue<float> BuffValue;
  TBindableValue<std::string> BuffValueStr;  // "+20%"
  TBindableObject<AI18NBO> BuffDetail;       // the same in a sentence
  std::string BuffType;

  void UpdateIcon(std::string buffType);
  void UpdataValue(float newValue);
};

struct BuffIconParams {
  std::string buffType;  // "Health", "MoveSpeed", ...
};

// Tells of one way in which the thieves have grown stronger.
class BuffIcon : public UIView<BuffIconParams> {
 public:
  void InitOnce() override;
  void Init() override { buffIconVM->UpdateIcon(UIParameters().buffType); }
  Routine ShowAnimation() override;
  Routine HideAnimation() override;
  void Clear() override { buffValueRec = 0; }

  // In percent. showDetail: it is told in a sentence.
  void UpdateInfo(float value, bool showDetail);

 private:
  Widget<BuffIconVM> buffIconVM{this, ""};
  Widget<Transform> m_aniRoot{this, "Root"};
  Widget<Image> m_icon{this, "Root/Image-Icon"};
  Widget<Text> m_text{this, "Root/Text (TMP)"};
  float buffValueRec = 0;
};

}  // namespace game
