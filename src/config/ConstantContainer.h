// Ids and names that several parts of the game share.
#pragma once

namespace game {

struct ConstantContainer {
  // The break-up tool of a trap kind is the item 5100 + the kind. 5100 itself stands for a random one.
  static constexpr int BREAK_TOOL_BASE_INDEX_OFFSET = 5100;
  static constexpr int BREAK_TOOL_BASE_INDEX_UPLIMIT = 5200;
  // The n-th pack of traps is 6800 + n.
  static constexpr int PACK_INDEX_OFFSET = 6800;
  // A prop taken for an ad is counted under its item's id + 10000.
  static constexpr int PROP_AD_INDEX_OFFSET = 10000;

  // Stored points in time.
  static constexpr const char* DAILYGIFT_TIMESTR = "DailyGift";
  static constexpr const char* NEWPLAYER_SIGNIN_REWARDSSTR = "NewPlaySignIn";

  // Sprite atlases, and the beginning of sprite names.
  static constexpr const char* SKILLSELECT_BG_ATLASNAME = "SelectSkillItemBg";
  static constexpr const char* SKILLSELECT_BG_SPRITENAME = "selectSkillBg_";
  static constexpr const char* TRAPTYPE_ATLASNAME = "TrapType";
  static constexpr const char* LEVELPASSCUP_ATLASNAME = "Cups";
  static constexpr const char* PROP_ATLASNAME = "Prop";
  static constexpr const char* TRAPSELECTBG_ATLASNAME = "TrapQualityBg";
  static constexpr const char* MEDAL_ALTASNAME = "Medals";

  // The levels of chapter 1.
  static constexpr int ID_1_1_Level = 201;
  static constexpr int ID_1_2_Level = 102;
  static constexpr int ID_1_3_Level = 203;
  static constexpr int ID_1_4_Level = 104;
  static constexpr int ID_1_5_Level = 105;
  static constexpr int ID_1_6_Level = 106;
  static constexpr int ID_1_7_Level = 107;
  static constexpr int ID_1_8_Level = 108;
};

}  // namespace game
