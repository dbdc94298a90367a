#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "ui/binding/BindableProperty.h"

namespace game {

// One of several options, which slide by between two arrows.
class MulityChoiceItem : public Component {
 public:
  Ref<Button> Last, Next;
  Ref<Transform> Container;  // of the labels; the first is the model for the others
  FIELDS(MulityChoiceItem, Last, Next, Container)

  // From now on it shows the setting and changes it. It needn't have been seen yet.
  void Bind(TBindableValue<int>& setting);
  // The labels, with "*" between them.
  void InTransportChange(const std::string& text, std::shared_ptr<Font> font);

 private:
  void Step(int by);
  void ChangeShowValue();

  TBindableValue<int>* m_setting = nullptr;
  int m_count = 0;
};

// Brings the labels to the choice that it lies in, now and in every further language.
class TransportItem : public Component {
 public:
  std::string Key;
  FIELDS(TransportItem, Key)

  void OnStart() override;
};

}  // namespace game
