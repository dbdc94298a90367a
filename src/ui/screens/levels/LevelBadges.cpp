/*
 * Shows a level's medals and its cup for the chosen mode, from the saved candy counts and cup
 * index.
 */
#include "ui/screens/levels/LevelBadges.h"

#include "config/LevelTables.h"
#include "engine/interface/Image.h"
#include "savedata/GameDataTool.h"
#include "ui/Medals.h"

namespace game {

REGISTER_CLASS(LevelBadges)

namespace {

void ShowBadge(UIRect& frame, std::shared_ptr<Sprite> badge) {
  Image& icon = *frame.Find("Badge")->GetComponent<Image>();
  // Without a badge only the icon goes; the frame stays.
  icon.Owner().SetActive(badge != nullptr);
  icon.SetSprite(std::move(badge));
}

}  // namespace

void LevelBadges::Show(int levelID, bool isSmash) {
  const auto showMedal = [&](UIRect& frame, LevelMode mode) {
    const int candies = GameDataTool::GetCandyCount(mode, levelID);
    // Hard mode shows just the smash frame, the other one both easy and normal.
    frame.Owner().SetActive(isSmash == (mode == LevelMode::Hard));
    // No candy gives no medal; with a maximum of 10, counts 1 to 9 pass false and 10 passes true.
    ShowBadge(frame, candies < 1
                         ? nullptr
                         : MedalSprite(mode, candies >= LevelInfoTableExtension::GetMaxCandy(levelID)));
  };
  showMedal(*_badgeEasy, LevelMode::Easy);
  showMedal(*_badgeNormal, LevelMode::Normal);
  showMedal(*_badgeSmash, LevelMode::Hard);
  _badgeRank->SetAnchoredPosition(isSmash ? _rankBadgeSmashPos : _rankBadgeNormalPos);
  ShowBadge(*_badgeRank, CupSprite(GameDataTool::GetCupIndex(levelID, isSmash)));
}

}  // namespace game
