// Holds what a view shows as bindable values, and refreshes them from the game's state:
//
//   class AccountROIVM : public ViewModelBase {
//    public:
//     TBindableValue<int> Energy, Coin;
//     void UpdateProperties() override { Coin = GameDataTool::GetCoin(); ... }
//   };
//
// Most stand in the template of their view, above the view itself, which takes it by the empty path:
// Widget<AccountROIVM> m_vm{this, ""}. A few are global, see ViewModelManager.
#pragma once

#include "engine/scene/Component.h"
#include "ui/binding/BindableProperty.h"

namespace game {

class ViewModelBase : public Component {
 public:
  // In every frame.
  virtual void UpdateProperties() {}
  // Once in the frame after watched properties have changed, however many. Runs before UpdateProperties.
  virtual void OnValueChanged() {}

  void OnStart() override { m_isDirty = false; }
  void OnFrame() override;

 protected:
  // For the constructor of a model with OnValueChanged: Watch(Energy, Coin);
  template <class... Properties>
  void Watch(Properties&... properties) {
    (properties.OnValueChanged(this, &ViewModelBase::MarkDirty), ...);
  }

 private:
  void MarkDirty() { m_isDirty = true; }
  bool m_isDirty = false;
};

}  // namespace game
