#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// Who waits at one entrance in this round.
class EnemyGenerateInfoVM : public ViewModelBase {
 public:
  bool UpdateFlag = true;  // false: it stops asking
  TBindableValue<float> Progress;
  Event<const std::vector<Int2>&> OnGenerateInfoChanged;  // (enemy, count)

  void SetBornIndex(Int2 point) { m_bornIndex = point; }
  void Clear() { m_info.clear(); }

  void UpdateProperties() override;

 private:
  Int2 m_bornIndex;
  std::vector<Int2> m_info;
};

}  // namespace game
