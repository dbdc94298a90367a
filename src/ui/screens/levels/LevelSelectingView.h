#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "ui/ChildViews.h"
#include "ui/screens/levels/LevelSelectorTag.h"

namespace game {

struct LevelSelectingParams {
  OrderedMap<int, Ref<Transform>> levelPresets;  // by level id
  std::vector<Ref<Transform>> samshEntryRoot;    // by chapter - 1
};

// Lies over the globe: a tag for each level, and an entry to the hard mode for each chapter that has one.
class LevelSelectingView : public UIView<LevelSelectingParams> {
 public:
  float LevelTagOffset = 1;  // a tag's height over its level
  float farTagSize = 0.6f;   // while the camera is far
  FIELDS_EXTENDING(LevelSelectingView, IUIView, LevelTagOffset, farTagSize)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

  LevelSelectorTag* FindTag(int levelIndex) const;

 private:
  void OpenTags();
  void PlaceCard(AutoLevelInfoPanel& card);
  std::vector<GlobeMark*> Entries() const;
  void UpdateSmashEntries();
  void OnUnlockNextLevel();

  Widget<LevelOverviewInfoVM> levelOverviewInfoVM{this, ""};
  Widget<ToggleGroup> levelSelectorsGroup{this, "LevelSelector"};
  Widget<Transform> m_entryRoot{this, "SmashEntries"};  // below the tags and their cards
  ChildViews<LevelSelectorTag> tags{this};
  std::vector<OpenedView> smashEntries;  // by chapter - 1
};

}  // namespace game
