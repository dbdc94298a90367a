#pragma once

#include <map>
#include <vector>

#include "core/GameTypes.h"
#include "ui/UIView.h"

namespace game {

namespace UIEvent {
struct SelectLevel;
}

struct LevelSelectingParams {
  std::map<int, Ref<Transform>> levelPresets;  // by level id
  std::vector<Ref<Transform>> samshEntryRoot;
};

// Lies over the globe: tags name the levels, a selected one shows its panel, new ones are shown to the
// player.
class LevelSelectingView : public UIView<LevelSelectingParams> {
 public:
  void Init() override;
  void Clear() override;

 private:
  void OnSelectLevel(const UIEvent::SelectLevel& event);
  void OnUnlockNextLevel();
  void OpenLevelInfo(int levelIndex);
  static void LeaveLevelInfo();

  std::vector<OpenedView> m_tags;
};

}  // namespace game
