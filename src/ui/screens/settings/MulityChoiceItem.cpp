/*
 * Shows an integer setting as an index into a row of labels. An arrow writes the setting through
 * Step, and the setting's change notice leads to ChangeShowValue, which slides the row and hides
 * the arrow that would leave the range. Bind and InTransportChange may come in either order, as
 * both end in ChangeShowValue.
 */
#include "ui/screens/settings/MulityChoiceItem.h"

#include <sstream>

#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(MulityChoiceItem)
REGISTER_CLASS(TransportItem)

namespace {
constexpr float kLabelDistance = 200;
}

// Only the address is kept, so the setting has to outlive this component's use of it.
void MulityChoiceItem::Bind(TBindableValue<int>& setting) {
  m_setting = &setting;
  setting.OnValueChanged(this, &MulityChoiceItem::ChangeShowValue);
  OnClick(*Last, [this] { Step(-1); });
  OnClick(*Next, [this] { Step(1); });
  ChangeShowValue();
}

void MulityChoiceItem::InTransportChange(const std::string& text, std::shared_ptr<Font> font) {
  std::vector<std::string> AlternateList;
  std::istringstream labels(text);
  // "Low*Mid*High" gives three labels; an empty text gives none, and then both arrows stay hidden
  // at index 0.
  for (std::string label; std::getline(labels, label, '*');) AlternateList.push_back(label);
  m_count = static_cast<int>(AlternateList.size());
  while (Container->ChildCount() < AlternateList.size()) Copy(Container->Child(0)->Owner(), Container);
  // Runs over the children rather than the labels: those left from a longer earlier text are
  // emptied, not removed.
  for (size_t i = 0; i < Container->ChildCount(); ++i) {
    Text& label = *Container->Child(i)->GetComponent<Text>();
    label.GetTransform().SetLocalPosition({kLabelDistance * static_cast<float>(i), 0, 0});
    label.SetText(i < AlternateList.size() ? AlternateList[i] : "");
    label.SetFont(font);
  }
  ChangeShowValue();
}

// The range is kept by ChangeShowValue, which takes away the arrow at either end.
void MulityChoiceItem::Step(int by) {
  AudioManager::Instance().PlayClickCommonAudio();
  *m_setting = m_setting->Value() + by;
}

void MulityChoiceItem::ChangeShowValue() {
  const int index = m_setting ? m_setting->Value() : 0;
  Last->Owner().SetActive(index >= 1);
  Next->Owner().SetActive(index < m_count - 1);
  // Label 2 lies at x 400, so moving the row to -400 brings it to the middle.
  DoLocalTranslate(*Container, {-kLabelDistance * static_cast<float>(index), 2.5f, 0}, 0.2f)
      .SetCustomCurve("Resilience")
      .SetIsUnscaleTime(true);
}

void TransportItem::OnStart() {
  const auto labels = I18NVM::GetPlainText(Key);
  const auto bring = [this, labels = labels.get()] {
    if (auto* parentItem = GetComponentInParents<MulityChoiceItem>())
      parentItem->InTransportChange(labels->GetText(), labels->GetFontAsset());
  };
  labels->OnValueChanged(this, bring);
  bring();
}

}  // namespace game
