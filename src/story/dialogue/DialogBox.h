// A speech bubble that follows somebody for a while.
#pragma once

#include <string>

#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"
#include "ui/widgets/Track3DObjectView.h"

namespace game {

class DialogBoxVM : public ViewModelBase {
 public:
  TBindableObject<AI18NBO> Dialog;
  void UpdateText(const std::string& textID);
};

struct DialogBoxParams {
  Ref<Transform> target;
  std::string dialogID;  // the key of the text
  float duration = 5;    // in real time
  Vec3 offset;           // from the target
};

class DialogBox : public Track3DObjectView<DialogBoxParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Widget<DialogBoxVM> dialogBoxVM{this, ""};
  Widget<Text> m_text{this, "Background/Text (TMP)"};
  Vec3 originScale;
  float autoCloseTimer = 0;
};

}  // namespace game
